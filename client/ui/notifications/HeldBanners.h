#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"

namespace Zav {

/// Waits for as long as banners must not be shown: while a popup is open, which may require the player's input, and on
/// screens that delay them (`MissionCompletedModule::DelaysMissionBanners`). Returns whether it had to wait; the
/// caller's queue may have changed meanwhile.
Task<bool> WaitWhileBannersAreHeldBackAsync(CancellationToken token);

/// The time in which a banner is read. Ends early when a popup opens.
Task<> StayUntilReadAsync(CancellationToken token);

} // namespace Zav
