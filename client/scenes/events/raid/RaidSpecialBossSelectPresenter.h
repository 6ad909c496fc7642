#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "shared/events/EventRaid.h"

namespace Zav {

class DeckPowerView;
class RaidSpecialBossView;
class RaidSpecialGauge;

/// The special boss of a raid. A live against it costs some of what the player has collected in the others.
class RaidSpecialBossSelectPresenter : public EventSceneBase {
  public:
    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master);

    MODULES(EventSceneBase, _titleHeaderModule)
    FIELDS(_specialRaidBossView, _challengeButton, _challengeButtonPointText, _pointBalloonText, _raidSpecialGauge,
           _bossTotalDefeatText, _bossTotalDefeatCountText, _bonusViewButton, _deckPowerView,
           _specialRaidGaugePointText, _emptyMessage, _allStarHint)

  private:
    void ShowPoints();
    void ShowBoss(const RaidBossInfo& boss);

    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<RaidSpecialBossView> _specialRaidBossView;
    Ptr<Button> _challengeButton, _bonusViewButton;
    Ptr<Label> _challengeButtonPointText, _pointBalloonText, _specialRaidGaugePointText;
    Ptr<RaidSpecialGauge> _raidSpecialGauge;
    Ptr<Label> _bossTotalDefeatText, _bossTotalDefeatCountText;
    Ptr<DeckPowerView> _deckPowerView;
    Ptr<GameObject> _emptyMessage; ///< shown while there is no boss
    Ptr<GameObject> _allStarHint;  ///< shown for a boss who is met with 16 cards
};

} // namespace Zav
