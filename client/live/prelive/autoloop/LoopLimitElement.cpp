/*
 * Offers the extension of the daily loop limit for paid diamonds and shows either its price or the
 * date when a bought one ends. A tap on the button starts `PurchaseAsync`, which asks for
 * confirmation, calls the server, and copies the answer into the loop status, the player's stocks
 * and the local save data. `UpdateUI` derives everything it shows from the first two, so it has to
 * run after they change.
 */
#include "client/live/prelive/autoloop/LoopLimitElement.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/Player.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/prelive/autoloop/AutoLoopLimitSaveData.h"
#include "client/ui/stocks/ConsumeRareStockConfirmPopup.h"
#include "client/ui/stocks/ConsumeStockPopup.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IAutoLoopLiveService.h"

COMPONENT(Zav::LoopLimitElement)

namespace Zav {

void LoopLimitElement::Initialize() {
    using enum CommonValueType;
    // The first number is the gain, not the new limit: with 30 lives for the pass and 10 normally,
    // the text says 20.
    _description->SetText(Format(DefinedGameTextType::ReleaseAutoLoopLimitDescription,
                                 GetValue(AutoLoopLiveMaxCountPass) - GetValue(AutoLoopLiveMaxCountNormal),
                                 GetValue(AutoLoopLiveLimitExtensionDurationDays)));
    _diaCostDescription->SetText(ToText(DefinedGameTextType::PaidDiamond));
    _price = GetValue(AutoLoopLiveLimitExtensionPrice);
    SetInt(*_diaCost, _price);
    SetInt(*_shortageDiaCost, _price);
    AddSE(_releaseLimitButton->OnClick()).Subscribe([this] { PurchaseAsync().Forget(); });
}

void LoopLimitElement::Show() {
    UpdateUI();
    gameObject().SetActive(true);
}

void LoopLimitElement::UpdateUI() {
    const auto end = AutoLoopLiveStatus::Instance().CapExtensionMonthlyResetDateTime;
    // A running extension hides any shortage, as there is nothing to buy. With a price of 100, 99
    // paid diamonds count as short and 100 do not.
    const bool isShort = !end && Player::GetPaidDiamondNum() < _price;
    _diaCost->gameObject().SetActive(!isShort);
    _shortageDiaCost->gameObject().SetActive(isShort);
    // Stays enabled when diamonds are short, so that a tap still leads to `CheckAsync`.
    _releaseLimitButton->SetInteractable(!end);
    _releaseLimitButtonText->SetText(
        ToText(end ? DefinedGameTextType::ReleaseCompleted : DefinedGameTextType::Release));
    _resetDateTime->gameObject().SetActive(end.has_value());
    _resetDateTime->SetText(
        Format(DefinedGameTextType::ReleaseAutoLoopLimitExpireAt, Format("{0:yyyy/MM/dd HH:mm}", end)));
}

Task<> LoopLimitElement::PurchaseAsync() {
    const auto diamond = StockMaster::Get(StockMaster::MasterPaidDiamondId);
    if (!co_await CheckAsync(diamond, _price))
        co_return;
    // No popup means that this second confirmation is not needed, and the purchase goes on.
    if (auto popup = co_await ConsumeRareStockConfirmPopup::TryCreateOrDefaultAsync(diamond))
        if (!co_await popup->ShowAndConfirmAsync(diamond, _price))
            co_return;

    // C++ does not allow `co_await` inside a catch block, so an empty answer carries the exceeded
    // limit out to the popup below. Other errors are thrown on to the caller.
    std::optional<ExtendAutoLoopLiveDailyLimitResponse> answer;
    try {
        answer = co_await ApiClient::Create<IAutoLoopLiveService>().ExtendAutoLoopLiveDailyLimitAsync();
    } catch (const RpcException& error) {
        if (!error.Is(ApiStatusCode::LimitExceed))
            throw;
    }
    if (!answer) {
        co_await Popup().ShowApiErrorPopupAsync(int(ApiStatusCode::LimitExceed), DefinedGameTextType::ReturnToTitle);
        co_return LiveExit::ReturnToTitle();
    }
    AutoLoopLiveStatus::Instance().SetExtendedDailyLimitResetDate(answer->CapExtensionMonthlyResetDateTime);
    Player::UpdateStocks(answer->Stocks);
    auto limit = AutoLoopLimitSaveData::Load();
    limit.UpdateLimitExtendedStatus(true);
    limit.UpdateDailyLoopLimit(answer->NewDailyLoopCount, answer->CapExtensionMonthlyResetDateTime);
    // Reads the new end date and diamond count set above, and so disables the button against a
    // second purchase.
    UpdateUI();
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ReleaseAutoLoopLimitComplete);
}

Task<bool> LoopLimitElement::CheckAsync(StockMaster::Row diamond, int requiredNum) {
    return ConsumeStockPopup::ConfirmAsync(
        {Format(DefinedGameTextType::ConsumeItemsToReleaseConfirm, requiredNum, " " + diamond->Name), diamond,
         requiredNum},
        Player::GetPaidDiamondNum());
}

} // namespace Zav
