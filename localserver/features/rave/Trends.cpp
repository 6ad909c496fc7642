/*
 * Works out which songs and cards are in trend for a club during a shift. `GetRaveTrends` shuffles
 * the music trends of the settings and the member trends of the masters with dice seeded by the
 * club, then takes a stretch of each that moves on with the shift. Nothing is stored, so each call
 * has to arrive at the same result, and reordering or adding entries changes the trends of shifts
 * that are already running. The `RaveTrends` it returns then tells which groups a song fits and
 * which member trends a card fits.
 */
#include "localserver/features/rave/Trends.h"

#include "localserver/game/Dice.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/player/UserResponse.h"

namespace LocalServer {
namespace {

constexpr size_t MemberTrendCount = 3;

bool Contains(const std::vector<int>& values, int value) { return std::ranges::find(values, value) != values.end(); }

bool Fits(RaveMemberTrendGroupCategory category, const std::vector<int>& values, const UserResponse& owner,
          const Card& card) {
    using enum RaveMemberTrendGroupCategory;
    const auto master = card.Master();
    switch (category) {
    case Unit:
        return Contains(values, master->Character()->UnitId);
    case Character:
        return Contains(values, master->CharacterId);
    case Attribute:
        return Contains(values, master->AttributeId);
    case Parameter:
        // Turns the highest parameter into a position that counts from zero, so `Param0` is
        // matched by the value 0.
        return Contains(values, int(card.GetHighestParameter(owner).first) - int(CardParameterType::Param0));
    case Rarity:
        return Contains(values, master->RarityId);
    case Skill: {
        const auto skill = master->SkillParameter();
        // A card without a skill fits no skill trend. Otherwise one matching type is enough.
        return skill && std::ranges::any_of(values, [&](int type) { return skill->ContainsType(SkillType(type)); });
    }
    case PassiveSkill:
        return Contains(values, int(master->PassiveSkillType()));
    case StackCount:
        // Only the first value counts, as a minimum: with 3, a card with 3 copies fits and one
        // with 2 does not.
        return !values.empty() && card.StackCount >= values.front();
    }
    return false;
}

/// Some of all items in an order that is the club's own. The next shift shows the next ones.
template <class T> std::vector<T> Draw(std::vector<T> all, size_t count, int shiftId, int clubId, uint64_t salt) {
    constexpr size_t Step = 5; // more than any `count`, so that the next shift repeats nothing
    // The shift is no part of the seed. The shuffled order stays the same for a club, and only the
    // starting point below moves.
    Dice dice(uint64_t(clubId), salt);
    // Shuffles from the back, swapping each item with one at or before its place. Lists of none or
    // one are left alone.
    for (size_t i = all.size(); i > 1; --i)
        std::swap(all[i - 1], all[size_t(dice.Between(0, int(i) - 1))]);
    std::vector<T> drawn;
    // The stretch wraps around the end: of 12 items, shift 2 with a count of 3 takes positions 10,
    // 11 and 0. The limit to the list's size prevents repeats within a draw and a division by zero
    // for an empty list.
    for (size_t i = 0; i < std::min(count, all.size()); ++i)
        drawn.push_back(all[(size_t(std::max(shiftId, 0)) * Step + i) % all.size()]);
    return drawn;
}

} // namespace

bool MusicTrend::Fits(const MusicMaster& music) const {
    // All conditions that are set must hold together, and both tempo limits are inclusive.
    return (UnitId == 0 || music.UnitId == UnitId) && (Category == MusicCategory::None || music.Category == Category) &&
           LeastBpm <= music.MusicBpm && (MostBpm == 0 || music.MusicBpm <= MostBpm) &&
           (MusicIds.empty() || Contains(MusicIds, music.Id));
}

std::vector<int> MusicTrend::FindSongs(const UserResponse& player, DateTime now) const {
    std::vector<int> ids;
    for (const auto& music : MusicMaster::GetList())
        if (Fits(*music) && music->CanShow(player, now) && !music->IsLesson() && !music->IsVanticLesson())
            ids.push_back(music->Id);
    return ids;
}

std::vector<int> RaveTrends::FindGroups(int musicId) const {
    std::vector<int> groups;
    // An unknown song gives an empty list.
    const auto song = MusicMaster::GetOrDefault(musicId);
    for (const auto& [group, trend] : music)
        if (song && trend.Fits(*song))
            groups.push_back(group);
    return groups;
}

std::vector<int> RaveTrends::FindMemberTrends(World& world, const UserResponse& owner, const Card& card) const {
    std::vector<int> found;
    const auto& rules = world.Settings<RaveSettings>().MemberTrends;
    // A trend without a rule in the settings is skipped. The result keeps the order of
    // `memberIds`.
    for (const int id : memberIds)
        if (const auto rule = std::ranges::find(rules, id, &MemberTrend::Id);
            rule != rules.end() && Fits(EventRaveMemberTrendMaster::Get(id)->Category, rule->Values, owner, card))
            found.push_back(id);
    return found;
}

RaveTrends GetRaveTrends(World& world, int shiftId, int clubId) {
    RaveTrends trends;
    const auto groups = EventRaveMusicTrendGroupMaster::GetList().ToList();
    // The salts 1 and 2 give the two draws separate dice. If fewer trends than groups are drawn,
    // the last groups get none.
    auto music = Draw(world.Settings<RaveSettings>().MusicTrends, groups.size(), shiftId, clubId, 1);
    for (size_t i = 0; i < music.size(); ++i)
        trends.music[groups[i]->Id] = std::move(music[i]);
    std::vector<int> ids;
    for (const auto& trend : EventRaveMemberTrendMaster::GetList())
        ids.push_back(trend->Id);
    trends.memberIds = Draw(std::move(ids), MemberTrendCount, shiftId, clubId, 2);
    return trends;
}

} // namespace LocalServer
