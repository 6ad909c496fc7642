/*
 * Displays a run of automatic slot play from its save data, during the run and in a closing popup.
 * Show sets the figures that depend on the cost of a spin, then leaves the counts to Render. The
 * popup holds a view of its own and calls only Render on it. ShowResultAndResetAsync opens that
 * popup for a stored run and then clears the run.
 */
#include "client/scenes/events/slot/SlotAutoView.h"

#include "client/app/popups/ShowPopup.h"
#include "client/data/saves/SlotAutoSaveData.h"

COMPONENT(Zav::SlotAutoView)
COMPONENT(Zav::SlotAutoResultPopup)

namespace Zav {
namespace {

void SetNumber(const Ptr<Label>& label, int64_t number) {
    if (label)
        label->SetText(Format("{0:#,##0}", number));
}

} // namespace

void SlotAutoView::Show(const SlotAutoSaveData& data) {
    gameObject().SetActive(true);
    const int use = data.UseAmount();
    SetNumber(_useAmountText, use);
    SetNumber(_maxCountText, use > 0 ? data.StockAmount() / use : 0);
    Render(data);
}

void SlotAutoView::Render(const SlotAutoSaveData& data) {
    SetNumber(_stockAmountText, data.StockAmount());
    SetNumber(_playCountText, int64_t(data.RewardIds.size()));
    SetNumber(_chanceCountText, data.ChanceCount);
    const auto rewards = data.RewardMasters();
    // Effect ids start at 1 and labels at 0, so the label at index 2 counts the rewards whose
    // EffectId is 3.
    for (size_t i = 0; i < _effectCountTexts.size(); ++i)
        SetNumber(_effectCountTexts[i], std::ranges::count(rewards, int(i) + 1, &SlotRewardMaster::EffectId));
}

Task<> SlotAutoResultPopup::ShowAsync(SlotAutoSaveData saveData) {
    const auto count = int64_t(saveData.RewardIds.size());
    SetTitle(DefinedGameTextType::SlotAutoResultTitle);
    _view->Render(saveData);
    _playCountText->SetText(Format(DefinedGameTextType::SlotAutoResultPlayCount, count));
    // Adds the cost of the recorded spins back to the present stock: 3 spins at 100 each with 700
    // left give 1,000.
    SetNumber(_prevStockAmount, saveData.StockAmount() + count * saveData.UseAmount());
    std::map<int, int64_t> amounts;
    for (const auto& reward : saveData.RewardMasters())
        amounts[reward->StockId] += int64_t(reward->Amount) * saveData.Multiplier;
    for (const auto& [id, amount] : amounts) {
        StockIcon& icon = Copy(*_stockIconBase, _content.Get());
        icon.SetIconAsync(id).Forget();
        // The sums have 64 bits but the icon takes an int, so a larger sum is shown as
        // 2,147,483,647 instead of wrapping.
        icon.SetNumText(int(std::min<int64_t>(amount, std::numeric_limits<int>::max())));
    }
    _stockIconBase->gameObject().SetActive(false);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

Task<> ShowResultAndResetAsync(int currentEventId) {
    const auto run = SlotAutoSaveData::Load();
    // Runs when the coroutine ends, also after an error or when no popup was due, so a run of
    // another event is cleared too.
    const Disposing reset = Disposable([] { SlotAutoSaveData::Load().ResetRun(); });
    if (!run.RewardIds.empty() && run.IsRunOf(currentEventId))
        co_await ShowPopupAndWaitAsync<SlotAutoResultPopup>(run);
}

} // namespace Zav
