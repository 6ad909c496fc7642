#include "client/scenes/events/growth/deck/EventGrowthActionCardDeckEditPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCard.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCardDeckEditHelper.h"
#include "client/scenes/events/growth/deck/EventGrowthActionCardSelectPresenter.h"
#include "client/scenes/events/growth/deck/EventGrowthBonusView.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"
#include "client/scenes/events/growth/deck/EventGrowthMapStartConfirmPopup.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IEventGrowthService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

int GetMostOfACharacter() { return GetValue(CommonValueType::EventGrowthActionCardMaxSameCharacter); }

} // namespace

class EventGrowthActionCardDeckEditDebugStarter
    : public EventGrowthDeckEditDebugStarterBase<EventGrowthActionCardDeckEditPresenter> {};

Task<> EventGrowthActionCardDeckEditPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(Text::EventGrowthTitle, Text::EventGrowthActionCardEditTitle);
    _specificBonusMaster = GrowthSpecificBonusMaster::GetOrDefault(_master->Id);
    _bonusView->SetData(_context->DeckModel.Members(), _specificBonusMaster.get());
    _textNote->SetText(Format(Text::EventGrowthActionCardMaxCountSameCharacter, GetMostOfACharacter()));
    AddSE(_recommendButton->OnClick()).Subscribe([this] { RunAsync([this] { return RecommendAsync(); }).Forget(); });
    AddSE(_goMapButton->OnClick()).Subscribe([this] { RunAsync([this] { return StartAsync(); }).Forget(); });
    RenderUI();
    return Done();
}

// ---- the deck

EventGrowthActionCard& EventGrowthActionCardDeckEditPresenter::GetCardView(size_t slot) {
    while (_cardList.size() <= slot) {
        EventGrowthActionCard& view = Copy(*_actionCardBase, _actionCardBase->transform().Parent());
        view.gameObject().SetActive(true);
        AddSE(view.OnClick()).Subscribe([this, index = int(_cardList.size())](const GrowthActionCard& card) {
            Player::ResetSelectedCardPair();
            _context->SetActionCardSelectSceneContext(index, card);
            LoadAsync<EventGrowthActionCardSelectPresenter>().Forget();
        });
        _cardList.emplace_back(view);
    }
    return *_cardList[slot];
}

void EventGrowthActionCardDeckEditPresenter::RenderUI() {
    _goMapButton->SetInteractable(IsReady());
    const auto cards = _context->DeckModel.ActionCards();
    for (size_t slot = 0; slot < cards.size(); ++slot) {
        GetCardView(slot).SetDataAsync(cards[slot]).Forget();
        GetCardView(slot).PlayShinyEffect(_context->DeckModel.Members(), _specificBonusMaster.get());
    }
}

bool EventGrowthActionCardDeckEditPresenter::IsReady() const {
    std::map<int, int> counts;
    return std::ranges::all_of(_context->DeckModel.ActionCards(), [&](const GrowthActionCard& action) {
        const auto card = action.Card(*Player::Data());
        return card && ++counts[CharacterOf(*card)] <= GetMostOfACharacter();
    });
}

std::vector<GrowthActionCard>
EventGrowthActionCardDeckEditPresenter::GetRecommendActionCards(std::span<const GrowthMember> members,
                                                                const GrowthSpecificBonusMaster* specificMaster) {
    struct Candidate {
        GrowthActionCard action;
        int characterId;
        int effect; ///< for the member whom it trains best
    };
    std::map<int, const GrowthMember*> byCharacter;
    for (const GrowthMember& member : members)
        if (const auto card = member.ToCard())
            byCharacter[CharacterOf(*card)] = &member;
    std::vector<Candidate> candidates;
    for (const auto& [id, card] : Player::Data()->Cards()) {
        const auto action = GrowthActionCard::CreateGrowthActionCard(id, *Player::Data());
        const int characterId = CharacterOf(*card);
        // Only a member of the card's own character gains more than the others.
        const auto own = byCharacter.find(characterId);
        const GrowthMember& member = own == byCharacter.end() ? GrowthMember() : *own->second;
        candidates.push_back({action, characterId, action.GetEffectValue(member, specificMaster, 1)});
    }
    std::ranges::sort(candidates, std::greater(),
                      [](const Candidate& each) { return std::pair(each.effect, each.action.CardId); });

    const auto slots = size_t(GetValue(CommonValueType::EventGrowthExactDeckCount));
    const int most = GetMostOfACharacter();
    std::map<int, int> counts;
    std::vector<GrowthActionCard> deck;
    for (const Candidate& each : candidates) {
        if (deck.size() == slots)
            break;
        if (++counts[each.characterId] <= most)
            deck.push_back(each.action);
    }
    return deck;
}

// ---- the buttons

/// A player with too few cards gets empty slots.
Task<> EventGrowthActionCardDeckEditPresenter::RecommendAsync() {
    auto deck = GetRecommendActionCards(_context->DeckModel.Members(), _specificBonusMaster.get());
    deck.resize(_context->DeckModel.ActionCards().size());
    EventGrowthActionCardDeckEditHelper::Slots slots;
    for (const GrowthActionCard& card : deck)
        slots.emplace_back(int(slots.size()), card);
    co_await EventGrowthActionCardDeckEditHelper::RequestSaveDeckAsync(_context, std::move(slots));
    RenderUI();
}

Task<> EventGrowthActionCardDeckEditPresenter::StartAsync() {
    const auto& deck = _context->DeckModel;
    if (!co_await ShowPopupAsync<EventGrowthMapStartConfirmPopup>(
            _master, std::vector(deck.Members().begin(), deck.Members().end()),
            std::vector(deck.ActionCards().begin(), deck.ActionCards().end())))
        co_return;
    const auto started = co_await OrLeaveEventAsync(ApiClient::Create<IEventGrowthService>().StartAsync(_master->Id));
    Player::UpdateStamina(started);
    Player::UpdateStocks(started.AffectedStocks);
    co_await EventGrowthMapPresenter::LoadAsync(_master);
}

} // namespace Zav

COMPONENT(Zav::EventGrowthActionCardDeckEditPresenter)
COMPONENT(Zav::EventGrowthActionCardDeckEditDebugStarter)
