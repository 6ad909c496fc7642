/*
 * Runs the score screen in three stages: setup puts the views in their starting state, opening
 * brings the club camera to its place, and the last stage counts up the score and offers the
 * button to go on. In a room, the others' results arrive on their own schedule, before, during or
 * after these stages. `_hasShownScore` and the active state of `_view` tell each side how far the
 * other has come.
 */
#include "client/live/results/LiveResultScoreGaugePresenter.h"

#include "client/data/live/LiveMode.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/multi/StampModule.h"
#include "client/live/results/LiveResultDebugStarterBase.h"
#include "client/live/results/LiveResultMultiView.h"
#include "client/live/results/LiveResultScoreGaugeView.h"
#include "client/live/results/score/LiveResultScorePresenter.h"
#include "client/live/score/LiveModel.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Scene.h"
#include "engine/core/Tween.h"
#include "engine/draw/Camera.h"

COMPONENT(Zav::LiveResultScoreGaugePresenter)

namespace Zav {

DEFINE_FIELDS(LiveResultScoreGaugePresenter, _scoreGauge, _clubCamera, _waitingMessage, _view, _bigScoreRank,
              _stampPlace)

class LiveResultScoreGaugeDebugStarter : public LiveResultDebugStarterBase<LiveResultScoreGaugePresenter> {
  protected:
    // The club is furnished before the screen is initialized, because the screen shows it in the
    // background and switches on its characters while opening.
    Task<> InitializeAsync(LiveResultScoreGaugePresenter& scene) override {
        const auto club = co_await ClubBackgroundModule::GetInstanceAsync();
        co_await club->SetAsync({}, nullptr, Card::SDPose::Good);
        club->ToggleEffectAll(&ClubItemObject::IsAlwaysAnimate);
        co_await LiveResultDebugStarterBase::InitializeAsync(scene);
    }
};

void LiveResultScoreGaugePresenter::Awake() {
    LiveResultPresenterBase::Awake();
    _clubCamera->gameObject().SetActive(true); // adjusts its place to the screen
    Transform& camera = _clubCamera->transform();
    // Must be read before the position is overwritten below; `OpenAsync` brings the camera back to
    // this place.
    _cameraPlace = camera.LocalPosition();
    // It draws from now on, so until the live has faded out, it shows the club as the live's camera has left it.
    if (const auto live = Scenes::Find<LiveMainPresenter>())
        camera.SetPosition(live->GetComponentInChildren<Camera>()->transform().Position());
}

Task<> LiveResultScoreGaugePresenter::InitializeInternalAsync() {
    _commonModule->OnTapNext().Subscribe([this] { ContinueToAsync<LiveResultScorePresenter>().Forget(); }).AddTo(*this);
    _commonModule->ToggleShowUIs(true);
    _scoreGauge->Initialize(*_data->LiveStartInfo);
    _scoreGauge->ShowScore();
    _scoreGauge->ShowTechnicalScore(_data->ShownTechnicalScore());
    _bigScoreRank->Initialize(_data, _commonModule->MultiScoreRankSprites(),
                              _commonModule->TechnicalScoreRankSprites());
    _bigScoreRank->gameObject().SetActive(HasBigRank()); // from the first moment, so that the screen opens with it
    _waitingMessage->SetActive(IsMulti());
    _view->gameObject().SetActive(false);
    if (IsMulti())
        ShareWithRoom();
    return Done();
}

// Decides three things that must agree: whether the overlay is active from the start, whether it
// is played, and whether the camera jumps or glides to its place.
bool LiveResultScoreGaugePresenter::HasBigRank() const {
    const LiveMode& mode = _data->LiveStartInfo->Mode();
    return mode.GetRules(*_data->LiveStartInfo).HasScoreRank && !mode.GetTotal();
}

void LiveResultScoreGaugePresenter::ShareWithRoom() {
    // The subscription comes before the sending, so that the signal is not missed if this player's
    // result is the last one the room waits for. `Take(1)` makes the room's results appear only
    // once.
    _holder->Receiver->OnAllUserLiveEnded().Take(1).Subscribe([this] { ShowRoomResultsAsync().Forget(); }).AddTo(*this);
    _holder->SendResult({_data->LiveFinishRequest, _data->LiveModel->ClearRank()});
}

Task<> LiveResultScoreGaugePresenter::ShowRoomResultsAsync() {
    _waitingMessage->SetActive(false);
    // `UpdateRoomScores` stands first because the scores must be stored in any case. If the count
    // has already started, it runs again with the new values; otherwise `FinishOpenAsync` will
    // reach it later and read them from `_data`.
    if (UpdateRoomScores() && _hasShownScore)
        ShowScoreAsync().Forget();
    if (co_await TryAsync(
            [this] { return _view->InitializeAsync(_holder, _clubCamera, _data->LiveResult.FriendStatuses); })) {
        // Reached only when the cells were set up. After a failure the view stays hidden, and
        // `FinishOpenInRoomAsync` then skips its layout.
        _view->gameObject().SetActive(true);
        // The room's result may have been shown before the first layout.
        co_await _view->UpdateCellPositionAsync(_clubCamera);
    }
}

Task<> LiveResultScoreGaugePresenter::OpenAsync() {
    constexpr float Seconds = 0.6f;
    co_await WhenAll(LiveResultPresenterBase::OpenAsync(), Hold([](Held) -> Task<> {
                         (co_await ClubBackgroundModule::GetInstanceAsync())->SetActiveCharacters(true);
                     }));
    // Behind the overlay the movement would not be seen, so the camera jumps. Otherwise it glides
    // there in 0.6 seconds, and the opening does not wait for it.
    if (HasBigRank()) // which covers the club
        _clubCamera->transform().SetLocalPosition(_cameraPlace);
    else
        LocalMoveTo(_clubCamera->transform(), _cameraPlace, Seconds);
}

Task<> LiveResultScoreGaugePresenter::FinishOpenAsync() {
    ReportTutorialStep(TutorialStep::Gauge);
    // Each optional step has its own `TryAsync`, so that a failure in the stamps or the animation
    // still lets the code reach `ShowNextAsync`, without which the player could not go on.
    if (IsMulti())
        co_await TryAsync([this] { return FinishOpenInRoomAsync(); });
    // Not awaited: the overlay plays while the gauge below it counts up.
    if (HasBigRank())
        TryAsync([this] { return _bigScoreRank->OpenAsync(); }).Forget();
    co_await TryAsync([this] { return ShowScoreAsync(); });
    co_await TryAsync([this] { return LiveResultPresenterBase::FinishOpenAsync(); });
    co_await _commonModule->ShowNextAsync().Wait();
}

Task<> LiveResultScoreGaugePresenter::FinishOpenInRoomAsync() {
    // An active view means that the room's results came in during the opening. The camera may have
    // moved since, so the cells are placed again.
    if (_view->gameObject().IsActive())
        co_await _view->UpdateCellPositionAsync(_clubCamera);
    const auto stamps = co_await SceneManager::LoadModuleAsync<StampModule>();
    stamps->MoveButton(_stampPlace);
    co_await stamps->InitializeAsync(_holder, _view->StampAreas());
}

Task<> LiveResultScoreGaugePresenter::ShowScoreAsync() {
    // Set before the animation, not after it, so that room scores arriving in the middle of the
    // count start a new one.
    _hasShownScore = true;
    co_await _scoreGauge->AnimateAsync(*_data);
    _commonModule->ShowScoreRank(*_data, _data->MainScoreType(), _data->MultiScore != nullptr, _data->IsGradeTotal());
}

} // namespace Zav

COMPONENT(Zav::LiveResultScoreGaugeDebugStarter)
