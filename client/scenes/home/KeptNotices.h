#pragma once
#include "client/Namespace.h"
#include "shared/outgame/Home.h"

namespace Zav {

/// The home data contains notices that the server sends only once. A screen that requests the data stores them here for
/// home.
void KeepNoticesForHome(HomeDataResponse response);

/// Moves the stored notices into the response.
void TakeKeptNotices(HomeDataResponse& response);

} // namespace Zav
