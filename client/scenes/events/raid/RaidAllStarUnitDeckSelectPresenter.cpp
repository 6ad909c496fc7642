#include "client/scenes/events/raid/RaidAllStarUnitDeckSelectPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/data/live/LiveStartRaidAllStarInfo.h"
#include "client/scenes/events/raid/RaidAllStarDeckCardSelectPresenter.h"
#include "client/ui/decks/DeckPowerGauge.h"
#include "client/ui/decks/bonus/TowerBonusView.h"

COMPONENT(Zav::RaidAllStarUnitDeckSelectPresenter)

namespace Zav {

Task<> RaidAllStarUnitDeckSelectPresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    _raidInfo = startInfo->RaidAllStarInfo;
    co_await _raidInfo->LoadDeckAsync();
    _titleHeaderModule->UpdateData(_raidInfo->Master->Name, DefinedGameTextType::UnitConfirm);
    _bonusView->SetData(*_raidInfo->Master);
    SetGaugeScales(DeckPowerGauge::FullPower, DeckPowerGauge::GetScoreRankScales());
    co_await AllStarUnitDeckSelectBase::InitializeAsync(std::move(startInfo));
}

std::shared_ptr<LiveStartAllStarDeckInfoBase> RaidAllStarUnitDeckSelectPresenter::AllStarDeckInfo() const {
    return _raidInfo;
}

Task<> RaidAllStarUnitDeckSelectPresenter::LoadSceneDeckCardSelectAsync(int index) {
    return SceneManager::LoadSceneAsync<RaidAllStarDeckCardSelectPresenter>(
        [raid = _raidInfo, index](RaidAllStarDeckCardSelectPresenter& screen) {
            return screen.InitializeAsync(raid, index);
        });
}

/// Opens the deck for the first special boss, with any song.
class RaidAllStarUnitDeckSelectDebugStarter : public ZavDebugStarter<RaidAllStarUnitDeckSelectPresenter> {
  protected:
    Task<> InitializeAsync(RaidAllStarUnitDeckSelectPresenter& screen) override {
        const auto boss = RaidBossMaster::FirstOrDefault([](auto& row) { return row->IsSpecial(); });
        if (!boss)
            throw Error("there is no special raid boss");
        auto live = std::make_shared<LiveStartInfo>();
        live->Charts = {ChartModel::Create(ChartMaster::FirstOrDefault([](auto&) { return true; }))};
        live->RaidBossMaster = boss;
        live->RaidAllStarInfo = std::make_shared<LiveStartRaidAllStarInfo>(boss);
        return screen.InitializeAsync(live);
    }
};

} // namespace Zav

COMPONENT(Zav::RaidAllStarUnitDeckSelectDebugStarter)
