#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Which of a phase's stories the first tutorial plays.
enum class TutorialAdvSubId { Default = 1, FinishCardUpgradeMissionTop = 2, StartClubClubCustomize = 2 };

/// The flows that lead a player through the tutorial. `TutorialManager` holds its state.
///
/// New accounts play the second version: name, story, survey, story, gacha, story, lesson, first live, home. Login ends
/// the first version, whose flows only give each of its phases a way on.
struct TutorialFlows {
    /// Starts the game after the title: at home, or where the player left the tutorial. During the tutorial's
    /// beginning it first offers to download the remaining files in the background.
    static Task<> StartGameAsync();
    /// Cancels that download, and waits until it has stopped.
    static Task<> StopDownloadAsync();

    // The stories of the current phase. Without `forcePlay` they are played only during their version of the tutorial.
    static Task<> PlayAdvVersion1Async(TutorialAdvSubId subId, bool forcePlay);
    /// `unitId` is 0 until the survey has decided it. The beginning and the end of the story are reported as
    /// `actionType`.
    static Task<> PlayAdvVersion2Async(int unitId, bool forcePlay, TutorialActionType actionType);

    // The second version, in its order.
    static Task<> OpenTutorialGachaV2Async();
    /// After the gacha: a deck of the unit, a story, the song choice, and the offer of a lesson.
    static Task<> OpenTutorialLiveV2Async();
    /// The choice among the unit's own songs.
    static Task<> OpenTutorialFormalLiveV2Async();
    static Task<> ForceStartLessonAsync();
    static Task<> FinishBeginningV2Async();

    // The first version. These end with `OperationCanceled` where they have opened another screen than the caller.
    static Task<> OnFinishLiveV1Async();
    static Task<> FinishBeginningV1Async();
    /// Leads from the customization of the club to the club itself, where its tutorial begins.
    static void OnLoadClubTutorialScene();
};

} // namespace Zav
