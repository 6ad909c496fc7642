#include "client/scenes/characters/album/CharacterAlbumPresenter.h"

COMPONENT(Zav::CharacterAlbumPresenter)
