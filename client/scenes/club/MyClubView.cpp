/*
 * Connects the controls of the player's own club to their popups and screens, rebuilds the club
 * when the deck changes, and runs the balloon of the automatic training. Initialize stores the
 * background, data and context, which the handlers read later, so it has to run before any of
 * them. The balloon shows either a countdown or a status text, and ShowStatus is the way from the
 * first to the second. The shared context carries the state of the medley list from one Initialize
 * to a later one.
 */
#include "client/scenes/club/MyClubView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/scenes/club/ClubDeckSelector.h"
#include "client/scenes/club/LikeListPopUp.h"
#include "client/scenes/club/customize/ClubCustomizePresenter.h"
#include "client/scenes/club/djbooth/DJBoothMedleyEditPresenter.h"
#include "client/scenes/club/djbooth/MedleyEditListPopup.h"
#include "client/scenes/club/guestbook/GuestBookPresenter.h"
#include "client/scenes/djsimulator/DJSimulatorDeckSelectPresenter.h"
#include "client/ui/club/ClubVisitPopup.h"
#include "client/ui/controls/NumberBadge.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "shared/player/UserClubResponse.h"

COMPONENT(Zav::MyClubView)

namespace Zav {

void MyClubView::Initialize(Ptr<ClubBackgroundModule> background, std::shared_ptr<UserClubResponse> data,
                            std::shared_ptr<ClubPresenter::Context> context, std::function<void()> onTapAutoTraining) {
    _background = background;
    _data = data;
    _context = context;
    // The handlers below capture the id by value, because they run after this method has returned.
    const int64_t ownId = Player::Data()->Profile->Id;

    _likeBadge->SetUp(NotificationType::Like);
    _guestBookBadge->SetUp(NotificationType::GuestBook);
    SetShowPopup<LikeListPopUp>(AddSE(_likeButton->OnClick()),
                                [ownId](LikeListPopUp& popup) { return popup.ShowAsync(ownId); });
    AddSE(_visitButton->OnClick()).Subscribe([] { ClubVisitPopup::OpenAsync().Forget(); });
    SetLoadScene<DJSimulatorDeckSelectPresenter>(
        AddSE(_djTimeButton->OnClick()),
        [](DJSimulatorDeckSelectPresenter& screen) { return screen.InitializeAsync(nullptr); });
    SetLoadScene<GuestBookPresenter>(AddSE(_guestBookButton->OnClick()),
                                     [ownId](GuestBookPresenter& screen) { return screen.InitializeAsync(ownId); });
    AddSE(_medleyEditButton->OnClick()).Subscribe([this] { EditMedleysAsync().Forget(); });
    SetLoadScene<ClubCustomizePresenter>(AddSE(_clubCustomizeButton->OnClick()));
    AddSE(_autoTrainingButton->OnClick()).Subscribe(std::move(onTapAutoTraining));

    _deckSelector->Initialize();
    _deckSelector->OnChange().Subscribe([this] { RebuildRoomAsync().Forget(); }).AddTo(*this);
    // The flag is read and cleared in one step, so the medley list reopens once after a return
    // from a screen that was opened from it, and not at every later Initialize.
    if (std::exchange(context->IsOpenMedleyListPopup, false))
        EditMedleysAsync().Forget();
}

Task<> MyClubView::RebuildRoomAsync() {
    co_await _background->SetAsync({}, nullptr, Card::SDPose::Normal, &ClubItemObject::IsAlwaysAnimate);
    // The effects are switched on only after SetAsync has finished, with the same predicate that
    // it was given.
    _background->ToggleEffectAll(&ClubItemObject::IsAlwaysAnimate);
}

Task<> MyClubView::EditMedleysAsync() {
    // The first tutorial skips the list and opens the editor for the first medley directly, so the
    // data must contain at least one medley there.
    if (IsInFirstTutorial())
        co_return co_await OpenScreenAsync<DJBoothMedleyEditPresenter>(_data->Medleys.at(0).SetlistId);
    const auto popup = co_await PopupCreator::CreateAsync<MedleyEditListPopup>();
    popup->SetTitle(DefinedGameTextType::SetlistEdit);
    // The handler holds the shared context and not `this`, so it does not depend on the view. If
    // the player leaves from index 4, the context keeps 4 and the flag, and the next Initialize
    // with this context opens the popup with 4 again.
    popup->OnLoadScene().Subscribe([context = _context](int index) {
        context->PopupScrollIndex = index;
        context->IsOpenMedleyListPopup = true;
    });
    co_await popup->ShowAsync(_data, _context->PopupScrollIndex);
}

void MyClubView::ShowTutorialNavigator() {
    constexpr float CustomizeMargin = 10;
    // Only two phases have a target here: FinishCustomize points at medley editing and StartClub
    // at customizing. In other phases nothing is shown.
    const TutorialPhase phase = Player::Data()->TutorialPhase;
    if (phase == TutorialPhase::FinishCustomize)
        TutorialNavigator::Show(_medleyEditButton, "", 0, true, "");
    else if (phase == TutorialPhase::StartClub)
        TutorialNavigator::Show(_clubCustomizeButton, "", CustomizeMargin, true, "");
}

// ---- automatic training

void MyClubView::SetBalloonAutoTrainingStatus(bool isAutoTrainingComplete, bool isAutoTrainingRunning,
                                              DateTime autoTrainingCompleteDateTime) {
    // Completion is tested first, so it wins even if the training is also reported as running. The
    // completion time matters only when neither status text applies.
    if (isAutoTrainingComplete)
        return ShowStatus(DefinedGameTextType::AutoTrainingComplete);
    if (!isAutoTrainingRunning)
        return ShowStatus(DefinedGameTextType::NotRunningAutoTraining);
    _balloonTimeCountRoot->SetActive(true);
    _balloonStatusRoot->SetActive(false);
    TickBalloonAutoTrainingStatus(autoTrainingCompleteDateTime, _tickCanceller.Token()).Forget();
}

void MyClubView::ShowStatus(DefinedGameTextType text) {
    // A countdown that is still running has to end first, or it would later overwrite this text
    // with the completion message. When the countdown itself calls this method, it has already run
    // out.
    _tickCanceller.Cancel();
    _balloonTimeCountRoot->SetActive(false);
    _balloonStatusRoot->SetActive(true);
    _balloonStatusText->SetText(ToText(text));
}

Task<> MyClubView::TickBalloonAutoTrainingStatus(DateTime autoTrainingCompleteDateTime, CancellationToken token) {
    // Captures the label itself, so the callback needs no access to the view. With 1 hour, 2
    // minutes and 3 seconds left, the format receives 1, 2 and 3.
    const auto show = [text = _balloonTimeCountText](TimeSpan left) {
        text->SetText(
            Format(DefinedGameTextType::AutoTrainingRemainTimeFormat, left.Hours(), left.Minutes(), left.Seconds()));
    };
    co_await DateTimeHelper::SetTimerAsync(autoTrainingCompleteDateTime, show, token);
    // A canceled countdown must not announce completion. Without this check, switching to the "not
    // running" text would cancel the timer and then show the training as complete.
    if (!token.IsCanceled())
        ShowStatus(DefinedGameTextType::AutoTrainingComplete);
}

} // namespace Zav
