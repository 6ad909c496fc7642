#include "client/scenes/multi/songs/MultiMusicSelectPresenter.h"

COMPONENT(Zav::MultiMusicSelectPresenter)

namespace Zav {

Task<> MultiMusicSelectPresenter::InitializeAsync(DateTime) { NotBuilt("the choice of songs in a room"); }

} // namespace Zav
