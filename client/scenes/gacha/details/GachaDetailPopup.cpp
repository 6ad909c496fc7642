#include "client/scenes/gacha/details/GachaDetailPopup.h"

COMPONENT(Zav::GachaDetailPopup)
