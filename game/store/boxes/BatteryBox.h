/*
 * Declares the box of batteries, a unit box that adds its own contents, restoring from a record,
 * and reactions to being picked or opened.
 */
#pragma once
#include "game/store/boxes/UnitBox.h"

namespace Marrowby
{
/// A box of batteries for the trolley.
class BatteryBox : public UnitBox
{
public:
    BatteryBox();

    void SetBox(int quantity, bool isOpen);

    using UnitBox::OnBoxOpenClose;
    void OnBoxOpenClose(Interactable* interactionInView) override;
    void OnBoxPicked(bool isShelverPicking) override;
    bool Restore(const BoxData& record) override;

protected:
    void ShowContents() const override;
};
}
