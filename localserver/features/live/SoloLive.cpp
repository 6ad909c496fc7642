/*
 * Charges a player for a live, remembers it as the one running live, and turns the reported play
 * into records, experience and rewards. A start checks charts and members before it spends
 * anything, then stores the request in `RunningLive` under a new play number. A finish must quote
 * that number; it takes the request out of the state, so that one payment earns one result, and
 * passes a single `LiveResult` through the steps for records, gains and achievements. A live can
 * also end without a result, with or without a refund. Solo and room lives share this path and
 * differ by whether `companions` is empty.
 */
#include "localserver/features/live/SoloLive.h"

#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/cards/Growth.h"
#include "localserver/features/friends/Friends.h"
#include "localserver/game/Accounts.h"
#include "localserver/game/Economy.h"
#include "localserver/game/Events.h"
#include "localserver/game/Refusal.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/masters/UserExpMaster.h"

#include <numeric>

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

constexpr size_t MostChartsInALive = 4; // a medley
constexpr auto PresentMessage = "From a live";

struct RunningLive {
    static constexpr std::string_view Key = "RunningLive";

    // Goes up by one with each start and stays when the live ends, so a late result of an earlier
    // live no longer matches.
    int64_t playIdx = 0;                   ///< the number of the latest live
    std::optional<LiveStartRequest> start; ///< until it is finished
    std::vector<int64_t> companions;       ///< the others in the room; empty for a solo live
    // A room live starts with false and waits for `ConfirmRoomLive`; a solo live starts with true.
    bool hasBegun = true;                  ///< as far as the server knows
    int stake = 0;                         ///< the voltage that a battle has taken before its song

    FIELDS(playIdx, start, companions, hasBegun, stake)
};

std::vector<PlayedChart> GetCharts(const std::vector<int>& chartIds) {
    std::vector<ChartMaster::Row> charts;
    for (int id : chartIds)
        charts.push_back(ChartMaster::Get(id));
    return GetPlayedCharts(charts);
}

// Sums in `int`, so `CheckJudgements` has to bound the single counts first.
int CountJudged(const ScoreData& play) {
    const EvaluationCounts counts = play.GetEvaluationCounts();
    return std::accumulate(counts.begin(), counts.end(), 0);
}

/// Refuses a score that no deck of four can reach with the notes that were played.
void CheckScore(const LiveFinishRequest& finish, const LiveStartRequest& live) {
    constexpr int MostTimesTarget = 30; // a fully grown deck reaches a third of it in a battle
    // Leaves out bit 0, which `UpdateRecord` reads as a play without speed changes: with that bit
    // alone, the judged notes still set the limit.
    constexpr int NoteAssists = 0b1110;
    const auto charts = GetCharts(live.ChartIds);
    const int notes = LiveCalculator::GetTotalNoteCount(charts, finish.IsSimpleMode);
    // Assisted notes score without being judged.
    const int played = live.AssistStatus & NoteAssists ? notes : std::min(CountJudged(finish.ScoreData), notes);
    const int64_t most = int64_t(LiveCalculator::GetTargetScore(charts)) * MostTimesTarget;
    // The limit shrinks with the share of notes played: a target of 1,000,000 allows 30,000,000
    // for all of 500 notes, but 15,000,000 for 250. Multiplying first, in 64 bits, keeps the share
    // from being rounded down to zero. Without a target or notes there is no limit, and the test
    // for notes also guards the division.
    Require(most == 0 || notes == 0 || finish.ScoreData.Score <= most * played / notes);
}

/// Empty where the event takes no items, and without an event.
std::optional<LiveStartStockInfo> GetEventPrice(const LiveStartRequest& live) {
    const auto aggregation = EventAggregationBaseMaster::GetOrDefault(live.EventAggregationId);
    return aggregation ? aggregation->GetStockInfo() : std::nullopt;
}

void SpendEventItems(Player& player, const LiveStartRequest& live) {
    const auto aggregation = EventAggregationBaseMaster::GetOrDefault(live.EventAggregationId);
    // With an event, the event must be open. Without one, a request that still offers items is
    // refused.
    if (aggregation ? !aggregation->Event()->IsOpeningTerm(player.now) : live.BoostUseCount != 0)
        throw Refusal(ApiStatusCode::TermsNotValid);
    const auto price = GetEventPrice(live);
    const int count = live.BoostUseCount;
    if (!price && count == 0)
        return;
    // Items are paid in whole portions, and more than one portion needs `CanUseBoost`. With a
    // `UseAmount` of 10, a count of 10 passes, 30 passes only with boost, and 15 is refused. So is
    // 0, because an event with a price has to be paid.
    if (!price || count < price->UseAmount || count % price->UseAmount != 0 ||
        (count > price->UseAmount && !price->CanUseBoost))
        throw Refusal(ApiStatusCode::ConditionNotSatisfied);
    player.Spend(price->StockMaster->Id, count);
}

