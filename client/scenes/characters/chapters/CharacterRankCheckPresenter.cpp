#include "client/scenes/characters/chapters/CharacterRankCheckPresenter.h"

COMPONENT(Zav::CharacterRankCheckPresenter)
