/*
 * Runs the phase in which each player of a room settles on a song, and opens the next screen when
 * the room says so. The buttons, the timer and the random room all go through Choose, which locks
 * the panel, sends the choice and leaves the answer to AwaitAnswerAsync. A refusal unlocks the
 * panel again, except in a random room. The room's event, not the local choice, leads to OpenNext,
 * which picks the roulette or the medley screen.
 */
#include "client/scenes/multi/songs/MultiMusicSelectPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/data/player/Rooms.h"
#include "client/live/multi/MultiDeadLineTimer.h"
#include "client/scenes/multi/rooms/MultiMatchingPresenter.h"
#include "client/scenes/multi/songs/MultiDifficultySelectPresenter.h"
#include "client/scenes/multi/songs/MultiMusicRoulettePresenter.h"
#include "client/scenes/multi/songs/MultiMusicSelectWindowView.h"
#include "client/scenes/multi/songs/MultiUserStatus.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/RaidBossMaster.h"

COMPONENT(Zav::MultiMusicSelectPresenter)

namespace Zav {

using Zarodor::Extensions::RandomOrDefault;

// A raid event outranks both settings. After that a private room answers with its own flag, and
// without one the player's saved matching option counts.
bool MultiMusicSelectPresenter::IsRandomRoom() const {
    if (_holder->EventMaster && _holder->EventMaster->Type == EventType::Raid)
        return false;
    return _holder->PrivateRoomInfo ? _holder->PrivateRoomInfo->IsRandomRoom
                                    : MatchingOptionSaveData::Load().IsRandomSelect;
}

Task<> MultiMusicSelectPresenter::InitializeAsync(DateTime deadline) {
    constexpr float FootHeight = 104; // of the players; the list ends where the song beside it does
    if (SceneManager::CanBack()) // otherwise the way back from another screen could lead into a room that is long over
        SceneManager::DropSceneStack(
            [](const ComponentClass& type) { return &type != &ClassOf<MultiMatchingPresenter>(); });
    const bool isRandomRoom = IsRandomRoom();
    _isMedley = _holder->Master->Type == LiveType::Medley;
    _coverImage->SetActive(isRandomRoom);
    if (isRandomRoom) {
        // Id 0 asks the room to draw. Sending it also locks the panel, so the timer does not send
        // a second choice later.
        Choose([] { return 0; }, false);
        _musicSelectModule->ToggleShowUIs(false);
        _musicSelectWindow->gameObject().SetActive(false);
    }
    const auto boss = _holder->GetRaidBossMaster();
    _titleHeaderModule->UpdateData(boss ? boss->Name : _holder->Master->Name, DefinedGameTextType::MusicSelect);
    _userStatus->Initialize(_holder->Users);
    _stampModule->InitializeAsync(_holder, _userStatus->StampAreas()).Forget();
    _musicSelectWindow->SetDelegationInteractable(!_isMedley && !isRandomRoom);
    // Subscribed before the list is awaited, so that choices and the start of the next phase are
    // not missed while it loads, and before the timer, which may complete at once.
    ListenToChoices();
    if (!isRandomRoom)
        co_await _musicSelectModule->InitializeAsync(
            _musicSelectWindow,
            {.Mode = MusicSelectMode::Multi, .IsForceFairUseOnly = IsFairUse(), .FootHeight = FootHeight});
    _timer->Initialize(deadline); // it may have passed, and then draws one of the songs
}

void MultiMusicSelectPresenter::ListenToChoices() {
    _musicSelectWindow->OnDecide()
        .Subscribe([this](const ChartPtr& chart) { Choose([&] { return chart->Master->MusicPrimaryKey; }, false); })
        .AddTo(*this);
    const auto draw = [this] { return GetRandomFilteredMusicId(); };
    _musicSelectWindow->OnDecideDelegation().Subscribe([this, draw] { Choose(draw, true); }).AddTo(*this);
    // In a medley the drawn song goes out with the delegation flag, although the delegation button
    // is locked there.
    _musicSelectWindow->OnDecideRandom().Subscribe([this, draw] { Choose(draw, _isMedley); }).AddTo(*this);
    _timer->OnTimerComplete()
        .Subscribe([this, draw] {
            if (_holder->IsConnecting)
                Choose(draw, true);
        })
        .AddTo(*this);
    _holder->Receiver->OnSelectMusic()
        .Subscribe(
            [this](const auto& choice) { _userStatus->SetDecided(_holder->GetUserIndex(std::get<int64_t>(choice))); })
        .AddTo(*this);
    // Taken once, as a second event would load the next screen again.
    _holder->Receiver->OnBeginDifficultySelect()
        .Take(1)
        .Subscribe([this](const auto& begin) { OpenNext(std::get<0>(begin), std::get<1>(begin)); })
        .AddTo(*this);
}

// `getMusicId` is called only if a choice can be sent, and before this method returns, so callers
// may pass a lambda that holds references. Id 1234 with delegation is sent as (1234, true, false);
// id 0 drops the delegation and is sent as (0, false, true).
void MultiMusicSelectPresenter::Choose(std::function<int()> getMusicId, bool isDelegation) {
    if (_musicSelectWindow->IsSelected || !_holder->Client)
        return;
    const int musicId = getMusicId();
    // Locked before the answer arrives, so that a second click or the timer finds IsSelected set
    // and sends nothing.
    _musicSelectWindow->SetSelected();
    AwaitAnswerAsync(_holder->Client->SelectMusicAsync(musicId, isDelegation && musicId != 0, musicId == 0)).Forget();
}

Task<> MultiMusicSelectPresenter::AwaitAnswerAsync(Task<> choice) {
    const bool isAccepted = co_await _userStatus->AcceptsAsync(std::move(choice));
    if (isAccepted || IsRandomRoom()) // which draws the song at its deadline at the latest
        _musicSelectWindow->ShowWaitMessage();
    else
        _musicSelectWindow->Reopen();
}

int MultiMusicSelectPresenter::GetRandomFilteredMusicId() const {
    std::vector<int> ids;
    // The list can hold several charts of one song. Charts of songs 5, 5 and 8 give {5, 8}, so a
    // song enters the draw once however many of its charts are listed.
    for (const ChartPtr& chart : _musicSelectModule->FilteredCharts())
        if (std::ranges::count(ids, chart->Master->MusicPrimaryKey) == 0 &&
            Player::IsOwnedMusic(*chart->Master->Music()))
            ids.push_back(chart->Master->MusicPrimaryKey);
    return ids.empty() ? GetRandomMusicId() : RandomOrDefault(ids);
}

int MultiMusicSelectPresenter::GetRandomMusicId() const {
    // Either the private room or the player's own option is enough to restrict the draw.
    const bool isFairUseOnly = IsFairUse() || Option::Current().IsShowOnlyFairUseMusic;
    std::vector<int> ids;
    for (const auto& music : MusicMaster::GetList())
        if (music->CanShow(*Player::Data(), DateTimeHelper::Now()) && music->IsValid(ChartSectionType::Middle) &&
            !music->IsLesson() && !music->IsVanticLesson() && Player::IsOwnedMusic(*music) &&
            (!isFairUseOnly || music->CanFairUse))
            ids.push_back(music->Id);
    return RandomOrDefault(ids);
}

void MultiMusicSelectPresenter::OpenNext(const MusicInfos& musicInfos, DateTime finishTime) {
    // The message about a refused choice may still be open.
    PopupRoot::DestroyAllPopups();
    _musicSelectWindow->HideWaitMessage();
    if (!_isMedley)
        return _holder->LoadNext<MultiMusicRoulettePresenter>(
            [=](MultiMusicRoulettePresenter& screen) { return screen.InitializeAsync(musicInfos, finishTime); });
    // The medley screen gets the songs by seat, not in the order of the event: song 7 from seat 1
    // and song 9 from seat 0 become {9, 7}. A player without a seat in this range is skipped, and
    // a seat without an entry keeps 0.
    std::vector<int> musicIds(musicInfos.size());
    for (const auto& info : musicInfos)
        if (const auto seat = size_t(_holder->GetUserIndex(info.UserId)); seat < musicIds.size())
            musicIds[seat] = info.MusicId;
    _holder->LoadNext<MultiMedleyDifficultySelectPresenter>(
        [=](MultiMedleyDifficultySelectPresenter& screen) { return screen.InitializeAsync(musicIds, finishTime); });
}

} // namespace Zav
