#include "client/scenes/characters/CharacterProfilePresenter.h"

COMPONENT(Zav::CharacterProfilePresenter)
