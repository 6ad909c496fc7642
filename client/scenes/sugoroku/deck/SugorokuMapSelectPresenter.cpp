#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"

COMPONENT(Zav::SugorokuMapSelectPresenter)

namespace Zav {

Task<> SugorokuMapSelectPresenter::InitializeAsync() { NotBuilt("the maps of the board game"); }

} // namespace Zav
