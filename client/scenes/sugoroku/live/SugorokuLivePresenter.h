#pragma once
#include "client/live/flow/SingleLivePresenter.h"

namespace Zav {

/// The screen of a live of the board game.
class SugorokuLivePresenter : public SingleLivePresenter {};

} // namespace Zav
