/*
 * Evaluates the tables of a rave: a club's reward rate, the tier a player has reached, and the
 * score bonus from recording cards. The bonus methods that take several cards share GetTotal, so
 * display and scoring use the same sum. Effects are stored in hundredths of a percent, where 10000
 * is 100%, and each method converts them for its own use.
 */
#include "shared/masters/EventRaveMasters.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CommonValueMaster.h"

#include <climits>

using namespace Shared;

MASTER(EventRaveClubMaster)
MASTER(EventRaveClubTierMaster)
MASTER(EventRaveShiftMaster)
MASTER(EventRaveSeasonMaster)
MASTER(EventRaveNPCMaster)
MASTER(EventRaveMusicTrendGroupMaster)
MASTER(EventRaveMemberTrendGroupMaster)
MASTER(EventRaveMemberTrendMaster)
MASTER(EventRaveRecordingBonusMaster)
MASTER(EventRaveRecordingBonusCardMaster)

namespace Shared {
namespace {

// Walks the table instead of the given cards, so a card listed twice counts once. Cards without a
// bonus row add nothing.
int GetTotal(std::span<const int> cardIds) {
    int total = 0;
    for (auto& row : EventRaveRecordingBonusCardMaster::GetList())
        if (std::ranges::find(cardIds, row->CardId) != cardIds.end())
            if (auto bonus = row->BonusMaster())
                total += bonus->EffectValue;
    return total;
}

} // namespace

float EventRaveClubMaster::ToRewardRate() const {
    // Both bounds are inclusive. A rate of 150 within them gives 1.5.
    const bool isInBounds = GetValue(CommonValueType::EventRaveRewardRateMin) <= RewardRate &&
                            RewardRate <= GetValue(CommonValueType::EventRaveRewardRateMax);
    return isInBounds ? float(RewardRate) / 100 : 1;
}

EventRaveClubTierMaster::Row EventRaveClubTierMaster::GetCurrentClubTier(int clubId, int audienceCount, int tierRank) {
    Row tier;
    // The last matching row wins, so the table must list tiers from lowest to highest. A row with
    // a TopUserBorder also needs a rank from 1 up to that border.
    for (const Row& row : GetList())
        if ((row->ClubId == 0 || row->ClubId == clubId) && row->AudienceCount <= audienceCount &&
            (row->TopUserBorder == 0 || (tierRank > 0 && tierRank <= row->TopUserBorder)))
            tier = row;
    return tier;
}

std::string EventRaveRecordingBonusCardMaster::GetScoreBonusText() const {
    auto bonus = BonusMaster();
    return bonus ? Format(DefinedGameTextType::RecordingBonusText, float(bonus->EffectValue) / 100) : "";
}

float EventRaveRecordingBonusCardMaster::GetTotalEffectValue(std::span<const int> cardIds, bool isDisplayValue) {
    const int total = GetTotal(cardIds);
    // A total of 1500 is 15 for display and 1.15 as a factor.
    return isDisplayValue ? float(total) / 100 : 1 + float(total) / 10000;
}

int EventRaveRecordingBonusCardMaster::GetRecordingBonusTotalEffectValue(int liveScore, std::span<const int> cardIds) {
    // Multiplying in 64 bits avoids overflow, and the result is capped at INT_MAX. The division
    // drops fractions: 1001 with a total of 1500 gives 1151.
    return int(std::min<int64_t>(int64_t(liveScore) * (10000 + GetTotal(cardIds)) / 10000, INT_MAX));
}

} // namespace Shared
