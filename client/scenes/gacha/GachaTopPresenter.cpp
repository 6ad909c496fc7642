#include "client/scenes/gacha/GachaTopPresenter.h"

COMPONENT(Zav::GachaTopPresenter)
