#include "client/scenes/characters/memories/CharacterMemoryPresenter.h"

COMPONENT(Zav::CharacterMemoryPresenter)
