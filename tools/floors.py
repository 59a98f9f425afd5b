#!/usr/bin/env python3
"""Prints every include in game/ that points up. A folder may use itself and those before it in FLOORS."""
import re, sys
from pathlib import Path

FLOORS = """foundation models economy kit store ordering services customers staff arcade
            rewards computer guide play scene""".split()
# What is left, as it is printed, below the reason why it stays. Nothing may be added without one.
KNOWN = """
Fixtures and boxes are made, saved and restored by kind, and each kind has its own list in the files:
store/BoxDataManager.cpp > services/delivery/DeliveryBag.h
store/ShopAssetManager.cpp > arcade/ArcadeMachineAsset.h
store/ShopAssetManager.cpp > customers/counters/CashCounterBase.h
store/ShopAssetManager.cpp > customers/counters/CashCounterManager.h
store/ShopAssetManagerLoad.cpp > arcade/ArcadeMachineAsset.h
store/ShopAssetManagerLoad.cpp > customers/counters/CashCounterBase.h
store/ShopAssetManagerLoad.cpp > customers/counters/CashCounterManager.h
store/ShopAssetManagerQueries.cpp > customers/counters/CashCounterBase.h
store/ShopAssetManagerSave.cpp > arcade/ArcadeMachineAsset.h
store/ShopAssetManagerSave.cpp > customers/counters/CashCounterBase.h
store/boxes/BoxTemplates.cpp > services/delivery/DeliveryBag.h
store/boxes/FixtureBoxes.cpp > arcade/ArcadeMachineAsset.h
store/boxes/FixtureBoxes.cpp > customers/counters/CashCounterBase.h
store/fixtures/FixtureTemplates.cpp > arcade/ArcadeMachineAsset.h

A hook for a single call would be longer than the call:
kit/hands/FirstPersonController.cpp > store/racks/Rack.h
rewards/season/SeasonPassPanelHandler.cpp > computer/CustomizationApplyPanel.h
store/ShopManagerAreas.cpp > customers/counters/CashCounterManager.h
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
gone = [f"no longer there, take it out of KNOWN: {line}" for line in KNOWN if " > " in line and line not in found]
for line in rising + gone: print(line)
sys.exit(bool(rising + gone))
