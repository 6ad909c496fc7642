#include "client/scenes/characters/CharacterTopPresenter.h"

COMPONENT(Zav::CharacterTopPresenter)
