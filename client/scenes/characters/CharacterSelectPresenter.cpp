#include "client/scenes/characters/CharacterSelectPresenter.h"

COMPONENT(Zav::CharacterSelectPresenter)
