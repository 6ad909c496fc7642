#include "client/scenes/club/djbooth/MedleyEditListPopup.h"

COMPONENT(Zav::MedleyEditListPopup)