/// Updates a record, which keeps the best values of all plays.
void UpdateRecord(ClearInfo& record, const LiveStartRequest& live, const LiveFinishRequest& finish, bool isSolo) {
    // Converts the new value to the type of the field, because `std::max` takes two values of one
    // type. A lower value leaves the field as it was.
    auto raise = [](auto& best, auto value) { best = std::max<std::remove_reference_t<decltype(best)>>(best, value); };
    const ScoreData& play = finish.ScoreData;
    const EvaluationCounts counts = play.GetEvaluationCounts();
    // Reads the first chart only, which is enough because `KeepRecords` calls this for lives with
    // a single chart.
    const auto played = GetPlayedCharts(std::array{ChartMaster::Get(live.ChartIds.front())});
    // More judgements than notes must not lift the technical score above its maximum.
    const int noteCount = std::max(played[0].ManualNoteCount, std::accumulate(counts.begin(), counts.end(), 0));
    const bool withoutSpeedChanges = live.AssistStatus & 1;
    raise(record.Score, play.Score);
    if (isSolo)
        raise(record.SoloScore, play.Score);
    raise(record.MaxCombo, play.MaxCombo);
    raise(record.TechnicalScore, LiveCalculator::CalculateTechnicalScore(counts, noteCount, withoutSpeedChanges));
    // Joins the groups bit by bit, so full combos of different groups may come from different
    // plays: 0b001 and later 0b100 give 0b101.
    record.PartialFullCombo = NoteGroup(int(record.PartialFullCombo) | int(finish.PartialFullCombo));

    const auto rank = LiveCalculator::CalculateClearRank(
        play.Hp, play.MaxCombo, played[0].NoteCount(finish.IsSimpleMode), counts, live.AssistStatus != 0);
    // Compares with the clear rank from before this play, so it must run before that rank is
    // raised below. A first full combo in simple mode sets the flag, an ordinary one clears it for
    // good, and a later simple one finds a rank above `Normal` and leaves it cleared.
    if (rank > ClearRank::Normal) // a full combo: one of the ordinary mode replaces one of the simple mode
        record.SimpleFullCombo =
            finish.IsSimpleMode && (record.SimpleFullCombo || record.ClearRank <= ClearRank::Normal);
    raise(record.ClearRank, rank);

    raise(record.ScoreRank, LiveCalculator::GetScoreRank(play.Score, LiveCalculator::GetTargetScore(played)));
    raise(record.ComboRank, LiveCalculator::GetComboRank(play.MaxCombo, played, finish.IsSimpleMode));
}

void UpdateRating(Player& player, int chartId, int score, LiveResult& result) {
    int& best = player.data.ChartHighScoreRatings[chartId];
    best = std::max(best, LiveCalculator::CalcNewChartHighScoreRating(score));
    result.ChartHighScoreRating = {chartId, best};
    // The total is taken from the player's data, so the chart's new best must be stored there
    // first. The result names a total only if it has changed.
    if (const int total = GetTotalRating(player.data); total != player.data.Profile->HighScoreRating)
        player.data.Profile->HighScoreRating = result.HighScoreRating = total;
}

using Cards = std::vector<std::shared_ptr<Card>>;

/// The cards that play. Empty for a live without a deck, if nobody says who plays in it.
std::optional<Cards> FindMembers(Player& player, const LiveStartRequest& live) {
    std::optional<Cards> members;
    if (live.DeckId == 0) {
        // The event refers to the local `members`, so an answer from a listener is in place when
        // `Emit` returns. Without an answer it stays empty, and `StartRoomLive` refuses the live.
        player.Emit(LiveMembersAsked{live, members});
        return members;
    }
    return GetMembers(player, live.DeckId);
}

/// What the results offer for another player of the room.
LiveFriendStatus GetFriendStatus(Player& player, int64_t userId) {
    const FriendStatus status = GetOrDefault(player.State<Friends>().byUser, userId);
    // The flag stays off for ids of zero or below, whatever relation is stored for them.
    return {status, userId > 0 && (status == FriendStatus::None || status == FriendStatus::Pending)};
}

} // namespace

