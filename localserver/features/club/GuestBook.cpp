/*
 * Keeps the guest books of clubs, in which players leave a score, a stamp and a comment after
 * playing a set list there. `RequireClub` checks the club when a live starts, `RememberPlay` keeps
 * the result when it finishes, and `AddScoreLog` turns that one play into an entry. Calls that
 * read or change entries reach a book through `OpenBook`, which hides whether it belongs to the
 * player, another player or a made-up one. `GuestBookVisits` holds the remembered play and the
 * border between read and new entries.
 */
#include "engine/core/Text.h"
#include "localserver/features/club/DJBooth.h"
#include "localserver/features/live/SoloLive.h"
#include "localserver/features/multi/MadeUpPlay.h"
#include "localserver/game/Feature.h"
#include "localserver/game/OtherPlayers.h"
#include "shared/live/LiveCalculator.h"
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveStart.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/services/IDJBoothService.h"

namespace LocalServer {
namespace {

/// The guest book of one club. Its entries are stored without profiles.
struct GuestBook {
    static constexpr std::string_view Key = "GuestBook";

    struct Entry {
        // Only the id is kept; `GetScoreLog` adds the profile on reading, so readers see the
        // writer's current one.
        int64_t writer = 0;
        DJBoothScoreLog log;
        FIELDS(writer, log)
    };
    // Not lowered when an entry is deleted, so that ids are not used twice. A 0 also tells
    // `OpenBook` that a made-up club's book has yet to be filled.
    int64_t count = 0; ///< of all entries that were ever written
    std::vector<Entry> entries;

    FIELDS(count, entries)
};

/// Until when the player has read their own guest book, and the last set list that they played in another club.
struct GuestBookVisits {
    static constexpr std::string_view Key = "GuestBookVisits";

    DateTime seenUntil;
    int64_t playIdx = 0, owner = 0; ///< an owner of 0 for none
    DJBoothScoreLog log;

