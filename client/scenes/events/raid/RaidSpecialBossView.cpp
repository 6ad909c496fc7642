/*
 * Fills the panel of a special boss with its number, remaining HP, banner and the reward for
 * taking its last HP. The gauge and the percentage are both derived from CurrentHp through the
 * boss's master row. Banner and reward icon load on their own, so Initialize returns before they
 * have arrived.
 */
#include "client/scenes/events/raid/RaidSpecialBossView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/rewards/RewardIcon.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::RaidSpecialBossView)

namespace Zav {

void RaidSpecialBossView::Initialize(const RaidBossInfo& info) {
    const auto master = RaidBossMaster::Get(info.BossId);
    _bossHPGauge->Initialize(info);
    _bossHPGauge->SetFillAmount(master->GetHpRate(info.CurrentHp()));
    _bossNumberText->SetText(Format(DefinedGameTextType::RaidBossNoWithFormat, info.Number));
    _hpPercentBeforePoint->SetText(master->GetHpPercentageString(info.CurrentHp()));
    ShowReward(info.BossId);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetRoomBannerTexturePath()), *_bossBannerImage,
              _loadIconCanceller.Token())
        .Forget();
}

void RaidSpecialBossView::ShowReward(int bossId) {
    // The bonus for 0 HP is the one for the defeat. Its AggregationId is compared with the boss's
    // id.
    const auto last = RaidBossHpBonusMaster::FirstOrDefault(
        [=](auto& bonus) { return bonus->AggregationId == bossId && bonus->Hp == 0; });
    // If there is no such bonus, the condition fails for each row and detail stays empty. If a
    // bonus has several details, the first one is shown.
    const auto detail =
        RaidBossHpBonusDetailMaster::FirstOrDefault([&](auto& row) { return last && row->BonusId == last->Id; });
    const bool isHonor = detail && detail->Category == RewardCategory::Honor;
    // At most one of the two icons is visible: the honor icon for an honor, the other for the
    // remaining categories, and neither if no reward was found.
    SetActiveFromParent(*_rewardHonorIcon, isHonor);
    SetActiveFromParent(*_rewardIcon, detail && !isHonor);
    if (detail)
        (isHonor ? _rewardHonorIcon : _rewardIcon)->SetIconAsync(ToReward(*detail)).Forget();
}

} // namespace Zav
