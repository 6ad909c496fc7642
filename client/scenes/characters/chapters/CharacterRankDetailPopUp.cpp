#include "client/scenes/characters/chapters/CharacterRankDetailPopUp.h"

COMPONENT(Zav::CharacterRankDetailPopUp)
