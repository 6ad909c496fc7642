#include "client/scenes/events/rave/deck/RaveDeckCardSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardIconAndParametersView.h"
#include "client/ui/cards/CardListView.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "client/ui/events/rave/RaveTrendPanel.h"
#include "client/ui/events/rave/ShiftChange.h"
#include "shared/services/IEventRaveService.h"

COMPONENT(Zav::RaveDeckCardSelectPresenter)

namespace Zav {
namespace {

/// The scroll position when the player left the list for the details of a card.
PerLogin<float> savedScrollPosition;

} // namespace

Task<> RaveDeckCardSelectPresenter::LoadAsync(int eventId, int clubId, int index) {
    return SceneManager::LoadSceneAsync<RaveDeckCardSelectPresenter>([=](RaveDeckCardSelectPresenter& screen) {
        return screen.InitializeAsync(eventId, clubId, index, ToText(DefinedGameTextType::Unit));
    });
}

Task<> RaveDeckCardSelectPresenter::InitializeAsync(int eventId, int clubId, int index, std::string title) {
    const auto event = EventMaster::Get(eventId);
    const auto shift = EventRaveClubHelper::NowShiftMaster();
    if (!shift) {
        co_await LeaveEndedEventAsync(event);
        throw OperationCanceled();
    }
    const auto trends = co_await OrLeaveShiftAsync(
        ApiClient::Create<IEventRaveService>().GetShiftInfoAsync(eventId, shift->Id, clubId), event);
    _trendPanel->Show(shift, clubId, trends);
    _backgroundTexture = EventRaveClubHelper::GetBackgroundPath(clubId);
    _titleHeaderModule->UpdateData(title, DefinedGameTextType::MemberChangeSelect);

    const auto deckCardIds = RaveDeckHelper::GetDeck(clubId).CardIds;
    _before = RaveDeckHelper::GetCards(deckCardIds).at(size_t(index));
    _afterCardView->SetDataAsync(nullptr, _before).Forget();
    ShowList(deckCardIds, index);
    AddSE(_decideButton->OnClick()).Subscribe([=, this] { DecideAsync(eventId, clubId, index).Forget(); });
    co_await _beforeCardView->SetDataAsync(_before);
}

Task<> RaveDeckCardSelectPresenter::OpenAsync() {
    RenewWithShift(*this);
    return StandardSceneBase::OpenAsync();
}

void RaveDeckCardSelectPresenter::ShowList(std::vector<int> deckCardIds, int index) {
    auto context = std::make_shared<CardListContext>();
    context->IsSelectable = [ids = std::move(deckCardIds), index](const CardPtr& card) {
        return CanUseInRaveDeck(ids, index, card->Id);
    };
    context->EventSpecificBonusMaster = EventSpecificBonusMaster::GetCurrentBonusMaster(DateTimeHelper::Now());
    context->ScrollPosition = std::exchange(*savedScrollPosition, 0.f);
    context->IconSettings.OnBeforeOpenCardDetail = [list = _listView](const CardPtr&) {
        savedScrollPosition = list->GetContentPosition();
    };
    AddSE(_listView->OnSelected())
        .Subscribe([this](const CardPtr& card) {
            _after = card;
            _afterCardView->SetDataAsync(_after, _before).Forget();
        })
        .AddTo(*this);
    std::vector<CardPtr> cards;
    for (const auto& [id, card] : Player::Data()->Cards())
        cards.push_back(card);
    _listView->Initialize(std::move(cards), context, context->EventSpecificBonusMaster);
}

/// Deciding without a choice empties the slot.
Task<> RaveDeckCardSelectPresenter::DecideAsync(int eventId, int clubId, int index) {
    if (std::exchange(_isDeciding, true))
        co_return;
    const Disposing end{Disposable([this] { _isDeciding = false; })};
    const int id = _after ? _after->Id : 0;
    if (co_await RaveDeckHelper::SaveDeckAsync(
            eventId, clubId, [=](EventRaveDeckMusicSet& deck) { deck.CardIds.at(size_t(index)) = id; }))
        co_await SceneManager::BackAsync();
}

} // namespace Zav
