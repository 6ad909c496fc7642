#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/TutorialButtonType.h"

namespace Zav {

class TutorialButton;

/// Guides the player through the current beginner mission, one button at a time. The steps are the rows of
/// `TutorialNavigationMaster`, in the order of their conditions. Does nothing while home does not offer the missions.
struct BeginnerMissionNavigationDisplayManager {
    /// Whether a mission must be set with `UpdateCurrentMission`.
    static bool MissionUninitialized();
    static void UpdateCurrentMission(int missionDetailId);
    /// Points at the current mission's buttons once more, for a player who has pressed them without finishing it.
    static void RepeatCurrentMission();

    /// For a button whose screen has just opened: points at it once more if what it had led to was left before the next
    /// step. The mission's first button begins all of it anew.
    static void RepeatUnfinishedSteps(TutorialButtonType buttonType);
    /// For a button whose press has led to nothing, such as when the player then answered a question with no.
    static void TakeBackStep(TutorialButtonType buttonType);

    /// Whether the button is on every screen, so that pressing it tells nothing about the steps before it.
    static bool IsEverywhere(TutorialButtonType buttonType);
    static bool IsDone(int stepId);
    /// Remembers that these steps are done. The caller tells the server.
    static void SetDone(const std::vector<int>& stepIds);

    /// Registers a button of the screen or popup that has just opened.
    static void CheckAndAddButton(Ptr<TutorialButton> button);
    /// Points at the first button with a pending step, unless one is pointed at already.
    static void ShowNaviTrial(bool finishCurrent = false);

    /// Shows the instruction of that button type if it belongs to the current mission and is not done.
    static Task<> ShowTutorialPopupAsync(TutorialButtonType buttonType);
};

} // namespace Zav
