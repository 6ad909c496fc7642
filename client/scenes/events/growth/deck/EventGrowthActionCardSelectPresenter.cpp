/*
 * Lets the player swap the card in one action card slot, with the old and the new card shown side
 * by side. The slot comes from the shared context; its card is built again from the player's data,
 * and then a list is set up whose filter follows from the other slots. Each pick goes through
 * Choose, which marks it in the list and fills the second view. No slot gets another card until
 * DecideAsync sends the choice and goes back.
 */
#include "client/scenes/events/growth/deck/EventGrowthActionCardSelectPresenter.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/ChosenCard.h"
#include "client/data/player/OwnedCards.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCardDeckEditHelper.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/CardListView.h"
#include "engine/core/Random.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/GrowthSpecificBonusMaster.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// The cards that are in other slots, and the characters of whom the deck has enough cards without the replaced one.
struct Taken {
    std::set<int> cardIds, characterIds;

    // Counts the cards in the other slots. With a limit of 2 and two cards of one character there,
    // the count reaches 2 and that character is closed, so a third can't be picked.
    Taken(const EventGrowthDeckModel& deck, const GrowthActionCard& replaced) {
        const int most = GetValue(CommonValueType::EventGrowthActionCardMaxSameCharacter);
        std::map<int, int> counts;
        for (const GrowthActionCard& other : deck.ActionCards()) {
            const auto card = other.Card(*Player::Data());
            // Empty slots yield no card. The replaced card is left out, so it can be picked again
            // and doesn't count towards the limit.
            if (!card || other.CardId == replaced.CardId)
                continue;
            cardIds.insert(card->Id);
            if (++counts[CharacterOf(*card)] >= most)
                characterIds.insert(CharacterOf(*card));
        }
        // A swap within one character doesn't raise its number of cards, so the replaced card's
        // character stays open even if the other slots alone reach the limit.
        if (const auto card = replaced.Card(*Player::Data()))
            characterIds.erase(CharacterOf(*card));
    }
    bool Allows(const Card& card) const {
        return !cardIds.contains(card.Id) && !characterIds.contains(CharacterOf(card));
    }
};

} // namespace

class EventGrowthActionCardSelectDebugStarter
    : public EventGrowthDeckEditDebugStarterBase<EventGrowthActionCardSelectPresenter> {
  protected:
    // Runs before the screen is initialised, because the screen reads its slot from this context.
    void SelectSlot(EventGrowthDeckEditSceneContext& context) override {
        const int slot = Random::Shared().Int(0, GetValue(CommonValueType::EventGrowthExactDeckCount));
        context.SetActionCardSelectSceneContext(slot, context.DeckModel.ActionCards().front());
    }
};

// ---- one side of the comparison

Task<> EventGrowthActionCardSelectEffectValueView::SetDataAsync(GrowthActionCard card,
                                                                std::optional<GrowthActionCard> compareTarget) {
    SetActiveFromParent(*_levelText, !card.IsEmpty());
    // Choose fills the same view again for each pick, so rows left from an earlier card must be
    // hidden before the early return.
    for (const auto& text : _parameterTexts)
        SetActiveFromParent(*text, false);
    if (card.IsEmpty())
        return _icon->SetDataAsync(nullptr);
    const UserResponse& player = *Player::Data();
    // Without a target the card is compared with itself, so no number differs.
    const GrowthActionCard compared = compareTarget.value_or(card);
    // Gives 0 for a parameter that the card doesn't train, so cards that train different ones can
    // still be compared row by row.
    const auto valueOf = [&](const GrowthActionCard& of, int position) {
        const auto trained = of.GetMemberCardParameters(player);
        const bool trains = std::ranges::find(trained, position, &std::pair<int, int>::first) != trained.end();
        return trains ? of.GetEffectValue() : 0;
    };
    for (size_t i = 0; i < _parameterTexts.size(); ++i) {
        const int value = valueOf(card, int(i)), before = valueOf(compared, int(i));
        // A row appears if either card trains it. If the new card trains position 0 by 10 and the
        // old one position 1 by 8, row 0 compares 10 with 0, row 1 compares 0 with 8, and row 2
        // stays hidden.
        SetActiveFromParent(*_parameterTexts[i], value > 0 || before > 0);
        CardIconAndParametersView::SetNumberText(*_parameterTexts[i], value, before);
    }
    CardIconAndParametersView::SetNumberText(*_levelText, card.Level, compared.Level);
    return _icon->SetDataAsync(card.Card(player));
}

