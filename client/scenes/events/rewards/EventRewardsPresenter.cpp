#include "client/scenes/events/rewards/EventRewardsPresenter.h"

COMPONENT(Zav::EventRewardsPresenter)
