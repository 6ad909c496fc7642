/*
 * Shows popups for support, waiting, long texts, web pages, rewards and the use of items. Three of
 * them are opened by a link command, the way a link in a text would do it, and the rest are called
 * directly with sample data.
 */
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/tutorial/TutorialTextPopup.h"
#include "client/ui/popups/ConditionDetailPopup.h"
#include "client/ui/popups/LongTextPopup.h"
#include "client/ui/popups/WaitingProcessPopup.h"
#include "client/ui/popups/WebViewPopup.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/stocks/UseItemSelectPopUp.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

Task<> FollowAsync(std::string_view link) {
    // Execute gives nothing to wait for here, so the task is finished at once, and the preview may
    // end while the popup is still opening.
    CustomHrefCommand::Execute(link);
    return Done();
}

} // namespace

PREVIEW(SupportPopup) { co_await FollowAsync("popup:SupportPopup"); }
PREVIEW(FlierVotePopup) { co_await FollowAsync("popup:FlierVotePopup"); }
PREVIEW(ServerPopup) { co_await FollowAsync("popup:GenericPopup,1"); }

PREVIEW(TutorialTextPopup) { co_await TutorialTextPopup::ShowAsync(TutorialButtonType::Popup_Start_Beginner_Mission); }

PREVIEW(LongTextPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<LongTextPopup>();
    co_await popup->ShowFileAsync("House rules", "house_rules");
}

PREVIEW(ConditionDetailPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<ConditionDetailPopup>();
    const std::vector<std::string> conditions{"Reach player rank 20", "Clear any song on Expert"};
    co_await popup->ShowAsync("How to enter", conditions);
}

PREVIEW(WaitingProcessPopup) {
    const auto popup = co_await PopupCreator::CreateAsync<WaitingProcessPopup>();
    co_await popup->ShowAsync();
    // The popup is taken down from here and not by a button, so this pause decides how long it can
    // be seen.
    co_await Delay(10);
    co_await popup->HideAsync();
}

PREVIEW(WebViewPopup) {
    const auto popup = co_await FullScreenPopupCreator::CreateAsync<WebViewPopup>();
    popup->SetTitle("Harbour timetable");
    co_await popup->ShowAsync("https://zav.example/timetable");
}

PREVIEW(ConvertedRewardsPopup) {
    const Reward card{RewardCategory::Card, 10001, 1}, drink{RewardCategory::Stock, 402, 3};
    const Reward coins{RewardCategory::Stock, StockMaster::CoinId, 500}, tokens{RewardCategory::Stock, 9902, 10};
    // Each entry pairs a reward with what it turned into. The card becomes 10 tokens and 500
    // coins, the three drinks become 500 coins, so that both a list of several and a list of one
    // appear.
    const ConvertedRewardsPopup::Conversions conversions{{card, {tokens, coins}}, {drink, {coins}}};
    co_await ConvertedRewardsPopup::ShowAsync(conversions);
}

PREVIEW(UseItemSelectPopUp) {
    const auto popup = co_await PopupCreator::CreateAsync<UseItemSelectPopUp>();
    const UseItemSelectParam param{StockMaster::Get(402)->Category, "Voltage can be restored up to 99.", "Voltage", {}};
    // The 99 is also written out in the text above, so the two have to be changed together.
    co_await popup->ShowAsync(param, 3, 99);
}

} // namespace Zav
