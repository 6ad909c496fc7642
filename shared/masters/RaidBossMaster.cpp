/*
 * Derives from a raid boss's row, with the help of other tables, how its HP counts and which club
 * and pictures go with it. A boss is special if a RaidSpecialBossMaster row lists it, and that
 * decides which common value sets the HP mode. The name, result and banner paths use ImageNumber,
 * so an override changes them together, while GetTexturePath takes any id, such as one from
 * GetRandomTextureId.
 */
#include "shared/masters/RaidBossMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/QuestDeckMasters.h"
#include "shared/masters/RaidSpecialBossMaster.h"

using namespace Shared;

MASTER(RaidBossMaster)

namespace Shared {

bool RaidBossMaster::IsSpecial() const { return RaidSpecialBossMaster::OfBoss(Id) != nullptr; }

bool RaidBossMaster::IsIncreaseHpMode() const {
    return GetValue(IsSpecial() ? CommonValueType::RaidEventSpecialBossHpMode : CommonValueType::RaidEventHpMode) == 1;
}

std::string RaidBossMaster::GetHpPercentageString(int64_t currentHp) const {
    // Multiplying as double keeps large HP values from overflowing. The cast drops the fraction:
    // 999 of 1000 HP gives 99, and 1 of 1000 gives 0, which the next line raises to 1.
    const int64_t percent = Hp > 0 ? int64_t(double(currentHp) * 100 / double(Hp)) : 0;
    return std::to_string(currentHp > 0 ? std::max<int64_t>(percent, 1) : 0);
}

std::shared_ptr<Club> RaidBossMaster::GetClub() const {
    return QuestClubDeckMaster::CreateClub(ClubDeckId, ClubFormationId);
}

int RaidBossMaster::GetRandomTextureId(std::span<const int> deckCardIds) const {
    std::vector<int> ids;
    // Pictures are named like cards, so ids that are in the deck drop out: of 5, 6 and 7 with 6 in
    // the deck, the draw is between 5 and 7.
    for (int id : RandomTextureIds)
        if (std::ranges::find(deckCardIds, id) == deckCardIds.end())
            ids.push_back(id);
    return ids.empty() ? ImageNumber() : Zarodor::Extensions::RandomOrDefault(ids);
}

std::string RaidBossMaster::GetTexturePath(int textureId, ScoreRank scoreRank) const {
    return Format("ondemand/event/raid_boss/raid_boss_{0}_{1}.png", textureId, int(scoreRank));
}
std::string RaidBossMaster::GetNameTexturePath() const {
    return Format("ondemand/event/raid_boss/Event_Raid_Result_BossName_{0}.png", ImageNumber());
}
std::string RaidBossMaster::GetResultTexturePath() const {
    return Format("ondemand/event/raid_boss/raid_boss_result_{0}.png", ImageNumber());
}
std::string RaidBossMaster::GetRoomBannerTexturePath() const {
    return Format("ondemand/raid_room_banner/raid_room_banner_{0}.png", ImageNumber());
}

} // namespace Shared
