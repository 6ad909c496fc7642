/*
 * Holds the controls of the player's own club and the data that their handlers work on. Initialize
 * comes first, because it fills the background, data and context that the private coroutines
 * dereference without a check. The status of the automatic training comes from the caller, and the
 * view itself only switches the balloon and counts down.
 */
#pragma once
#include "client/scenes/club/ClubPresenter.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class ClubDeckSelector;
class NumberBadge;
class TutorialNavigator;

/// The controls in the player's own club.
class MyClubView : public Component {
  public:
    // `onTapAutoTraining` runs on each tap of the training button; the view does not start the
    // training itself.
    void Initialize(Ptr<ClubBackgroundModule> background, std::shared_ptr<UserClubResponse> data,
                    std::shared_ptr<ClubPresenter::Context> context, std::function<void()> onTapAutoTraining);
    /// Points at the button for the next tutorial step, if any.
    void ShowTutorialNavigator();

    /// Updates the balloon of the automatic training.
    void SetBalloonAutoTrainingStatus(bool isAutoTrainingComplete, bool isAutoTrainingRunning,
                                      DateTime autoTrainingCompleteDateTime);

    FIELDS(_likeButton, _likeBadge, _visitButton, _djTimeButton, _guestBookButton, _guestBookBadge, _medleyEditButton,
           _clubCustomizeButton, _deckSelector, _autoTrainingButton, _balloonTimeCountRoot, _balloonTimeCountText,
           _balloonStatusRoot, _balloonStatusText)

  private:
    Task<> TickBalloonAutoTrainingStatus(DateTime autoTrainingCompleteDateTime, CancellationToken token);
    // Also ends a running countdown.
    void ShowStatus(DefinedGameTextType text);
    Task<> RebuildRoomAsync();
    Task<> EditMedleysAsync();

    Ptr<Button> _likeButton, _visitButton, _djTimeButton, _guestBookButton, _medleyEditButton, _clubCustomizeButton,
        _autoTrainingButton;
    Ptr<NumberBadge> _likeBadge, _guestBookBadge;
    Ptr<ClubDeckSelector> _deckSelector;
    // Once a status has been set, exactly one of these two is active.
    Ptr<GameObject> _balloonTimeCountRoot, _balloonStatusRoot;
    Ptr<Label> _balloonTimeCountText, _balloonStatusText;

    Ptr<ClubBackgroundModule> _background;
    std::shared_ptr<UserClubResponse> _data;
    // Also held by the medley popup's handler, which stores the scroll index and the reopen flag
    // in it.
    std::shared_ptr<ClubPresenter::Context> _context;
    Zarodor::AutoCancellationTokenSource _tickCanceller{*this};
};

} // namespace Zav