    FIELDS(seenUntil, playIdx, owner, log)
};

/// What an entry tells about a play.
std::shared_ptr<ClearInfo> GetResult(const ScoreData& play, const std::vector<int>& chartIds, bool isSimpleMode = false,
                                     bool isAssisted = false) {
    const EvaluationCounts counts = play.GetEvaluationCounts();
    std::vector<ChartMaster::Row> charts;
    for (int id : chartIds)
        charts.push_back(ChartMaster::Get(id));
    // Notes, target score and combo rank must all rest on these same charts, or the ranks would
    // not fit the play.
    const auto played = GetPlayedCharts(charts);
    const int notes = LiveCalculator::GetTotalNoteCount(played, isSimpleMode);

    auto result = std::make_shared<ClearInfo>();
    result->SoloScore = play.Score;
    result->TechnicalScore = LiveCalculator::CalculateTechnicalScore(counts, notes, false);
    result->MaxCombo = play.MaxCombo;
    result->ClearRank = LiveCalculator::CalculateClearRank(play.Hp, play.MaxCombo, notes, counts, isAssisted);
    result->ScoreRank = LiveCalculator::GetScoreRank(play.Score, LiveCalculator::GetTargetScore(played));
    result->ComboRank = LiveCalculator::GetComboRank(play.MaxCombo, played, isSimpleMode);
    return result;
}

// ---- made-up entries

DJBoothScoreLog MakeUpLog(const DJBoothMedley& medley, size_t number, Dice& dice) {
    constexpr std::array Comments{"It was awesome!",
                                  "Loved playing it!",
                                  "Unreal!",
                                  "The third song got me. Every time.",
                                  "My thumbs have filed a complaint.",
                                  "Came for the booth, stayed for the encore.",
                                  "Who put a waltz before the finale? Genius.",
                                  "Best ever!"};
    DJBoothScoreLog log;
    log.SetlistTitle = medley.Title;
    const auto difficulty = ChartDifficulty(dice.Between(int(ChartDifficulty::Easy), int(ChartDifficulty::Expert)));
    for (int musicId : medley.MusicIds) {
        const auto chart = ChartMaster::Get(musicId, difficulty);
        // Not every song has a chart of the rolled difficulty. The fallback relies on a Normal
        // chart, which `GetCommonSongs` demands of the songs it picks.
        log.ChartIds.push_back((chart ? chart : ChartMaster::Get(musicId, ChartDifficulty::Normal))->Id);
    }
    log.ClearInfo = GetResult(MadeUpPlay::Make(log.ChartIds, 1, dice).After(1), log.ChartIds);
    if (const auto stamps = StampMaster::GetList().ToList(); dice.Chance(70) && !stamps.empty())
        log.StampId = dice.Pick(stamps)->Id;
    // The caller raises `number` with each log, so the eight comments take turns: number 9 gives
    // index 1, "Loved playing it!".
    log.Comment = Comments[number % Comments.size()]; // neighbours differ
    return log;
}

// ---- books

constexpr int64_t MostEntries = 1'000'000; ///< The id of an entry consists of the owner and its number in the book.

void Add(GuestBook& book, int64_t owner, int64_t writer, DJBoothScoreLog log) {
    // The third entry in the book of owner 42 gets the id 42,000,003, and dividing by
    // `MostEntries` gives 42 again, which is how `FindEntry` finds the book. This holds while the
    // count stays below `MostEntries`.
    log.Id = owner * MostEntries + ++book.count;
    log.IsReportable = true;
    book.entries.push_back({writer, std::move(log)});
}

/// Some of the made-up players have played the set lists that a club has published.
void MakeUpEntries(Player& player, GuestBook& book, int64_t owner, int most) {
    const auto roster = GetRoster(player.world);
    // The owner's id as seed makes the rolls repeatable, but the times still count back from the
    // moment of the call.
    Dice dice{uint64_t(owner), /*salt*/ 117};
    auto number = size_t(dice.Between(0, 100));
    for (const DJBoothMedley& medley : GetMedleys(player, owner)) {
        DateTime time = player.now;
        // The number is rolled for inactive lists too, but they get no entries.
        for (int i = dice.Between(1, most); medley.IsActive && i > 0; --i) { // the latest first
            const int64_t writer = dice.Pick(roster);
            DJBoothScoreLog log = MakeUpLog(medley, number++, dice);
            // Steps back from the previous entry by 30 minutes to three days, so the times within
            // one set list fall steadily.
            log.CreatedAt = time = time.AddMinutes(-dice.Between(30, 60 * 24 * 3));
            // The roster may contain the owner, who does not write in their own book here. Such a
            // roll is dropped without a replacement, so a list can end up with fewer entries than
            // rolled.
            if (writer != owner)
                Add(book, owner, writer, std::move(log));
        }
    }
}

/// Lets `work` read and change the book of any club.
void OpenBook(Player& player, int64_t owner, const std::function<void(GuestBook&)>& work) {
    Require(UserExists(player, owner), ApiStatusCode::PlayerDataNotFound);
    // The player's own book is part of the state already at hand. It must not go through `States`
    // below, which opens the stored state of somebody else and needs an explicit `Save`.
    if (owner == player.id)
        return work(player.State<GuestBook>());
    States states(player.world.players, owner);
    auto& book = states.Get<GuestBook>();
    // Filled when first opened. The test uses `count` and not the entries, so a book whose entries
    // were all deleted is not filled again.
    if (IsMadeUp(owner) && book.count == 0)
        MakeUpEntries(player, book, owner, 3);
    work(book);
    // Also keeps entries that were just made up, even if `work` only reads. Not reached when
    // `work` throws, so a refused change to another player's book is not saved.
    states.Save();
}

// ---- the calls

ScoreLogResponse GetScoreLog(Player& player, int64_t userId) {
    ScoreLogResponse response{.NewBorder = player.now};
    OpenBook(player, userId, [&](const GuestBook& book) {
        // Entries of writers who no longer exist are left out of the reply but stay in the book.
        for (const auto& entry : book.entries)
            if (UserExists(player, entry.writer)) {
                response.Logs.push_back(entry.log);
                response.Logs.back().Profile = GetProfile(player, entry.writer);
            }
    });
    // Returns the old border, so that the client can tell which entries are new, and moves it to
    // now, which brings the count of `CountNewEntries` down. For another club the border is simply
    // now.
    if (userId == player.id)
        response.NewBorder = std::exchange(player.State<GuestBookVisits>().seenUntil, player.now);
    return response;
}

void RequireClub(Player& player, const LiveStarted& live) {
    // Checked at the start because `RememberPlay` later copies this owner and title into the log
    // without checking them again.
    if (const auto& club = live.start.DJBoothData)
        Require(UserExists(player, club->UserIdx) &&
                int(CountUnits(club->Title)) <= GetValue(CommonValueType::DJBoothSetlistTitleMaxLength));
}

/// Remembers the play, so that the player can write an entry about it.
void RememberPlay(Player& player, const LiveFinished& live) {
    auto& visits = player.State<GuestBookVisits>();
    // Cleared first, so that a live outside any club also discards the play before it, and no
    // entry can be written for that one any more.
    visits.owner = 0;
    if (!live.start.DJBoothData)
        return;
    visits.playIdx = live.finish.PlayIdx;
    visits.owner = live.start.DJBoothData->UserIdx;
    visits.log = {.SetlistTitle = live.start.DJBoothData->Title, .ChartIds = live.start.ChartIds};
    visits.log.ClearInfo =
        GetResult(live.finish.ScoreData, live.start.ChartIds, live.finish.IsSimpleMode, live.start.AssistStatus != 0);
}

void AddScoreLog(Player& player, int64_t playIdx, int stampId, const std::string& comment) {
    auto& visits = player.State<GuestBookVisits>();
    // Only the last finished live counts, and only if it was played in a club and has no entry
    // yet.
    Require(visits.owner != 0 && visits.playIdx == playIdx);
    Require(stampId == 0 || player.data.Inventory.Stamps.contains(stampId));
    DJBoothScoreLog log = std::move(visits.log);
    log.StampId = stampId;
    log.CreatedAt = player.now;
    Player::Write(log.Comment, comment, CommonValueType::DJBoothCommentMaxLength);
    // Resetting the owner uses up the play: a second call for it fails the check above.
    const int64_t owner = std::exchange(visits.owner, 0);
    OpenBook(player, owner, [&](GuestBook& book) { Add(book, owner, player.id, std::move(log)); });
}

/// Lets `work` change the book that holds the entry.
void FindEntry(Player& player, int64_t id, const std::function<void(GuestBook&, GuestBook::Entry&)>& work) {
    // The quotient is the owner's id, so an entry is found without searching other books.
    OpenBook(player, id / MostEntries, [&](GuestBook& book) {
        const auto entry = std::ranges::find(book.entries, id, [](const auto& other) { return other.log.Id; });
        Require(entry != book.entries.end());
        work(book, *entry);
    });
}

void DeleteScoreLog(Player& player, int64_t id) {
    FindEntry(player, id, [&](GuestBook& book, const GuestBook::Entry& entry) {
        // Both the owner of the book and the writer of the entry may delete it.
        Require(id / MostEntries == player.id || entry.writer == player.id);
        // `entry` refers to an element inside the vector, so its distance from the first element
        // is its index.
        book.entries.erase(book.entries.begin() + (&entry - book.entries.data()));
    });
}

void ReportScoreLog(Player& player, const DJBoothGuestBookCommentReportRequest& request) {
    Require(!request.Comment.empty());
    FindEntry(player, request.CommentId, [](auto&, GuestBook::Entry& entry) {
        // The flag belongs to the entry and not to the reporter: the first report clears it, and
        // any later one, whoever sends it, gets `LimitExceed`.
        Require(std::exchange(entry.log.IsReportable, false), ApiStatusCode::LimitExceed);
    });
}

int CountNewEntries(Player& player) {
    // The border that `GetScoreLog` moves when players open their own book; an entry written at
    // exactly that time counts as read.
    const DateTime seen = player.State<GuestBookVisits>().seenUntil;
    return int(std::ranges::count_if(player.State<GuestBook>().entries,
                                     [&](const auto& entry) { return entry.log.CreatedAt > seen; }));
}

} // namespace

FEATURE(GuestBook) {
    feature.Answer(&IDJBoothService::GetScoreLogAsync, GetScoreLog);
    feature.Answer(&IDJBoothService::AddScoreLogAsync, AddScoreLog);
    feature.Answer(&IDJBoothService::DeleteScoreLogAsync, DeleteScoreLog);
    feature.Answer(&IDJBoothService::ReportScoreLogAsync, ReportScoreLog);
    feature.Notify(NotificationType::GuestBook, CountNewEntries);
    feature.On<LiveStarted>(RequireClub);
    feature.On<LiveFinished>(RememberPlay);
    feature.On<LoggedIn>(
        [](Player& player, const LoggedIn& login) { login.Correct(player.State<GuestBookVisits>().seenUntil); });
    // After that of the feature DJBooth, which publishes the set lists: listeners run in the order of the features'
    // names.
    feature.On<VeteranPrepared>([](Player& player, auto&) {
        MakeUpEntries(player, player.State<GuestBook>(), player.id, 8);
        // Splits the made-up entries, which reach back from now: those of the last two days show
        // as new, older ones as read.
        player.State<GuestBookVisits>().seenUntil = player.now.AddDays(-2);
    });
}

} // namespace LocalServer
