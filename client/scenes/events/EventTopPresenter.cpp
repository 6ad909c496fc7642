/*
 * Loads and runs the top screen of an event. `InitializeAsync` fetches the event's information,
 * fills the views from it and loads the panel of the event's kind if that is open. `OpenAsync`
 * fades screen and panel in together, and `FinishOpenAsync` then shows the popups one by one,
 * before the panel's own task. `_data` is the shared state: a panel can send newer information,
 * which replaces it and fills the views again. Static functions load the screen or lead back to it
 * through initializers that read their event only when they run.
 */
#include "client/scenes/events/EventTopPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "client/data/saves/EventTipsSaveData.h"
#include "client/live/results/events/EventNextEpisodeView.h"
#include "client/live/results/events/EventNextRewardView.h"
#include "client/scenes/events/EventCommonButtonsView.h"
#include "client/scenes/events/EventInfoView.h"
#include "client/scenes/events/EventPieces.h"
#include "client/ui/information/InformationPopUp.h"
#include "client/ui/popups/RecordPopups.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/events/EventPhase.h"
#include "shared/events/EventPoints.h"
#include "shared/services/IEventService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// The events of all event tops on the back stack, the newest last. Their initializers read them, because by the time
/// the player returns, another event may have begun.
PerLogin<std::vector<std::weak_ptr<EventMaster::Row>>> eventsOnStack;

SceneManager::Initializer<EventTopPresenter> OpeningFor(EventMaster::Row event) {
    const auto shown = std::make_shared<EventMaster::Row>(std::move(event));
    // The initializer owns the event and the list only watches it, so an entry expires once the
    // initializer is dropped.
    eventsOnStack->push_back(shown);
    // Reads the event through the pointer at the time of the call, which lets `BackToAsync`
    // exchange it beforehand.
    return [shown](EventTopPresenter& screen) { return screen.InitializeAsync(*shown); };
}

Task<> ShowInformationAsync(std::optional<Information> information) {
    if (information) {
        co_return co_await ShowPopupAsync<InformationPopUp>(*information);
    }
    co_await ShowPopupAsync<InformationListPopUp>();
}

} // namespace

DEFINE_FIELDS(EventTopPresenter, _backContainer, _frontContainer, _infoViews, _nextRewardView, _nextEpisodeView,
              _buttons, _eventFinishedMessage, _eventAggregationInfo, _eventAggregationPoint, _eventAggregationDateInfo)

Task<> EventTopPresenter::LoadAsync(EventMaster::Row event) {
    return SceneManager::LoadSceneAsync<EventTopPresenter>(OpeningFor(std::move(event)));
}

void EventTopPresenter::PushOnBackStack(EventMaster::Row event) {
    SceneManager::PushSceneLoadStack<EventTopPresenter>(OpeningFor(std::move(event)));
}

Task<> EventTopPresenter::BackToAsync(EventMaster::Row event) {
    // Expired entries go first, so the `lock` below cannot give null.
    std::erase_if(*eventsOnStack, [](auto& shown) { return shown.expired(); });
    // The newest event top on the stack will open with the given event. If the stack holds events
    // 5 and 7, going back with 8 leaves 5 and 8. The initializer passed below serves the case that
    // there is no such screen.
    if (!eventsOnStack->empty())
        *eventsOnStack->back().lock() = event;
    return SceneManager::BackToAsync<EventTopPresenter>(OpeningFor(std::move(event)));
}

Task<> EventTopPresenter::InitializeAsync(EventMaster::Row master) {
    _master = std::move(master);
    // Looks the panel up by the master's type, because `Panel()` reads `_data`, which is not
    // loaded yet.
    const auto* kind = EventPanel::Find(_master->Type);
    // Another screen is already loading at this point; the exception ends the loading of this one.
    if (kind && kind->TryOpenInstead && kind->TryOpenInstead(_master))
        throw OperationCanceled();

    // Chosen once per screen, so that the character and the background agree and a refill keeps
    // the same card.
    _displayCard = CardDisplayMaster::GetRandom(_master->Id);
    // Not awaited: the pictures load while the request below is under way.
    LoadTopPiecesAsync(_master->TopPath, _backContainer, _frontContainer).Forget();
    _data = std::make_shared<EventInfo>(
        co_await OrLeaveEventAsync(ApiClient::Create<IEventService>().GetInfoAsync(_master->Id)));
    Player::UpdateStocks(_data->AffectedStocks);
    // The views come before the panel, which receives `_buttons` in its context and may add to
    // them after their `Initialize`.
    co_await SetDataAsync();
    if (IsEventOpen())
        co_await LoadUniqueEventModuleAsync();
    ShowPhase();
}

