#include "client/scenes/sugoroku/live/SugorokuLivePresenter.h"

COMPONENT(Zav::SugorokuLivePresenter)
