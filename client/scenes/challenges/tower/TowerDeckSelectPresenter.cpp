/*
 * Sets up the deck choice for a tower floor: the tower's bonuses, a gauge scaled to the floor's
 * target score and the tower's own card choice. InitializeAsync needs a start info with TowerInfo
 * set, reads the floor from it and leaves the rest to AllStarUnitDeckSelectBase. The debug starter
 * builds such a start info itself and then takes the same path.
 */
#include "client/scenes/challenges/tower/TowerDeckSelectPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/data/Term.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/LiveStartTowerInfo.h"
#include "client/scenes/challenges/tower/TowerDeckCardSelectPresenter.h"
#include "client/ui/decks/DeckPowerGauge.h"
#include "client/ui/decks/bonus/TowerBonusView.h"

COMPONENT(Zav::TowerDeckSelectPresenter)

namespace Zav {

/// Opens the first floor of a running tower, with one of its songs.
class TowerDeckSelectDebugStarter : public ZavDebugStarter<TowerDeckSelectPresenter> {
  protected:
    Task<> InitializeAsync(TowerDeckSelectPresenter& screen) override {
        const auto floor = TowerStageMaster::FirstOrDefault([](auto& row) { return IsValidTerm(*row->Tower()); });
        if (!floor)
            throw Error("no tower is open");
        // The first chart in the master whose song belongs to the floor is taken, whatever its
        // difficulty.
        const auto chart = ChartMaster::FirstOrDefault([&](auto& row) {
            return std::ranges::find(floor->MusicIds, row->MusicPrimaryKey) != floor->MusicIds.end();
        });
        auto live = std::make_shared<LiveStartInfo>();
        live->Charts = {ChartModel::Create(chart)};
        live->TowerInfo = std::make_shared<LiveStartTowerInfo>(TowerStageListData{floor});
        return screen.InitializeAsync(live);
    }
};

Task<> TowerDeckSelectPresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    constexpr float ClearMark = 5.f / 7; // the mark stands at the power that a song's target assumes
    const TowerStageMaster::Row floor = startInfo->TowerInfo->Master;
    _bonusView->SetData(*floor->Tower());
    // The scale follows the ratio of the floor's target to the start info's: equal targets give
    // FullPower, a floor target twice as high gives double. The lower bound of 1 prevents a
    // division by zero.
    SetGaugeScales(float(floor->TargetScore) * DeckPowerGauge::FullPower /
                       float(std::max(startInfo->GetTargetScore(), 1)),
                   {{ClearMark, ToText(DefinedGameTextType::Clear)}});
    return AllStarUnitDeckSelectBase::InitializeAsync(startInfo, startInfo->TowerInfo,
                                                      ToText(DefinedGameTextType::Tower));
}

Task<> TowerDeckSelectPresenter::LoadSceneDeckCardSelectAsync(int index) {
    return LoadCardSelectAsync<TowerDeckCardSelectPresenter>(index);
}

} // namespace Zav

COMPONENT(Zav::TowerDeckSelectDebugStarter)
