#include "client/scenes/club/djbooth/MedleyView.h"

COMPONENT(Zav::MedleyView)
