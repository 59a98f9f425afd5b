#pragma once
#include "game/foundation/economy/FurnitureTypes.h"
#include "game/store_world/BuildPanelType.h"
#include "game/store_world/boxes/Box.h"
#include "game/store_world/fixtures/BuildTypes.h"

namespace Marrowby
{
/// Base of the boxes with one fixture. Opened in the hands, it hands that to build mode and is gone; when the fixture can't be made, the
/// player keeps the box.
class FixtureBox : public Box
{
public:
    using Box::Box;

    /// Which buttons build mode shows for what is inside, and whether one of them sells it.
    virtual BuildPanelType PanelType() const = 0;
    virtual bool IsSellable() const { return false; }
};

class FurnitureBox : public FixtureBox
{
public:
    FurnitureType furnitureType = FurnitureType::Rack;
};

class RackBox : public FurnitureBox
{
public:
    RackType rackType = RackType::VegetableRack;
    VariationType variation = VariationType::Single;
    DesignType designType = DesignType::Default;
};

class CashCounterBox : public FurnitureBox
{
public:
    CashCounterType cashCounterType = CashCounterType::Fixed;
};

class DecorBox : public FixtureBox
{
public:
    DecorType decorType = DecorType::None;
};

class ArcadeMachineBox : public FixtureBox
{
};

class ElectronicEquipmentsBox : public FixtureBox
{
public:
    ElectronicEquipmentType electronicEquipmentType = ElectronicEquipmentType::Trolley;
};
}
