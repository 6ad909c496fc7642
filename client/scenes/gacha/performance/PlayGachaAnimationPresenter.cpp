#include "client/scenes/gacha/performance/PlayGachaAnimationPresenter.h"

COMPONENT(Zav::PlayGachaAnimationPresenter)