int GetMultiplier(const LiveStartRequest& live) {
    const auto price = GetEventPrice(live);
    // Both ways of paying add up: 2 voltage and 30 items at 10 a portion give 5. The division
    // leaves no remainder, since `SpendEventItems` accepts whole portions only.
    return live.VoltageUseCount + (price ? live.BoostUseCount / price->UseAmount : 0);
}

bool IsFullCombo(const LiveStartRequest& live, const LiveFinishRequest& finish) {
    return LiveCalculator::GetComboRank(finish.ScoreData.MaxCombo, GetCharts(live.ChartIds), finish.IsSimpleMode) ==
           ComboRank::SS;
}

void GiveLiveRewards(Player& player, const std::vector<Reward>& rewards, int times, LiveResult& result,
                     LiveDropRewardPlayType playType) {
    if (times <= 0) // a live without voltage
        return;
    for (const Reward& reward : rewards) {
        LiveReward& won = result.Rewards.emplace_back();
        // Copies just the `Reward` part; the play type that `LiveReward` adds is set below.
        static_cast<Reward&>(won) = reward;
        // A reward without a number counts as one, so 0 granted 3 times gives 3.
        won.Num = std::max(reward.Num, 1) * times;
        won.RewardPlayType = playType;
        // Needs an inventory in the result. `GiveGains` creates it before its own call, and other
        // callers have to come after that.
        AddChanges(*result.Inventory, player.GiveOrSend({won}, PresentMessage));
    }
}

std::vector<std::shared_ptr<Card>> GetMembers(Player& player, int deckId) {
    std::vector<std::shared_ptr<Card>> members;
    // Cards that the player does not own are left out, so there may be fewer members than places
    // in the deck, or none.
    for (int cardId : player.GetDeck(deckId).MainCardIds())
        if (auto card = GetOrDefault(player.data.Cards(), cardId))
            members.push_back(card);
    return members;
}

void GiveGains(Player& player, int voltage, LiveResult& result) {
    const Economy& economy = player.world.Settings<Economy>();
    // Replaces any inventory that the result had, so whatever else adds to it must run after this
    // function.
    result.Inventory = Inventory();
    GiveLiveRewards(player, economy.Live, voltage, result);
    result.UserExp = economy.UserExp * voltage;
    result.UnitExp = economy.UnitExp * voltage;
    result.CardAffectionExp = economy.CardAffection * voltage;

    Level& user = player.data.Profile->Level;
    // `user` refers to the stored level, which `AddExperience` changes, so the old value has to be
    // copied first. It decides whether there is a refill, and how large.
    const int oldLevel = user.Value;
    AddExperience(user, result.UserExp, UserExpMaster::LevelToExp);
    result.ModifiedUserLevel = user;
    if (user.Value > oldLevel)
        player.RestoreStamina(StaminaCategory::Voltage, UserExpMaster::GetRecoveryVoltage(oldLevel, user.Value));

    for (auto& card : result.Cards) {
        // Members that a listener made up for the result are not the player's cards. They gain
        // nothing, and neither does their unit on their account.
        if (!player.data.Cards().contains(card->Id))
            continue;
        AddChanges(*result.Inventory, GrowCard(player, *card, [&](Card& growing) {
            AddCardExperience(growing, economy.CardExp * voltage);
            growing.Affection += result.CardAffectionExp;
        }));
        const int unitId = card->Master()->Character()->LatestCharacter()->UnitId;
        // `ModifiedUnits` also remembers which units have had their share: four cards from two
        // units raise each unit once, not twice.
        if (!result.ModifiedUnits.contains(unitId)) {
            AddExperience(player.data.UnitLevels[unitId], result.UnitExp, UnitExpMaster::LevelToExp);
            result.ModifiedUnits[unitId] = player.data.UnitLevels[unitId];
        }
    }
}

std::map<int, ClearInfo> CountClears(Player& player, const std::vector<int>& chartIds, LiveResult& result) {
    std::map<int, ClearInfo> before;
    for (int chartId : chartIds) {
        // A reference into the player's data, so a record created here for a first clear is stored
        // there as well.
        auto& record = player.data.ChartClearInfos[chartId];
        if (!record)
            record = std::make_shared<ClearInfo>();
        // The copy is made before the count goes up: after the fifth clear, `before` holds 4 and
        // the record 5. `GiveAchievements` needs both.
        if (before.emplace(chartId, *record).second) // a medley that repeats a chart clears it once
            ++record->ClearCount;
        // The result shares the record with the player's data, so best values raised later appear
        // in both.
        result.ClearInfos[chartId] = record;
    }
    return before;
}

