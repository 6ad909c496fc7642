/*
 * Shows the harbour map with its clubs and takes the player into one of them. InitializeAsync
 * fetches the event's information, the tutorial phase and the clubs, on which the later steps
 * rely, and FinishOpenAsync then runs the tutorial on a first visit. A tapped club starts
 * VisitAsync, which moves the map closer, lets ChooseAsync ask in a popup, and ends in EnterAsync
 * or back at the whole map. The debug starter and the link target at the end find a rave event and
 * open the same screen.
 */
#include "client/scenes/events/rave/map/EventRaveMapPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/Term.h"
#include "client/scenes/events/EventCommonButtonsView.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/map/RaveClubDetailPopup.h"
#include "client/scenes/events/rave/top/EventRaveInfoView.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/popups/TipsPopUp.h"
#include "shared/events/EventPoints.h"
#include "shared/services/IEventRaveService.h"
#include "shared/services/IEventService.h"

COMPONENT(Zav::EventRaveMapPresenter)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

constexpr float Seconds = 1; ///< of each movement of the map

/// The places of the clubs in the picture of the harbour. Other clubs have none.
constexpr std::array Places{std::pair{7, Vector2{2310, 828}}, std::pair{8, Vector2{1572, 1184}},
                            std::pair{9, Vector2{2778, 1360}}, std::pair{10, Vector2{2032, 1712}}};

// A club without a place yields nullopt, and GetClubsAsync then leaves it off the map.
std::optional<Vector2> FindPlace(int clubId) {
    const auto place = std::ranges::find(Places, clubId, [](auto& entry) { return entry.first; });
    return place == Places.end() ? std::nullopt : std::optional(place->second);
}

// Compares the tiers as numbers. For a player at 2, clubs up to 2 are open, a club at 3 is next,
// and one at 4 is locked.
RaveMapClubStatus GetStatus(RAVEClubTierType club, RAVEClubTierType player) {
    const int missing = int(club) - int(player);
    return missing <= 0 ? RaveMapClubStatus::Open : missing == 1 ? RaveMapClubStatus::Next : RaveMapClubStatus::Lock;
}

// If several rave events are in their term, the last in the master's list wins. The result is null
// if there is none.
EventMaster::Row FindRave() {
    EventMaster::Row last;
    for (const auto& event : EventMaster::GetList())
        if (event->Type == EventType::Rave && IsValidTerm(*event))
            last = event;
    return last;
}

} // namespace

class EventRaveMapDebugStarter : public ZavDebugStarter<EventRaveMapPresenter> {
  protected:
    Task<> InitializeAsync(EventRaveMapPresenter& scene) override {
        if (auto event = FindRave())
            co_return co_await scene.InitializeAsync(std::move(event));
        co_await LeaveEndedEventAsync();
        // The scene was not initialized on this path, so the throw keeps the start from going on
        // with it.
        throw OperationCanceled();
    }
};

Task<> EventRaveMapPresenter::LoadAsync(EventMaster::Row master) {
    return OpenScreenAsync<EventRaveMapPresenter>(master);
}

// ---- before the screen opens

Task<> EventRaveMapPresenter::InitializeAsync(EventMaster::Row master) {
    _master = std::move(master);
    Task<> ground = _raveMap->LoadGroundAsync(IsOpen());
    // The buttons, the info window and GetClubsAsync all read _eventInfo, so this has to come
    // before them.
    _eventInfo = co_await OrLeaveEventAsync(ApiClient::Create<IEventService>().GetInfoAsync(_master->Id), _master);
    _titleHeaderModule->UpdateData(Text::RaveMapHeader, Text::RaveMapHeaderSceneName);
    SetActiveFromParent(*_eventFinishedMessage, !IsOpen());
    _eventFinishedMessage->SetText(ToText(Text::EventEnded) + "\n" + ToText(Text::PleaseWaitForTheNextTime));
    co_await ground;
    _buttons->Initialize(_master, _eventInfo.MissionRewardCount, _eventInfo.HasFreeReward);
    // The phase is requested only while the event is open. Otherwise it keeps its default,
    // Completed, and no tutorial starts.
    if (IsOpen())
        _tutorialPhase = co_await ApiClient::Create<IEventRaveService>().GetTutorialPhaseAsync();
    co_await RenderInfoWindowAsync();
    BindButtons();
    _clubs = co_await GetClubsAsync();
    // The subscription is tied to this presenter and ends with it. Visits run on their own, and
    // _isVisiting keeps them from overlapping.
    _raveMap->OnPush().Subscribe([this](const auto& club) { VisitAsync(club).Forget(); }).AddTo(*this);
    if (_clubs.empty())
        co_return;
    co_await _raveMap->ShowAsync(_clubs); // without a cover, because the screen is still transparent
    _raveMap->MoveTo(_raveMap->Size() / 2);
}

