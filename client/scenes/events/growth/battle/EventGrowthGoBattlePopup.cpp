#include "client/scenes/events/growth/battle/EventGrowthGoBattlePopup.h"

COMPONENT(Zav::EventGrowthGoBattlePopup)
