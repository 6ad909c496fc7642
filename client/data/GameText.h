#pragma once
#include "client/Namespace.h"
#include "shared/DefinedGameTextType.h"

namespace Zav {

/// A parameter type for displayed text: a literal string or a named text.
struct GameText : std::string {
    GameText(std::string text) : std::string(std::move(text)) {}
    GameText(const char* text) : std::string(text) {}
    GameText(DefinedGameTextType type) : std::string(ToText(type)) {}
};

} // namespace Zav
