/*
 * Builds the deck for a live against a special raid boss. The base class does the deck work, while
 * this code adds the boss's bonuses, the scale of the power gauge and the type of the card
 * selection screen. RaidAllStarInfo must be set in the start info, since the boss is read from it.
 */
#include "client/scenes/events/raid/RaidAllStarUnitDeckSelectPresenter.h"

#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/LiveStartRaidAllStarInfo.h"
#include "client/scenes/events/raid/RaidAllStarDeckCardSelectPresenter.h"
#include "client/ui/decks/DeckPowerGauge.h"
#include "client/ui/decks/bonus/TowerBonusView.h"

COMPONENT(Zav::RaidAllStarUnitDeckSelectPresenter)

namespace Zav {

Task<> RaidAllStarUnitDeckSelectPresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    const RaidBossMaster::Row boss = startInfo->RaidAllStarInfo->Master;
    // The bonuses and the gauge scales are set before the base class starts to load the deck.
    _bonusView->SetData(*boss);
    SetGaugeScales(DeckPowerGauge::FullPower, DeckPowerGauge::GetScoreRankScales());
    return OrLeaveEventAsync(
        AllStarUnitDeckSelectBase::InitializeAsync(startInfo, startInfo->RaidAllStarInfo, boss->Name),
        EventMaster::GetOrDefault(boss->EventId));
}

// The index of the slot is passed through unchanged; only the type of screen is decided here.
Task<> RaidAllStarUnitDeckSelectPresenter::LoadSceneDeckCardSelectAsync(int index) {
    return LoadCardSelectAsync<RaidAllStarDeckCardSelectPresenter>(index);
}

/// Opens the deck for the first special boss, with any song.
class RaidAllStarUnitDeckSelectDebugStarter : public ZavDebugStarter<RaidAllStarUnitDeckSelectPresenter> {
  protected:
    Task<> InitializeAsync(RaidAllStarUnitDeckSelectPresenter& screen) override {
        const auto boss = RaidBossMaster::FirstOrDefault([](auto& row) { return row->IsSpecial(); });
        if (!boss)
            throw Error("there is no special raid boss");
        // Does by hand what the song selection does in the normal flow. RaidAllStarInfo cannot be
        // left out, because InitializeAsync dereferences it at once.
        auto live = std::make_shared<LiveStartInfo>();
        live->Charts = {ChartModel::Create(ChartMaster::FirstOrDefault([](auto&) { return true; }))};
        live->RaidBossMaster = boss;
        live->RaidAllStarInfo = std::make_shared<LiveStartRaidAllStarInfo>(boss);
        return screen.InitializeAsync(live);
    }
};

} // namespace Zav

COMPONENT(Zav::RaidAllStarUnitDeckSelectDebugStarter)
