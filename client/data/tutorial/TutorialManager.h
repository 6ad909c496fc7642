#pragma once
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "shared/player/TutorialPhaseExtensions.h"

namespace Zav {

/// The player's progress in the tutorial.
struct TutorialManager {
    /// These also return true in the parts of the tutorial where the player may move freely.
    static bool IsTutorialV1() { return IsTutorialVersion1(Phase()); }
    static bool IsTutorialV2() { return IsTutorialVersion2(Phase()); }
    static bool IsTutorialInProgress() {
        return Phase() != TutorialPhase::None && Phase() != TutorialPhase::FinishBeginning &&
               Phase() != TutorialPhase::FinishBeginningVersion2;
    }
    /// Whether the player is in the part of the first version that cannot be left.
    static bool IsInForcePartV1() { return IsTutorialInProgress() && Phase() < TutorialPhase::FinishBeginning; }

    /// On this route the tutorial's live is a whole song, and can be skipped.
    static inline PerLogin<bool> IsRouteB;
    static void SetTutorialRoute(bool isRouteB) { IsRouteB = isRouteB; }
    /// The tutorial has advanced since the program started, and is not finished.
    static inline PerLogin<bool> FirstTutorialPlayedOnCurrentSession;

    /// The player returned to the title while the data for the tutorial's start was downloading.
    static inline PerLogin<bool> TutorialStartPhaseInterrupted;

    /// Records a phase that the server has already set. Earlier phases are ignored.
    static void UpdatePhase(TutorialPhase newPhase);
    /// Asks the server to advance to a phase, and records the phase in its response.
    static Task<> UpdateServerPhaseAsync(TutorialPhase newPhase);

  private:
    static TutorialPhase Phase() { return Player::Data() ? Player::Data()->TutorialPhase : TutorialPhase::None; }
};

} // namespace Zav
