/*
 * Hands out tokens from one shared source. Cancelling first puts a fresh source in its place, so
 * later waits start uncancelled.
 */
#include "client/app/popups/PopupWaits.h"

#include "engine/app/ScopedState.h"

namespace Zav {
namespace {

PerApplication<CancellationSource> current;

} // namespace

CancellationToken PopupWaits::Token() { return current->Token(); }

void PopupWaits::Cancel() { std::exchange(*current, {}).Cancel(); }

} // namespace Zav
