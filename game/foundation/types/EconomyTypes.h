#pragma once
#include "engine/core/Enum.h"

namespace Marrowby
{
/// Which of the twin fields of products and licences count: the old economy is the one in force.
ENGINE_ENUM(EconomyExperience, Experience_v192, Experience_v1130);

// What unlocks as the store's level rises. The names are identifiers of the remote level table.

ENGINE_ENUM(ServicesType,
            None, HiringEmployeeOrCashier, Storage, CashCounter, Customization, RackVariation, Trolley, NewCashCounter, ShopShelver,
            SelfCheckout, StorageShelver, LitterUpgrade, SpillUpgrade, Cleaner, OnlineDelivery);
ENGINE_ENUM(MechanicsType,
            None, Ordering, Stocking, Checkout, CleaningTrash, CleaningSpills, TipJar, ManagersPass, Quests, DecorSystem, VIPCustomer,
            CustomerInteractionSleeping, CustomerInteractionPhone, ShopCustomization, MembershipCard);
/// Characters that visit the store from some level on.
ENGINE_ENUM(CustomersType,
            None, GrandmaPearl, ChefBruno, NurseIvy, FarmerOtto, ProfessorMoss, SkaterZoe, FirefighterMax, ArtistLuna, CoachDrake,
            GardenerFern, CaptainFinn, BakerRosa, MusicianJazz, DoctorWillow, GamerPixel, ExplorerNash, MagicianOrion, MayorMaple);
}
