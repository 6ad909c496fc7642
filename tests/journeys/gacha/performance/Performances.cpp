#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/performance/GachaAnimationPresenter.h"
#include "engine/core/Random.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

/// The seed decides between the variants of the openings.
Task<> PerformAsync(std::vector<int> cardIds, uint32_t seed, int drawId = 0, GachaResponse response = {}) {
    for (int id : cardIds)
        response.DrawCards.push_back({id, GachaCardStatus::NewCard});
    auto draw = std::make_shared<GachaDrawData>(
        std::move(response), drawId ? GachaDrawMaster::Get(drawId) : GachaDrawMaster::FirstOrDefault(), false, 1);
    co_await SceneManager::LoadSceneAsync<GachaAnimationPresenter>([draw, seed](GachaAnimationPresenter& screen) {
        Random::Shared() = Random(seed);
        return screen.InitializeAsync(draw);
    });
}

} // namespace

PREVIEW(QuietDraw) { co_await PerformAsync({40001, 60001, 30001}, 1); }
/// The lamp throws every colour, and then the lights go out.
PREVIEW(RareDraw) { co_await PerformAsync({30002, 60001, 30001, 70001}, 3); }
PREVIEW(AnniversaryDraw) { co_await PerformAsync({20002}, 1); }
PREVIEW(NavigationDraw) { co_await PerformAsync({10004}, 1); }
PREVIEW(SpecialDraw) { co_await PerformAsync({10002}, 1); }
/// After the wheel of a festival, with the announcement of a collaboration.
PREVIEW(FestivalDraw) {
    GachaResponse response;
    response.FesTriggerId = 1;
    response.FesLotteryId = 2;
    response.EffectId = GachaEffectMaster::First()->Id;
    co_await PerformAsync({40001}, 1, 61, std::move(response));
}

} // namespace Zav
