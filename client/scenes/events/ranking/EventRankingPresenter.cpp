#include "client/scenes/events/ranking/EventRankingPresenter.h"

COMPONENT(Zav::EventRankingPresenter)
