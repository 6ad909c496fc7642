/*
 * Runs the choice of one card for one slot, for scenes that supply the slot and the rules.
 * Initialization notes the current card, builds the list and restores a choice kept from before.
 * Each selection updates the preview and the button, and the decision goes through ApplyAsync
 * before it reaches the slot and the save data.
 */
#include "client/scenes/sugoroku/deck/SugorokuMemberSelectSceneBase.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/CardExtension.h"
#include "client/data/player/ChosenCard.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/CardListView.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

Task<> SugorokuMemberSelectSceneBase::InitializeInternalAsync() {
    _beforeCard = Slot().SelectedCard;
    _deckCharacterIds = GetDeckCharacterIds();
    // The current card's own character must not block its replacement. With characters 1, 2, 3 and
    // 4 in the deck and 2 in this slot, only 1, 3 and 4 are refused, so another card of character
    // 2 can be chosen.
    if (_beforeCard)
        std::erase(_deckCharacterIds, _beforeCard->Master()->Character()->CharacterId());
    ShowCardAsync(*_afterCardView, nullptr).Forget();
    InitializeList();
    UpdateDecideButton();
    AddSE(_decideButton->OnClick()).Subscribe([this] { RunAsync([this] { return DecideAsync(); }).Forget(); });
    // Select is virtual and touches the preview and the button, so the restored choice is applied
    // only after both are set up. The key includes the scene class, map and slot, which keeps
    // choices for different slots apart.
    if (const auto card = GetChosenCard({&Class(), _context->DeckModel->MapId(), Slot().Index}, _beforeCard))
        Select(card);
    return ShowCardAsync(*_beforeCardView, _beforeCard);
}

void SugorokuMemberSelectSceneBase::InitializeList() {
    const auto map = SugorokuMapMaster::Get(_context->DeckModel->MapId());
    std::vector<CardPtr> cards;
    for (const auto& [id, card] : Player::Data()->Cards())
        if (map->IsAvailableCharacter(*card->Master()))
            cards.push_back(card);
    // Highest level first; the stable sort keeps cards of equal level in the order in which the
    // player's data lists them.
    std::ranges::stable_sort(cards, std::greater(), [](const CardPtr& card) { return card->Level.Value; });

    const auto context = std::make_shared<SugorokuCardListContext>();
    // A lock marks only cards that cannot take part at all. A card whose character is already in
    // the deck is not locked, but IsSelectable below still refuses it.
    context->IsLock = [this](const Card& card) { return !CanTakePart(card); };
    context->IsReachLimit = IsSugorokuReachLimitParameter;
    context->IsSelectable = [this](const CardPtr& card) { return IsSelectable(*card); };
    context->SelectingCard = _beforeCard;
    // The position is used once and reset to 0, so a later list starts at the top unless a card's
    // details were opened from it.
    context->ScrollPosition = std::exchange(_context->SavedScrollPosition, 0.0f);
    context->IconSettings.OnBeforeOpenCardDetail = [this](const CardPtr&) {
        _context->SavedScrollPosition = _listView->GetContentPosition();
    };
    _listView->Initialize(std::move(cards), context);
    AddSE(_listView->OnSelected()).Subscribe([this](const CardPtr& card) { Select(card); }).AddTo(*this);
}

bool SugorokuMemberSelectSceneBase::IsSelectable(const Card& card) const {
    const int characterId = card.Master()->Character()->CharacterId();
    return CanTakePart(card) && std::ranges::find(_deckCharacterIds, characterId) == _deckCharacterIds.end();
}

void SugorokuMemberSelectSceneBase::Select(CardPtr card) {
    _selectedCard = std::move(card);
    KeepChosenCard({&Class(), _context->DeckModel->MapId(), Slot().Index}, _beforeCard, _selectedCard);
    ShowCardAsync(*_afterCardView, _selectedCard).Forget();
    UpdateDecideButton();
}

void SugorokuMemberSelectSceneBase::UpdateDecideButton() {
    _decideText->SetText(_selectedCard ? "Choose" : "Leave empty");
}

Task<> SugorokuMemberSelectSceneBase::DecideAsync() {
    // A refusal keeps the scene open with the selection intact.
    if (!co_await ApplyAsync())
        co_return;
    Slot().SelectedCard = _selectedCard;
    // SaveDeck writes what the deck model holds, so it must follow ApplyAsync, which puts the card
    // into the model.
    _context->SaveDeck();
    co_await SceneManager::BackAsync();
}

} // namespace Zav
