#pragma once
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "shared/player/TutorialPhaseExtensions.h"

namespace Zav {

/// How far the player has come in the tutorial.
struct TutorialManager {
    /// One of its two versions, which also count as running while the player is free to do other things.
    static bool IsTutorialV1() { return IsTutorialVersion1(Phase()); }
    static bool IsTutorialV2() { return IsTutorialVersion2(Phase()); }
    static bool IsTutorialInProgress() {
        return Phase() != TutorialPhase::None && Phase() != TutorialPhase::FinishBeginning &&
               Phase() != TutorialPhase::FinishBeginningVersion2;
    }
    /// The part of the first version that nobody can leave.
    static bool IsInForcePartV1() { return IsTutorialInProgress() && Phase() < TutorialPhase::FinishBeginning; }

    /// On this route its live is a whole song, and can be skipped.
    static inline PerLogin<bool> IsRouteB;
    static void SetTutorialRoute(bool isRouteB) { IsRouteB = isRouteB; }
    /// The tutorial has advanced since the program started, and is not over.
    static inline PerLogin<bool> FirstTutorialPlayedOnCurrentSession;

    /// The player left for the title while the start of the tutorial was downloading.
    static inline PerLogin<bool> TutorialStartPhaseInterrupted;

    /// Records a phase that the server has already set. A phase never goes back.
    static void UpdatePhase(TutorialPhase newPhase);
    /// Asks the server to move to a phase, and records the one that it answers.
    static Task<> UpdateServerPhaseAsync(TutorialPhase newPhase);

  private:
    static TutorialPhase Phase() { return Player::Data() ? Player::Data()->TutorialPhase : TutorialPhase::None; }
};

} // namespace Zav
