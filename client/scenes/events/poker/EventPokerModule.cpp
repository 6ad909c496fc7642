/*
 * Runs the poker part of the event top: it shows the drawn cards, binds the buttons and settles a
 * full hand once the screen opens. InitializeAsync must come first, as it stores the event, the
 * hand and the callback that OpenTaskAsync later uses. Outside the opening term the cards are
 * shown but no button is bound. After a hand is settled, fresh event info is fetched and handed to
 * the owner through the callback.
 */
#include "client/scenes/events/poker/EventPokerModule.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/EventTermFilter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/saves/EventPokerSaveData.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/scenes/events/EventCommonButtonsView.h"
#include "client/scenes/events/ranking/EventRankingPresenter.h"
#include "client/ui/events/poker/EventPokerCardCheckPopup.h"
#include "client/ui/events/poker/EventPokerFoldPopup.h"
#include "client/ui/events/poker/PokerShowdown.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/services/IEventService.h"

COMPONENT(Zav::EventPokerModule)

EVENT_PANEL(EventPokerData, EventPokerModule)

namespace Zav {

using Text = DefinedGameTextType;

// The counting term is included so that the hand can still be seen while the results are being
// worked out.
bool EventPokerModule::IsOpen(const EventMaster& event, DateTime now) {
    return event.IsOpeningTerm(now) || event.IsCountingTerm(now);
}

Task<> EventPokerModule::InitializeAsync(std::shared_ptr<EventPokerData> data, EventPanelContext context) {
    _pokerData = std::move(data);
    _master = context.Event;
    _onUpdateEventInfo = std::move(context.OnUpdateEventInfo);
    _showdown->ShowCards(_pokerData->DrawCards);
    // The cards are already on show at this point. Leaving early means that no handler is bound
    // and the coin ranking is not filled in.
    if (!_master->IsOpeningTerm(DateTimeHelper::Now())) {
        DisableActions();
        return Done();
    }
    _liveButton->DisableBadge();
    PointAggregateTermFilter(_liveButton->OnClick(), _master).Subscribe([] {
        SceneManager::BackToAsync<LiveModeSelectPresenter>().Forget();
    });
    BindCards();
    BindSkipToggle();
    BindCoinRanking(*context.Buttons);
    return Done();
}

// The card check and fold buttons stay visible but can't be pressed, while the other controls
// disappear.
void EventPokerModule::DisableActions() {
    _liveButton->gameObject().SetActive(false);
    _cardCheckButton->SetInteractable(false);
    _foldButton->SetInteractable(false);
    _coinRankingButton->gameObject().SetActive(false);
    SetActiveFromParent(*_holdOrChangeSkipToggle, false);
    _countingNotice->SetActive(true);
}

void EventPokerModule::BindCards() {
    TermFilter(AddSE(_cardCheckButton->OnClick()), _master).Subscribe([this] {
        EventPokerCardCheckPopup::CreatePopupAsync(_master, _pokerData).Forget();
    });
    const std::string isCounting = ToText(Text::EventEnded) + "\n" + ToText(Text::PleaseWaitForResult);
    PointAggregateTermFilter(AddSE(_foldButton->OnClick()), _master, {}, isCounting).Subscribe([this] {
        // The cards are read from the showdown at the tap, so the popup gets the hand as it is
        // then, not as it was when the button was bound.
        ShowPopupAsync<EventPokerFoldPopup>(_master, _showdown->Cards(), _pokerData).Forget();
    });
}

void EventPokerModule::BindSkipToggle() {
    auto choice = EventPokerSaveData::Load();
    // The reset comes before the stored choice is read, so the toggle shows the state that applies
    // to this event.
    choice.Reset(_master->Id);
    // Setting the toggle silently, and before subscribing, keeps this first value from being saved
    // as if the player had changed it.
    _holdOrChangeSkipToggle->SetOnSilently(choice.IsSkipHoldOrChange());
    AddSE(_holdOrChangeSkipToggle->OnChanged()).Subscribe([](bool isSkipped) {
        EventPokerSaveData::Load().SetData(isSkipped);
    });
}

// ---- the ranking of the coins

void EventPokerModule::BindCoinRanking(EventCommonButtonsView& bar) {
    // An event without this aggregation has no coin ranking, so its button is hidden and never
    // joins the bar.
    const auto coins = _master->GetAggregationOrDefault(EventAggregationType::EngineSpecific);
    _coinRankingButton->gameObject().SetActive(coins != nullptr);
    if (!coins)
        return;
    AddSE(_coinRankingButton->OnClick()).Subscribe([event = _master, id = coins->Id] {
        EventRankingPresenter::Load(event, id);
    });
    bar.AddButton(*_coinRankingButton);
    ShowRank(*_pokerData);
}

void EventPokerModule::ShowRank(const EventDataBase& data) {
    const auto coins = _master->GetAggregationOrDefault(EventAggregationType::EngineSpecific);
    const auto entry =
        std::ranges::find_if(data.Ranks, [&](const auto& rank) { return coins && rank.first.first == coins->Id; });
    const int rank = entry == data.Ranks.end() ? 0 : entry->second.Rank;
    _rankText->SetText(rank == 0 ? "-" : _master->IsCountingTerm(DateTimeHelper::Now()) ? "??" : std::to_string(rank));
}

// ---- a full hand

Task<> EventPokerModule::OpenTaskAsync() {
    // Only a complete hand is settled; with fewer cards than UserCardNum there is nothing to do
    // yet.
    if (!_master->IsOpeningTerm(DateTimeHelper::Now()) || int(_pokerData->DrawCards.size()) != EventPoker::UserCardNum)
        co_return;
    // The token is taken before the first wait. If the module is destroyed during the server call,
    // the check after it stops the coroutine before the label or the callback is used.
    const CancellationToken destroyed = DestroyToken();
    co_await _showdown->ExecuteHoldOrChangeAsync(_master, _pokerData,
                                                 EventPoker::CalculateAllCharacterHands(_pokerData->DrawCards));
    EventInfo info = co_await OrLeaveEventAsync(ApiClient::Create<IEventService>().GetInfoAsync(_master->Id));
    destroyed.ThrowIfCanceled();
    // The rank is shown first, because data points into info and the callback below takes info
    // away by move.
    if (const auto* data = BaseOf(info.EventData))
        ShowRank(*data);
    _onUpdateEventInfo(std::move(info));
}

} // namespace Zav
