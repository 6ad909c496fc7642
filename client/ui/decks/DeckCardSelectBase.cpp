/*
 * Runs a screen that sets the present card of a deck slot against a newly chosen one. A selection
 * in the list goes through `Choose`, which keeps the choice for the slot and redraws the second
 * card view. The decide button starts `DecideAsync`, which hands the chosen id to the derived
 * class's `PutAsync`.
 */
#include "client/ui/decks/DeckCardSelectBase.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/PerLogin.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/CardListView.h"
#include "engine/ui/Label.h"

namespace Zav {
namespace {

/// The scroll position when the player left the list for the details of a card.
PerLogin<float> savedScrollPosition;

} // namespace

Task<> DeckCardSelectBase::ShowCardsAsync(int deckId, int slot, std::vector<CardPtr> cards,
                                          std::shared_ptr<CardListContext> context, CardPtr before) {
    _slot = {&Class(), deckId, slot};
    _before = std::move(before);
    // Must follow the two assignments above, because `Choose` reads `_slot` and `_before`.
    Choose(GetChosenCard(_slot, _before));
    context->DisplaySpecialScoreBonus = [this](const CardPtr& card) { return GetScoreBonus(card.get()); };
    // Taking the position also resets it to 0, so it serves one opening only.
    context->ScrollPosition = std::exchange(*savedScrollPosition, 0.f);
    context->IconSettings.OnBeforeOpenCardDetail = [list = _listView](const CardPtr&) {
        savedScrollPosition = list->GetContentPosition();
    };
    AddSE(_listView->OnSelected()).Subscribe([this](const CardPtr& card) { Choose(card); }).AddTo(*this);
    _listView->Initialize(std::move(cards), context, context->EventSpecificBonusMaster);
    AddSE(_decideButton->OnClick()).Subscribe([this] { DecideAsync().Forget(); });
    return _beforeCardView->SetDataAsync(_before, nullptr, false, GetScoreBonus(_before.get()));
}

void DeckCardSelectBase::Choose(CardPtr card) {
    _after = std::move(card);
    KeepChosenCard(_slot, _before, _after);
    _decideButton->GetComponentInChildren<Label>()->SetText(_after ? "Change" : "Leave empty");
    _afterCardView->SetDataAsync(_after, _before, false, GetScoreBonus(_after.get())).Forget();
}

/// Deciding without a choice empties the slot.
Task<> DeckCardSelectBase::DecideAsync() {
    // A second tap while `PutAsync` is still running finds the flag set and returns. `end` clears
    // the flag however the coroutine ends, so a refused change can be tried again.
    if (std::exchange(_isDeciding, true))
        co_return;
    const Disposing end{Disposable([this] { _isDeciding = false; })};
    if (co_await PutAsync(_after ? _after->Id : 0))
        co_await SceneManager::BackAsync();
}

} // namespace Zav
