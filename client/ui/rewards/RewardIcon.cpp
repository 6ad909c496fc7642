#include "client/ui/rewards/RewardIcon.h"

#include "client/app/sound/SoundPlayer.h"
#include "shared/masters/HonorMaster.h"

COMPONENT(Zav::RewardIcon)

namespace Zav {

void RewardIcon::Awake() {
    _stockIcon->OnClick().Subscribe([this] { Click(); });
    _cardIcon->OnClick().Subscribe([this] { Click(); });
}

Task<> RewardIcon::SetIconAsync(Reward reward, bool showPerfectCard, CancellationToken cancellationToken,
                                bool hideStockNum, bool enableCardDetail, RowOf<MissionDetailMaster> missionDetail) {
    _reward = reward;
    const bool isCard = reward.Category == RewardCategory::Card;
    _cardIcon->gameObject().SetActive(isCard);
    _stockIcon->gameObject().SetActive(!isCard);
    if (isCard) {
        auto card = showPerfectCard ? Card::CreatePerfectCard(reward.Id) : std::make_shared<Card>();
        card->Id = reward.Id;
        const CardIcon::Settings settings{.ShowParameter = false, .ShowDetailOnHold = enableCardDetail};
        co_return co_await _cardIcon->SetDataAsync(std::move(card), settings, std::move(cancellationToken));
    }
    if (reward.Category == RewardCategory::Stock && reward.Num >= 1 && !hideStockNum)
        _stockIcon->SetNumText(reward.Num);
    else
        _stockIcon->HideNumText();
    co_await _stockIcon->SetIconAsync(reward.Id, true, reward.Category, std::move(cancellationToken),
                                      std::move(missionDetail));
}

void RewardIcon::Click() {
    if (_reward.Category == RewardCategory::Stamp)
        if (const auto stamp = StampMaster::GetOrDefault(_reward.Id))
            SoundPlayer::PlayStamp(*stamp);
    _onClick.Publish();
}

} // namespace Zav
