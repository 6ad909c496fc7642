#pragma once
#include "client/ui/decks/bonus/SpecificBonusCardPopup.h"

namespace Shared {
struct TowerMaster;
} // namespace Shared

namespace Zav {

/// Lists who raises the power of an all-star deck, and by how much: members, characters and styles.
class TowerBonusView : public SpecificBonusCardListView {
  public:
    // Call one of these once.

    void SetData(const TowerMaster& master);
    /// For a row without bonuses for styles, such as the boss of a raid.
    void SetData(const ISpecificBonusMaster& master) { SetData(master, nullptr, {}); }

    MORE_FIELDS(SpecificBonusCardListView, _attributeBonusTitle, copied(_attributeBonus), _emptyMessage)

  private:
    void SetData(const ISpecificBonusMaster& master, ParameterBonusMaster::Row attributeBonus,
                 std::span<const int> attributeIds);

    Ptr<Label> _attributeBonusTitle; ///< shown with its parent
    Ptr<TowerAttributeBonus> _attributeBonus;
    Ptr<GameObject> _emptyMessage;
};

} // namespace Zav
