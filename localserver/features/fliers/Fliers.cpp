/*
 * Lets players share fliers and vote for one flier per ballot, and sends a present for the first
 * share of a flier and for a vote. A player's own choice lies in private state, while the counts
 * are state shared by the accounts; a vote writes to both and then answers with the same summary
 * that a plain query gets. That summary adds the configured votes of made-up players and ranks the
 * sums. When a cycle begins, restarted entries are dropped from the private state by an event and
 * from the shared counts at their next use.
 */
#include "localserver/game/Feature.h"
#include "shared/masters/FlierMasters.h"
#include "shared/masters/Term.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

struct FlierSettings {
    static constexpr std::string_view Key = "Fliers";

    std::vector<Reward> ShareRewards;            ///< for the first share of a flier, and for a vote
    std::vector<std::pair<int, int>> OtherVotes; ///< fliers with the votes of made-up players

    FIELDS(ShareRewards, OtherVotes)
};

struct FlierBallots {
    static constexpr std::string_view Key = "FlierBallots";

    // A key that is present means that the player has voted there, which is what refuses a second
    // vote.
    OrderedMap<int, int> flierByVote;

    FIELDS(flierByVote)
};

struct FlierTally {
    static constexpr std::string_view Key = "FlierTally";

    OrderedMap<int, OrderedMap<int, int>> counts; ///< by vote, then by flier
    DateTime cycleStart;                          ///< when they were last counted anew

    FIELDS(counts, cycleStart)
};

/// The votes of all accounts in this round.
OrderedMap<int, OrderedMap<int, int>>& GetCounts(Player& player) {
    auto& tally = player.SharedState<FlierTally>();
    // The exchange stores the new start while comparing it with the old one, so the first access
    // after a change clears the counts and later ones leave new votes alone.
    if (const DateTime start = player.world.cycleStart; std::exchange(tally.cycleStart, start) != start)
        CycleBegan{start}.Forget<FlierVoteMaster>(tally.counts);
    return tally.counts;
}

void SendReward(Player& player) {
    player.Emit(PresentSent{player.world.Settings<FlierSettings>().ShareRewards, "Thank you for sharing a flyer!"});
}

std::vector<int> Share(Player& player, int flierId) {
    const auto flier = FlierMaster::Get(flierId);
    Require(!flier->IsFlierForVote() && (IsValidTerm(*flier, player.now) || flier->IsInArchiveTerm(player.now)));
    auto& shared = player.data.SharedFlierIds;
    // Sharing the same flier again returns the list unchanged and sends no second present.
    if (std::ranges::count(shared, flierId) == 0) {
        shared.push_back(flierId);
        SendReward(player);
    }
    return shared;
}

GetSharedFlierAndVoteInfoResponse GetVoteInfo(Player& player, int voteId) {
    const auto vote = FlierVoteMaster::Get(voteId);
    GetSharedFlierAndVoteInfoResponse info;
    if (const auto& ballots = player.State<FlierBallots>().flierByVote; ballots.contains(voteId))
        info.FlierIds = {ballots.at(voteId)};
    // Indexing creates missing entries, so a flier without votes is listed with 0 and the ranks
    // below can use at().
    for (int flierId : vote->FlierIds)
        info.FlierVote[flierId] = GetCounts(player)[voteId][flierId];
    const auto& others = player.world.Settings<FlierSettings>().OtherVotes;
    // The amounts are shifted by the vote's id. With the amounts 10, 20 and 30, vote 1 hands them
    // out in this order, and vote 2 as 20, 30 and 10.
    for (size_t i = 0; i < others.size(); ++i)
        if (const int flierId = others[i].first; info.FlierVote.contains(flierId)) // each ballot has another winner
            info.FlierVote[flierId] += others[(i + size_t(voteId) - 1) % others.size()].second;
    if (vote->DisplayType == FlierVoteDisplayType::FromEnd && player.now <= vote->EndDate)
        return info; // the ranks would tell what is secret until then
    for (int flierId : vote->FlierIds) {
        // The rank is one more than the number of fliers with strictly more votes, so ties share a
        // rank: 30, 30 and 10 votes give 1, 1 and 3.
        const int own = info.FlierVote.at(flierId);
        info.FlierVoteRank[flierId] =
            1 + int(std::ranges::count_if(info.FlierVote, [own](auto& other) { return other.second > own; }));
    }
    return info;
}

VoteForSharedFlierResponse Vote(Player& player, int flierId, int voteId) {
    const auto vote = FlierVoteMaster::Get(voteId);
    auto& ballots = player.State<FlierBallots>().flierByVote;
    // These checks come before the first write, so that a refused vote leaves neither a ballot nor
    // a count.
    Require(IsValidTerm(*vote, player.now), ApiStatusCode::TermsNotValid);
    Require(std::ranges::count(vote->FlierIds, flierId) > 0);
    Require(!ballots.contains(voteId));
    ballots[voteId] = flierId;
    ++GetCounts(player)[voteId][flierId];
    SendReward(player);
    return GetVoteInfo(player, voteId);
}

void BeginAnew(Player& player, const CycleBegan& cycle) {
    // An id without a master row stays in the list, because nothing tells whether it restarts.
    std::erase_if(player.data.SharedFlierIds, [&](int id) {
        const auto flier = FlierMaster::GetOrDefault(id);
        return flier && cycle.Restarts(*flier);
    });
    cycle.Forget<FlierVoteMaster>(player.State<FlierBallots>().flierByVote);
}

} // namespace

FEATURE(Fliers) {
    feature.Answer(&IUserService::SharedFilerAsync, Share);
    feature.Answer(&IUserService::GetSharedFlierAndVoteInfoAsync, GetVoteInfo);
    feature.Answer(&IUserService::VoteForSharedFlierAsync, Vote);
    feature.On<CycleBegan>(BeginAnew);
}

} // namespace LocalServer
