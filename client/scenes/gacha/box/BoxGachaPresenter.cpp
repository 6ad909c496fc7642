#include "client/scenes/gacha/box/BoxGachaPresenter.h"

COMPONENT(Zav::BoxGachaPresenter)
