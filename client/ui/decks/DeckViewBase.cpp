/*
 * Fills a row of card icons from a deck and reports taps on them. `Initialize` must come first,
 * since it stores the source of cards that `ShowDeck` reads. `ShowDeck` also sets the number of
 * open slots, which decides whether a tap is published or answered with an explanation. Bonuses
 * and power are left to `SetCardIconBonusView` and `SetParameterView`.
 */
#include "client/ui/decks/DeckViewBase.h"

#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/UserExpMaster.h"

COMPONENT(Zav::DeckViewBase)

namespace Zav {

void DeckViewBase::Initialize(bool isDeckEdit, std::shared_ptr<const IParameterCalculable> calculateData) {
    _isDeckEdit = isDeckEdit;
    _calculateData = std::move(calculateData);
    // `slot` is copied into the handler, while `_maxNumber` is read at the tap, so the handlers
    // stay right when another deck is shown.
    for (int slot = 0; slot < int(_cardIcons.size()); ++slot)
        AddSE(_cardIcons[size_t(slot)]->OnClick()).Subscribe([this, slot] {
            if (slot < _maxNumber)
                _onTapCardIcon.Publish({_cardIcons[size_t(slot)], slot});
            else
                ExplainLockedSlot(slot);
        });
}

void DeckViewBase::ExplainLockedSlot(int slot) {
    // Slots count from 0 and the main cards come first: with four of them, slot 5 needs 5 + 1 - 4
    // = 2 support cards.
    const int needed = slot + 1 - Deck::MainCardInDeckCount;
    std::optional<int> rank;
    // Finds the lowest level that grants enough slots, whatever the order of the rows. If no level
    // does, `rank` stays empty and no popup appears.
    for (auto& row : UserExpMaster::Where([needed](auto& row) { return row->DeckSupportCardNum >= needed; }))
        rank = std::min(row->Level, rank.value_or(row->Level));
    if (rank)
        Popup(DefinedGameTextType::SupportMemberLocked)
            .ShowOkPopupAsync(Format(DefinedGameTextType::UnlockWhenPlayerRankAbove, *rank))
            .Forget();
}

void DeckViewBase::ShowDeck(std::shared_ptr<Deck> deck) {
    _currentDeck = deck;
    _maxNumber = _isDeckEdit ? Player::GetMaxDeckCardNum() : int(deck->CardIds.size());
    const CardsById& cards = _calculateData->Cards();
    for (size_t slot = 0; slot < _cardIcons.size(); ++slot) {
        // Slots past the end of the deck are looked up with 0, the id of an empty slot, so both
        // are handled alike.
        const std::shared_ptr<Card> card =
            Zarodor::Extensions::GetOrDefault(cards, slot < deck->CardIds.size() ? deck->CardIds[slot] : 0);
        _cardIcons[slot]->SetDataAsync(card).Forget();
        if (!card)
            _emptyIcons.at(slot)->SetSprite(int(slot) < _maxNumber ? _emptySprite : _lockedSprite);
        else if (slot < Deck::MainCardInDeckCount)
            SetCardIconBonusView(*card, *_cardIcons[slot]);
    }
    SetParameterView(*deck);
    SetDjPositionIcon(*deck);
}

void DeckViewBase::SetDjPositionIcon(const Deck& deck) {
    // As an unsigned number a negative index becomes huge, so one comparison rejects both ends of
    // the range.
    if (!_djIconTransform || size_t(deck.DjPositionIndex) >= _cardIcons.size())
        return;
    const RectTransform& icon = _cardIcons[size_t(deck.DjPositionIndex)]->gameObject().rect();
    // The pivot is the share of the width that lies left of the position: at x = 100 with width
    // 80, scale 1 and pivot 0.5, the left edge is 100 - 40 = 60.
    const float left = icon.LocalPosition().x - icon.Size().x * icon.LocalScale().x * icon.Pivot().x;
    _djIconTransform->SetLocalPosition({left, _djIconTransform->LocalPosition().y, 0});
}

} // namespace Zav
