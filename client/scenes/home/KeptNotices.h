#pragma once
#include "client/Namespace.h"
#include "shared/outgame/Home.h"

namespace Zav {

/// Requests the data of the home screen, and adopts what it grants. The server sends most of its notices only once.
Task<HomeDataResponse> RequestHomeDataAsync();
/// The same for any purpose but opening home: stores the notices for home.
Task<HomeDataResponse> RefreshHomeDataAsync();

/// Stores the notices of a response that could not be shown.
void KeepNoticesForHome(HomeDataResponse response);
/// Moves the stored notices into the response.
void TakeKeptNotices(HomeDataResponse& response);

} // namespace Zav
