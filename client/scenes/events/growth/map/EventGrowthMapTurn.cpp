// What a move has caused, one thing after the other. Each step may fail by itself.
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/scenes/events/growth/map/EventGrowthMapActionCardView.h"
#include "client/scenes/events/growth/map/EventGrowthMapMemberView.h"
#include "client/scenes/events/growth/map/EventGrowthMapMessageView.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"
#include "client/scenes/events/growth/map/EventGrowthMapView.h"
#include "client/scenes/events/growth/map/EventGrowthTreasurePopups.h"
#include "client/ui/effects/CanvasHider.h"
#include "framework/extensions/TransformExtensions.h"

namespace Zav {
namespace {

/// A changing block acts as what it has become, which the answer names first.
GrowthBlock FindActingBlock(const GrowthBlock& reached, const GrowthMoveResult& result) {
    // An effect that only changes blocks does not count as acting. If there is no other effect,
    // the reached block is used as it was, even when blocks were affected.
    const bool acts = std::ranges::any_of(result.TriggeredEffects, [](const GrowthTriggeredEffect& effect) {
        return effect.Detail.EffectType != GrowthBlockEffectType::BlockChange;
    });
    const bool hasChanged =
        reached.Category == GrowthBlockCategory::Condition && acts && !result.AffectedBlocks.empty();
    return hasChanged ? result.AffectedBlocks.begin()->second : reached;
}

/// What an effect has changed in a list: one card, or all cards, which belong together by position.
template <class Item, class F>
std::vector<GrowthStatusChange> FindChanges(const std::vector<Item>& before, const std::vector<Item>& after,
                                            const GrowthBlockEffect& effect, int cardId, F valueOf) {
    std::vector<GrowthStatusChange> changes;
    if (effect.EffectTargetType == GrowthEffectTargetType::All) {
        // Stops at the shorter list: three cards before and two after give two changes. The card
        // id is taken from the old list.
        for (size_t i = 0; i < std::min(before.size(), after.size()); ++i)
            changes.push_back({before[i].CardId, valueOf(before[i]), valueOf(after[i])});
        return changes;
    }
    // The card has to be in both lists. If it is missing from one of them, the result is empty,
    // and the message is later shown without a changing value.
    const auto old = std::ranges::find(before, cardId, &Item::CardId),
               now = std::ranges::find(after, cardId, &Item::CardId);
    if (old != before.end() && now != after.end())
        changes.push_back({cardId, valueOf(*old), valueOf(*now)});
    return changes;
}

} // namespace

// The order matters: story, changed blocks, messages, treasure, new card, battle. The treasure and
// the battle run outside TryAsync, so an exception from them leaves this method and skips what
// follows.
Task<> EventGrowthMapPresenter::RenderViewsAsync(GrowthActionCard clickedCard, MoveAnswer answer, GrowthBlock reached) {
    const GrowthMoveResult& result = answer.Result;
    const GrowthBlock block = FindActingBlock(reached, result);
    if (!_skipAdvToggle->IsOn())
        co_await TryAsync(*this, [&] { return PlayStoryAsync(block); });
    co_await TryAsync(*this, [&] { return _mapView->ChangeBlockAsync(_mapModel->Blocks(), result.AffectedBlocks); });
    // Works out the member and card changes now, before a treasure can replace a member in the
    // model further down.
    QueueResults(answer);
    co_await TryAsync(*this, [this] { return PlayResultsAsync(); });
    // If an animation has failed, its message and those behind it are still queued. They would
    // otherwise be played in the next turn.
    _resultQueue.clear();
    _messageView->HideMessageWindowAsync().Forget();
    if (result.TreasureCandidate)
        co_await ShowTreasureSelectPopupAsync(*result.TreasureCandidate);
    // Sets the final values from the model, whether or not the animations before have run to their
    // end.
    _memberView->UpdateData(_mapModel->GetMembers(false));
    _actionCardView->UpdateTrainingBonusText(_mapModel->TrainingBonusRate());
    co_await TryAsync(*this, [&] { return _actionCardView->AddNewCardAsync(clickedCard, result.Hands); });
    // Asks the acting block, not the reached one, so a condition block that has turned into a VS
    // block also leads to the battle.
    if (block.Category == GrowthBlockCategory::VS)
        co_await ShowBattleAsync();
}

Task<> EventGrowthMapPresenter::PlayStoryAsync(GrowthBlock block) {
    // It is told in front of the scenery. The headers are shared, so they are restored in any case.
    std::vector<Ptr<CanvasGroup>> controls;
    for (const Ptr<Component> part : std::initializer_list<Ptr<Component>>{
             _mapView, _memberView, _actionCardView, _skipAdvToggle, _backButtonModule, _titleHeaderModule,
             _statusHeaderModule, _menuButtonModule})
        controls.push_back(Zarodor::Extensions::GetOrAddComponent<CanvasGroup>(part->gameObject()));
    CanvasHider::Toggle(controls, false);
    // Made before the story starts, so the controls come back when the story throws as well as
    // when it ends.
    const Disposing showControls = Disposable([controls] { CanvasHider::Toggle(controls, true); });
    co_await _mapModel->PlayGrowthEpisodeAsync(block);
}

void EventGrowthMapPresenter::QueueResults(const MoveAnswer& answer) {
    // Training concerns all members, so they are matched by position and the card id 0 passed
    // below is not looked at.
    constexpr GrowthBlockEffect Training{.EffectTargetType = GrowthEffectTargetType::All};
    const auto changes = FindChanges(_mapModel->GetMembers(true), answer.Result.Members, Training, 0,
                                     [](const GrowthMember& member) { return member.TotalValue(); });
    _resultQueue.emplace_back(ToText(DefinedGameTextType::EventGrowthMapActionCardTotalParameterUp),
                              [=, this] { return _memberView->PlayStatusChangeAnimationAsync(changes, true); });
    // A triggered effect passes its extra value as the card id and has no remaining time. A
    // started one is the reverse: card id 0, but a remaining time.
    for (const GrowthTriggeredEffect& effect : answer.Result.TriggeredEffects)
        QueueEffect(effect.Detail, effect.ExtraValue, 0);
    for (const GrowthFieldEffect& effect : answer.Started)
        QueueEffect(effect.Detail, 0, effect.Remain);
}

// Picks the view that animates the effect by its kind. An effect that fits none of the branches
// queues nothing, not even its text. The lambdas copy the effect and the changes, so they do not
// depend on the answer they were made from.
void EventGrowthMapPresenter::QueueEffect(const GrowthBlockEffect& effect, int cardId, int remain) {
    const std::string text = effect.GetEffectDescription(cardId, remain);
    if (effect.IsMemberEffect()) {
        const auto changes = FindChanges(_mapModel->GetMembers(true), _mapModel->GetMembers(false), effect, cardId,
                                         [](const GrowthMember& member) { return member.TotalValue(); });
        _resultQueue.emplace_back(
            text, [=, this] { return _memberView->PlayStatusChangeAnimationAsync(changes, effect.IsBuff()); });
    } else if (effect.EffectType == GrowthBlockEffectType::LevelChange) {
        const auto changes = FindChanges(_mapModel->GetActionCards(true), _mapModel->GetActionCards(false), effect,
                                         cardId, [](const GrowthActionCard& card) { return card.Level; });
        _resultQueue.emplace_back(
            text, [=, this] { return _actionCardView->PlayStatusChangeAnimationAsync(changes, effect.IsBuff()); });
    } else if (effect.EffectType == GrowthBlockEffectType::TrainingBonus) {
        _resultQueue.emplace_back(text, [=, this] {
            SoundPlayer::SE().Play(effect.IsBuff() ? OutgameSE::GrowthStatusBuff : OutgameSE::GrowthStatusDebuff);
            // Reads the rate when the message is played, so the text changes together with its
            // message and not while the queue is being filled.
            _actionCardView->UpdateTrainingBonusText(_mapModel->TrainingBonusRate());
            return Done();
        });
    } else if (effect.EffectType == GrowthBlockEffectType::BlockChange)
        _resultQueue.emplace_back(text, [] { return Done(); });
}

Task<> EventGrowthMapPresenter::PlayResultsAsync() {
    // The entry is removed only after both tasks are done, because text and animate refer into it.
    // Popping it earlier would destroy a function whose animation may still be running.
    for (; !_resultQueue.empty(); _resultQueue.pop_front()) {
        const auto& [text, animate] = _resultQueue.front();
        co_await WhenAll(_messageView->ShowMessageAsync(text), animate());
    }
}

Task<> EventGrowthMapPresenter::ShowTreasureSelectPopupAsync(GrowthTreasureCandidate treasureData) {
    const auto member =
        co_await ShowPopupAsync<EventGrowthTreasureRewardSelectPopup>(_mapModel->EventMaster, treasureData);
    // Done for a reward too, where no member comes back. If the popup throws, this line is not
    // reached and the treasure stays open in the model.
    _mapModel->FinishTreasure();
    if (!member)
        co_return;
    // The model comes first, since the view is filled from it in the next line.
    _mapModel->UpdateGrowthMember(*member);
    _memberView->UpdateData(_mapModel->GetMembers(false));
}

} // namespace Zav
