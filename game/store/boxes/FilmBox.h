#pragma once
#include "game/foundation/types/FixtureTypes.h"
#include "game/store/boxes/BoxWrap.h"
#include "game/store/boxes/UnitBox.h"

namespace Marrowby
{
FilmType FilmTypeOf(DesignType designType); ///< None for a design that isn't from a film

/// A box of a season's wraps for racks.
class FilmBox : public UnitBox
{
public:
    explicit FilmBox(const BoxWrap& wrap);

    void SetBox(int filmIndex, int quantity, bool isOpen);
    FilmType GetFilmType() const;
    int GetFilmIndex() const { return _filmIndex; } ///< in the catalogue
    bool IsValidRack(RackType rackType, VariationType rackVariationType, DesignType rackDesignType) const;

    using UnitBox::OnBoxOpenClose;
    void OnBoxOpenClose(Interactable* interactionInView) override;
    LocalizationType ReasonToKeep() const override;
    void OnBoxPicked(bool) override { UnitBox::OnBoxPicked(false); }
    void Describe(BoxData& record) const override; ///< `itemIndex` is the film's index, `subCategoryIndex` its type
    bool Restore(const BoxData& record) override;

protected:
    void ShowContents() const override;

private:
    const BoxWrap _wrap;
    int _filmIndex = 0;
};
}
