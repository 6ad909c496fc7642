#pragma once
#include "client/Namespace.h"
#include "shared/outgame/Home.h"

namespace Zav {

/// Home data has notices that the server sends only once. A screen that asks for the data keeps them for home here.
void KeepNoticesForHome(HomeDataResponse response);

/// Adds what was kept, once.
void TakeKeptNotices(HomeDataResponse& response);

} // namespace Zav
