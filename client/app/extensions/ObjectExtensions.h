#pragma once
#include "client/Namespace.h"
#include "engine/wire/MessagePack.h"

namespace Zav {

/// A copy that shares nothing with the original.
template <class T> T CloneByMessagePack(const T& value) { return FromMessagePack<T>(ToMessagePack(value)); }

} // namespace Zav
