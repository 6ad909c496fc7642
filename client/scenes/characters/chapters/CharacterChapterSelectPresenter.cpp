#include "client/scenes/characters/chapters/CharacterChapterSelectPresenter.h"

COMPONENT(Zav::CharacterChapterSelectPresenter)
