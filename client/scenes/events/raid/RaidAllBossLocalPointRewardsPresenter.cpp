/*
 * Shows the rewards that depend on the player's points with several bosses at once. The points are
 * loaded first and then reduced to one shared figure, the least, which drives the gauge, the label
 * and the reward list. The base screen is initialized last.
 */
#include "client/scenes/events/raid/RaidAllBossLocalPointRewardsPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/scenes/events/raid/RaidLocalPoints.h"
#include "client/scenes/events/raid/RunningRaid.h"

COMPONENT(Zav::RaidAllBossLocalPointRewardsPresenter)

namespace Zav {

using Text = DefinedGameTextType;

Task<> RaidAllBossLocalPointRewardsPresenter::InitializeAsync(EventMaster::Row master) {
    _master = master;
    RaidLocalPoints localPoints = co_await LoadRaidLocalPointsAsync(master);
    _titleHeaderModule->UpdateData(Text::RaidLocalPointName,
                                   Format(Text::AllRaidLocalPoint, " " + ToText(Text::Rewards)));
    _localPointName->SetText(Format(Text::AllRaidLocalPoint, " " + ToText(Text::RaidLocalPointName)));
    const auto [least, rewards] = GetSharedLocalPoints(localPoints);
    // The last reward sets the top of the gauge, which relies on the rewards being sorted by
    // points.
    const int top = rewards.empty() ? 0 : rewards.back()->Bonus()->LocalPoint;
    // 300 of 1200 points fill the gauge to 0.25. With no rewards top is 0, and the comparison then
    // avoids a division by zero and shows a full gauge.
    _localPointGauge->SetFillAmount(least < top ? float(least) / float(top) : 1);
    _currentLocalPoint->SetText(Format("{0:#,0}/{1:#,0}", std::min(least, top), top));
    // The points are moved away here, so everything taken from them has to be read before.
    _localPointRewardsView->Initialize(std::move(localPoints), true);
    _localPointRewardsView->Show(RaidBossLocalPointGroupMaster::GetMultiBossBonusDetailMasters(master->Id), least);
    co_await EventSceneBase::InitializeAsync();
}

/// Opens the running raid.
class RaidAllBossLocalPointRewardsDebugStarter : public ZavDebugStarter<RaidAllBossLocalPointRewardsPresenter> {
  protected:
    Task<> InitializeAsync(RaidAllBossLocalPointRewardsPresenter& screen) override {
        return screen.InitializeAsync(GetRunningRaid());
    }
};

} // namespace Zav

COMPONENT(Zav::RaidAllBossLocalPointRewardsDebugStarter)
