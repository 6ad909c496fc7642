/*
 * Holds the state of a run and turns server answers into it. The constructor takes over the
 * status, and a move goes through RequestMoveBlockAsync to Apply, which replaces position,
 * members, hand, effects and blocks together and reports which effects began or ended. The
 * previous members and hand are kept beside the current ones so that a change can be shown from
 * old to new. The distance to the next opponent is published separately, through
 * SetNextVsBlockInformation, and not by Apply.
 */
#include "client/scenes/events/growth/map/EventGrowthMapModel.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/data/player/Player.h"
#include "client/scenes/story/AdvPlayer.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/services/IEventGrowthService.h"

namespace Zav {
namespace {

/// The elements of one list whose times the other one lacks.
EventGrowthMapModel::FieldEffects Without(EventGrowthMapModel::FieldEffects effects,
                                          const EventGrowthMapModel::FieldEffects& others) {
    // Only the timestamps are compared, so an effect whose other values have changed still counts
    // as the same one.
    std::erase_if(effects, [&](const GrowthFieldEffect& effect) {
        return std::ranges::find(others, effect.Timestamp, &GrowthFieldEffect::Timestamp) != others.end();
    });
    return effects;
}

/// What the server waits for on a block that the player has just reached.
GrowthCheckFlag GetPendingFlag(const GrowthBlock& block, const GrowthMoveResult& result) {
    // The block's category comes first: on an opponent's block the battle is pending even if the
    // result carries a treasure.
    if (block.Category == GrowthBlockCategory::VS)
        return GrowthCheckFlag::LiveBeforeCheck;
    return result.TreasureCandidate ? GrowthCheckFlag::TreasureCheck : GrowthCheckFlag::None;
}

} // namespace

// Members are initialized in the order of their declaration, and some depend on that: the layout
// needs EventMaster, the previous lists copy the current ones after these are filled, and the
// background index needs both the layout and the block index. The next opponent is searched in the
// body, as that reads the blocks, the flag and the position.
EventGrowthMapModel::EventGrowthMapModel(Shared::EventMaster::Row master, GrowthMapStatus status)
    : EventMaster(std::move(master)), LayoutConfigMaster(GrowthMapLayoutConfigMaster::Get(EventMaster->Id)),
      _blocks(std::move(status.Blocks)), _members(std::move(status.Members)), _prevMembers(_members),
      _hands(std::move(status.Hands)), _prevHands(_hands), _treasure(std::move(status.UnselectedTreasureCandidate)),
      _pendingFlag(status.CheckFlag), _currentBlockIndex(status.CurrentBlockIndex),
      _exchangesLeft(status.RemainResetCount),
      _currentBackgroundIndex(LayoutConfigMaster->GetCurrentBackgroundChangeBlockIndex(_currentBlockIndex)) {
    SetNextVsBlockInformation(SearchStart());
    SetFieldEffects(std::move(status.FieldEffects));
}

// ---- the way

EventGrowthMapModel::VsBlock EventGrowthMapModel::GetNearBlockData(GrowthBlockCategory category, int blockIndex) const {
    // A negative index searches from the start.
    for (size_t i = size_t(std::max(blockIndex, 0)); i < _blocks.size(); ++i)
        if (_blocks[i].Category == category)
            return {_blocks[i], int(i)};
    return {GrowthBlock(), int(_blocks.size()) - 1};
}

int EventGrowthMapModel::SearchStart() const {
    // With a beaten opponent on block 5 of 10, the search starts at 6. On the last block, 9, it
    // stays at 9, so the index never leaves the map.
    return IsClearedCurrentVS() ? std::min(int(_blocks.size()) - 1, _currentBlockIndex + 1) : _currentBlockIndex;
}

void EventGrowthMapModel::SetNextVsBlockInformation(int targetIndex) {
    const auto [block, index] = GetNearBlockData(GrowthBlockCategory::VS, targetIndex);
    // The search starts one block further on when the current opponent is beaten, but the distance
    // still counts from the player. Standing on 5 with the next opponent on 9 gives 9 - 5 = 4, not
    // 3. For a passed block 7 it gives 2.
    const int from = IsClearedCurrentVS() ? _currentBlockIndex : targetIndex;
    _nextVsBlock.ForceValue({block, std::max(0, index - from)});
}

int EventGrowthMapModel::GetDestination(const GrowthActionCard& card) const {
    const int next = GetNearBlockData(GrowthBlockCategory::VS, SearchStart()).second;
    // From block 3 with a move count of 4 and an opponent on 5, the result is min(7, 5) = 5. With
    // no opponent ahead, the last block is the limit.
    return std::min(_currentBlockIndex + card.MoveCount, next);
}

bool EventGrowthMapModel::ShouldLoadNextBackground() {
    const int index = LayoutConfigMaster->GetCurrentBackgroundChangeBlockIndex(_currentBlockIndex);
    // Stores the new index while comparing it with the old one, so asking again on the same
    // stretch gives false. Apply has already set the position to the destination when the passed
    // blocks ask.
    return std::exchange(_currentBackgroundIndex, index) != index;
}

Task<> EventGrowthMapModel::PlayGrowthEpisodeAsync(GrowthBlock block) {
    const auto suits = [&](const GrowthEpisodeMaster::Row& row) {
        // A block with its own episode accepts that one alone. Otherwise the category has to
        // match, and one of the ids in the character's history has to be among the event's
        // characters.
        if (block.EpisodeId)
            return row->Id == *block.EpisodeId;
        const auto& characters = EventMaster->EpisodeCharacters;
        return row->MapBlockCatgory == block.Category &&
               std::ranges::any_of(row->Character()->IdHistories,
                                   [&](int id) { return std::ranges::find(characters, id) != characters.end(); });
    };
    const auto stories = GrowthEpisodeMaster::Where(suits).ToList();
    if (stories.empty())
        return Done();
    const int id = Zarodor::Extensions::RandomOrDefault(stories)->Id;
    return AdvPlayer::PlayImmediatelyAsync(Player::GetOrCreateEpisode(EpisodeCategory::Growth, id));
}

// ---- what changes

std::pair<EventGrowthMapModel::FieldEffects, EventGrowthMapModel::FieldEffects>
EventGrowthMapModel::GetFieldEffectDiff(const FieldEffects& newEffects) const {
    // With times 1 and 2 in force and 2 and 3 arriving, 3 has started and 1 has ended.
    return {Without(newEffects, _fieldEffects), Without(_fieldEffects, newEffects)};
}

void EventGrowthMapModel::SetFieldEffects(FieldEffects effects) {
    _fieldEffects = std::move(effects);
    // The rate is derived from the list, so effects are replaced through here to keep the two in
    // step.
    _trainingBonus = GetTrainingBonus(_fieldEffects);
}

void EventGrowthMapModel::UpdateGrowthMember(GrowthMember member) {
    // Copied before the change, so that GetMembers(true) gives the old values. A card id that is
    // not found changes no member, and both lists are then equal.
    _prevMembers = _members;
    const auto found = std::ranges::find(_members, member.CardId, &GrowthMember::CardId);
    if (found != _members.end())
        *found = std::move(member);
}

void EventGrowthMapModel::FinishTreasure() {
    // The offer and the flag go together: the flag is what blocks CanMove, and the offer is what
    // would be shown again.
    _treasure.reset();
    _pendingFlag = GrowthCheckFlag::None;
}

void EventGrowthMapModel::UpdateBlocks(const OrderedMap<int, GrowthBlock>& affectedBlocks) {
    for (const auto& [index, block] : affectedBlocks)
        _blocks.at(size_t(index)) = block;
}

EventGrowthMapModel::MoveAnswer EventGrowthMapModel::Apply(GrowthMoveResult result) {
    // The position comes first, because CurrentBlock in the next line depends on it.
    _currentBlockIndex = result.CurrentBlockIndex;
    _pendingFlag = GetPendingFlag(CurrentBlock(), result);
    _prevMembers = std::exchange(_members, result.Members);
    _prevHands = std::exchange(_hands, result.Hands);
    // Compared before SetFieldEffects; afterwards both differences would be empty. The fields of
    // the result are copied here because the whole result is handed on at the end.
    auto [started, ended] = GetFieldEffectDiff(result.FieldEffects);
    SetFieldEffects(result.FieldEffects);
    UpdateBlocks(result.AffectedBlocks);
    return {std::move(result), std::move(started), std::move(ended)};
}

Task<EventGrowthMapModel::MoveAnswer> EventGrowthMapModel::RequestMoveBlockAsync(int actionCardId) {
    co_return Apply(co_await OrLeaveEventAsync(
        ApiClient::Create<IEventGrowthService>().MoveToAsync(EventMaster->Id, actionCardId)));
}

Task<std::vector<GrowthActionCard>> EventGrowthMapModel::ResetActionCardsAsync() {
    const auto result =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventGrowthService>().ResetActionCardsAsync(EventMaster->Id));
    Player::UpdateStamina(result);
    _exchangesLeft = result.RemainResetCount;
    // Both lists get the new hand, so the exchanged cards do not turn up as the previous hand of
    // the next change.
    _hands = _prevHands = result.ActionCards;
    co_return result.ActionCards;
}

} // namespace Zav
