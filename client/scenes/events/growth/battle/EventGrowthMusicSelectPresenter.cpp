#include "client/scenes/events/growth/battle/EventGrowthMusicSelectPresenter.h"

COMPONENT(Zav::EventGrowthMusicSelectPresenter)
