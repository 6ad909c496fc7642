#pragma once
#include "client/app/screens/StandardSceneBase.h"

namespace Zav {

/// Where the player comes home to, and sets out from.
class HomePresenter : public StandardSceneBase {};

} // namespace Zav
