/*
 * Shows what one club plays in its current, next and past shifts, and lets arrows step through the
 * other clubs of the list. ShowOkCancelPopupAsync stores the list and fills the first club before
 * the popup appears; an arrow then goes through SelectClubAsync to ShowClubAsync, which fetches
 * missing past trends and passes the club to ShowTrends. The requested index changes at once, the
 * shown index only when the club is drawn, so a slow answer cannot replace a newer choice.
 */
#include "client/scenes/events/rave/map/RaveClubDetailPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/player/Player.h"
#include "client/data/saves/RaveSaveData.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveWidgets.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/IEventRaveService.h"

COMPONENT(Zav::RaveClubDetailCell)
COMPONENT(Zav::RaveClubDetailCellListView)
COMPONENT(Zav::RaveClubDetailPopup)
ANIMATION_EVENT(Zav::RaveClubDetailPopup, OnSpin, 0, 1)

namespace Zav {

using Text = DefinedGameTextType;

void RaveClubDetailCell::UpdateData(const RaveClubDetailCellModel& data) {
    _trendPanel->ShowTrends(data.MusicTrends, data.MemberTrendIds);
    _clubOpenTime->SetText(EventRaveClubHelper::GetTermText(data.ShiftMaster, "MM/dd HH:mm"));
}

// ---- the popup

void RaveClubDetailPopup::Awake() {
    // Labels, views and the enum Now, Next, Past share one order, because SetTabEnabled finds a
    // toggle by its enum value.
    _toggles = _tab->Create({ToText(Text::NowTrend), ToText(Text::NextTrend), ToText(Text::PastTrend)});
    SetTabContent(_toggles, true, {_nowTrendView, _nextTrendView, _pastTrendView});
    _toggles.at(Past)->OnChanged().Subscribe([this](bool isOn) {
        _dataOpenButton->gameObject().SetActive(!isOn);
        _dataPanel->gameObject().SetActive(!isOn);
    });
    // Only the flag is restored here; ShowOkCancelPopupAsync poses the panel after ShowAsync.
    _isDataOpen = RaveClubDetailSaveData::Load().IsDetailOpen;
    _dataOpenButton->OnClick().Subscribe([this] { ToggleDataAsync().Forget(); });
    _dataCharacter->SetCharacterIconData(Player::GetProfileDisplayCard(), "", Card::SDPose::Good, true);
}

// ToggleDataAsync flips _isDataOpen as it starts the clip. While opening it is true, so flag 1
// spins and flag 0 is ignored; while closing it is false, so only flag 0 spins.
void RaveClubDetailPopup::OnSpin(int flag) {
    if (_isDataOpen == (flag > 0))
        _dataCharacter->PlaySpin(Card::SDPose::Good, DestroyToken());
}

Task<int> RaveClubDetailPopup::ShowOkCancelPopupAsync(RaveMapClubs clubDataList, EventMaster::Row event, int clubIndex,
                                                      Ptr<RaveMap> raveMap, bool isTutorial, GameText cancelButtonText,
                                                      GameText okButtonText) {
    _clubs = std::move(clubDataList);
    _event = std::move(event);
    _raveMap = raveMap;
    _showClubIndex = clubIndex;
    _pastClubDetailCellListView->Initialize();
    co_await AddCloseButtonAsync(cancelButtonText);
    const auto enter = co_await AddCloseButtonAsync(okButtonText, true);
    const auto chosen = std::make_shared<int>(-1); // outlives the popup
    // Takes the index of the club on display, not the requested one, so a tap during loading
    // enters the club that the player sees.
    enter->Button().OnClick().Subscribe([this, chosen] { *chosen = _shownIndex; });
    for (const auto& [button, step] : {std::pair{_leftButton, -1}, {_rightButton, 1}}) {
        button->gameObject().SetActive(_clubs.size() > 1 && !isTutorial);
        AddSE(button->OnClick()).Subscribe([this, step] { SelectClubAsync(_showClubIndex + step).Forget(); });
    }
    // _showClubIndex must already equal clubIndex here, or ShowClubAsync would return without
    // drawing. An empty list makes at() throw.
    co_await ShowClubAsync(_clubs.at(size_t(clubIndex)));
    co_await ShowAsync();
    if (_isDataOpen) {
        _dataPanel->Play();
        _dataPanel->JumpToEnd();
    }
    if (isTutorial)
        TutorialNavigator::Show(enter->Button(), "", 10, true, ToText(Text::RaveMapClubTutorial), 110);
    co_await WaitHideAsync();
    co_return *chosen;
}

Task<> RaveClubDetailPopup::SelectClubAsync(int index) {
    const int count = int(_clubs.size());
    // Wraps at both ends; adding count keeps the result from being negative. With 3 clubs, -1
    // gives (-1 + 3) % 3 = 2, and 3 gives (0 + 3) % 3 = 0.
    _showClubIndex = (index % count + count) % count;
    const auto club = _clubs[size_t(_showClubIndex)];
    if (_raveMap)
        _raveMap->MoveFromHereTo(club->Position, 1, Ease::OutCubic);
    return ShowClubAsync(club);
}

Task<> RaveClubDetailPopup::ShowClubAsync(std::shared_ptr<RaveMapClubData> club) {
    if (!club->PastShiftTrendData && club->ShiftId != 0)
        club->PastShiftTrendData = co_await OrLeaveShiftAsync(
            ApiClient::Create<IEventRaveService>().GetPreviousShiftInfosAsync(_event->Id, club->ClubId, club->ShiftId),
            _event);
    // A late answer is not drawn but stays stored in its club, so coming back to that club needs
    // no new request.
    if (club != _clubs[size_t(_showClubIndex)])
        co_return; // the player went on meanwhile
    _shownIndex = _showClubIndex;
    SetTitle(club->ClubName);
    BindAsync(EventRaveClubHelper::GetClubLogoAsync(club->ClubId), *_clubLogo, DestroyToken()).Forget();
    EventRaveClubHelper::SetClubMapSmallIconAsync(club->ClubId, _clubIcon).Forget();
    _partyCount->SetText(Format(Text::PartyMusicCount, club->PartyCount));
    _memberCount->SetText(Format(Text::PartyMemberCount, club->PartyCount * EventRaveData::PartyDeckCount));
    ShowTrends(*club);
}

void RaveClubDetailPopup::ShowTrends(const RaveMapClubData& club) {
    const auto shifts = club.ClubShiftData.value_or(EventRaveShiftClub());
    // Relies on consecutive ids: after shift 7 comes row 8. Without such a row the next tab is
    // disabled and its cell keeps its old content.
    const auto next = EventRaveShiftMaster::GetOrDefault(club.ShiftId + 1);
    _nowClubDetailCell->UpdateData(
        {shifts.CurrentMusicTrends, shifts.CurrentMemberTrendIds, EventRaveShiftMaster::GetOrDefault(club.ShiftId)});
    SetTabEnabled(Next, next && !shifts.NextMusicTrends.empty());
    if (next)
        _nextClubDetailCell->UpdateData({shifts.NextMusicTrends, shifts.NextMemberTrendIds, next});

    std::vector<RaveClubDetailCellModel> past;
    // A past shift is listed only if it has music trends, member trends and a master row.
    if (club.PastShiftTrendData)
        for (const auto& [shiftId, trends] : club.PastShiftTrendData->MusicTrends)
            if (const auto members = club.PastShiftTrendData->MemberTrendIds.find(shiftId);
                members != club.PastShiftTrendData->MemberTrendIds.end())
                if (auto shift = EventRaveShiftMaster::GetOrDefault(shiftId))
                    past.push_back({trends, members->second, std::move(shift)});
    // Newest shift first.
    std::ranges::stable_sort(past, std::greater(), [](auto& model) { return model.ShiftMaster->StartDate; });
    SetTabEnabled(Past, !past.empty());
    _pastClubDetailCellListView->SetList(past);
}

// Runs for each club drawn, so the open tab survives a change of club unless the new club has
// nothing for it.
void RaveClubDetailPopup::SetTabEnabled(int tab, bool isEnabled) {
    if (!isEnabled && _toggles.at(size_t(tab))->IsOn())
        ResetToggles(_toggles, Now);
    _toggles.at(size_t(tab))->SetInteractable(isEnabled);
}

Task<> RaveClubDetailPopup::ToggleDataAsync() {
    // Held until the coroutine ends, so input stays blocked while the clip runs and a second tap
    // cannot reverse it halfway.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    SoundPlayer::SE().Play(_isDataOpen ? OutgameSE::RaveClubDetailTrendClose : OutgameSE::RaveClubDetailTrendOpen);
    const auto state = _dataPanel->GetState();
    // _isDataOpen still holds the old state here. Closing plays the same clip backwards, from
    // normalized time 1 at speed -1.
    state->SetSpeed(_isDataOpen ? -1 : 1);
    state->SetNormalizedTime(_isDataOpen ? 1 : 0);
    _dataPanel->Play(state);
    _isDataOpen = !_isDataOpen;
    // Saved before the wait, so the choice is kept even if the popup goes away during the
    // movement.
    RaveClubDetailSaveData record;
    record.IsDetailOpen = _isDataOpen;
    record.Save();
    co_await _dataPanel->WaitUntilStopped();
}

} // namespace Zav
