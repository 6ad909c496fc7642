#pragma once
#include "client/app/sound/ScreenMusic.h"
#include "engine/core/Task.h"
#include "engine/core/Transform.h"

// What the pages of events and birthdays have in common.

namespace Zav {

/// Loads a template with the page's own pictures, and sorts them by their names: those with "front" before the views,
/// the others behind them. Does nothing without a path or a template.
Task<> LoadTopPiecesAsync(std::string path, Ptr<Transform> back, Ptr<Transform> front);

} // namespace Zav
