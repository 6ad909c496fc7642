#include "client/scenes/events/growth/battle/EventGrowthGoBattlePopup.h"

#include "client/app/screens/TryAsync.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/saves/EventGrowthSaveData.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/ui/rewards/RewardIcon.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::EventGrowthGoBattlePopup)
COMPONENT(Zav::EventGrowthGoBattlePopupRewardCell)

namespace Zav {

Task<> EventGrowthGoBattlePopupRewardCell::SetDataAsync(const GrowthBattleEnemyRewardMaster& master) {
    return _reward->SetIconAsync(ToReward(master));
}

Task<> EventGrowthGoBattlePopup::ShowAsync(GrowthBattleEnemyMaster::Row enemyMaster, EventMaster::Row eventMaster) {
    SetTitle(enemyMaster->GetBattleName());
    _enemyName->SetText(enemyMaster->EnemyName);
    _targetScore->SetText(std::to_string(enemyMaster->ConditionValue));
    ShowRewards(enemyMaster->Id);

    const int randomId =
        EventGrowthSaveData::Load().GetRandomEnemyImageId(enemyMaster->EnemyType, enemyMaster->Sequence);
    const std::string picture =
        enemyMaster->GetEnemyTexturePath(randomId, GrowthBattleEnemyMaster::EnemyClearStatus::BeforeClear);
    _enemyImage->transform().SetLocalScale({enemyMaster->MapSDScale, enemyMaster->MapSDScale, 1});
    co_await TryAsync(*this, [&] { // nothing else leads to the battle
        return BindAsync(TextureCache::Instance().GetOrLoadAsync(picture), *_enemyImage, DestroyToken());
    });

    const auto leave = co_await AddBottomButtonAsync();
    MakeCloseButton(*leave, DefinedGameTextType::ToEventTop, true);
    leave->Button().OnClick().Subscribe([eventMaster] { EventTopPresenter::BackToAsync(eventMaster).Forget(); });
    const auto go = co_await AddCloseButtonAsync(DefinedGameTextType::ToMusicSelect, true);
    go->Button().OnClick().Subscribe([this] { _onGoLive.Publish(); });
    co_await ShowAsync();
}

void EventGrowthGoBattlePopup::ShowRewards(int enemyId) {
    const auto rewards =
        GrowthBattleEnemyRewardMaster::Where([=](const auto& row) { return row->EnemyId == enemyId; }).ToList();
    _emptyMessage->SetActive(rewards.empty());
    for (const auto& reward : rewards) {
        auto& cell = Copy(*_reward, _reward->transform().Parent());
        cell.gameObject().SetActive(true);
        cell.SetDataAsync(*reward).Forget();
    }
}

} // namespace Zav
