/*
 * Lets the player edit a whole deck on a working copy, `_currentDeck`, which is saved only on the
 * player's decision. The edits change the copy and end in `UpdateView`, which redraws the screen
 * and stores the cards and the DJ position as defaults. `Resume` reads these back when the screen
 * opens again for the same deck, for example after the details of a card. `_initialDeck` is the
 * state that undo returns to and that `IsChanged` compares with.
 */
#include "client/scenes/cards/decks/DeckEditBulkPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/OwnedCards.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/decks/DeckEditBulkView.h"
#include "client/scenes/cards/decks/DeckRecommendPopup.h"
#include "client/ui/cards/CardListView.h"
#include "client/ui/decks/DeckHelper.h"
#include "client/ui/decks/PassiveSkillListPopUp.h"
#include "client/ui/lists/Swapper.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::DeckEditBulkPresenter)

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// The scroll position when the player left the list for the details of a card.
PerLogin<float> savedScrollPosition;

/// Returns 0 for an empty slot.
int CharacterOf(int cardId) {
    const auto master = CardMaster::GetOrDefault(cardId);
    return master ? master->Character()->CharacterId() : 0;
}

} // namespace

Task<> DeckEditBulkPresenter::InitializeAsync(int deckId, RowOf<IParameterBonusMaster> parameterBonusMaster) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Unit, DefinedGameTextType::UnitEditBulk);
    _initialDeck = Player::Data()->UserDecks.at(deckId);
    // A copy, because `_initialDeck` is the player's own deck and would otherwise change before
    // anything is saved.
    _currentDeck = std::make_shared<Deck>(*_initialDeck);
    // Has to come before the deck and the list are shown, as both depend on the resumed cards.
    Resume();
    _deckEditBulkView->Initialize(*_initialDeck, EventSpecificBonusMaster::GetCurrentBonusMaster(DateTimeHelper::Now()),
                                  Player::Data(), std::move(parameterBonusMaster), true);
    _deckEditBulkView->ShowDeck(_currentDeck);
    _swapper->Initialize();
    ShowCards();
    Listen();
    return DisableTransitionSceneBase::InitializeAsync();
}

void DeckEditBulkPresenter::Resume() {
    if (std::exchange(*defaultDeckId, _initialDeck->DeckId) != _initialDeck->DeckId)
        ResetDefaultSettings(); // the player has edited another deck meanwhile
    if (auto& ids = *defaultSetCardIds) {
        // The stored ids can be outdated, so slots beyond the player's limit and cards no longer
        // owned are emptied. They are set to 0 rather than erased, which keeps the other cards in
        // their slots.
        for (int position = 0; int& id : *ids)
            if (position++ >= Player::GetMaxDeckCardNum() || !Player::Data()->Cards().contains(id))
                id = 0;
        _currentDeck->CardIds = *ids;
    }
    // Tests whether an index is stored, not its value, since 0 is a valid position.
    if (*defaultDjIndex)
        _currentDeck->DjPositionIndex = **defaultDjIndex;
}

void DeckEditBulkPresenter::ShowCards() {
    _listContext = std::make_shared<CardListContext>();
    // A card can be selected if its character isn't in the deck yet. The lambda shares the working
    // copy and so sees later edits, which works only as long as these change `_currentDeck` in
    // place and don't replace it.
    _listContext->IsSelectable = [deck = _currentDeck](const CardPtr& card) {
        return std::ranges::find(deck->CardIds, CharacterOf(card->Id), CharacterOf) == deck->CardIds.end();
    };
    _listContext->EventSpecificBonusMaster = EventSpecificBonusMaster::GetCurrentBonusMaster(DateTimeHelper::Now());
    // The saved position is used once, so a later visit starts at the top unless card details were
    // opened again.
    _listContext->ScrollPosition = std::exchange(*savedScrollPosition, 0.f);
    _listContext->IconSettings.OnBeforeOpenCardDetail = [list = _cardListView](const CardPtr&) {
        savedScrollPosition = list->GetContentPosition();
    };
    _cardListView->Initialize(GetOwnedCards(), _listContext, _listContext->EventSpecificBonusMaster);
}

void DeckEditBulkPresenter::Listen() {
    // Adds the sound and ties the subscription to this screen. Taps on card icons are subscribed
    // without it, so they get no sound here.
    const auto on = [this](const auto& event, auto handle) { AddSE(event).Subscribe(handle).AddTo(*this); };
    on(_cardListView->OnSelected(), [this](const CardPtr& card) { Add(card->Id); });
    _deckEditBulkView->OnTapCardIcon()
        .Subscribe([this](const DeckViewBase::Tap& tap) { TapIconAsync(tap.first, tap.second).Forget(); })
        .AddTo(*this);
    on(_deckEditBulkView->OnClickRecommendButton(), [this] { RecommendAsync().Forget(); });
    on(_deckEditBulkView->OnClickDjPositionSetButton(), [this] {
        // Steps through the main cards and wraps around: after the last position, 3, comes 0.
        _currentDeck->DjPositionIndex = (_currentDeck->DjPositionIndex + 1) % Deck::MainCardInDeckCount;
        UpdateView();
    });
    on(_deckEditBulkView->OnClickUndoButton(), [this] { UndoAsync().Forget(); });
    on(_deckEditBulkView->OnClickResetButton(), [this] { ResetAsync().Forget(); });
    on(_deckEditBulkView->OnClickPassiveSkillListButton(), [this] {
        PassiveSkillListPopUp::ShowAsync(DefinedGameTextType::PassiveSkillConfirm, _currentDeck->CardIds,
                                         _currentDeck->MainCardIds(), false)
            .Forget();
    });
    on(_decideButton->OnClick(), [this] { DecideAsync().Forget(); });
}

