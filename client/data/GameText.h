#pragma once
#include "client/Namespace.h"
#include "shared/DefinedGameTextType.h"

namespace Zav {

/// What a function takes that shows a text: one that is there, or the name of one.
struct GameText : std::string {
    GameText(std::string text) : std::string(std::move(text)) {}
    GameText(const char* text) : std::string(text) {}
    GameText(DefinedGameTextType type) : std::string(ToText(type)) {}
};

} // namespace Zav