std::map<int, ClearInfo> KeepRecords(Player& player, const LiveStartRequest& live, const LiveFinishRequest& finish,
                                     bool isSolo, LiveResult& result) {
    auto before = CountClears(player, live.ChartIds, result);
    if (live.ChartIds.size() != 1)
        return before;
    // One chart means one entry, so the first is the right one, provided the result came in
    // without clear infos.
    UpdateRecord(*result.ClearInfos.begin()->second, live, finish, isSolo);
    if (isSolo)
        UpdateRating(player, live.ChartIds[0], finish.ScoreData.Score, result);
    return before;
}

void GiveAchievements(Player& player, const std::map<int, ClearInfo>& before, LiveResult& result) {
    // Goes through the copies, in which a repeated chart appears once, and compares each with its
    // current record. An achievement that was complete before is not `JustComplete` and pays
    // nothing again. The result must already have its records from `CountClears` and its inventory
    // from `GiveGains`.
    for (auto& [chartId, record] : before)
        for (auto& [row, state] : ChartMaster::Get(chartId)->GetAchieves(&record, result.ClearInfos[chartId].get()))
            if (state == AchieveState::JustComplete)
                result.Inventory->Merge(player.GiveOrSend(
                    {{RewardCategory::Stock, row->RewardStockId, row->RewardAmount}}, PresentMessage));
}

void CheckJudgements(const ScoreData& play, const std::vector<int>& chartIds) {
    // Not a limit of any chart: it keeps the sum in `CountJudged` within an `int`.
    constexpr int MostNotes = 1'000'000;
    const EvaluationCounts counts = play.GetEvaluationCounts();
    Require(play.Score >= 0 && play.MaxCombo >= 0 &&
            std::ranges::all_of(counts, [](int count) { return 0 <= count && count <= MostNotes; }));
    const auto charts = GetCharts(chartIds);
    // The mode of the play is not known here, so the larger of the two note counts applies.
    const int notes =
        std::max(LiveCalculator::GetTotalNoteCount(charts, false), LiveCalculator::GetTotalNoteCount(charts, true));
    const int judged = CountJudged(play);
    if (notes > 0) // otherwise the table lacks the chart
        Require(judged <= notes && play.MaxCombo <= judged);
}

bool IsOpen(const Player& player, int chartId) {
    auto chart = ChartMaster::Get(chartId);
    auto lesson = CommonValueMaster::GetOrDefault(CommonValueType::VanticLessonChartId);
    // The highest difficulty opens in two ways: as the lesson chart, or until the end of the
    // player's unlock, that moment included.
    return chart->Difficulty != ChartDifficulty::Vantic || (lesson && lesson->Value == chartId) ||
           player.now <= GetOrDefault(player.data.VanticDifficultyUnlockLimitDateTimes, chartId);
}

void RequirePlayable(const Player& player, int chartId) {
    const auto song = MusicMaster::GetOrDefault(ChartMaster::Get(chartId)->MusicPrimaryKey);
    // A chart whose song is not in the table passes this test. The release date comes first, so an
    // unreleased song reports `TermsNotValid` even if its chart is locked as well.
    Require(!song || song->StartDate <= player.now, ApiStatusCode::TermsNotValid);
    Require(IsOpen(player, chartId), ApiStatusCode::VanticDifficultyNotUnlocked);
}

LiveStartResponse StartSoloLive(Player& player, const LiveStartRequest& request) {
    return StartRoomLive(player, request, {});
}

LiveStartResponse StartRoomLive(Player& player, const LiveStartRequest& request, std::vector<int64_t> companions) {
    Require(!request.ChartIds.empty() && request.ChartIds.size() <= MostChartsInALive);
    for (int chartId : request.ChartIds)
        RequirePlayable(player, chartId);
    // A live with a deck passes even if none of its cards are found; only one without a deck
    // depends on a listener.
    Require(FindMembers(player, request).has_value());
    // Charges the request's own voltage only, because a stake was already spent in `StakeVoltage`.
    player.SpendVoltage(request.VoltageUseCount);
    SpendEventItems(player, request);
    auto& running = player.State<RunningLive>();
    const bool isSolo = companions.empty();
    const int stake = running.stake;
    // Replaces the whole state, including a live that was still running, and sets the stake back
    // to zero. That is why the stake is read beforehand, and `isSolo` before the companions are
    // moved away.
    running = {running.playIdx + 1, request, std::move(companions), isSolo};
    // A stake of 1 and a song for 2 are kept as 3, the number that rewards and refunds go by.
    running.start->VoltageUseCount += stake; // it earns rewards, too
    // The event holds a reference, so it gets a copy that stays valid even if a listener ends the
    // running live.
    const LiveStartRequest paid = *running.start;
    player.Emit(LiveStarted{paid});
    return {running.playIdx, player.data.Stocks(), player.data.Staminas};
}

