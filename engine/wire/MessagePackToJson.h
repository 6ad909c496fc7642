#pragma once
#include "engine/wire/MessagePackReader.h"

#include <string>

namespace engine {

/// The next value as a text for logs. Bytes are given by their number only: they may be secret.
std::string MessagePackToJson(MessagePackReader& message);

} // namespace engine
