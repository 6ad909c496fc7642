/*
 * Runs the towers, whose floors are cleared one after another by reaching a target score in a
 * live. Start checks the floor, song and deck and notes the live in the player's TowerLog, and
 * Finish takes the floor from that note, records the score and pays for a first clear. A climb to
 * the top is also entered in TowerClimbers, the state that all players share, where
 * GetOtherClimbers finds it. Both HasClimbed and ShareClimb rely on the highest cleared floor, so
 * it has to be written before they are called.
 */
#include "localserver/features/tower/Towers.h"

#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/home/Home.h"
#include "localserver/features/live/AllStarDeck.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/TowerMaster.h"
#include "shared/services/ITowerService.h"

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

struct TowerLog {
    static constexpr std::string_view Key = "Towers";

    int64_t playId = 0; ///< the number of the latest live, from 1
    // Doubles as the sign that a live is under way. Finish resets it alone, and the order and
    // chart keep their last values.
    int towerId = 0;    ///< of the live that is played; 0 without one
    int order = 0;
    int chartId = 0;
    OrderedMap<int, std::vector<int>> decks;          ///< by tower
    OrderedMap<int, int> cleared;                     ///< by tower: the highest floor
    OrderedMap<int, OrderedMap<int, int>> highScores; ///< by tower and floor

    FIELDS(playId, towerId, order, chartId, decks, cleared, highScores)
};

/// Who has cleared the top floor of a tower since it opened.
struct Climbers {
    // The tower's start date when the climbers were entered. If the tower now has another, the set
    // belongs to an earlier opening.
    DateTime start;
    std::set<int64_t> userIds;

    FIELDS(start, userIds)
};

/// Shared by all players.
struct TowerClimbers {
    static constexpr std::string_view Key = "TowerClimbers";

    OrderedMap<int, Climbers> towers;

    FIELDS(towers)
};

void ShareClimb(Player& player, const TowerMaster& tower) {
    if (!HasClimbed(player, tower.Id))
        return;
    Climbers& climbers = player.SharedState<TowerClimbers>().towers[tower.Id];
    // Starts an empty set when the tower has opened anew, and likewise for an entry that was just
    // created. Entering a player twice changes nothing, so this may be called repeatedly.
    if (climbers.start != tower.StartDate)
        climbers = {tower.StartDate, {}};
    climbers.userIds.insert(player.id);
}

void CheckDeck(Player& player, const TowerMaster& tower, const std::vector<int>& cardIds) {
    RequireAllStarDeck(player, cardIds, [&](const Card& card) { return tower.IsAvailable(*card.Master()); });
}

std::vector<int> GetTowerDeck(Player& player, int towerId) {
    // A tower without a stored deck gives an empty one.
    return GetOrDefault(player.State<TowerLog>().decks, towerId);
}

/// An empty deck lets the game recommend one each time.
void ModifyDeck(Player& player, int towerId, std::vector<int> cardIds) {
    // Looked up for an empty deck too, before anything is stored under the id.
    const auto tower = TowerMaster::Get(towerId);
    if (!cardIds.empty())
        CheckDeck(player, *tower, cardIds);
    player.State<TowerLog>().decks[towerId] = std::move(cardIds);
}

int64_t Start(Player& player, const TowerStartRequest& request) {
    const auto floor = TowerStageMaster::Get({request.TowerId, request.Order});
    Require(IsValidTerm(*floor->Tower(), player.now), ApiStatusCode::TermsNotValid);
    auto& log = player.State<TowerLog>();
    // Floors open in order: with 4 cleared, floors 1 to 5 may be played, and with none cleared
    // only the first.
    Require(request.Order <= GetOrDefault(log.cleared, request.TowerId) + 1);
    const int musicId = ChartMaster::Get(request.ChartId)->MusicPrimaryKey;
    Require(std::ranges::find(floor->MusicIds, musicId) != floor->MusicIds.end());
    Require(IsOpen(player, request.ChartId), ApiStatusCode::VanticDifficultyNotUnlocked);
    CheckDeck(player, *floor->Tower(), request.CardIds);
    // A deck may have empty slots, but not consist of them alone.
    Require(std::ranges::any_of(request.CardIds, [](int id) { return id != 0; }));
    // Written after all checks, so a refused start leaves the earlier live as it was.
    log.towerId = request.TowerId;
    log.order = request.Order;
    log.chartId = request.ChartId;
    // The new number replaces that of a live that was never finished, which Finish then refuses.
    return ++log.playId;
}

