#include "client/scenes/characters/clothes/CharacterClothSelectPresenter.h"

COMPONENT(Zav::CharacterClothSelectPresenter)
