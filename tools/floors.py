#!/usr/bin/env python3
"""Prints every include of game/ that runs up. A folder may use itself and those before it in FLOORS."""
import re, sys
from pathlib import Path

FLOORS = """foundation models economy kit store ordering services customers staff arcade
            rewards computer guide play scene""".split()
# Those that are left, as they are printed. None may be added.
KNOWN = """
computer/ShopMainMenu.cpp > play/HUDPanelManager.h
customers/counters/SaleCredit.cpp > rewards/season/CupidBuff.h
customers/counters/SaleCredit.cpp > rewards/season/SeasonPassManager.h
customers/tips/TipJarSkins.cpp > rewards/season/SeasonPassManager.h
economy/ShopDataManager.cpp > kit/tutorial/AlertSystem.h
economy/ShopDataManager.cpp > ordering/MarketCSVReader.h
economy/ShopDataManager.cpp > store/ShopManager.h
economy/ShopDataManagerCatalogue.cpp > store/ShopAssetManager.h
economy/ShopDataManagerLevels.cpp > customers/counters/NewCashCounterExperience.h
economy/ShopDataManagerLevels.cpp > staff/EMS.h
economy/ShopDataManagerLooks.cpp > store/ShopManager.h
economy/ShopDataManagerPrices.cpp > ordering/ProductUpgradePanel.h
economy/ShopDataManagerPrices.cpp > play/UIManager.h
economy/ShopDataManagerServices.cpp > kit/tutorial/AlertSystem.h
economy/ShopDataManagerServices.cpp > services/cleaning/TrashManager.h
economy/ShopDataManagerServices.cpp > services/delivery/OnlineDeliveryManager.h
economy/ShopDataManagerServices.cpp > staff/EMS.h
economy/ShopDataManagerServices.cpp > staff/EMSDataManager.h
economy/ShopDataManagerServices.cpp > store/BoxDataManager.h
economy/ShopDataManagerServices.cpp > store/ShopManager.h
economy/UnlockingManager.cpp > customers/tips/TipJarManager.h
economy/remote/JsonABTestManager.cpp > staff/EMSDataManager.h
kit/ShopSubPanelAnimation.cpp > computer/ComputerTutorial.h
kit/ShopSubPanelAnimation.cpp > computer/ShopExperienceManager.h
kit/TutorialPanelManager.cpp > guide/TutorialPanel.h
kit/ads/EventsTrackerEvents.cpp > customers/tips/TipJarManager.h
kit/ads/EventsTrackerSummaries.cpp > staff/EMS.h
kit/ads/SmartConfigService.h > scene/SmartConfigs.h
kit/hands/FirstPersonController.cpp > store/boxes/CarryingHands.h
kit/hands/FirstPersonController.cpp > store/racks/Rack.h
kit/hands/PlayerInput.cpp > play/hands/UIVirtualActionButton.h
kit/tutorial/AlertSystem.cpp > guide/FirstDay.h
kit/tutorial/AlertSystem.cpp > guide/StoreFacts.h
kit/tutorial/AlertSystem.cpp > services/delivery/OnlineDeliveryManager.h
kit/tutorial/AlertSystem.cpp > staff/EMS.h
kit/tutorial/AlertSystemFlows.cpp > customers/tips/TipJarManager.h
kit/tutorial/AlertSystemFlows.cpp > guide/KeyTasksManager.h
kit/tutorial/AlertSystemFlows.cpp > services/cleaning/TrashManager.h
kit/tutorial/AlertSystemFlows.cpp > staff/EMS.h
kit/tutorial/AlertSystemFlows.cpp > staff/EMSDataManager.h
ordering/MarketCSVReader.cpp > computer/MarketTeasers.h
ordering/MarketGoods.cpp > customers/counters/NewCashCounterExperience.h
ordering/OrderSystemSave.cpp > customers/counters/NewCashCounterExperience.h
rewards/presents/OutOffResourceHandler.cpp > computer/ShopExperienceManager.h
rewards/season/SeasonPassPanelHandler.cpp > computer/CustomizationApplyPanel.h
services/cleaning/CleaningTutorial.cpp > guide/KeyTasksManager.h
staff/panels/EmployeeManagementPanel.cpp > computer/ShopExperienceManager.h
store/BoxDataManager.cpp > customers/counters/NewCashCounterExperience.h
store/BoxDataManager.cpp > services/delivery/DeliveryBag.h
store/BoxDataManagerSave.cpp > services/delivery/OnlineDeliveryManager.h
store/ShopAssetManager.cpp > arcade/ArcadeMachineAsset.h
store/ShopAssetManager.cpp > customers/counters/CashCounterBase.h
store/ShopAssetManager.cpp > customers/counters/CashCounterManager.h
store/ShopAssetManagerLoad.cpp > arcade/ArcadeMachineAsset.h
store/ShopAssetManagerLoad.cpp > customers/counters/CashCounterBase.h
store/ShopAssetManagerLoad.cpp > customers/counters/CashCounterManager.h
store/ShopAssetManagerQueries.cpp > customers/counters/CashCounterBase.h
store/ShopAssetManagerSave.cpp > arcade/ArcadeMachineAsset.h
store/ShopAssetManagerSave.cpp > customers/counters/CashCounterBase.h
store/ShopManagerAreas.cpp > customers/counters/CashCounterManager.h
store/boxes/BoxTemplates.cpp > services/delivery/DeliveryBag.h
store/boxes/FixtureBoxes.cpp > arcade/ArcadeMachineAsset.h
store/boxes/FixtureBoxes.cpp > customers/counters/CashCounterBase.h
store/fixtures/FixtureTemplates.cpp > arcade/ArcadeMachineAsset.h
store/racks/StorageShelf.cpp > guide/KeyTasksManager.h
store/trolley/TrolleyTemplates.cpp > play/hands/PlayerInteractionController.h
""".splitlines()

game = Path(__file__).resolve().parent.parent / "game"
height = {folder: i for i, folder in enumerate(FLOORS)}
found = []
for source in sorted(p for p in game.glob("*/**/*") if p.suffix in (".cpp", ".h")):
    here = source.relative_to(game)
    for header in re.findall(r'^#include "game/([^"]+/[^"]+)"', source.read_text(), re.M):
        if height[header.split("/")[0]] > height[here.parts[0]]:
            found.append(f"{here} > {header}")
rising = [arrow for arrow in found if arrow not in KNOWN]
gone = [arrow for arrow in KNOWN if arrow and arrow not in found]
print(*rising, *(f"no longer there, take it out of KNOWN: {arrow}" for arrow in gone), sep="\n")
sys.exit(1 if rising or gone else 0)
