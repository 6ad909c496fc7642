#include "client/scenes/club/customize/ClubDeckListPopUp.h"

COMPONENT(Zav::ClubDeckListPopUp)
