/*
 * Draws from the gacha service and opens the result screen on the answer, then shows the wheels,
 * rate panel and bonus popups by themselves. The draw previews differ only in the draw id and the
 * number of draws they give ShowResultAsync, which loads the result scene and draws while that
 * scene is being initialized. DrawAsync keeps Player in step with the server after each draw. The
 * other previews make a panel from its template, or a popup through its creator, and fill it from
 * fixed master rows.
 */
#include "client/api/ApiClient.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/gacha/bonuses/GachaBonusCheckPopup.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/rates/GachaRatePanel.h"
#include "client/scenes/gacha/results/GachaResultPresenter.h"
#include "client/scenes/gacha/roulette/GachaFixedEffectRoulettePanel.h"
#include "client/scenes/gacha/roulette/GachaRandomBonusPanel.h"
#include "client/scenes/gacha/roulette/GachaRoulettePanel.h"
#include "engine/scene/Template.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/services/IGachaService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

using Zarodor::Extensions::GetOrDefault;

namespace {

// Draws one at a time and returns the data of the last draw only. The count must be at least 1,
// since with 0 the loop is skipped and the result is built from an empty answer.
Task<std::shared_ptr<GachaDrawData>> DrawAsync(int drawId, int times) {
    const GachaStatus status = co_await ApiClient::Create<IGachaService>().GetStatusAsync();
    // Read before the first draw, so the list starts with the roulettes the account already had
    // for this gacha.
    std::vector<int> rouletteIds = GetOrDefault(status.RouletteIds, GachaDrawMaster::Get(drawId)->GachaId);
    GachaResponse answer;
    for (int i = 0; i < times; ++i) {
        // Adds the roulette of the draw before, so the last draw's own id stays out of the list
        // and is found only in the answer. With times = 2, the first pass sees a fresh answer, the
        // second adds the first draw's id, and the second draw's id is not added.
        if (answer.RouletteId > 0)
            rouletteIds.push_back(answer.RouletteId);
        answer = co_await ApiClient::Create<IGachaService>().DrawGachaAsync(drawId, 1);
        // Keyed by card id, so a card that comes twice in one answer is a single entry here.
        CardsById cards;
        for (const auto& card : answer.Cards)
            cards[card->Id] = card;
        // The answer is passed on to Player in these four parts on every pass, not just the last,
        // so that what earlier draws changed is not lost.
        Player::UpdateCards(cards);
        Player::UpdateStocks(answer.Stocks);
        Player::UpdateDuplicateCards(answer.DuplicateCards);
        Player::UpdateInventory(answer.Inventory);
    }
    co_return std::make_shared<GachaDrawData>(answer, GachaDrawMaster::Get(drawId), answer.IsHitPickupMember, 1,
                                              rouletteIds);
}

/// Draws so many times, and opens the last result as the performance does. Going back to it shows the same result.
Task<> ShowResultAsync(int drawId, int times = 1) {
    // A slot shared by all copies of the callbacks below, empty until the first draw. The captured
    // copies are const, but the slot they point to can still be filled, and a later initialization
    // finds the result there instead of drawing again.
    const auto result = std::make_shared<std::shared_ptr<GachaDrawData>>();
    // This function returns the task without awaiting it, so its own frame is gone when the
    // callback runs. Captures must therefore be by value.
    return SceneManager::LoadSceneAsync<GachaResultPresenter>([=](GachaResultPresenter& screen) -> Task<> {
        return Hold([=, screen = Ptr<GachaResultPresenter>(screen)](Held) -> Task<> {
            if (!*result)
                *result = co_await DrawAsync(drawId, times);
            co_await screen->InitializeAsync(*result);
        });
    });
}

// Places a copy of the type's template on the preview stage and returns the copy, not the
// template. The type has to offer a TemplatePath.
template <class T> Task<Ptr<T>> CreateAsync() {
    const auto original = co_await Template::LoadAsync<T>(std::string(T::TemplatePath));
    // The word template is required because the type of original depends on T; without it the
    // angle bracket would be read as a comparison.
    co_return original->template Instantiate<T>(&Preview::Stage());
}

} // namespace

PREVIEW(SingleDraw) { co_await ShowResultAsync(12); }
PREVIEW(TenDraws) { co_await ShowResultAsync(13); }
PREVIEW(ElevenCards) { co_await ShowResultAsync(22); }
PREVIEW(StepDraw) { co_await ShowResultAsync(33); }
PREVIEW(AuditionDraw) { co_await ShowResultAsync(41); }
// Draws twice with the same id as AuditionDraw and shows the second result; the roulette of the
// first draw, if it had one, is in the list.
PREVIEW(LastAuditionDraw) { co_await ShowResultAsync(41, 2); }
PREVIEW(RerollableDraw) { co_await ShowResultAsync(81); }
PREVIEW(DrawWithExtras) { co_await ShowResultAsync(92); }

PREVIEW(FestivalWheel) {
    const auto panel = co_await CreateAsync<GachaFixedEffectRoulettePanel>();
    co_await panel->InitializeAsync();
    // Takes the last trigger in the master and, below, its third lottery id. The list must not be
    // empty, and at() throws if the trigger has fewer than three ids.
    const auto trigger = FesGachaBuffTriggerMaster::GetList().ToList().back();
    co_await panel->SpinAsync(trigger->Id, trigger->LotteryIds.at(2));
}

PREVIEW(FestivalWheels) {
    const auto panel = co_await CreateAsync<GachaFixedEffectRoulettePanel>();
    co_await panel->InitializeAsync();
    panel->InitializeConfirmation();
    panel->ShowConfirmation(GachaMaster::Get(6), 20);
}

PREVIEW(GachaRates) {
    const auto panel = co_await CreateAsync<GachaRatePanel>();
    const auto rates = co_await ApiClient::Create<IGachaService>().DetailRateAsync(1, false);
    // Only the first tab is shown, so the answer must hold at least one.
    panel->GeneratePanel(rates.RateTabs.front(), GachaMaster::Get(1));
}

PREVIEW(GachaBonusCheckPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<GachaBonusCheckPopup>();
    co_await popup->ShowAsync(GachaMaster::Get(9), 35);
}
PREVIEW(GachaExtraBonusCheckPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<GachaExtraBonusCheckPopup>();
    co_await popup->ShowAsync(GachaMaster::Get(2), 35);
}
PREVIEW(GachaDrawBonusStockCheckPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<GachaDrawBonusStockCheckPopup>();
    co_await popup->ShowAsync(GachaMaster::Get(9));
}

} // namespace Zav
