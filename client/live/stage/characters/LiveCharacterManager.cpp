#include "client/live/stage/characters/LiveCharacterManager.h"

COMPONENT(Zav::LiveCharacterManager)
