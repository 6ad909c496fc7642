/*
 * Presents the next diamond recovery with its price, its gain and the resulting value, and returns
 * the stocks to spend. The offer comes from a table, looked up by category and by the number of
 * recoveries so far. Pressing the button starts the purchase, which asks for confirmation, notes
 * the price and closes the popup. Nothing is spent here; the caller receives the noted stocks.
 */
#include "client/ui/stocks/recovery/VoltageRecoveryDiamondSelectPopup.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/PlayerStamina.h"
#include "client/ui/stocks/ConsumeStockPopup.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/VoltageRecoverMaster.h"

COMPONENT(Zav::VoltageRecoveryDiamondSelectPopup)

namespace Zav {

Task<OrderedMap<int, int>> VoltageRecoveryDiamondSelectPopup::ShowAsync(int recoveryCount,
                                                                        StaminaCategory staminaCategory) {
    const std::string name = StaminaManager::GetStaminaName(staminaCategory);
    const int current = PlayerStamina().GetCurrentValue(staminaCategory);
    const int most = StaminaManager::GetStaminaMaxAllowCount(staminaCategory);
    // The table is asked for the recovery about to happen: with 0 done today, that is number 1.
    const auto offer = VoltageRecoverMaster::GetByCount(staminaCategory, recoveryCount + 1);
    const int price = offer->DiamondAmount, after = current + offer->VoltageRecoverAmount;

    SetTitle(Format(DefinedGameTextType::StaminaRecoveryConfirm, name));
    _imageNameText->SetText(Format(DefinedGameTextType::StaminaTo, name));
    _valueNameText->SetText(name);
    _attentionText->SetText(Format(DefinedGameTextType::StaminaRecoveryLimitGuidance, name, most));
    _staminaLogo->SetSprite(_itemSprites.at(size_t(staminaCategory)));
    SetInt(*_recoveryAmountText, offer->VoltageRecoverAmount);
    SetInt(*_currentVoltageText, current);
    SetInt(*_afterVoltageText, after);
    ShowPrice(staminaCategory, recoveryCount + 1, price);

    co_await AddCancelButtonAsync();
    auto buy = co_await AddBottomButtonAsync(true);
    buy->SetText(ToText(DefinedGameTextType::Recover));
    // A gain that would pass the limit is not cut down but blocks the button. With a limit of 100
    // and a gain of 50, a current value of 50 is still accepted, while 51 would give 101 and is
    // not.
    buy->Button().SetInteractable(after <= most);
    AddSE(buy->Button().OnClick()).Subscribe([=, this] { PurchaseAsync(price, name).Forget(); });
    co_await AskAsync({});
    co_return _useStocks;
}

// `count` is the number of the recovery on offer, so it already includes the added one. The
// category's highest price serves as the regular one, and a different price counts as discounted.
// If 50 is the highest, an offer for 20 shows the mark and 50 as the regular price, while an offer
// for 50 shows the end of the discount.
void VoltageRecoveryDiamondSelectPopup::ShowPrice(StaminaCategory category, int count, int price) {
    const int regular = VoltageRecoverMaster::GetRecoverDiamondAmountMax(category);
    const bool isDiscounted = price != regular;
    const int remaining = VoltageRecoverMaster::GetRemainingCount(category, count);
    SetInt(*_discountRequiredAmountText, price);
    SetInt(*_regularPriceText, regular);
    _discountMark->SetActive(isDiscounted);
    SetActiveFromParent(*_regularPriceText, isDiscounted);
    SetActiveFromParent(*_remainingCountText, isDiscounted && remaining > 0);
    SetInt(*_remainingCountText, remaining);
    _discountFinishedObj->SetActive(!isDiscounted);
    _discountResetTimeText->SetText(
        Format(DefinedGameTextType::ResetEverydayHour, GetValue(CommonValueType::GameLogicHours)));
}

Task<> VoltageRecoveryDiamondSelectPopup::PurchaseAsync(int price, std::string staminaName) {
    // The whole price is entered under the id of the free diamonds; it is not divided among kinds
    // of diamonds here.
    const auto diamond = StockMaster::Get(StockMaster::FreeDiamondId);
    const std::string question =
        Format(DefinedGameTextType::ConsumeDiamondsToRecoverStaminaConfirm, price, diamond->Name, staminaName);
    if (!co_await ConsumeStockPopup::ConfirmAsync({question, diamond, price}, Player::GetDiamondNum()))
        co_return;
    // Noted after the confirmation and before hiding, because ShowAsync returns the map once the
    // popup has closed. Without a confirmation the map stays empty, which the caller takes as
    // declining.
    _useStocks[diamond->Id] = price;
    co_await HideAsync();
}

} // namespace Zav
