#include "client/ui/music/ViewTypeToggles.h"

COMPONENT(Zav::ClearToggles)
COMPONENT(Zav::ComboRankToggles)
COMPONENT(Zav::ScoreToggles)
COMPONENT(Zav::SubInfoToggles)
