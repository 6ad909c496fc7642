#include "client/scenes/gacha/results/GachaResultPresenter.h"

COMPONENT(Zav::GachaResultPresenter)
