#pragma once
#include "client/data/Player.h"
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

  private:
    static TutorialPhase Phase() { return Player::Data() ? Player::Data()->TutorialPhase : TutorialPhase::None; }
};

} // namespace Zav
