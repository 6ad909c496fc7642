#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/decks/TowerBonusRows.h"
#include "shared/masters/ISpecificBonusMaster.h"

namespace Zav {

/// Lists the characters and cards with a bonus, and their increase.
class SpecificBonusCardListView : public Component {
  public:
    /// Call once. Returns whether anybody has a bonus.
    bool Initialize(const ISpecificBonusMaster& master);

    FIELDS(_characterBonusTitle, _cardBonusTitle, copied(_characterBonus), copied(_cardBonus))

  protected:
    static void SetupTitle(Label& text, GameText title);

  private:
    // These are shown with their parents:
    Ptr<Label> _characterBonusTitle, _cardBonusTitle;
    Ptr<TowerCharacterBonus> _characterBonus;
    Ptr<TowerCardBonus> _cardBonus;
};

class SpecificBonusCardPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync(RowOf<ISpecificBonusMaster> specificBonusMaster);
    using ZavPopupContentBase::ShowAsync;

    MORE_FIELDS(ZavPopupContentBase, own(_listView))

  private:
    Ptr<SpecificBonusCardListView> _listView;
};

} // namespace Zav