// Reads the clock at each call, so the answer can change while the screen is open.
bool EventRaveMapPresenter::IsOpen() const { return _master->IsOpeningTerm(DateTimeHelper::Now()); }

Task<> EventRaveMapPresenter::RenderInfoWindowAsync() {
    const EventRank rank = GetMainRank(*_master, _eventInfo.EventData);
    // A rank of 0 or less means that there is none, and is passed on as nullopt.
    co_await _infoWindow->SetDataAsync(_master, rank.Point, rank.Rank > 0 ? std::optional(rank.Rank) : std::nullopt,
                                       nullptr);
    _infoWindow->ShowLimitedRank(*_master, _eventInfo.EventData);
    _infoWindow->SetEventData(_master, _eventInfo);
}

void EventRaveMapPresenter::BindButtons() {
    AddSE(_playGuideButton->OnClick()).Subscribe([this] {
        ShowTipsAsync(SceneGroupTipsCategory::EventRaveMap_Guide).Forget();
    });
    _infoWindow->ResetButtonEvent();
    AddSE(_infoWindow->OnClickExplainButton()).Subscribe([this] {
        ShowTipsAsync(SceneGroupTipsCategory::EventRaveMap_Tips).Forget();
    });
    AddSE(_infoWindow->OnClickRewardsButton()).Subscribe([view = _infoWindow, event = _master] {
        view->OpenRewards(event);
    });
    AddSE(_infoWindow->OnClickRankingButton()).Subscribe([this] { OpenRankings(); });
}

void EventRaveMapPresenter::OpenRankings() {
    // Checked at the tap rather than when the button is bound, so a player who stays on the screen
    // until the counting begins gets the message instead of the rankings.
    if (_master->IsCountingTerm(DateTimeHelper::Now()))
        ShowEventEndedAsync(_master).Forget();
    else
        _infoWindow->OpenRankings(_master);
}

// Builds the clubs in one of two ways. Without a current shift, rave data for the player or an
// open event, every club in the master that has a place is shown as closed, with shift 0 and no
// data. Otherwise the server's current map decides which clubs appear, and the player's tier
// decides their status.
Task<RaveMapClubs> EventRaveMapPresenter::GetClubsAsync() {
    RaveMapClubs clubs;
    const auto add = [&](const EventRaveClubMaster::Row& club, int shiftId, RaveMapClubStatus status,
                         std::optional<EventRaveShiftClub> data) {
        // The null check on the club must come before its id is read.
        if (const auto place = club ? FindPlace(club->Id) : std::nullopt)
            clubs.push_back(std::make_shared<RaveMapClubData>(*club, shiftId, status, std::move(data), *place));
    };
    const auto shift = EventRaveClubHelper::NowShiftMaster();
    const auto* player = std::get_if<EventRaveData>(&_eventInfo.EventData);
    if (!shift || !player || !IsOpen()) {
        for (const auto& club : EventRaveClubMaster::GetList())
            add(club, 0, RaveMapClubStatus::Close, {});
        co_return clubs;
    }
    const auto tier = EventRaveClubHelper::GetTier(*player);
    const auto map =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventRaveService>().GetCurrentRaveMapAsync(_master->Id), _master);
    // The key holds the club's id and then the shift's id. Clubs that the master does not know are
    // skipped.
    for (const auto& [key, data] : map.CurrentClubs)
        if (const auto club = EventRaveClubMaster::GetOrDefault(key.first))
            add(club, key.second, GetStatus(club->TierType, tier), data);
    co_return clubs;
}

// ---- the first visit

Task<> EventRaveMapPresenter::FinishOpenAsync() {
    co_await EventSceneBase::FinishOpenAsync();
    // The tutorial runs only in the Start phase, so a player further along gets the plain map.
    if (!IsOpen() || _tutorialPhase != RaveTutorialPhase::Start)
        co_return;
    co_await TipsPopUp::ShowMultiGroupAsync(Text::HowToPlay, _master->GetMultiGroupTipsPath(),
                                            SceneGroupTipsCategory::EventRaveMap_Tutorial, true);
    if (const auto club = _raveMap->LimitToFirstClub()) {
        // The map's movement is stopped before the navigator points at the club, so that the
        // target does not slide away beneath it.
        _raveMap->CancelMoveTo();
        TutorialNavigator::Show(club, "", 10, true, ToText(Text::RaveMapTutorial));
    }
}

// ---- a club

