/*
 * Offers the next level of a club item. If its conditions are not met, a popup lists them;
 * otherwise a popup shows the cost and lets the player confirm. The purchase goes to the server,
 * whose answer updates the item and the player's stocks. The dialog's result travels through a
 * shared flag, because the dialog ends when its popup closes and not when the button is pressed.
 */
#include "client/ui/club/ClubItemBuyPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/PopupTutorialButton.h"
#include "client/data/player/Player.h"
#include "client/ui/club/ClubItemView.h"
#include "client/ui/stocks/RequiredStockList.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/services/IClubService.h"

namespace Zav {
namespace {

// Takes its arguments by value, so that they outlive the button's handler while the server
// answers. If the purchase throws, the flag stays false and the popup is not closed here.
Task<> BuyAndCloseAsync(std::shared_ptr<ClubItem> item, Ptr<SimplePopup> popup, std::shared_ptr<bool> isBought) {
    *isBought = co_await ClubItemBuyPopup::BuyAsync(item);
    if (popup)
        co_await popup->HideAsync();
}

} // namespace

Task<bool> ClubItemBuyPopup::StartAsync(std::shared_ptr<ClubItem> data) {
    // An item at level 0 looks up the row of level 1. Without a row for the next level there is
    // nothing to buy, and no popup appears.
    const auto detail = data->Master()->GetDetail(data->Level + 1);
    if (!detail)
        co_return false;
    if (IsAvailable(*detail, *Player::Data()))
        co_return co_await ConfirmAsync(data, detail);
    std::string message = ToText(DefinedGameTextType::UnlockCondition) + "\n";
    for (const auto& condition : detail->Conditions())
        message += "\n" + condition->Expression();
    co_await Popup().ShowOkPopupAsync(message);
    co_return false;
}

Task<bool> ClubItemBuyPopup::ConfirmAsync(std::shared_ptr<ClubItem> data, RowOf<ClubItemDetailMaster> detail) {
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(data->Master()->Name);
    const auto item = co_await popup->AddComponentAsync<ClubItemElement>();
    item->View().SetDataAsync(data, {.ShowNextLevelData = true, .PlayAnimation = true}).Forget();
    const auto cost = co_await popup->AddComponentAsync<RequiredStockListElement>();
    // One missing stock makes this false for good, but the loop goes on so that the list shows the
    // full cost.
    bool isEnough = true;
    for (const auto& [stockId, amount] : detail->GetRequiredStocks())
        isEnough &= cost->List().Add(stockId, amount).IsEnough();

    co_await popup->AddCloseButtonAsync(DefinedGameTextType::Close);
    const auto buy = co_await popup->AddBottomTutorialButtonAsync(true);
    buy->SetText(ToText(DefinedGameTextType::Upgrade));
    buy->Button().SetInteractable(isEnough);
    popup->MarkAsCommitting(*buy);
    const auto isBought = std::make_shared<bool>(false);
    AddSE(buy->Button().OnClick(), OutgameSE::ClubItemUpgrade).Subscribe([data, popup, isBought] {
        BuyAndCloseAsync(data, popup, isBought).Forget();
    });
    JoinTutorial(*buy, TutorialButtonType::ClubBoost_Ready, *popup);
    co_await popup->ShowAsync();
    // The popup may already be gone once it has been shown; then there is nothing left to wait
    // for.
    if (popup)
        co_await popup->WaitHideAsync();
    co_return *isBought;
}

Task<bool> ClubItemBuyPopup::BuyAsync(std::shared_ptr<ClubItem> data) {
    const auto response = co_await ApiClient::Create<IClubService>().BuyItemAsync(data->Id);
    // An item at level 0 is not yet among the player's items, so it is entered there. This must be
    // checked before the level is overwritten below.
    if (data->Level == 0)
        Player::Edit().ClubItems()[data->Id] = data;
    data->Level = response.Item->Level;
    data->EffectIndex = response.Item->EffectIndex;
    Player::UpdateStocks(response.Stocks);
    co_return true;
}

} // namespace Zav
