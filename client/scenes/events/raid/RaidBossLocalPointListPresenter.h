#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/ui/modules/TitleHeaderModule.h"

namespace Zav {

class RaidBossLocalPointSelectListView;
class RewardIcon;

/// The player's points for each boss of a raid, and the next reward for points with all of them.
class RaidBossLocalPointListPresenter : public EventSceneBase {
  public:
    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master);

    MODULES(EventSceneBase, _titleHeaderModule)
    FIELDS(_headerDescription, _raidBossSelectListView, _checkRewardButton, _checkRewardButtonText,
           _minLocalPtRewardIcon, _allMinRewardText, _allMinRewardCompleteObjects)

  private:
    void ShowRewardOfAll(const std::map<int, int>& localPoints);

    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<Label> _headerDescription;
    Ptr<RaidBossLocalPointSelectListView> _raidBossSelectListView;
    Ptr<Button> _checkRewardButton; ///< its parent is shown when there are rewards for all bosses together
    Ptr<Label> _checkRewardButtonText;
    Ptr<RewardIcon> _minLocalPtRewardIcon;
    Ptr<Label> _allMinRewardText;
    std::vector<Ptr<GameObject>> _allMinRewardCompleteObjects; ///< shown when all of them were reached
};

} // namespace Zav
