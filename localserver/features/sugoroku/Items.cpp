// The items of the board game, and the skills that members have learned.
#include "localserver/features/sugoroku/Run.h"
#include "localserver/game/Feature.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/services/ISugorokuService.h"

namespace LocalServer {

// Spends the items of a run and moves won skills into cards or memories. An item's effect always
// sits between two calls: `UseItem` checks, pays and starts the waiting time, and `ReportItem`
// then describes the result; the deck change uses the same pair. A won skill is taken from the
// live at the front of `run.lives` by `TakeWonSkill`, then either stored by `KeepSkill` or written
// to a card by `Teach`. Memories belong to the player's state, not to the run, so they outlast it.
SugorokuItemMaster::Row UseItem(Player& player, SugorokuRun& run, int stockId, SugorokuItemEffectType effect) {
    auto item = SugorokuItemMaster::Get(StockMaster::Get(stockId)->SugorokuItemId);
    SugorokuItemUseStatus& status = run.itemUseStatuses[stockId];
    // The effect must match the call, so an item cannot be spent through the wrong one. Both
    // checks stand before the payment.
    Require(item->ItemEffectType == effect && status.LeftMoveCount == 0);
    player.Spend(stockId, 1);
    // With a `NextUseLimitCount` of 3, the item can be used again after three more cards have been
    // played.
    status = {stockId, item->NextUseLimitCount};
    return item;
}

BaseSugorokuItemUseResponse ReportItem(Player& player, const SugorokuRun& run, int stockId) {
    BaseSugorokuItemUseResponse answer{.ItemUseStatuses = run.itemUseStatuses};
    // Must be read after `UseItem`, or the client would see the stock from before the payment.
    answer.Inventory.Stocks[stockId] = player.data.Stocks()[stockId];
    return answer;
}

namespace {

/// Items change the hand only between two moves.
SugorokuRun& RequireFreeRun(Player& player, int mapId) {
    SugorokuRun& run = RequireRun(player, mapId);
    // During a move the hand already holds the new card, and `MoveTo` finds it by `playedCardId`.
    // Changing the hand then would disturb that search.
    Require(run.status == SugorokuStatusFlag::None);
    return run;
}

ExchangeAllHandsResponse ExchangeHand(Player& player, int mapId, int stockId) {
    SugorokuRun& run = RequireFreeRun(player, mapId);
    UseItem(player, run, stockId, SugorokuItemEffectType::ChangeHand);
    DealHand(player, run);
    return {ReportItem(player, run, stockId), run.hand};
}

/// Doubles the steps of a card that has as many as the item demands.
ExchangeHandAndDoubleMoveCountResponse DoubleSteps(Player& player, int mapId, int stockId) {
    SugorokuRun& run = RequireFreeRun(player, mapId);
    const auto item = UseItem(player, run, stockId, SugorokuItemEffectType::DoubleMoveCount);
    // With a target of 3 and a hand of 1, 3 and 3, the dice choose one of the two threes. It
    // becomes 6, and the other stays as it is.
    std::vector<int> ids;
    for (const auto& card : run.hand)
        if (card.MoveCount == item->TargetMoveCount)
            ids.push_back(card.Id);
    Require(!ids.empty());
    // A reference into the hand, so the doubled steps stay on the card until it is played or
    // exchanged.
    SugorokuActionCard& card = *std::ranges::find(run.hand, player.world.dice.Pick(ids), &SugorokuActionCard::Id);
    card.MoveCount *= 2;
    return {ReportItem(player, run, stockId), card.Id, card};
}

UseItemGetBonusResponse GetBonus(Player& player, int mapId, int stockId) {
    SugorokuRun& run = RequireFreeRun(player, mapId);
    UseItem(player, run, stockId, SugorokuItemEffectType::GetBonus);
    const auto drawn = DrawBonus(player, run);
    Require(!drawn.empty());
    return {ReportItem(player, run, stockId),
            GetBonuses(player, run),
            drawn,
            {{StaminaCategory::SugorokuPoint, GetSugorokuPoints(player)}}};
}

// ---- skills

/// The memories that the player has. There may be more of them than when the player kept the first skill.
OrderedMap<int, SugorokuSkillMemoryInfo>& GetMemories(Player& player) {
    auto& memories = player.State<SugorokuState>().memories;
    // `[]` adds an empty memory where one is missing and leaves filled ones alone. Ids start at 1.
    for (int id = 1; id <= GetValue(CommonValueType::SugorokuSkillMemoryStockCount); ++id)
        memories[id];
    return memories;
}

SugorokuItemStatusesResponse GetStatuses(Player& player, int mapId) {
    return {.ItemUseStatuses = RequireRun(player, mapId).itemUseStatuses, .SkillMemoryInfos = GetMemories(player)};
}

SugorokuSkillMemoryInfoResponse GetMemoryInfos(Player& player) {
    SugorokuSkillMemoryInfoResponse answer{.SkillMemoryInfos = GetMemories(player)};
    // Looks for the first memory without a skill. If all are filled, `ExistsEmptyMemoryId` keeps
    // its default.
    const auto empty =
        std::ranges::find_if(answer.SkillMemoryInfos, [](auto& memory) { return !memory.second.IsAvailable; });
    if (empty != answer.SkillMemoryInfos.end())
        answer.ExistsEmptyMemoryId = empty->first;
    return answer;
}

/// Takes the skill that the player has just won from an opponent. It can be taken once.
SugorokuSkillMemoryInfo TakeWonSkill(Player& player, int mapId, int enemyId) {
    SugorokuRun& run = RequireRun(player, mapId);
    // `StartLive` has moved the chosen live to the front, so index 0 is the opponent that was
    // beaten.
    Require(run.status == SugorokuStatusFlag::SkillSelect && run.lives.at(0).EnemyId == enemyId);
    // Leaving `SkillSelect` is what prevents a second taking. The live itself stays in the run, as
    // the growth after it is still to come.
    run.status = SugorokuStatusFlag::EndLive;
    return {run.lives[0].DropSkillTypeId, run.lives[0].DropSkillNumId, true};
}

std::shared_ptr<Card> Teach(Player& player, int mapId, int cardId, const SugorokuSkillMemoryInfo& won) {
    const auto& ids = RequireRun(player, mapId).cardIds;
    const auto mainEnd = ids.begin() + SugorokuDeck::MainCardInDeckCount;
    // Only the main members at the front of the deck can learn, not the support behind them.
    Require(std::find(ids.begin(), mainEnd, cardId) != mainEnd);
    const auto skill = SugorokuLogic::GetSkillMaster(cardId, won.SkillTypeId, won.SkillNumId);
    // Not each card needs to have a skill for this type and number.
    Require(skill != nullptr);
    ConvertToSugoroku(player, player.GetCard(cardId)).SkillId = skill->Id;
    return player.data.Cards().at(cardId);
}

void KeepSkill(Player& player, int mapId, int memoryId, int enemyId) {
    auto& memories = GetMemories(player);
    // Checked before `TakeWonSkill`, so a wrong memory does not use up the win. A memory that is
    // already filled is overwritten.
    Require(memories.contains(memoryId));
    memories[memoryId] = TakeWonSkill(player, mapId, enemyId);
}

std::shared_ptr<Card> TeachWonSkill(Player& player, int mapId, int cardId, int enemyId) {
    return Teach(player, mapId, cardId, TakeWonSkill(player, mapId, enemyId));
}

std::shared_ptr<Card> TeachKeptSkill(Player& player, int mapId, int cardId, int memoryId) {
    auto& memories = GetMemories(player);
    Require(memories.contains(memoryId) && memories[memoryId].IsAvailable);
    // The memory is emptied as its skill is handed over, so a kept skill can be taught once.
    return Teach(player, mapId, cardId, std::exchange(memories[memoryId], {}));
}

} // namespace

FEATURE(SugorokuItems) {
    feature.Answer(&ISugorokuService::GetItemStatusesAsync, GetStatuses);
    feature.Answer(&ISugorokuService::ExchangeAllHandsAsync, ExchangeHand);
    feature.Answer(&ISugorokuService::ExchangeHandAndDoubleMoveCountAsync, DoubleSteps);
    feature.Answer(&ISugorokuService::UseItemGetBonusAsync, GetBonus);
    feature.Answer(&ISugorokuService::GetSugorokuSkillMemoryInfosAsync, GetMemoryInfos);
    feature.Answer(&ISugorokuService::UpdateSugorokuSkillMemoryAsync, KeepSkill);
    feature.Answer(&ISugorokuService::UpdateSugorokuSkillAsync, TeachWonSkill);
    feature.Answer(&ISugorokuService::UpdateSugorokuSkillUseSkillMemoryAsync, TeachKeptSkill);
}

} // namespace LocalServer