/// The best score counts, also below the target. Reaching it pays once. The player's chart records stay.
std::tuple<Inventory, ClearInfo, std::vector<StampCardProgressData>> Finish(Player& player,
                                                                            const LiveFinishRequest& request) {
    auto& log = player.State<TowerLog>();
    // A repeated finish fails here, because the first one has reset the tower.
    Require(log.towerId != 0 && request.PlayIdx == log.playId, ApiStatusCode::LiveAlreadyEnded);
    // The floor and the chart come from what Start stored, not from the request.
    const auto floor = TowerStageMaster::Get({log.towerId, log.order});
    CheckJudgements(request.ScoreData, {log.chartId});
    const int score = request.ScoreData.Score;
    int& best = log.highScores[log.towerId][log.order];
    best = std::max(best, score);
    Inventory granted;
    // Playing a cleared floor again pays nothing: after floor 4 is cleared, 4 < 4 is false. The
    // lookup creates an entry of 0 even when the target is missed, which is why HasClimbed also
    // asks for more than 0.
    if (int& cleared = log.cleared[log.towerId]; score >= floor->TargetScore && cleared < log.order) {
        // Has to precede ShareClimb, which reads this value through HasClimbed.
        cleared = log.order;
        granted = player.GiveOrSend(ToRewards(floor->RewardIds), floor->Tower()->Name);
        ShareClimb(player, *floor->Tower());
    }
    // Comes after the last use of the tower's id, and closes the live whether or not the target
    // was reached.
    log.towerId = 0;
    const auto record = GetOrDefault(player.data.ChartClearInfos, log.chartId);
    return {std::move(granted), record ? *record : ClearInfo(), {}};
}

/// The towers of birthdays return each year.
void BeginAnew(Player& player, const CycleBegan& cycle) {
    auto& log = player.State<TowerLog>();
    // Once the cleared floor is forgotten, its rewards can be earned again. The decks are kept.
    cycle.Forget<TowerMaster>(log.cleared);
    cycle.Forget<TowerMaster>(log.highScores);
}

} // namespace

bool HasClimbed(Player& player, int towerId) {
    const int top = GetOrDefault(player.State<TowerLog>().cleared, towerId);
    // The top floor is the one without a successor: with 10 cleared, there must be no floor 11.
    // This relies on floors being numbered without gaps.
    return top > 0 && !TowerStageMaster::GetOrDefault({towerId, top + 1});
}

std::vector<int64_t> GetOtherClimbers(Player& player, int towerId) {
    const auto tower = TowerMaster::GetOrDefault(towerId);
    const Climbers climbers = GetOrDefault(player.SharedState<TowerClimbers>().towers, towerId);
    std::vector<int64_t> others;
    // Climbers from an earlier opening are left out, by the same comparison with which ShareClimb
    // replaces them.
    if (tower && climbers.start == tower->StartDate)
        std::ranges::remove_copy(climbers.userIds, std::back_inserter(others), player.id);
    return others;
}

FEATURE(Towers) {
    feature.Answer(&ITowerService::GetStatusAsync, [](Player& player) { return player.State<TowerLog>().cleared; });
    feature.Answer(&ITowerService::GetHighScoresAsync, [](Player& player, int towerId) {
        return GetOrDefault(player.State<TowerLog>().highScores, towerId);
    });
    feature.Answer(&ITowerService::GetDeckContentAsync, GetTowerDeck);
    feature.Answer(&ITowerService::ModifyDeckContentAsync, ModifyDeck);
    feature.Answer(&ITowerService::StartAsync, Start);
    feature.Answer(&ITowerService::FinishAsync, Finish);
    feature.On<CycleBegan>(BeginAnew);
    feature.On<HomeVisited>([](Player& player, auto&) { // for climbs from before the accounts shared them
        // Runs at each visit, which adds no duplicates. Towers that the masters no longer contain
        // are skipped.
        for (const auto& [towerId, order] : player.State<TowerLog>().cleared)
            if (const auto tower = TowerMaster::GetOrDefault(towerId))
                ShareClimb(player, *tower);
    });
    feature.On<AccountDeleted>([](Player& player, auto&) {
        // Removes the player from all towers, so that others are no longer shown a deleted
        // account.
        for (auto& [towerId, climbers] : player.SharedState<TowerClimbers>().towers)
            climbers.userIds.erase(player.id);
    });
}

} // namespace LocalServer