// ---- the screen

Task<> EventGrowthActionCardSelectPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(Text::EventGrowthTitle, Text::EventGrowthActionCardSelectTitle);
    const int slot = _context->ActionCardSelectData.Index;
    _replacedCard =
        GrowthActionCard::CreateGrowthActionCard(_context->ActionCardSelectData.SelectedCard.CardId, *Player::Data());
    // The context and the deck are brought up to date before InitializeList, whose filter takes
    // what it needs from them at that moment.
    _context->SetActionCardSelectSceneContext(slot, _replacedCard);
    _context->DeckModel.UpdateActionCards();
    InitializeList();
    // Needs the list context that InitializeList makes. The key is the same as in Choose, so a
    // choice belongs to one slot of one event.
    Choose(GetChosenCard({&Class(), _master->Id, slot}, _replacedCard.Card(*Player::Data())));
    AddSE(_decideButton->OnClick()).Subscribe([this] { RunAsync([this] { return DecideAsync(); }).Forget(); });
    return _beforeCardView->SetDataAsync(_replacedCard);
}

void EventGrowthActionCardSelectPresenter::InitializeList() {
    using CardPtr = std::shared_ptr<Card>;
    _listContext = std::make_shared<CardListContext>();
    // Taken is built once, with the filter, and held by value. Later changes to the deck don't
    // reach it.
    _listContext->IsSelectable = [taken = Taken(_context->DeckModel, _replacedCard)](const CardPtr& card) {
        return taken.Allows(*card);
    };
    // The event may have no bonus row, in which case a null pointer is passed on. The members are
    // read from the shared context at each call.
    _listContext->IsSpecialSpecificBonus =
        [deck = _context, bonus = GrowthSpecificBonusMaster::GetOrDefault(_master->Id)](const CardPtr& card) {
            return GrowthActionCard::CreateGrowthActionCard(card->Id, *Player::Data())
                .ConvertSpecificBonusToMatchType(deck->DeckModel.Members(), bonus.get());
        };
    _listView->Initialize(GetOwnedCards(), _listContext);
    AddSE(_listView->OnSelected()).Subscribe([this](const CardPtr& card) { Choose(card); }).AddTo(*this);
}

void EventGrowthActionCardSelectPresenter::Choose(const std::shared_ptr<Card>& card) {
    const UserResponse& player = *Player::Data();
    KeepChosenCard({&Class(), _master->Id, _context->ActionCardSelectData.Index}, _replacedCard.Card(player), card);
    // The list holds this same context, so the mark must be set before its views are updated.
    _listContext->SelectingCard = card;
    _listView->UpdateViews();
    _selectedCard = card ? GrowthActionCard::CreateGrowthActionCard(card->Id, player) : GrowthActionCard();
    _afterCardView->SetDataAsync(_selectedCard, _replacedCard).Forget();
    _decideText->SetText(card ? "Change" : "Leave empty");
}

/// Deciding without a choice empties the slot.
Task<> EventGrowthActionCardSelectPresenter::DecideAsync() {
    // The save is awaited first. If it throws, the screen stays open, and the screen behind asks
    // for the decks only after they are stored.
    co_await EventGrowthActionCardDeckEditHelper::RequestSaveDeckAsync(
        _context, {{_context->ActionCardSelectData.Index, _selectedCard}});
    co_await SceneManager::BackAsync();
}

} // namespace Zav

COMPONENT(Zav::EventGrowthActionCardSelectEffectValueView)
COMPONENT(Zav::EventGrowthActionCardSelectPresenter)
COMPONENT(Zav::EventGrowthActionCardSelectDebugStarter)
