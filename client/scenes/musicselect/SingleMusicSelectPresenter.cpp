#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"

COMPONENT(Zav::SingleMusicSelectPresenter)
