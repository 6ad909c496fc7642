/*
 * Shows the effects won so far in a step-up gacha and leads to the wheel of its next step.
 * Rendering hides the view if no step has a wheel. Otherwise it fills the item list, binds both
 * buttons to this gacha and finally loads the panel's background. The handlers hold copies of the
 * data, so they do not depend on a later render.
 */
#include "client/scenes/gacha/roulette/GachaTopRouletteView.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/gacha/details/GachaDetailPopup.h"
#include "shared/services/IGachaService.h"

COMPONENT(Zav::GachaTopRouletteView)

namespace Zav {
namespace {

Task<> ShowOddsAsync(GachaMaster::Row gacha, std::shared_ptr<const GachaStatus> status) {
    const auto rates = co_await ApiClient::Create<IGachaService>().DetailRateAsync(gacha->Id, true);
    co_await ShowPopupAsync<GachaDetailPopup>(gacha, rates.RateTabs, status);
}

} // namespace

Task<> GachaTopRouletteView::RenderAsync(std::vector<GachaDrawMaster::Row> steps, std::vector<int> rouletteIds,
                                         std::shared_ptr<const GachaStatus> gachaStatus) {
    // False for an empty list too, so `steps.front()` below has a row.
    const bool hasRoulette = std::ranges::any_of(steps, [](auto& step) { return !step->RouletteTargetIds.empty(); });
    gameObject().SetActive(hasRoulette);
    if (!hasRoulette)
        co_return;
    int totalSteps = 0;
    for (const auto& step : steps)
        totalSteps += step->DrawLimit;
    std::vector<GachaRouletteMaster::Row> won;
    for (int id : rouletteIds)
        if (const auto roulette = GachaRouletteMaster::GetOrDefault(id))
            won.push_back(roulette);
    const auto gacha = steps.front()->Gacha();
    // Binds the buttons before the await, because another gacha may be selected while the background loads.
    _itemList->Render(totalSteps, won);
    // Each render adds a handler, so the earlier ones must go first, or a tap would also act for
    // the gacha shown before.
    _detailButton->OnClick().Clear();
    AddSE(_detailButton->OnClick()).Subscribe([=] { ShowOddsAsync(gacha, gachaStatus).Forget(); });
    _rouletteConfirmButton->OnClick().Clear();
    AddSE(_rouletteConfirmButton->OnClick()).Subscribe([=, panel = _panel] {
        // Finds the row of the next step by using up the limits in order. With limits 1, 1, 3 and
        // two effects won, `left` goes 1, 0, -3, so the third row opens. When the effects fill all
        // the limits, nothing opens.
        int left = int(won.size());
        for (const auto& step : steps)
            if ((left -= step->DrawLimit) < 0)
                return panel->Show(step, totalSteps, won);
    });
    co_await _panel->InitializeAsync();
}

} // namespace Zav
