/*
 * Opens the beginners' mission screen in stages: the header is filled first, then the character
 * and the mission list are loaded, and once the screen is open the waiting rewards are collected.
 * The character's costume is handed to the list, which is why the two are loaded in this order.
 * When the rewards are done, the back button gets its tutorial role. During the first tutorial the
 * player's phase then decides what happens next: either a tutorial flow takes over, or the
 * progress is recorded and the player is pointed home.
 */
#include "client/scenes/missions/BeginnersMissionPresenter.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/PopupWaits.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/tutorial/TutorialButton.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/scenes/missions/BeginnersMissionCellListView.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/ISystemService.h"

namespace Zav {

class BeginnersMissionDebugStarter : public ZavDebugStarter<BeginnersMissionPresenter> {};

} // namespace Zav

COMPONENT(Zav::BeginnersMissionPresenter)
COMPONENT(Zav::BeginnersMissionDebugStarter)

namespace Zav {
namespace {

using Progress = TutorialBeginnersMissionProgress;

// Does nothing unless the player is in exactly this phase, so a caller can list several phases in
// a row and only the matching one takes effect. The progress is sent as its number, for example 10
// for NextGacha, and nobody waits for the answer.
void RecordProgress(TutorialPhase phase, Progress progress) {
    if (Player::Data()->TutorialPhase != phase)
        return;
    BeginnersMissionPresenter::TutorialProgress = progress;
    TutorialActionId::SendTutorialActionAsync(TutorialActionType::GoToBeginnersMission, int(progress)).Forget();
}

Task<> GoHomeAsync() {
    // If the ping throws, the scene is not changed.
    co_await ApiClient::Create<ISystemService>().PingAsync();
    co_await SceneManager::LoadSceneAsync<HomePresenter>();
}

} // namespace

Task<> BeginnersMissionPresenter::InitializeAsync() {
    _characterModule->HideMessageWindowAsync().Forget(); // a line from the previous screen would hide behind the panels
    _titleHeaderModule->UpdateData(DefinedGameTextType::Mission, DefinedGameTextType::BeginnersMission);
    return StandardSceneBase::InitializeAsync();
}

Task<> BeginnersMissionPresenter::ShowCharacterAsync() {
    co_await _characterModule->ShowRandomAsync(Live2DUIPosition::Left);
    co_await _characterModule->HideMessageWindowAsync();
}

Task<> BeginnersMissionPresenter::OpenAsync() {
    // Taken before anything is awaited, so that FinishOpenAsync can still notice a departure that
    // happened during loading.
    _left = PopupWaits::Token();
    // If the character fails to load, the missions still work. One that is there already moves while the screen opens.
    Task<bool> character = TryAsync(this, [this] { return ShowCharacterAsync(); });
    // The list needs the costume of a loaded character, so the first one must be waited for. If
    // loading it failed, the list gets costume 0.
    if (!_characterModule->LoadedCharacter())
        co_await character;
    co_await TryAsync(this, [this] {
        const auto& character = _characterModule->LoadedCharacter();
        return _cellView->InitializeAsync(character ? character->ClothId : 0);
    });
    co_await StandardSceneBase::OpenAsync();
}

Task<> BeginnersMissionPresenter::FinishOpenAsync() {
    co_await StandardSceneBase::FinishOpenAsync();
    _left.ThrowIfCanceled(); // a reward would be shown above the title
    // A failed collection must not keep the back button from being set up below.
    co_await TryAsync(this, [this] { return _cellView->RewardAnimationAsync(); });
    // Only from here does the back button lead on.
    const Ptr<Button> button = _backButtonModule->GetComponentInChildren<Button>(true);
    const Ptr<TutorialButton> back = button->gameObject().AddComponent<TutorialButton>();
    back->SetButtonType(TutorialButtonType::BeginnersMission_BackButton);
    // The tutorial part goes away with this screen; the check covers a button that was destroyed
    // earlier.
    Disposable([back] {
        if (back)
            back->Destroy();
    }).AddTo(*this);
    if (IsInFirstTutorial())
        co_await ContinueFirstTutorialAsync();
    else
        back->CheckAndSetNavigator();
}

Task<> BeginnersMissionPresenter::ContinueFirstTutorialAsync() {
    // In this phase the player is not sent home: input blocks are lifted and the tutorial flow
    // takes over. The other phases go on to PointHome, even those for which no progress is
    // recorded.
    if (Player::Data()->TutorialPhase == TutorialPhase::FinishChangeDeck) {
        Zarodor::Input::InputBlockController::ForceRelease();
        return TutorialFlows::FinishBeginningV1Async();
    }
    RecordProgress(TutorialPhase::FinishCardUpgrade, Progress::NextGacha);
    RecordProgress(TutorialPhase::FinishGacha, Progress::NextChangeDeck);
    PointHome();
    return Done();
}

void BeginnersMissionPresenter::PointHome() {
    _backButtonModule->SetInteractable(true);
    const auto navigator =
        TutorialNavigator::Show(_backButtonModule->GetComponentInChildren<Button>(true), "", 10, false, "");
    // The navigator may already be gone when the button is pressed, hence the check.
    _backButtonModule->OnClickInScene().Subscribe([navigator] {
        if (navigator)
            navigator->gameObject().Destroy();
        GoHomeAsync().Forget();
    });
}

} // namespace Zav
