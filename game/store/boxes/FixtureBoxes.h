#pragma once
#include "game/foundation/types/BuildPanelType.h"
#include "game/foundation/types/BuildTypes.h"
#include "game/foundation/types/FurnitureTypes.h"
#include "game/store/boxes/Box.h"
#include "game/store/boxes/BoxWrap.h"

namespace Marrowby
{
class ShopAsset;
enum class ArcadeMachineType : int32_t;

/// Base of the boxes with one fixture. Opened in the hands, the box passes it on to build mode and is gone; if the fixture can't be
/// created, the player keeps the box.
class FixtureBox : public Box
{
public:
    using Box::Box;

    /// Which buttons build mode shows for what is inside, and whether one of them sells it.
    virtual BuildPanelType PanelType() const = 0;
    virtual bool IsSellable() const { return false; }
    void TellButtons(InteractionProperties& properties) const override { properties.isCloseable = true; } ///< opening unpacks it

    using Box::OnBoxOpenClose;
    void OnBoxOpenClose() override;
    void ApplyHoldingLayer(int layer) override; ///< any layer but that of held things means "lying about"

protected:
    virtual ShopAsset* CreateFixture() const = 0;
    void ShowContents() const override;
    /// Gives the box its look. The name is a term.
    void Label(const std::string& name, const std::string& icon, const BoxWrap& wrap, const glm::vec3& size);

private:
    std::string _name, _icon;
};

class FurnitureBox : public FixtureBox
{
public:
    FurnitureBox(OrderType boxType, FurnitureType furnitureType) : FixtureBox(boxType), furnitureType(furnitureType) {}

    const FurnitureType furnitureType;
};

class RackBox : public FurnitureBox
{
public:
    RackBox() : FurnitureBox(OrderType::Furniture, FurnitureType::Rack) {}

    void SetBox(VariationType variationType, RackType type, DesignType design);
    BuildPanelType PanelType() const override { return BuildPanelType::Rack; }
    float ResaleValue() const override;
    void Describe(BoxData& record) const override; ///< `itemIndex` is the rack's place in the catalogue
    bool Restore(const BoxData& record) override;

    RackType rackType = RackType::VegetableRack;
    VariationType variation = VariationType::Single;
    DesignType designType = DesignType::Default;

protected:
    ShopAsset* CreateFixture() const override;
    LocalizationType Hint() const override;
};

class CashCounterBox : public FurnitureBox
{
public:
    explicit CashCounterBox(FurnitureType furnitureType) : FurnitureBox(OrderType::CashCounter, furnitureType) {}

    void SetBox(CashCounterType type);
    BuildPanelType PanelType() const override { return BuildPanelType::CashCounter; }
    float ResaleValue() const override;
    bool IsSellable() const override { return true; }
    void Describe(BoxData& record) const override; ///< `itemIndex` is the type of counter, `subCategoryIndex` that of furniture
    bool Restore(const BoxData& record) override;

    CashCounterType cashCounterType = CashCounterType::Fixed;

protected:
    ShopAsset* CreateFixture() const override;
    LocalizationType Hint() const override;
};

class DecorBox : public FixtureBox
{
public:
    DecorBox(const BoxWrap& wrap, const glm::vec3& size) : FixtureBox(OrderType::Decor), _wrap(wrap), _size(size) {}

    void SetBox(DecorType type);
    BuildPanelType PanelType() const override;
    bool IsSellable() const override;
    float ResaleValue() const override; ///< the whole price, as on the wall
    void Describe(BoxData& record) const override; ///< `subCategoryIndex` is the type, as in the next two
    bool Restore(const BoxData& record) override;

    DecorType decorType = DecorType::None;

protected:
    ShopAsset* CreateFixture() const override;

private:
    const BoxWrap _wrap;
    const glm::vec3 _size;
};

class ArcadeMachineBox : public FixtureBox
{
public:
    explicit ArcadeMachineBox(const BoxWrap& wrap) : FixtureBox(OrderType::ArcadeMachine), _wrap(wrap) { canDump = false; }

    void SetBox(ArcadeMachineType type);
    BuildPanelType PanelType() const override { return BuildPanelType::ArcadeMachine; }
    void Describe(BoxData& record) const override;
    bool Restore(const BoxData& record) override;

protected:
    ShopAsset* CreateFixture() const override;

private:
    const BoxWrap _wrap;
    ArcadeMachineType _arcadeMachineType{};
};

class ElectronicEquipmentsBox : public FixtureBox
{
public:
    ElectronicEquipmentsBox() : FixtureBox(OrderType::ElectronicEquipments) { canDump = false; }

    void SetBox(ElectronicEquipmentType type);
    BuildPanelType PanelType() const override { return BuildPanelType::SpecialFurniture; }
    void Describe(BoxData& record) const override;
    bool Restore(const BoxData& record) override;

    ElectronicEquipmentType electronicEquipmentType = ElectronicEquipmentType::Trolley;

protected:
    ShopAsset* CreateFixture() const override;
};
}
