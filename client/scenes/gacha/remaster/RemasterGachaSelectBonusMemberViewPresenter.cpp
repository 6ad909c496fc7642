#include "client/scenes/gacha/remaster/RemasterGachaSelectBonusMemberViewPresenter.h"

COMPONENT(Zav::RemasterGachaSelectBonusMemberViewPresenter)
