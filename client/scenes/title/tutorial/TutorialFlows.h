#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "shared/player/Enums.h"

namespace Zav {

/// Selects one of a phase's stories in the first tutorial.
enum class TutorialAdvSubId { Default = 1, FinishCardUpgradeMissionTop = 2, StartClubClubCustomize = 2 };

/// The flows that guide a player through the tutorial. `TutorialManager` holds its state.
///
/// New accounts play the second version: name, story, survey, story, gacha, story, lesson, first live, home. Login ends
/// the first version; its flows only ensure that no phase is a dead end.
struct TutorialFlows {
    /// Starts the game after the title: on home, or where the player left the tutorial. At the beginning of the
    /// tutorial it first offers to download the remaining files in the background.
    static Task<> StartGameAsync();
    /// Cancels the background download, and waits until it has stopped.
    static Task<> StopDownloadAsync();
    /// Awaits a step that the current screen cannot repeat. If it fails, the title is loaded, which resumes the
    /// tutorial.
    static Task<> OrReturnToTitleAsync(Task<> step);

    // Plays the stories of the current phase. Without `forcePlay` they are only played during their version of the
    // tutorial.
    static Task<> PlayAdvVersion1Async(TutorialAdvSubId subId, bool forcePlay);
    /// `unitId` is 0 until the survey has determined it. The start and the end of the story are reported as
    /// `actionType`.
    static Task<> PlayAdvVersion2Async(int unitId, bool forcePlay, TutorialActionType actionType);

    // The steps of the second version, in order:
    /// Grants the cards of the unit that the survey has determined, as far as they are missing. The first of them is
    /// shown on the profile.
    static Task<> ReceiveUnitCardsAsync();
    static Task<> OpenTutorialGachaV2Async();
    /// After the gacha: creates a deck of the unit, plays a story, opens the song selection, and offers a lesson.
    static Task<> OpenTutorialLiveV2Async();
    /// Opens the selection of the unit's own songs.
    static Task<> OpenTutorialFormalLiveV2Async();
    static Task<> ForceStartLessonAsync();
    static Task<> FinishBeginningV2Async();

    // The first version. These throw `OperationCanceled` if they have opened a screen that the caller does not expect.
    static Task<> OnFinishLiveV1Async();
    static Task<> FinishBeginningV1Async();
    /// Opens the club from its decoration screen, because the club's tutorial starts there.
    static void OnLoadClubTutorialScene();
};

} // namespace Zav
