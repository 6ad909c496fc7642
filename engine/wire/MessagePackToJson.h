#pragma once
#include "engine/wire/MessagePackReader.h"

#include <string>

namespace engine {

/// Formats the next value for logs. Binary data shows only its length, because it may be secret.
std::string MessagePackToJson(MessagePackReader& message);

} // namespace engine
