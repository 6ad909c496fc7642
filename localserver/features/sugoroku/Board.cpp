// The pin of the board game: where it goes, and what happens there.
#include "localserver/features/sugoroku/Run.h"
#include "localserver/game/Events.h"
#include "localserver/game/Feature.h"
#include "shared/events/SugorokuMapGraph.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/services/ISugorokuService.h"

namespace LocalServer {
namespace {

// Moves the pin over the map and applies what the block at the end of a move does. The whole
// course hangs on `run.status`: `PlayCard` starts a move, `MoveTo` walks until the steps are used
// up or a fork needs an answer, and `EnterBlock` either ends the turn or leaves a status that
// waits for the next request. A question block is resolved by `DrawQuestion`, which runs
// `EnterBlock` again with the drawn type. A live that waits is closed by `TrainAfterLive` or
// `FinishStrongVersus`. A run needs a chosen deck before `Start`, and it stays in the player's
// state until `Reset`.
constexpr int LeastTraining = 50, MostTraining = 150; ///< in hundredths of a percent
constexpr int ShortLiveGrowth = 100, VersusGrowth = 200, StrongVersusGrowth = 400;
constexpr int LostPercent = 25; ///< of the growth after a live that was not won
// `Question` itself is left out, so a draw cannot lead to another draw. `Goal` and `StrongVersus`
// are left out too, which means that `DrawQuestion` never has to end a run or send the pin back.
constexpr std::array QuestionBlocks{SugorokuBlockType::Bonus, SugorokuBlockType::Training, SugorokuBlockType::ShortLive,
                                    SugorokuBlockType::Versus, SugorokuBlockType::Treasure};

// ---- a run

/// Those who have a story stand beside the way.
void PlaceCharacters(Player& player, const SugorokuMapGraph& graph, SugorokuRun& run) {
    std::vector<int> places;
    for (const auto& block : graph.Blocks())
        if (const auto type = graph.GetBlockType(block->GridId);
            type == SugorokuBlockType::None || type == SugorokuBlockType::Training || type == SugorokuBlockType::Bonus)
            places.push_back(block->GridId);
    for (const auto& story : SugorokuEpisodeMaster::GetList()) {
        // With more stories than free blocks, the characters that come last in the list are left
        // out of this run.
        if (places.empty())
            return;
        const int gridId = player.world.dice.Pick(places);
        // A used block leaves the list, so two characters cannot be given the same one and
        // overwrite each other in `run.characters`.
        std::erase(places, gridId);
        const auto card = CardMaster::GetLatestUnitDefaultCard(*story->Character(), player.now);
        if (card)
            run.characters[gridId] = {.CharacterId = story->CharacterId, .ClothId = card->Id};
    }
}

/// Comes at every opening of the board. A run that has begun goes on.
void Start(Player& player, const SugorokuMapStartRequest& request) {
    RequireSugorokuMap(player, request.MapId);
    auto& runs = player.State<SugorokuState>().runs;
    Require(runs.contains(request.MapId)); // a deck was chosen
    SugorokuRun& run = runs.at(request.MapId);
    if (run.HasBegun()) {
        // `|=` keeps a flag that is already set, because `GetStatus` may not have reported it yet.
        // `RenewLives` runs in either case.
        run.hasNewSongs |= RenewLives(player, run, request.MapId);
        return;
    }
    const SugorokuMapGraph graph(request.MapId);
    const auto start = std::ranges::find_if(graph.Blocks(), [&](const auto& block) {
        return graph.GetBlockType(block->GridId) == SugorokuBlockType::Start;
    });
    // The iterator is read on the next line, so a map without a start block has to be refused
    // here.
    Require(start != graph.Blocks().end());
    run.gridId = (*start)->GridId;
    DealHand(player, run);
    PlaceCharacters(player, graph, run);
}

SugorokuMapStatusResponse GetStatus(Player& player, int mapId, bool /*isAfterStart*/) {
    SugorokuRun& run = RequireRun(player, mapId);
    // Reading the status also changes the run: `hasNewSongs` is cleared as it is copied, so new
    // songs are announced once.
    SugorokuMapStatusResponse status{.HandActionCards = run.hand,
                                     .CurrentGridId = run.gridId,
                                     .Stamina = GetSugorokuPoints(player),
                                     .MapCharacters = run.characters,
                                     .Lives = run.lives,
                                     .QuestionChangeBlockType = run.questionBlockType,
                                     .StatusFlag = run.status,
                                     .IsReverseDirection = run.isReverse,
                                     .FreeTrialInfo = GetFreeTrial(player),
                                     .IsResetMusic = std::exchange(run.hasNewSongs, false),
                                     .SuccessStrongVersusGridIds = run.beatenGridIds,
                                     .Bonuses = GetBonuses(player, run)};
    // The pin waits at a fork. `PlayCard` has already put the new card into the hand under the Id
    // of the played one, and it stays hidden until the walk is over.
    if (run.status == SugorokuStatusFlag::Move) {
        status.LeftMoveCount = run.leftMoveCount;
        // The card that was played is dealt again when the move ends.
        std::erase_if(status.HandActionCards, [&](const auto& card) { return card.Id == run.playedCardId; });
    }
    return status;
}

void Reset(Player& player, int mapId) {
    RequireRun(player, mapId);
    // The deck goes with the run, so one must be chosen again before the next `Start`. Laps, the
    // count of moves and the skill memories belong to the state and remain.
    player.State<SugorokuState>().runs.erase(mapId);
}

// ---- blocks

void GiveRewards(Player& player, int mapId, std::vector<int> rewardIds, SugorokuMoveToResponse& answer) {
    // The ids must be turned into rewards before the next line moves them into the answer.
    answer.Inventory = player.GiveOrSend(ToRewards(rewardIds), SugorokuMapMaster::Get(mapId)->MapName);
    answer.RewardIds = std::move(rewardIds);
}

void OpenBox(Player& player, int mapId, SugorokuTreasureBoxType type, SugorokuMoveToResponse& answer) {
    const auto& rewards = player.world.Settings<SugorokuRewards>();
    const bool isLuxury = type == SugorokuTreasureBoxType::Luxury;
    answer.TreasureBoxType = type;
    GiveRewards(player, mapId, {player.world.dice.Pick(isLuxury ? rewards.luxuryTreasures : rewards.treasures)},
                answer);
}

// The type is a parameter and is not read from the map, because for a question it is the drawn
// type while the pin still stands on the question block. Cases that `return` leave a status of
// their own; those that `break` end the turn.
void EnterBlock(Player& player, SugorokuRun& run, int mapId, SugorokuBlockType type, SugorokuMoveToResponse& answer) {
    using enum SugorokuBlockType;
    switch (type) {
    case Question:
        run.status = SugorokuStatusFlag::BeforeQuestionLots;
        return;
    case ShortLive:
    case Versus:
    case StrongVersus:
        // `FinishStrongVersus` adds a block to `beatenGridIds` after a win, and from then on no
        // opponents are drawn there during this run. If there is no live to offer, the turn ends
        // as on a plain block.
        if (std::ranges::find(run.beatenGridIds, run.gridId) == run.beatenGridIds.end())
            run.lives = DrawLives(player, run, mapId, type);
        if (run.lives.empty())
            break;
        answer.Lives = run.lives;
        run.status = SugorokuStatusFlag::BeforeStartLive;
        return;
    case Goal:
        ++player.State<SugorokuState>().lapCount;
        GiveRewards(player, mapId, player.world.Settings<SugorokuRewards>().goalRewards, answer);
        EndTurn(player, run);
        // Set after `EndTurn`, so that this is the status that remains. `PlayCard` demands `None`
        // and therefore takes no more cards once the goal is reached.
        run.status = SugorokuStatusFlag::PlayDone;
        return;
    case Training: {
        // A draw of 80, for example, stands for 0.80 percent, before any training bonus.
        const auto growth = GrowMembers(player, run, player.world.dice.Between(LeastTraining, MostTraining),
                                        SugorokuBonusType::TrainingGrowthTimesBonus);
        answer.PowerGrowth = growth.PowerGrowth;
        answer.PowerGrowthCards = growth.PowerGrowthCards;
        answer.IsAppliedGrowthBonus = growth.IsAppliedGrowthBonus;
        break;
    }
    case Treasure:
    case LuxuryTreasure:
        OpenBox(player, mapId,
                type == LuxuryTreasure ? SugorokuTreasureBoxType::Luxury : SugorokuTreasureBoxType::Default, answer);
        break;
    default:
        break;
    }
    EndTurn(player, run);
    if (type == Bonus) // counts from the next move on
        answer.LotsBonusId = DrawBonus(player, run);
}

/// The story of whoever stands on the block; 0 if nobody does. They leave afterwards, until the next run.
int TellStory(SugorokuRun& run) {
    const auto teller = run.characters.find(run.gridId);
    if (teller == run.characters.end())
        return 0;
    // The story is looked up before the erase, since erasing makes `teller` invalid. Somebody
    // without a story leaves the block as well.
    const auto story = SugorokuEpisodeMaster::FirstOrDefault(
        [&](const auto& row) { return row->CharacterId == teller->second.CharacterId; });
    run.characters.erase(run.gridId);
    return story ? story->Id : 0;
}

// ---- moves

void PayForMove(Player& player, SugorokuRun& run) {
    auto& state = player.State<SugorokuState>();
    // Either the free trial or one running bonus of this kind is enough to save the point.
    const bool isFree =
        GetFreeTrial(player).IsFreeTrial || std::ranges::any_of(GetBonuses(player, run), [](const auto& bonus) {
            return bonus.second.BonusType() == SugorokuBonusType::MoveEndNotConsume;
        });
    GetSugorokuPoints(player);
    if (!isFree)
        player.SpendStamina(StaminaCategory::SugorokuPoint, 1);
    // Free moves count as well.
    ++state.moveCount;
}

/// Takes a card out of the hand and deals the next one.
void PlayCard(Player& player, SugorokuRun& run, int cardId) {
    const auto card = std::ranges::find(run.hand, cardId, &SugorokuActionCard::Id);
    // Both checks come before the payment, so a card that is not in the hand, or one sent in the
    // middle of a move, costs nothing.
    Require(run.status == SugorokuStatusFlag::None && card != run.hand.end());
    PayForMove(player, run);
    run.playedCardId = cardId;
    // Steps and support are copied now because the new card is about to overwrite this place in
    // the hand.
    run.leftMoveCount = card->MoveCount;
    run.isSupported = !card->IsNormal;
    *card = DealCard(player, run, cardId);
    // Waiting times fall by one for each card played, not for each answer at a fork. They stop at
    // 0, where `UseItem` accepts the item again.
    for (auto& [stockId, item] : run.itemUseStatuses)
        item.LeftMoveCount = std::max(item.LeftMoveCount - 1, 0);
}

/// The client keeps only the last answer of a move, so each contains everything but the effect of the block.
SugorokuMoveToResponse MoveTo(Player& player, const SugorokuMoveToRequest& request) {
    SugorokuRun& run = RequireRun(player, request.MapId);
    // 0 means a new move with a card. Anything else answers the fork at which the last request
    // stopped, and no second card or point is taken.
    const bool isBranch = request.BranchGridId != 0;
    if (isBranch)
        Require(run.status == SugorokuStatusFlag::Move);
    else
        PlayCard(player, run, request.ActionCardIdx);

    const SugorokuMapGraph graph(request.MapId);
    // The walk is rebuilt from the run on each request. If 3 steps are left at a fork, 3 is stored
    // in `leftMoveCount`, and the request with the choice goes on from there.
    SugorokuWalk walk(graph, run.gridId, run.isReverse, run.leftMoveCount);
    // Steps go through here so that passing the start counts as a lap, even if the pin does not
    // stop there. Going through a warp does not count a step onto the start.
    const auto stepTo = [&](int gridId) {
        walk.StepTo(gridId);
        if (graph.GetBlockType(gridId) == SugorokuBlockType::Start)
            ++player.State<SugorokuState>().lapCount;
    };
    if (isBranch) {
        // The client's choice must be one of the ways that are open from here, or the pin could
        // jump to another part of the map.
        Require(walk.CanStepTo(request.BranchGridId));
        stepTo(request.BranchGridId);
    }
    // Goes on by itself as long as there is nothing to decide. With steps left, it stops where the
    // number of ways is not exactly one.
    while (!walk.IsOver() && (walk.IsAtWarp() || walk.Choices().size() == 1))
        if (walk.IsAtWarp())
            walk.Warp();
        else
            stepTo(walk.Choices().front());
    run.gridId = walk.GridId();
    run.isReverse = walk.IsReverse();
    run.leftMoveCount = walk.StepsLeft();
    // Holds only if the walk stopped early. Otherwise `EnterBlock` below replaces it.
    run.status = SugorokuStatusFlag::Move;

    SugorokuMoveToResponse answer;
    if (walk.IsOver()) {
        // The type is read before the pin goes through the warp. `EnterBlock` thus still sees
        // `Warp` and just ends the turn, without the effect of the block on the other side, while
        // `TellStory` looks at the block where the pin arrives.
        const auto type = graph.GetBlockType(run.gridId);
        if (type == SugorokuBlockType::Warp)
            run.gridId = graph.GetWarpNode(run.gridId);
        answer.AdvId = TellStory(run);
        EnterBlock(player, run, request.MapId, type, answer);
    }
    // Found by the played card's Id, which the new card has taken over. `playedCardId` stays in
    // the run, so this works for the answer to a fork too.
    answer.HandActionCard = *std::ranges::find(run.hand, run.playedCardId, &SugorokuActionCard::Id);
    // Read after `EnterBlock`, so the answer shows bonuses and points as the turn has left them.
    answer.Bonuses = GetBonuses(player, run);
    answer.Staminas[StaminaCategory::SugorokuPoint] = GetSugorokuPoints(player);
    answer.ItemUseStatuses = run.itemUseStatuses;
    answer.MapCharacters = run.characters;
    answer.FreeTrialInfo = GetFreeTrial(player);
    return answer;
}

SugorokuQuestionLotsResponse DrawQuestion(Player& player, int mapId) {
    SugorokuRun& run = RequireRun(player, mapId);
    Require(run.status == SugorokuStatusFlag::BeforeQuestionLots);
    const auto type = player.world.dice.Pick(QuestionBlocks);
    // `EnterBlock` fills the answer of a move; the parts that a question can produce are copied
    // from it below.
    SugorokuMoveToResponse effect;
    EnterBlock(player, run, mapId, type, effect);
    // When a live waits, the drawn type must outlast this request: the map knows only the question
    // block, and `GetStatus` reports what it has become.
    if (run.status != SugorokuStatusFlag::None)
        run.questionBlockType = type;
    // There is room for one reward here, which is enough because `OpenBox` gives exactly one. 0
    // means that there was none.
    return {.PowerGrowth = effect.PowerGrowth,
            .PowerGrowthCards = effect.PowerGrowthCards,
            .Lives = effect.Lives,
            .Bonuses = GetBonuses(player, run),
            .LotsBonusId = effect.LotsBonusId,
            .Staminas = {{StaminaCategory::SugorokuPoint, GetSugorokuPoints(player)}},
            .TreasureBoxType = effect.TreasureBoxType,
            .RewardId = effect.RewardIds.empty() ? 0 : effect.RewardIds.front(),
            .Inventory = effect.Inventory,
            .MapCharacters = run.characters,
            .QuestionChangeBlockType = type,
            .IsAppliedGrowthBonus = effect.IsAppliedGrowthBonus};
}

// ---- after a live

/// Ends any pending live: giving up, losing the connection and declining a skill send nothing else.
SugorokuMemberGrowthResponse GrowAfterLive(Player& player, int mapId, SugorokuRun& run) {
    using enum SugorokuBlockType;
    // Only the presence of a live is checked, not the status, so a live can be closed before its
    // start, while it runs or after its end.
    Require(!run.lives.empty());
    const auto type = GetBlockType(mapId, run);
    const int growth = type == StrongVersus ? StrongVersusGrowth : type == Versus ? VersusGrowth : ShortLiveGrowth;
    // A won versus live with a handicap bonus of 50 gives 200 * 150 / 100 = 300, which is 3
    // percent. The same live lost gives 200 * 25 / 100 = 50.
    const int percent = run.isLiveWon ? 100 + run.handicapBonus : LostPercent;
    auto answer = GrowMembers(player, run, int64_t(growth) * percent / 100,
                              type == ShortLive ? SugorokuBonusType::ShortLiveGrowthTimesBonus
                                                : SugorokuBonusType::VersusLiveGrowthTimesBonus);
    EndTurn(player, run);
    answer.Bonuses = run.bonuses;
    return answer;
}

SugorokuMemberGrowthResponse TrainAfterLive(Player& player, int mapId) {
    SugorokuRun& run = RequireRun(player, mapId);
    // Otherwise a lost strong live could be closed without sending the pin back, and a won one
    // without marking its block as beaten.
    Require(GetBlockType(mapId, run) != SugorokuBlockType::StrongVersus); // see `FinishStrongVersus`
    return GrowAfterLive(player, mapId, run);
}

/// Whoever loses against a strong opponent goes back to the start.
StrongVersusResultResponse FinishStrongVersus(Player& player, int mapId) {
    SugorokuRun& run = RequireRun(player, mapId);
    Require(GetBlockType(mapId, run) == SugorokuBlockType::StrongVersus);
    // Copied before `GrowAfterLive` ends the turn, because what follows depends on the result of
    // this live and not on what the turn leaves in the run.
    const bool isWon = run.isLiveWon;
    StrongVersusResultResponse answer{GrowAfterLive(player, mapId, run)};
    // A win closes the block for the rest of the run. After a loss the pin is set on the start
    // directly, without `stepTo`, so no lap is counted.
    if (isWon)
        run.beatenGridIds.push_back(run.gridId);
    else
        for (const auto& block : SugorokuMapMaster::Get(mapId)->MapLayouts())
            if (block->Block()->BlockType == SugorokuBlockType::Start)
                answer.ReturnGridId = run.gridId = block->GridId;
    return answer;
}

} // namespace

FEATURE(SugorokuBoard) {
    feature.Answer(&ISugorokuService::GetSugorokuPointAsync,
                   [](Player& player) { return SugorokuPointInfo{GetSugorokuPoints(player)}; });
    feature.Answer(&ISugorokuService::SugorokuStartAsync, Start);
    feature.Answer(&ISugorokuService::GetMapStatusAsync, GetStatus);
    feature.Answer(&ISugorokuService::ResetSugorokuPlayAsync, Reset);
    feature.Answer(&ISugorokuService::GetSugorokuBonusesAsync,
                   [](Player& player, int mapId) { return GetBonuses(player, RequireRun(player, mapId)); });
    feature.Answer(&ISugorokuService::MoveToAsync, MoveTo);
    feature.Answer(&ISugorokuService::SugorokuQuestionLotsAsync, DrawQuestion);
    // The type of the block decides which of these two calls ends a live; each refuses the other's
    // blocks.
    feature.Answer(&ISugorokuService::AfterLiveMemberGrowthAsync, TrainAfterLive);
    feature.Answer(&ISugorokuService::StrongVersusResultAsync, FinishStrongVersus);
}

} // namespace LocalServer