void DeckEditBulkPresenter::UpdateView() {
    defaultSetCardIds = _currentDeck->CardIds;
    defaultDjIndex = _currentDeck->DjPositionIndex;
    _deckEditBulkView->ShowDeck(_currentDeck);
    // The deck decides which cards can be selected, so the list needs an update after each edit
    // too.
    _cardListView->UpdateViews();
}

bool DeckEditBulkPresenter::IsChanged() const {
    return _currentDeck->CardIds != _initialDeck->CardIds ||
           _currentDeck->DjPositionIndex != _initialDeck->DjPositionIndex;
}

// ---- edits

std::vector<int>& DeckEditBulkPresenter::ExpandCardIds() {
    // Returns the deck's own list, not a copy, so changes by the caller reach the deck. Expanding
    // it gives slots that were never filled an entry to write to.
    return _currentDeck->CardIds = _currentDeck->GetExpandedCardIds(Player::GetMaxDeckCardNum());
}

void DeckEditBulkPresenter::Add(int cardId) {
    std::vector<int>& ids = ExpandCardIds();
    // The card goes into the first empty slot: adding 15 to 11, 0, 13, 0 gives 11, 15, 13, 0. If
    // the deck is full, the cards stay as they are.
    const auto empty = std::ranges::find(ids, 0);
    if (empty != ids.end())
        *empty = cardId;
    UpdateView();
}

Task<> DeckEditBulkPresenter::TapIconAsync(Ptr<CardIcon> icon, int index) {
    // Remembers the mode at the time of the tap. If swapping ended during the wait, the tap would
    // otherwise be taken for a removal.
    const bool isSwapping = _swapper->IsActive();
    co_await While([icon] { return icon && icon->IsPlayingScalingAnimation(); });
    if (!IsAlive() || _swapper->IsActive() != isSwapping) // the player has ended the swap mode meanwhile
        co_return;
    if (isSwapping) {
        const auto swap = [this](int first, int second) {
            Swap(first, second);
            return Done();
        };
        co_return co_await _swapper->SelectSwapTargetAsync(index, icon->gameObject().rect(), swap);
    }
    // The list isn't expanded here and may be shorter than the limit, so both bounds are checked.
    // A slot past its end is empty anyway.
    if (index < std::min(Player::GetMaxDeckCardNum(), int(_currentDeck->CardIds.size())))
        _currentDeck->CardIds[size_t(index)] = 0;
    UpdateView();
}

void DeckEditBulkPresenter::Swap(int first, int second) {
    // Slots beyond the player's limit are left alone. Since the list is expanded first, a card can
    // also be swapped with an empty slot.
    if (std::max(first, second) < Player::GetMaxDeckCardNum())
        Zarodor::Extensions::Swap(ExpandCardIds(), first, second);
    UpdateView();
}

Task<> DeckEditBulkPresenter::RecommendAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<DeckRecommendPopup>();
    // Subscribed before the popup is shown, as the decision falls while `ShowAsync` is awaited.
    // Only the cards are replaced; the DJ position stays.
    popup->OnDecide()
        .Subscribe([this](const std::vector<int>& cardIds) {
            _currentDeck->CardIds = cardIds;
            UpdateView();
        })
        .AddTo(*this);
    co_await popup->ShowAsync();
}

Task<> DeckEditBulkPresenter::UndoAsync() {
    // The screen may be gone by the time the player answers, so `IsAlive` is checked after the
    // wait.
    if (!co_await Popup::ForDeletion().ShowOkCancelPopupAsync(DefinedGameTextType::UndoConfirm) || !IsAlive())
        co_return;
    _currentDeck->CardIds = _initialDeck->CardIds;
    _currentDeck->DjPositionIndex = _initialDeck->DjPositionIndex;
    UpdateView();
}

Task<> DeckEditBulkPresenter::ResetAsync() {
    if (!co_await Popup::ForDeletion().ShowOkCancelPopupAsync(DefinedGameTextType::ResetConfirm) || !IsAlive())
        co_return;
    // Keeps the length of the list and empties its slots, whereas undo brings back the deck as it
    // was.
    std::ranges::fill(_currentDeck->CardIds, 0);
    _currentDeck->DjPositionIndex = 0;
    UpdateView();
}

Task<> DeckEditBulkPresenter::DecideAsync() {
    // Further taps are ignored while a save is running. `end` lifts this afterwards, so that the
    // player can try again if the save failed.
    if (std::exchange(_isDeciding, true))
        co_return;
    const Disposing end{Disposable([this] { _isDeciding = false; })};
    // Saves a snapshot, so that edits made during the request don't get into it. Only the cards
    // and the DJ position are written, which leaves the rest of the deck untouched.
    const bool isSaved =
        co_await DeckHelper::SaveAsync(_initialDeck->DeckId, [edited = Deck(*_currentDeck)](Deck& deck) {
            deck.CardIds = edited.CardIds;
            deck.DjPositionIndex = edited.DjPositionIndex;
        });
    if (!isSaved)
        co_return;
    // Reached only after a successful save, so a failed one keeps the edits. Without the reset,
    // the next visit would resume them.
    ResetDefaultSettings();
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::DeckSaveConfirmMessage);
    SceneManager::BackAsync().Forget();
}

} // namespace Zav
