#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/decks/bonus/EventSpecificSelectView.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/RaidBossMaster.h"

namespace Zav {

/// A button that lists the characters and cards that a raid boss favours.
class RaidBonusView : public Component {
  public:
    /// Hidden if it favours no cards.
    void SetBonusInfo(RaidBossMaster::Row raidBossMaster);

    FIELDS(_infoButton)

  private:
    Ptr<Button> _infoButton;
};

/// A raid boss in one line.
class RaidEventSpecificBossView : public Component {
  public:
    Task<> RenderAsync(RaidBossMaster::Row master);
    const Event<>& OnClick() const { return _button->OnClick(); }

    FIELDS(_label, _bossImage, _bossNameImage, own(_button), _raidBonusView)

  private:
    Ptr<Label> _label;
    Ptr<RawImage> _bossImage, _bossNameImage;
    Ptr<Button> _button;
    Ptr<RaidBonusView> _raidBonusView;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// In a raid event, lets the player select the boss whose bonus is included in the power of a deck.
class RaidEventSpecificSelectView : public EventSpecificSelectView {
  public:
    /// Stays hidden while there is no boss.
    Task<> InitializeAsync(EventMaster::Row eventMaster, RowOf<IParameterBonusMaster> bonusMaster) override;
    void UpdateDeck() override;

    FIELDS(_bossView)

  private:
    Task<> ChangeBossAsync();

    Ptr<RaidEventSpecificBossView> _bossView;
    RaidBossMaster::Row _master;
};

class RaidEventSpecificSelectPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup has closed. Null if the player has chosen none.
    Task<RaidBossMaster::Row> ShowAsync(std::vector<RaidBossMaster::Row> masters);
    using ZavPopupContentBase::ShowAsync;

    MORE_FIELDS(ZavPopupContentBase, copied(_viewBase))

  private:
    Ptr<RaidEventSpecificBossView> _viewBase;
    RaidBossMaster::Row _chosen;
};

} // namespace Zav
