#include "client/live/modes/LiveModeSelectPresenter.h"

COMPONENT(Zav::LiveModeSelectPresenter)
