#pragma once
#include "client/Namespace.h"
#include "shared/outgame/Home.h"

namespace Zav {

/// Requests the data of the home screen, and adopts what it grants. The server sends most of its notices only once, so
/// they wait in `UnseenNotices`.
Task<HomeDataResponse> RequestHomeDataAsync();

/// The notices that the player has not seen yet. Home takes each one out when it shows it; what it does not get to
/// waits for the next home screen. Only login bonuses, gifts, converted rewards, the mileage rank and an ended series
/// are in use.
HomeDataResponse& UnseenNotices();

} // namespace Zav
