/*
 * Shows achievements with their progress and lets the player collect the rewards. AchievementView
 * draws a row for both kinds of list; AchievementListCell adds the choice between details and
 * collecting, while the popup only lists finished achievements. Collecting runs from the server to
 * the local inventory, then through the reward popups to the callbacks in the list's context.
 */
#include "client/scenes/missions/AchievementListView.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/missions/MissionDetailPopup.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardIcon.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stocks/UsingNumberGauge.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IMissionService.h"

COMPONENT(Zav::AchievementView)
COMPONENT(Zav::AchievementListCell)
COMPONENT(Zav::AchievementListView)
COMPONENT(Zav::AchievementGetListCell)
COMPONENT(Zav::AchievementGetListView)
COMPONENT(Zav::AchievementCompletePopup)

namespace Zav {
namespace {

Task<> ShowDetailAsync(AchievementRow row) {
    co_await ShowPopupAsync<MissionDetailPopup>(row.first, row.second, IMissionData(), nullptr, true);
}

// Takes its arguments by value, because the cell may be given another row while this waits. The
// server call comes first: if it throws, the inventory, the badge and the list stay untouched.
Task<> ReceiveAsync(AchievementMaster::Row achievement, AchievementListContext context) {
    const Inventory inventory =
        co_await ApiClient::Create<IMissionService>().ReceiveAchievementRewardAsync(achievement->Id);
    Player::UpdateInventory(inventory);
    if (context.CharacterModule)
        context.CharacterModule->TalkAsync(Live2DUIChatCategory::Mission, true).Forget();
    std::vector<Reward> rewards;
    for (const auto& reward : achievement->Rewards())
        rewards.push_back(ToReward(*reward));
    co_await RewardListPopup::ShowAsync(DefinedGameTextType::AchievedRewards, "", std::move(rewards));
    co_await ConvertedRewardsPopup::ShowAsync(inventory);
    context.OnAddCategoryBadge(MissionCategory::Achievement, -1);
    co_await context.OnCompleted();
}

} // namespace

void AchievementView::Show(const AchievementRow& row) {
    const auto& [achievement, value] = row;
    const auto reward = achievement->GetRewardMaster();
    // Set in both directions, since a cell that showed an achievement without a reward may later
    // get one with a reward.
    _rewardIcon->gameObject().SetActive(reward != nullptr);
    if (reward)
        _rewardIcon->SetIconAsync(ToReward(*reward)).Forget();
    for (const auto& label : _descriptions)
        label->SetText(achievement->Title);
    _gauge->SetData(value, achievement->ConditionValue(), true);
    _eventBackground->SetActive(achievement->EventType != EventType::None);
    _normalBackground->SetActive(achievement->EventType == EventType::None);
}

void AchievementListCell::Awake() {
    // The handlers read `_row` and the context at the time of the click, so subscribing once is
    // enough for all rows the cell shows later.
    AddSE(_button->OnClick()).Subscribe([this] { ShowDetailAsync(_row).Forget(); });
    AddSE(_receiveButton->OnClick()).Subscribe([this] { ReceiveAsync(_row.first, Context()).Forget(); });
}

void AchievementListCell::UpdateData(const AchievementRow& row) {
    _row = row;
    _view->Show(row);
    // Exactly one of the two buttons is active: details at 9 of 10, receiving at 10 of 10 or more.
    const bool isComplete = row.second >= row.first->ConditionValue();
    _button->gameObject().SetActive(!isComplete);
    _receiveButton->gameObject().SetActive(isComplete);
}

Task<> AchievementCompletePopup::ShowAsync(std::vector<int> completedAchievements) {
    SetTitle(DefinedGameTextType::AchievementComplete);
    std::vector<AchievementRow> rows;
    for (int id : completedAchievements) {
        const auto achievement = AchievementMaster::Get(id);
        // The popup gets ids without progress, so the required value is used as the progress,
        // which makes it 10 of 10 for a condition of 10.
        rows.emplace_back(achievement, achievement->ConditionValue());
    }
    // Has to come before the next line, which moves `rows` away and with it the size.
    _listFrame->Fit(int(rows.size()));
    _view->SetData(std::move(rows));
    co_await AddCloseButtonAsync();
    // The overload without arguments is the base class's, made visible by the using-declaration in
    // the header.
    co_await ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