// Neither returns the price nor emits an event, unlike the functions that repay.
void AbandonLive(Player& player) { player.State<RunningLive>().start.reset(); }

void RepayAbandonedLive(Player& player) {
    // Takes the live out of the state first, so a second call finds none and returns nothing.
    const auto live = std::exchange(player.State<RunningLive>().start, std::nullopt);
    if (!live)
        return;
    player.ReturnVoltage(live->VoltageUseCount);
    player.Emit(LiveRepaid{});
}

void ConfirmRoomLive(Player& player) { player.State<RunningLive>().hasBegun = true; }

void StakeVoltage(Player& player) {
    player.SpendVoltage(1);
    player.State<RunningLive>().stake = 1;
}

void RepayUnplayedRoomLive(Player& player) {
    auto& running = player.State<RunningLive>();
    // A stake is left here only while no song has started; after that it is part of the song's
    // price, so it cannot be returned twice.
    if (const int stake = std::exchange(running.stake, 0))
        player.ReturnVoltage(stake);
    // `INT_MAX` means no limit. If the song was finished without a confirmation, `start` is empty
    // and `RepayRoomLive` does nothing.
    if (!running.hasBegun)
        RepayRoomLive(player, INT_MAX);
}

void RepayRoomLive(Player& player, int mostVoltage) {
    auto& running = player.State<RunningLive>();
    if (!running.start || running.companions.empty())
        return;
    const LiveStartRequest live = *std::exchange(running.start, std::nullopt);
    // A song for 3 with a limit of 2 returns 2, and a negative limit returns 0. The limit does not
    // apply to the event items below, which come back in full.
    player.ReturnVoltage(std::clamp(mostVoltage, 0, live.VoltageUseCount));
    if (const auto price = GetEventPrice(live); price && live.BoostUseCount > 0) {
        player.Give({{RewardCategory::Stock, price->StockMaster->Id, live.BoostUseCount}});
        // Reported as a negative spend: 30 returned items appear as -30, which cancels the spend
        // in a running total.
        player.Emit(StockSpent{price->StockMaster->Id, -live.BoostUseCount});
    }
    player.Emit(LiveRepaid{});
}

LiveResult FinishLive(Player& player, const LiveFinishRequest& request, bool isContinued) {
    auto& running = player.State<RunningLive>();
    // A second finish fails here, since the first has emptied `start`.
    Require(running.start && request.PlayIdx == running.playIdx, ApiStatusCode::LiveAlreadyEnded);
    // Must come before `CheckScore`, which sums the same counts without bounding them.
    CheckJudgements(request.ScoreData, running.start->ChartIds);
    CheckScore(request, *running.start);
    // Taken out only after the checks, so a refused result leaves the live running.
    const LiveStartRequest live = *std::exchange(running.start, std::nullopt);
    const std::vector<int64_t> companions = running.companions;
    // In a tutorial phase other than `None`, a live counts as cleared even with no Hp left.
    const bool isCleared = request.ScoreData.Hp > 0 || player.data.TutorialPhase != TutorialPhase::None;

    // Reads the deck as it is now, not as it was at the start. A lost live lists its cards as
    // well.
    LiveResult result{.Cards = FindMembers(player, live).value_or(Cards())};
    if (isCleared) {
        // The order matters: the records give the copies that achievements compare with, and
        // `GiveGains` creates the inventory that the later rewards go into.
        const auto before = KeepRecords(player, live, request, companions.empty(), result);
        result.EventAggregationId = live.EventAggregationId;
        result.BoostMultiplier = GetMultiplier(live);
        GiveGains(player, result.BoostMultiplier, result);
        // Paid for each companion and each point of the multiplier: 3 companions at a multiplier
        // of 2 give the reward 6 times.
        if (!companions.empty())
            GiveLiveRewards(player, player.world.Settings<Economy>().Companion,
                            result.BoostMultiplier * int(companions.size()), result, LiveDropRewardPlayType::Multi);
        GiveAchievements(player, before, result);
    }
    for (int64_t id : companions)
        result.FriendStatuses[id] = GetFriendStatus(player, id);
    player.Emit(LiveFinished{live, request, isCleared, result, isContinued});
    // Read last, so that it includes a refill from a new level and anything that listeners
    // changed.
    result.Staminas = player.data.Staminas;
    return result;
}

} // namespace LocalServer
