#pragma once
#include "localserver/game/World.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/masters/MusicMaster.h"

namespace Shared {
struct Card;
struct UserResponse;
} // namespace Shared

namespace LocalServer {

/// Says which songs a trend fits: those of a band, of a category or in a range of tempos, or those that it lists. What
/// is not set does not matter.
struct MusicTrend {
    std::string Name;
    int UnitId = 0;
    MusicCategory Category = MusicCategory::None;
    float LeastBpm = 0;
    float MostBpm = 0;
    std::vector<int> MusicIds;

    bool Fits(const MusicMaster& music) const;
    /// The ids of all songs that it fits and the player can find.
    std::vector<int> FindSongs(const UserResponse& player, DateTime now) const;

    FIELDS(Name, UnitId, Category, LeastBpm, MostBpm, MusicIds)
};

/// The values that a member trend asks for. The category of its row says of what: ids of bands, characters, styles or
/// rarities, the types of skills, the position of the highest parameter, or the least number of added copies.
struct MemberTrend {
    int Id = 0;
    std::vector<int> Values;

    FIELDS(Id, Values)
};

/// `content/server/Rave.json`
struct RaveSettings {
    static constexpr std::string_view Key = "Rave";

    std::vector<MusicTrend> MusicTrends;
    std::vector<MemberTrend> MemberTrends;
    /// What a win brings, for each of the opponents of a shift. The club's rate raises it.
    std::vector<std::vector<Reward>> ChallengeRewards;
    std::vector<Reward> FirstWin;  ///< of a shift
    std::vector<Reward> Recording; ///< comes after one recording in three

    FIELDS(MusicTrends, MemberTrends, ChallengeRewards, FirstWin, Recording)
};

/// What is in trend in a club during one shift.
struct RaveTrends {
    OrderedMap<int, MusicTrend> music; ///< by trend group
    std::vector<int> memberIds;

    /// The groups whose trend the song fits.
    std::vector<int> FindGroups(int musicId) const;
    /// The member trends that the card fits.
    std::vector<int> FindMemberTrends(World& world, const UserResponse& owner, const Card& card) const;
};

/// Always the same for the same shift and club. Consecutive shifts have nothing in common.
RaveTrends GetRaveTrends(World& world, int shiftId, int clubId);

} // namespace LocalServer
