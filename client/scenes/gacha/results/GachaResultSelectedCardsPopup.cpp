#include "client/scenes/gacha/results/GachaResultSelectedCardsPopup.h"

COMPONENT(Zav::GachaResultSelectedCardsPopup)
