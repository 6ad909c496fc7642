#include "client/live/stage/fever/FeverAnimations.h"

COMPONENT(Zav::FeverGauge)
COMPONENT(Zav::FeverFullChargeAnimation)
COMPONENT(Zav::FeverCharacterCutin)
