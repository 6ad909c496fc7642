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

    /// Registers a button of the screen or popup that has just opened.
    static void CheckAndAddButton(Ptr<TutorialButton> button);
    /// Points at the first button with a pending step, unless one is pointed at already.
    static void ShowNaviTrial(bool finishCurrent = false);

    /// Shows the instruction of that button type if it belongs to the current mission and is not done.
    static Task<> ShowTutorialPopupAsync(TutorialButtonType buttonType);
};

} // namespace Zav
