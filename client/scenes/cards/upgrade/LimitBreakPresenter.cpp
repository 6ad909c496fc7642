#include "client/scenes/cards/upgrade/LimitBreakPresenter.h"

COMPONENT(Zav::LimitBreakPresenter)
