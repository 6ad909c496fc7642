#include "client/scenes/gacha/remaster/RemasterGachaDetailPopup.h"

COMPONENT(Zav::RemasterGachaDetailPopup)
