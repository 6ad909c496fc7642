#include "client/scenes/events/growth/deck/EventGrowthMemberSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/growth/deck/EventGrowthCardListView.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"
#include "client/scenes/events/growth/deck/EventGrowthMemberUnlockConfirmPopup.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/CardOverwriteComparator.h"
#include "client/ui/stocks/ConsumeStockPopup.h"
#include "client/ui/stocks/ExchangeItemRequiredView.h"
#include "engine/core/Random.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IEventGrowthService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// The offer for a card in the event's list, which has one for each card that the screen shows.
GrowthUnlockMaster::Row FindOffer(int eventId, int cardId) {
    const auto offers = GetGrowthOffers(eventId);
    return *std::ranges::find(offers, cardId, [](const auto& row) { return row->LockMemberCardId; });
}

} // namespace

class EventGrowthMemberSelectDebugStarter
    : public EventGrowthDeckEditDebugStarterBase<EventGrowthMemberSelectPresenter> {
  protected:
    void SelectSlot(EventGrowthDeckEditSceneContext& context) override {
        const int slot = Random::Shared().Int(0, GetValue(CommonValueType::EventGrowthExactGrowthMemberCount));
        context.SetMemberSelectSceneContext(slot, context.DeckModel.Members().front());
    }
};

// ---- setting up

Task<> EventGrowthMemberSelectPresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(Text::EventGrowthTitle, Text::EventGrowthMemberSelectTitle);
    _currentCard = _context->MemberSelectData.SelectedMember.ToCard();
    FindBlockedCharacters();
    _unlockButton->gameObject().SetActive(false);
    _requireStockView->gameObject().SetActive(false);
    _decideButton->SetInteractable(false);
    _afterCardView->SetDataAsync(nullptr, _currentCard, true).Forget();
    _cardSkillView->CompareOverwriteSkill(_currentCard.get(), {}, {}, false);
    InitializeList();

    const int slot = _context->MemberSelectData.Index;
    AddSE(_decideButton->OnClick()).Subscribe([this, slot] {
        RunAsync([this, slot] { return RequestSaveDeckAsync(slot); }).Forget();
    });
    AddSE(_unlockButton->OnClick()).Subscribe([this] { RunAsync([this] { return UnlockAsync(); }).Forget(); });
    return _beforeCardView->SetDataAsync(_currentCard, nullptr, true);
}

void EventGrowthMemberSelectPresenter::FindBlockedCharacters() {
    for (const GrowthMember& member : _context->DeckModel.Members())
        if (const auto card = member.ToCard())
            _blockedCharacterIds.insert(CharacterOf(*card));
    if (_currentCard)
        _blockedCharacterIds.erase(CharacterOf(*_currentCard));
}

bool EventGrowthMemberSelectPresenter::IsLocked(const Card& card) const {
    return !_context->UnlockedMemberIds.contains(card.Id) && FindOffer(_master->Id, card.Id)->StockId != 0;
}

bool EventGrowthMemberSelectPresenter::IsSelectable(const Card& card) const {
    return !_blockedCharacterIds.contains(CharacterOf(card)) && !IsLocked(card);
}

/// Those that can be chosen come first, and the order stays while members are unlocked.
void EventGrowthMemberSelectPresenter::InitializeList() {
    std::vector<CardPtr> cards;
    for (const auto& offer : GetGrowthOffers(_master->Id))
        cards.push_back(Card::CreateMinimumCard(offer->LockMemberCardId, CardIllustType::LimitBreak));
    std::ranges::stable_sort(cards, {}, [this](const CardPtr& card) {
        const auto master = card->Master();
        return std::tuple(!IsSelectable(*card), CharacterOf(*card), -master->Rarity()->Value, master->DebutOrder,
                          card->Id);
    });
    const auto context = std::make_shared<EventGrowthCardListContext>();
    context->IconSettings.ShowDetailOnHold = false;
    context->IsSelectable = [this](const CardPtr& card) { return IsSelectable(*card); };
    context->IsLock = [this](const CardPtr& card) { return IsLocked(*card); };
    context->IsOwned = [](const CardPtr& card) { return Player::Data()->Cards().contains(card->Id); };
    _listView->Initialize(std::move(cards), context);
    AddSE(_listView->OnSelected()).Subscribe([this](const CardPtr& card) { Pick(card, false); }).AddTo(*this);
    AddSE(_listView->OnSelectedLock()).Subscribe([this](const CardPtr& card) { Pick(card, true); }).AddTo(*this);
}

// ---- a choice

void EventGrowthMemberSelectPresenter::Pick(CardPtr card, bool isLocked) {
    _selectedCard = std::move(card);
    _listView->Select(_selectedCard);
    _unlockMaster = FindOffer(_master->Id, _selectedCard->Id);
    UpdateButtons(isLocked);
    ShowChange();
}

void EventGrowthMemberSelectPresenter::UpdateButtons(bool isLocked) {
    _unlockButton->gameObject().SetActive(isLocked);
    _requireStockView->gameObject().SetActive(isLocked);
    if (isLocked)
        _requireStockView->Render({_unlockMaster->StockId, _unlockMaster->Amount});
    _decideButton->gameObject().SetActive(!isLocked);
    _decideButton->SetInteractable(IsSelectable(*_selectedCard));
}

void EventGrowthMemberSelectPresenter::ShowChange() {
    _afterCardView->SetDataAsync(_selectedCard, _currentCard, true).Forget();
    const CardPtr shown = _currentCard ? _currentCard : _selectedCard;
    // Members start with their skill at level 1.
    _cardSkillView->CompareOverwriteSkill(shown.get(), _selectedCard->Master()->SkillId, 1, true, nullptr,
                                          _currentCard != nullptr);
}

Task<> EventGrowthMemberSelectPresenter::RequestSaveDeckAsync(int index) {
    std::vector<int> cardIds;
    for (const GrowthMember& member : _context->DeckModel.Members())
        cardIds.push_back(member.CardId);
    cardIds.at(size_t(index)) = MemberCardId();
    co_await OrLeaveEventAsync(
        ApiClient::Create<IEventGrowthService>().ModifyMemberDeckAsync(_master->Id, std::move(cardIds)));
    _context->DeckModel.SetMember(index, _selectedCard.get());
    co_await SceneManager::BackAsync();
}

// ---- unlocking

Task<> EventGrowthMemberSelectPresenter::UnlockAsync() {
    if (!co_await ConfirmUnlockAsync())
        co_return;
    co_await UnlockMemberAsync();
    UpdateButtons(false);
    _listView->UpdateViews();
}

Task<bool> EventGrowthMemberSelectPresenter::ConfirmUnlockAsync() {
    const auto stock = StockMaster::GetOrDefault(_unlockMaster->StockId);
    const int price = _unlockMaster->Amount;
    if (stock->GetStockNumOnConsume(Player::Data()->Inventory) < price) {
        co_await ShortageStockPopup::ShowAsync(stock, price);
        co_return false;
    }
    co_return co_await ShowPopupAsync<EventGrowthMemberUnlockConfirmPopup>(_selectedCard, stock, price);
}

Task<> EventGrowthMemberSelectPresenter::UnlockMemberAsync() {
    const int cardId = MemberCardId();
    Player::UpdateInventory(
        co_await OrLeaveEventAsync(ApiClient::Create<IEventGrowthService>().UnlockMemberAsync(_master->Id, cardId)));
    _context->AddUnlockedMember(cardId);
}

} // namespace Zav

COMPONENT(Zav::EventGrowthMemberSelectPresenter)
COMPONENT(Zav::EventGrowthMemberSelectDebugStarter)