bool EventTopPresenter::IsEventOpen() const {
    // Needs `_data`, since `Panel()` derives the kind from it. A panel's own rule decides if it
    // has one. A kind without a panel still counts as open during the opening term, so no message
    // about its end appears.
    const DateTime now = DateTimeHelper::Now();
    const auto* panel = Panel();
    return panel && panel->IsOpen ? panel->IsOpen(*_master, now) : _master->IsOpeningTerm(now);
}

EventPanelContext EventTopPresenter::PanelContext() {
    // Holds a `Ptr` instead of `this`, because a panel may call it after the screen is gone.
    const auto update = [screen = Ptr<EventTopPresenter>(*this)](EventInfo info) {
        if (!screen)
            return;
        // Makes a new object instead of assigning into the old one: the panel's data points into
        // the old one, which has to stay unchanged for it.
        screen->_data = std::make_shared<EventInfo>(std::move(info));
        screen->SetDataAsync().Forget();
    };
    return {_master, _data, _buttons, update};
}

Task<> EventTopPresenter::LoadUniqueEventModuleAsync() {
    // Without a panel `_module` stays null, which the later steps check.
    if (const auto* panel = Panel())
        _module = co_await panel->LoadAsync(PanelContext());
}

// ---- the views

Task<> EventTopPresenter::SetDataAsync() {
    // Several kinds share a view and some entries may be null, so all are hidden before the right
    // one is shown.
    for (const auto& view : _infoViews)
        if (view)
            view->gameObject().SetActive(false);
    // The list must reach up to the event's type; `at` throws for a type beyond its end.
    _infoView = _infoViews.at(size_t(_master->Type));
    _infoView->gameObject().SetActive(true);
    BindButtons();

    const EventRank rank = GetMainRank(*_master, _data->EventData);
    // The data marks an unranked player with 0; the view expects no value and shows "-".
    const std::optional<int> ranking = rank.Rank > 0 ? std::optional(rank.Rank) : std::nullopt;
    ShowAllPlayersScore();
    const auto aggregation = GetMainAggregation(*_master);
    // Hidden both without a main aggregation and when that has no point rewards.
    _nextRewardView->gameObject().SetActive(aggregation && !aggregation->GetEventPointRewardMasters().empty());
    if (aggregation)
        _nextRewardView->SetData(aggregation, rank.Point);
    _nextEpisodeView->SetData(_master, rank.Point);
    _buttons->Initialize(_master, _data->MissionRewardCount, _data->HasFreeReward);

    // The order matters: `SetDataAsync` hides the limited ranking, and `ShowLimitedRank` shows it
    // again if there is one.
    co_await _infoView->SetDataAsync(_master, rank.Point, ranking, _displayCard.first);
    _infoView->SetEventData(_master, *_data);
    _infoView->ShowLimitedRank(*_master, _data->EventData);
}

void EventTopPresenter::BindButtons() {
    // Runs on every fill, so the old listeners go first; otherwise each update would make a click
    // open one more popup.
    _infoView->ResetButtonEvent();
    // Copies the information of this moment. After an update the button gets the new one only
    // because the buttons are bound again.
    AddSE(_infoView->OnClickInformationButton()).Subscribe([information = _data->Information] {
        ShowInformationAsync(information).Forget();
    });
    AddSE(_infoView->OnClickExplainButton()).Subscribe([this] {
        _infoView->ShowHowToPlayAsync(_master, false).Forget();
    });
    AddSE(_infoView->OnClickRewardsButton()).Subscribe([this] { _infoView->OpenRewards(_master); });
    AddSE(_infoView->OnClickRankingButton()).Subscribe([this] { OpenRankings(); });
}

