#include "client/scenes/gacha/performance/GachaAnimationPresenter.h"

COMPONENT(Zav::GachaAnimationPresenter)
