/*
 * Lists the bosses of a raid with the player's points and leads on to the rewards. One load of the
 * points feeds both the list and the summary of the rewards that the bosses share. Choosing a boss
 * opens the screen with its own rewards, and the button of the summary opens the one for the
 * shared rewards.
 */
#include "client/scenes/events/raid/RaidBossLocalPointListPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/events/raid/RaidAllBossLocalPointRewardsPresenter.h"
#include "client/scenes/events/raid/RaidBossLocalPointRewardsPresenter.h"
#include "client/scenes/events/raid/RaidLocalPoints.h"
#include "client/scenes/events/raid/RunningRaid.h"
#include "client/ui/rewards/RewardIcon.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::RaidBossLocalPointListPresenter)

namespace Zav {

using Text = DefinedGameTextType;

Task<> RaidBossLocalPointListPresenter::InitializeAsync(EventMaster::Row master) {
    _master = master;
    const RaidLocalPoints points = co_await LoadRaidLocalPointsAsync(master);
    const std::string bosses = ToText(Text::RaidLocalPointBossesCommonName);
    _headerDescription->SetText(Format(Text::RaidLocalPointListHeader, bosses));
    _titleHeaderModule->UpdateData(Text::RaidLocalPointName, bosses + " " + ToText(Text::Select));
    _raidBossSelectListView->Initialize();
    // The entries of the map are copied, so the list is in ascending order of boss id, and each
    // item is a pair of id and points.
    _raidBossSelectListView->SetList(std::vector<std::pair<int, int>>(points.begin(), points.end()));
    AddSE(_raidBossSelectListView->OnSelected()).Subscribe([master](const std::pair<int, int>& boss) {
        // Each choice gets a fresh context that starts at the chosen boss. The rewards screen
        // changes the id in it as the player moves between bosses, and nothing of that comes back
        // to this list.
        const auto context = std::make_shared<RaidBossLocalPointRewardsPresenter::Context>(boss.first);
        OpenScreenAsync<RaidBossLocalPointRewardsPresenter>(master, context).Forget();
    });
    ShowRewardOfAll(points);
    co_await EventSceneBase::InitializeAsync();
}

void RaidBossLocalPointListPresenter::ShowRewardOfAll(const RaidLocalPoints& points) {
    const auto [least, rewards] = GetSharedLocalPoints(points);
    SetActiveFromParent(*_checkRewardButton, !rewards.empty());
    // Besides leaving the button without a handler, this return protects rewards.back() below.
    if (rewards.empty())
        return;
    // Finds the first reward still out of reach. With rewards at 100, 200 and 500 and a least of
    // 200 it is the one at 500, as a reward counts as reached when the points equal it. That it is
    // also the nearest depends on the ascending order of the rewards.
    const auto next =
        std::ranges::find_if(rewards, [least = least](auto& row) { return row->Bonus()->LocalPoint > least; });
    for (const auto& mark : _allMinRewardCompleteObjects)
        mark->SetActive(next == rewards.end());
    // Once everything is reached there is no next reward, so the last one stays on display
    // together with the marks.
    const auto& shown = next == rewards.end() ? rewards.back() : *next;
    _allMinRewardText->SetText(Format(Text::RaidLocalPointAllMinReachBonus, "", ToText(Text::RaidLocalPointName) + " ",
                                      shown->Bonus()->LocalPoint));
    _minLocalPtRewardIcon->SetIconAsync(ToReward(*shown)).Forget();
    _checkRewardButtonText->SetText(Format(Text::AllRaidLocalPointButtonText, " " + ToText(Text::Rewards)));
    AddSE(_checkRewardButton->OnClick()).Subscribe([master = _master] {
        OpenScreenAsync<RaidAllBossLocalPointRewardsPresenter>(master).Forget();
    });
}

/// Opens the running raid.
class RaidBossLocalPointListDebugStarter : public ZavDebugStarter<RaidBossLocalPointListPresenter> {
  protected:
    Task<> InitializeAsync(RaidBossLocalPointListPresenter& screen) override {
        return screen.InitializeAsync(GetRunningRaid());
    }
};

} // namespace Zav

COMPONENT(Zav::RaidBossLocalPointListDebugStarter)
