#include "client/scenes/cards/decks/DeckCardSelectPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/CardListView.h"
#include "client/ui/decks/DeckHelper.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventRaveMasters.h"

COMPONENT(Zav::DeckCardSelectPresenter)

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

/// The scroll position when the player left the list for the details of a card.
PerLogin<float> savedScrollPosition;

CardPtr FindCard(int id) { return GetOrDefault(Player::Data()->Cards(), id); }
int CharacterOf(const Card& card) { return card.Master()->Character()->CharacterId(); }

} // namespace

Task<> DeckCardSelectPresenter::InitializeAsync(int deckId, int index, std::string title, BackgroundModule::Mode mode) {
    _backgroundMode = mode;
    _titleHeaderModule->UpdateData(title, DefinedGameTextType::MemberChangeSelect);
    _event = EventMaster::GetWithinAggregationOrDefault(DateTimeHelper::Now());
    if (_event)
        _scoreBonuses = _event->GetSpecialScoreBonusMasters();

    const std::vector<int> ids =
        Player::Data()->UserDecks.at(deckId)->GetExpandedCardIds(std::max(Player::GetMaxDeckCardNum(), index + 1));
    _beforeCard = FindCard(ids.at(size_t(index)));
    std::set<int> takenCharacterIds;
    for (int id : ids)
        if (const auto card = FindCard(id); card && card != _beforeCard)
            takenCharacterIds.insert(CharacterOf(*card));
    RestoreChoice();
    ShowAfterCard();

    AddSE(_listView->OnSelected())
        .Subscribe([this](const CardPtr& card) {
            _afterCard = card;
            ShowAfterCard();
            MemorizeTempChangingCard();
        })
        .AddTo(*this);
    const auto context = CreateListContext(index, std::move(takenCharacterIds));
    std::vector<CardPtr> cards;
    for (auto& [id, card] : Player::Data()->Cards())
        cards.push_back(card);
    _listView->Initialize(std::move(cards), context, context->EventSpecificBonusMaster);
    AddSE(_decideButton->OnClick()).Subscribe([this, deckId, index] { DecideAsync(deckId, index).Forget(); });
    co_await _beforeCardView->SetDataAsync(_beforeCard, nullptr, false, GetScoreBonus(_beforeCard.get()));
}

void DeckCardSelectPresenter::RestoreChoice() {
    const auto [beforeId, afterId] = *Player::TempSelectedCardPair;
    if (afterId != 0 && beforeId == (_beforeCard ? _beforeCard->Id : 0))
        _afterCard = FindCard(afterId);
    MemorizeTempChangingCard();
}

void DeckCardSelectPresenter::MemorizeTempChangingCard() const {
    Player::TempSelectedCardPair = {_beforeCard ? _beforeCard->Id : 0, _afterCard ? _afterCard->Id : 0};
}

void DeckCardSelectPresenter::ShowAfterCard() const {
    _afterCardView->SetDataAsync(_afterCard, _beforeCard, false, GetScoreBonus(_afterCard.get())).Forget();
}

std::shared_ptr<CardListContext> DeckCardSelectPresenter::CreateListContext(int index,
                                                                            std::set<int> takenCharacterIds) {
    auto context = std::make_shared<CardListContext>();
    context->IsSelectable = [takenCharacterIds = std::move(takenCharacterIds)](const CardPtr& card) {
        return !takenCharacterIds.contains(CharacterOf(*card));
    };
    if (index < Deck::MainCardInDeckCount) // the event bonus only applies to main cards
        context->EventSpecificBonusMaster = EventSpecificBonusMaster::GetCurrentBonusMaster(DateTimeHelper::Now());
    context->DisplaySpecialScoreBonus = [this](const CardPtr& card) { return GetScoreBonus(card.get()); };
    context->ScrollPosition = std::exchange(*savedScrollPosition, 0.f);
    context->IconSettings.OnBeforeOpenCardDetail = [list = _listView](const CardPtr&) {
        savedScrollPosition = list->GetContentPosition();
    };
    return context;
}

DeckCardSelectPresenter::ScoreBonus DeckCardSelectPresenter::GetScoreBonus(const Card* card) const {
    return {_event ? _event->Type : EventType::None, GetScoreBonusText(card ? card->Id : 0)};
}

std::string DeckCardSelectPresenter::GetScoreBonusText(int cardId) const {
    const auto bonus = std::ranges::find(_scoreBonuses, cardId, &EventRaveRecordingBonusCardMaster::CardId);
    return bonus == _scoreBonuses.end() ? "" : (*bonus)->GetScoreBonusText();
}

Task<> DeckCardSelectPresenter::DecideAsync(int deckId, int index) {
    if (std::exchange(_isDeciding, true))
        co_return;
    const Disposing end{Disposable([this] { _isDeciding = false; })};
    const bool isSaved = co_await DeckHelper::SaveAsync(
        deckId, [position = size_t(index), id = _afterCard ? _afterCard->Id : 0](Deck& deck) {
            if (id != 0)
                deck.CardIds.resize(std::max(deck.CardIds.size(), position + 1));
            if (position < deck.CardIds.size())
                deck.CardIds[position] = id;
        });
    if (isSaved)
        co_await SceneManager::BackAsync();
}

} // namespace Zav
