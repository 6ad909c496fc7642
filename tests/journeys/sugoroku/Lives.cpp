// The lives of the board, without having to walk to one, and what an opponent of the sample content never shows.
#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/live/SugorokuVSLiveHandicapPopups.h"
#include "client/scenes/sugoroku/live/SugorokuVSLiveResultPopup.h"
#include "shared/events/SugorokuMapGraph.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/ISugorokuService.h"
#include "tests/journeys/runner/Preview.h"
#include "tests/support/SugorokuDeck.h"

namespace Zav {
namespace {

constexpr int FarMap = 102;

/// Where a card leads if the first way is taken at each branch.
SugorokuBlockType GetEnd(const SugorokuMapGraph& graph, const SugorokuMapStatusResponse& status, int steps) {
    // Walks on the graph alone and sends nothing to the service. WalkToAsync also takes the first
    // choice when a real move stops at a branch, and the forecast holds only as long as both
    // choose alike.
    SugorokuWalk walk(graph, status.CurrentGridId, status.IsReverseDirection, steps);
    while (!walk.IsOver())
        walk.IsAtWarp() ? walk.Warp() : walk.StepTo(walk.Choices().front());
    return graph.GetBlockType(walk.GridId());
}

// Plays the first card whose forecast ends on a block of the target type, or else the first card
// of the hand, so that the run moves on in either case. With moves of 2, 5 and 3 of which only 5
// gets there, 5 is played. The hand must not be empty. The status is taken by value, since hand
// refers into it.
Task<> PlayCardAsync(int map, SugorokuMapStatusResponse status, SugorokuBlockType target) {
    const SugorokuMapGraph graph(map);
    const auto& hand = status.HandActionCards;
    const auto good = std::ranges::find_if(
        hand, [&](const SugorokuActionCard& card) { return GetEnd(graph, status, card.MoveCount) == target; });
    co_await ApiClient::Create<ISugorokuService>().MoveToAsync(
        {.MapId = map, .ActionCardIdx = (good == hand.end() ? hand.front() : *good).Id});
}

/// Begins a run, unless there is one, and walks to a block of that type. All other lives on the way are given up.
Task<> WalkToAsync(int map, SugorokuBlockType target) {
    const auto service = ApiClient::Create<ISugorokuService>();
    const SugorokuMapGraph graph(map);
    const auto playing = (co_await service.CheckSugorokuPlayAsync()).PlayingMapIds;
    // A run in progress keeps its deck; only a new one gets a deck, which has to be stored before
    // the start and leaves out the characters that the map excludes.
    if (std::ranges::find(playing, map) == playing.end()) {
        const auto& excluded = SugorokuMapMaster::Get(map)->IgnoreCharacterIds;
        co_await service.ModifyMemberDeckAsync(
            map, MakeSugorokuDeck(*Player::Data(), std::set(excluded.begin(), excluded.end())));
        co_await service.SugorokuStartAsync({.MapId = map});
    }
    // Each round asks for the status afresh and does the one thing that it calls for. The flags
    // are looked at before the block, so standing on the target is not enough: with the flag None
    // another card is played, and the loop ends only when something is pending on a block of that
    // type.
    while (true) {
        const auto status = co_await service.GetMapStatusAsync(map, false);
        const auto type = graph.GetBlockType(status.CurrentGridId);
        if (status.StatusFlag == SugorokuStatusFlag::None)
            co_await PlayCardAsync(map, status, target);
        else if (status.StatusFlag == SugorokuStatusFlag::Move) {
            // The move has stopped at a branch with LeftMoveCount steps to go. The walk is rebuilt
            // from there just to learn which ways are open.
            const SugorokuWalk walk(graph, status.CurrentGridId, status.IsReverseDirection, status.LeftMoveCount);
            co_await service.MoveToAsync({.MapId = map, .BranchGridId = walk.Choices().front()});
        } else if (status.StatusFlag == SugorokuStatusFlag::BeforeQuestionLots)
            co_await service.SugorokuQuestionLotsAsync(map);
        else if (type == target)
            break;
        else
            co_await service.AfterLiveMemberGrowthAsync(map);
    }
}

/// What happened on the way has passed the game's copy of the account by.
Task<> OpenRunAsync(int map) {
    co_await Player::InitializeAsync({});
    co_await SugorokuMapViewPresenter::LoadRunAsync(map);
}

Task<> OpenAtAsync(int map, SugorokuBlockType target) {
    co_await WalkToAsync(map, target);
    co_await OpenRunAsync(map);
}

/// Wins the fight that is offered.
Task<> BeatStrongEnemyAsync(int map) {
    const auto service = ApiClient::Create<ISugorokuService>();
    // The run has to stand at a fight already, since at(0) throws when no live is offered.
    const SugorokuLive live = (co_await service.GetMapStatusAsync(map, false)).Lives.at(0);
    SugorokuLiveFinishRequest finish;
    // The index returned by the start goes into the finish request and ties the two together.
    finish.PlayIdx =
        co_await service.StartLiveAsync({.ChartIds = {ChartMaster::Get(live.MusicId, ChartDifficulty::Easy)->Id},
                                         .MapId = map,
                                         .EnemyId = live.EnemyId,
                                         .SelectHandicaps = live.Handicaps});
    finish.ScoreData = {.Hp = 1000, .Score = 1000};
    finish.MapId = map;
    co_await service.FinishLiveAsync(finish);
    // Comes after the finish has been reported, and before the caller plays further cards.
    co_await service.StrongVersusResultAsync(map);
}

// Makes up the result of a fight without playing one. The opponent's score is fixed at 1,234,567,
// so 987,654 loses and 2,345,678 wins; an equal score would lose, since the comparison is strict.
// The first of the two flags is Success in both cases.
SugorokuLiveResultInfo MakeResult(int enemyId, int score) {
    using enum SugorokuLiveResultFlag;
    constexpr int EnemyScore = 1'234'567;
    SugorokuLiveResultInfo result;
    result.LiveData.EnemyId = enemyId;
    result.MainCards = SugorokuHelper::GetOwnCards(MakeSugorokuDeck(*Player::Data()));
    // Keeps the cards at the front of the deck as the main members and drops the rest. A deck
    // shorter than this would be filled up with empty entries.
    result.MainCards.resize(SugorokuConsts::MainMemberMustCount);
    result.MapMaster = SugorokuMapMaster::First();
    result.LiveResult = SugorokuLiveResult{Success, score > EnemyScore ? Success : Failure, {.Score = EnemyScore}};
    result.Score = score;
    return result;
}

} // namespace

PREVIEW(SugorokuShortLive) { return OpenAtAsync(101, SugorokuBlockType::ShortLive); }
PREVIEW(SugorokuVersus) { return OpenAtAsync(101, SugorokuBlockType::Versus); }
PREVIEW(SugorokuStrongVersus) { return OpenAtAsync(FarMap, SugorokuBlockType::StrongVersus); }
/// Every card of the hand reaches the goal.
PREVIEW(SugorokuGoalAhead) {
    const auto service = ApiClient::Create<ISugorokuService>();
    const SugorokuMapGraph graph(FarMap);
    co_await WalkToAsync(FarMap, SugorokuBlockType::StrongVersus);
    co_await BeatStrongEnemyAsync(FarMap);
    // Plays the shortest card until even that one ends on the goal; the longer ones then do so
    // too. With the goal 4 steps away and moves of 2, 3 and 5, the 2 falls short and is played,
    // and the next hand is measured from 2 steps away.
    while (true) {
        const auto status = co_await service.GetMapStatusAsync(FarMap, false);
        const auto& hand = status.HandActionCards;
        const auto shortest = std::ranges::min_element(hand, {}, &SugorokuActionCard::MoveCount);
        if (GetEnd(graph, status, shortest->MoveCount) == SugorokuBlockType::Goal)
            break;
        co_await service.MoveToAsync({.MapId = FarMap, .ActionCardIdx = shortest->Id});
    }
    // The moves went straight to the service, so the account is loaded again before the board is
    // shown.
    co_await OpenRunAsync(FarMap);
}
PREVIEW(SugorokuLostVersus) { return ShowPopupAsync<SugorokuVSLiveResultPopup>(MakeResult(2, 987'654)); }
PREVIEW(SugorokuStrongWin) { return ShowPopupAsync<SugorokuVSLiveResultPopup>(MakeResult(4, 2'345'678)); }

} // namespace Zav