Task<> EventRaveMapPresenter::VisitAsync(std::shared_ptr<RaveMapClubData> club) {
    constexpr float Near = 1.5f;
    // Sets the flag and reads its old value in one step. A second tap during a visit returns here,
    // before the guard below exists, and so cannot clear the flag of the visit that is running.
    if (std::exchange(_isVisiting, true))
        co_return;
    // Clears the flag on every way out, including an exception. Otherwise one failed visit would
    // block all later taps.
    const Disposing end = Disposable([this] { _isVisiting = false; });
    SoundPlayer::SE().Play(OutgameSE::Area);
    _raveMap->ZoomTo(Near, Seconds, 0);
    _raveMap->MoveFromHereTo(club->Position, Seconds, Ease::OutCubic);
    // The map has already moved towards the club, so it has to be moved back both when the popup
    // fails and when the player chooses nothing.
    const auto chosen = co_await OnError<std::exception>(ChooseAsync(club), [this] { ShowWholeMap(); });
    // The chosen club can differ from the tapped one, since the popup receives all the open clubs.
    if (chosen)
        co_await EnterAsync(chosen->ClubId);
    else
        ShowWholeMap();
}

Task<std::shared_ptr<RaveMapClubData>> EventRaveMapPresenter::ChooseAsync(std::shared_ptr<RaveMapClubData> club) {
    RaveMapClubs open;
    std::ranges::copy_if(_clubs, std::back_inserter(open), [](auto& other) { return other->IsEnabled(); });
    // The index counts the open clubs only. If the second of three clubs is locked, tapping the
    // third gives index 1, and the popup's answer refers to this same list.
    const int index = int(std::ranges::find(open, club) - open.begin());
    const bool isTutorial = _tutorialPhase == RaveTutorialPhase::Start;
    const auto popup = co_await PopupCreator::CreateAsync<RaveClubDetailPopup>();
    // The guard calls DiscardUnopened on every way out, so a popup that was created is also dealt
    // with if showing it throws.
    const Disposing discard = Disposable([popup] { DiscardUnopened(popup); });
    const int chosen =
        co_await popup->ShowOkCancelPopupAsync(open, _master, index, _raveMap, isTutorial, Text::Cancel, "Challenge");
    // A negative answer means that no club was entered.
    co_return chosen < 0 ? nullptr : open.at(size_t(chosen));
}

void EventRaveMapPresenter::ShowWholeMap() {
    if (!_raveMap) // the player has left
        return;
    // Takes the mask off at once, with a duration of 0, because EnterAsync may have covered the
    // map before it failed. The zoom and the movement then run together for the same time.
    _raveMap->MaskFadeTo(0, 0);
    _raveMap->ZoomTo(0, Seconds, 0); // as far out as the map still covers the screen
    _raveMap->MoveFromHereTo(_raveMap->Size() / 2, Seconds, Ease::InOutQuad);
}

Task<> EventRaveMapPresenter::EnterAsync(int clubId) {
    constexpr float Inside = 2.5f;
    // Stored before the event top is opened, so the selection is already in place when that screen
    // loads. It is not taken back if opening fails.
    EventRaveClubHelper::SetSelectClubId(clubId);
    _raveMap->ZoomTo(Inside, Seconds, 0);
    _raveMap->MaskFadeTo(1, Seconds);
    // On failure the player is still on this screen, zoomed in and with the mask closing, so the
    // whole map is brought back.
    co_await OnError<std::exception>(EventTopPresenter::BackToAsync(_master), [this] { ShowWholeMap(); });
}

Task<> EventRaveMapPresenter::ShowTipsAsync(SceneGroupTipsCategory groupTipsCategory) {
    // Only the guide category gets the strategy title. Any other category is headed as how to
    // play.
    const bool isGuide = groupTipsCategory == SceneGroupTipsCategory::EventRaveMap_Guide;
    return TipsPopUp::ShowMultiGroupAsync(isGuide ? Text::StrategyGuide : Text::HowToPlay,
                                          _master->GetMultiGroupTipsPath(), groupTipsCategory);
}

} // namespace Zav

COMPONENT(Zav::EventRaveMapDebugStarter)

HREF_TARGET(Scene, "EventRaveMap", [](const Zav::HrefValue& value) {
    using namespace Zav;
    // A link without a number looks up id 0. If the lookup finds nothing, or an event of another
    // type, the current rave event is used instead.
    const auto named = EventMaster::GetOrDefault(value.Number(1).value_or(0));
    const auto event = named && named->Type == EventType::Rave ? named : FindRave();
    // A rave event named in the link is kept even if its term is over, so an old link leads to the
    // message about the ended event and not to a newer one.
    return event && IsValidTerm(*event) ? EventRaveMapPresenter::LoadAsync(event) : ShowEventEndedAsync();
})
