#include "client/scenes/sugoroku/hand/SugorokuOptionPopup.h"

COMPONENT(Zav::SugorokuOptionPopup)

namespace Zav {

Task<> SugorokuOptionPopup::ShowAsync(int) { NotBuilt("the options of the board game"); }
Task<> SugorokuOptionPopup::PlayTutorialMovieAsync(int) { return Done(); }

} // namespace Zav
