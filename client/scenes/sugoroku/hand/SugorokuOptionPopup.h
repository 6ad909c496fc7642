#pragma once
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

/// The settings of the board game, and the way to end a run.
class SugorokuOptionPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(int mapId);
    /// Plays the movie that explains a map, if it has one, and remembers it.
    static Task<> PlayTutorialMovieAsync(int mapId);
};

} // namespace Zav