void EventTopPresenter::OpenRankings() {
    // The term is checked at the click, since counting may have begun after the view last set the
    // button's state.
    if (!_master->IsCountingTerm(DateTimeHelper::Now()))
        return _infoView->OpenRankings(_master);
    ShowEventEndedAsync(_master).Forget(); // and ask to wait for the results
}

void EventTopPresenter::ShowAllPlayersScore() {
    _eventAggregationInfo->SetActive(_master->IsAllScoreEvent);
    const auto& [total, date] = _data->TotalPlayersScoreData;
    _eventAggregationPoint->SetText(Format("{0:#,##0}", total));
    _eventAggregationDateInfo->SetText(ToText(Text::EventAggregationDateText) + date);
}

void EventTopPresenter::ShowPhase() {
    const bool isCounting = _master->IsCountingTerm(DateTimeHelper::Now());
    // The text is set even while its parent is hidden.
    _eventFinishedMessage->transform().Parent()->gameObject().SetActive(!IsEventOpen());
    _eventFinishedMessage->SetText(ToText(Text::EventEnded) + "\n" +
                                   ToText(isCounting ? Text::PleaseWaitForResult : Text::PleaseWaitForTheNextTime));
}

std::string EventTopPresenter::BackgroundTexturePath() const {
    // The panel is loaded before the screen opens, so its background can already take precedence
    // here.
    if (_module && !_module->BackgroundTexturePath().empty())
        return _module->BackgroundTexturePath();
    const auto& [card, row] = _displayCard;
    // The card has its say in the event's background only if its display row exists and asks for
    // it.
    return _master->GetBackgroundPath(row && row->IsShowEventBackground ? std::optional(card->Id) : std::nullopt);
}

// ---- opening

Task<> EventTopPresenter::OpenAsync() {
    return _module ? WhenAll(EventSceneBase::OpenAsync(), _module->ShowAsync()) : EventSceneBase::OpenAsync();
}

Task<> EventTopPresenter::FinishOpenAsync() {
    // The steps are awaited in turn, so their popups do not cover each other: tips, point rewards,
    // the panel's notices, then the base's finish.
    co_await TryAsync(*this, [this] { return ShowTipsOnceAsync(); });
    co_await TryAsync(*this, [this] {
        const auto* data = BaseOf(_data->EventData);
        return data ? ShowPointRewardsAsync(_master, data->Ranks, _data->LastRewardRequiredPoints, DestroyToken())
                    : Done();
    });
    // Asks for the panel's description, not for `_module`, so notices also appear when the panel
    // itself is not open.
    if (const auto* panel = Panel(); panel && panel->ShowNoticesAsync)
        co_await TryAsync(*this, [this, panel] { return panel->ShowNoticesAsync(PanelContext()); });
    co_await TryAsync(*this, [this] { return EventSceneBase::FinishOpenAsync(); });
    if (_module)
        co_await _module->OpenTaskAsync();
}

Task<> EventTopPresenter::ShowTipsOnceAsync() {
    // Outside the opening term nothing is recorded either.
    if (EventTipsSaveData::Load().IsDisplayed(_master->Id) || !_master->IsOpeningTerm(DateTimeHelper::Now()))
        co_return;
    co_await _infoView->ShowHowToPlayAsync(_master, true);
    // Saved only after the popup has completed; if it is interrupted, the tips come again next
    // time.
    EventTipsSaveData::Load().SetDisplayed(_master->Id);
}

class EventTopDebugStarter : public ZavDebugStarter<EventTopPresenter> {
    Task<> InitializeAsync(EventTopPresenter& screen) override {
        const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
        if (!event)
            throw Error("no event is running");
        return screen.InitializeAsync(event);
    }
};

} // namespace Zav

COMPONENT(Zav::EventTopPresenter)
COMPONENT(Zav::EventTopDebugStarter)

// The link's value may contain the id of the event.
HREF_TARGET(Scene, "EventTop", [](const Zav::HrefValue& value) {
    using namespace Zav;
    const auto id = value.Number(1);
    // A link with an id can open an event other than the current one. If no event is found either
    // way, a popup says so.
    const auto event = id ? EventMaster::GetOrDefault(*id) : EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    return event ? EventTopPresenter::LoadAsync(event) : Popup().ShowOkPopupAsync(Text::NoEventAvailableNow);
})
