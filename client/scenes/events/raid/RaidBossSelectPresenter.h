#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "shared/events/EventRaid.h"

namespace Zav {

class DeckPowerView;
class RaidBossSelectListView;

/// The bosses of a raid that are there now. The player fights one alone, or meets others in its room.
class RaidBossSelectPresenter : public EventSceneBase {
  public:
    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master, bool isMulti);
    Task<> FinishOpenAsync() override;

    /// The id of each boss that becomes the selected one, also of the first.
    const Stream<int>& OnSelect() const { return _onSelect; }

    MODULES(EventSceneBase, _titleHeaderModule)
    FIELDS(_raidBossSelectListView, _deckPowerView, _deckPowerBossBonus, _totalDefeatCount, _joinButton, _joinText,
           _createRoomButton, _findRoomButton, _honorSettingButton, _live2dConfigButton)

  private:
    void BindButtons(bool isMulti);
    void ShowBosses(const RaidActiveBossesResponse& active, bool isMulti);
    void Select(const RaidBossInfo& boss);
    void ChooseSong();
    void JoinRoom();

    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<RaidBossSelectListView> _raidBossSelectListView;
    Ptr<DeckPowerView> _deckPowerView;
    Ptr<GameObject> _deckPowerBossBonus; ///< says that the boss favours members
    Ptr<Label> _totalDefeatCount, _joinText;
    Ptr<Button> _joinButton, _createRoomButton, _findRoomButton, _honorSettingButton, _live2dConfigButton;

    RaidBossInfo _currentBossInfo;
    Subject<int> _onSelect;
};

} // namespace Zav
