/*
 * Builds the two popups that come before a chart of the highest difficulty. The lesson popup waits
 * for its answer and returns it, while the unlock popup returns once open and reports the choice
 * through one of two streams. Which stream that is depends on whether the player holds enough of
 * the item.
 */
#include "client/scenes/musicselect/VanticConfirmPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/sortfilter/CheckBox.h"
#include "client/ui/stocks/StockElements.h"

COMPONENT(Zav::VanticLessonConfirmPopup)
COMPONENT(Zav::VanticUnlockConfirmPopup)

namespace Zav {

using TextType = DefinedGameTextType;

Task<bool> VanticLessonConfirmPopup::ConfirmAsync() {
    SetTitle(TextType::VanticLessonPopupTitle);
    co_await AddCancelButtonAsync();
    const auto lesson = co_await AddCloseButtonAsync(TextType::ToLesson, true);
    // A value comes back only for the lesson button, so cancelling returns false.
    co_return (co_await AskAsync({lesson->Button()})).has_value();
}

Task<> VanticUnlockConfirmPopup::ShowAsync(ChartMaster::Row unlockChart, RowOf<StockMaster> stockMaster,
                                           int consumeStockNum, int currentStockNum) {
    // Holding exactly the price is enough: 3 of 3 offers the unlock, 2 of 3 the shop.
    const bool isEnough = currentStockNum >= consumeStockNum;
    SetTitle(TextType::Confirm);
    _detailText->SetText(
        Format(TextType::VanticDifficultyUnlockConfirmPopupDetail, stockMaster->Name, unlockChart->Music()->Name));
    _useStock->Render(*stockMaster, consumeStockNum, currentStockNum);
    _stockNotEnoughMessage->SetText(Format(TextType::VanticDifficultyUnlockStockNotEnough, stockMaster->Name));
    _stockNotEnoughMessage->gameObject().SetActive(!isEnough);
    _agreeCheckbox->gameObject().SetActive(isEnough);

    co_await AddCancelButtonAsync();
    const auto yes =
        co_await AddCloseButtonAsync(isEnough ? TextType::VanticDifficultyUnlock : TextType::GoToDiamondShop, true);
    // An unlock needs the checkbox ticked first; the way to the shop has no checkbox and is open
    // at once.
    yes->Button().SetInteractable(!isEnough);
    // Take(1) keeps a double tap from publishing twice.
    yes->Button().OnClick().Take(1).Subscribe(
        [this, isEnough] { (isEnough ? _doUnlockSubject : _toShopSubject).Publish(); });
    AddSE(_agreeCheckbox->OnValueChanged()).Subscribe([yes](bool isOn) { yes->Button().SetInteractable(isOn); });
    co_await ShowAsync();
}

} // namespace Zav
