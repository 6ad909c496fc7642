#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/decks/TowerBonusRows.h"
#include "shared/masters/ISpecificBonusMaster.h"

namespace Zav {

/// The characters and the cards that a bonus favours, each with what it gains.
class SpecificBonusCardListView : public Component {
  public:
    /// Once.
    void Initialize(const ISpecificBonusMaster& master);

    FIELDS(_characterBonusTitle, _cardBonusTitle, copied(_characterBonus), copied(_cardBonus))

  private:
    static void SetupTitle(Label& text, GameText title);

    // Each is shown with its parent.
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
