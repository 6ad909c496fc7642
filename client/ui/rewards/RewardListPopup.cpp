#include "client/ui/rewards/RewardListPopup.h"

#include "client/app/extensions/ComponentExtensions.h"

COMPONENT(Zav::RewardListPopup)

namespace Zav {

std::vector<Reward> MergeRewards(std::span<const Reward> rewards) {
    std::vector<Reward> merged;
    std::map<std::tuple<RewardCategory, int, EpisodeCategory>, size_t> indices;
    for (const Reward& reward : rewards) {
        const auto [entry, isNew] =
            indices.try_emplace({reward.Category, reward.Id, reward.EpisodeCategory}, merged.size());
        if (isNew) {
            merged.push_back(reward);
            continue;
        }
        Reward& sum = merged[entry->second];
        sum.Num = int(std::min<int64_t>(int64_t(sum.Num) + reward.Num, std::numeric_limits<int>::max()));
        sum.NeedsPrefixFreeDiamond |= reward.NeedsPrefixFreeDiamond;
    }
    return merged;
}

Task<> RewardListPopup::ShowAsync(GameText title, GameText message, std::vector<Reward> receivedItems,
                                  std::function<void(RewardListPopup&)> onShow) {
    if (receivedItems.empty())
        co_return;
    const auto popup = co_await CreateAsync(std::move(title), std::move(message), std::move(receivedItems), true);
    co_await popup->ShowAsync();
    if (popup && onShow)
        onShow(*popup);
    if (popup)
        co_await popup->WaitHideAsync();
}

Task<> RewardListPopup::ShowOfferAsync(GameText title, std::vector<Reward> rewards) {
    const auto popup = co_await CreateAsync(std::move(title), "", std::move(rewards), false);
    co_await popup->ShowAsync();
}

Task<Ptr<RewardListPopup>> RewardListPopup::CreateAsync(GameText title, GameText message, std::vector<Reward> rewards,
                                                        bool isReceived) {
    const auto popup = co_await PopupCreator::CreateAsync<RewardListPopup>();
    popup->_sparks->SetActive(isReceived);
    popup->SetTitle(std::move(title));
    popup->Fill(message, MergeRewards(rewards));
    co_await popup->AddCloseButtonAsync();
    co_return popup;
}

void RewardListPopup::Fill(const std::string& message, std::vector<Reward> rewards) {
    _message->gameObject().SetActive(!message.empty());
    _message->SetText(message);
    const bool isSingle = rewards.size() == 1;
    SetActiveFromParent(*_singleRewardText, isSingle);
    _listFrame->gameObject().SetActive(!isSingle);
    if (!isSingle) {
        _listFrame->Fit(int(rewards.size()));
        _itemList->Initialize();
        _itemList->SetList(std::move(rewards), 0);
        return;
    }
    const Reward& reward = rewards.front();
    const bool isHonor = reward.Category == RewardCategory::Honor;
    _singleRewardText->SetText(reward.NameAndNum());
    _singleHonorIcon->gameObject().SetActive(isHonor);
    _singleRewardIcon->gameObject().SetActive(!isHonor);
    if (isHonor)
        _singleHonorIcon->Setup(reward.Id);
    else
        _singleRewardIcon->SetIconAsync(reward).Forget();
}

} // namespace Zav
