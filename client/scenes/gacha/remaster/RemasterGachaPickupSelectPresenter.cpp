#include "client/scenes/gacha/remaster/RemasterGachaPickupSelectPresenter.h"

COMPONENT(Zav::RemasterGachaPickupSelectPresenter)
