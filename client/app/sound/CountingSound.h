#pragma once
#include "client/Namespace.h"
#include "engine/core/Disposable.h"

namespace Zav {

/// Plays the sound of numbers that are counting until the result is disposed. Those that count at once share it,
/// because together they would only be louder.
Disposable PlayCountingSound();

} // namespace Zav
