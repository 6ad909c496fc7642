#pragma once
#include "client/Namespace.h"
#include "engine/wire/MessagePack.h"

namespace Zav {

/// A deep copy.
template <class T> T CloneByMessagePack(const T& value) { return FromMessagePack<T>(ToMessagePack(value)); }

} // namespace Zav
