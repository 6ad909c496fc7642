#pragma once
#include "client/data/tutorial/TutorialManager.h"

namespace Zav {

/// Whether the player is playing the first version of the tutorial, in which the screens offer less.
inline bool IsInFirstTutorial() { return TutorialManager::IsTutorialInProgress() && TutorialManager::IsTutorialV1(); }

} // namespace Zav
