/*
 * Passes text to and from the system clipboard when there is a desktop, and otherwise answers
 * reads from the copy that SetText keeps.
 */
#include "engine/device/Clipboard.h"

#include "engine/device/Desktop.h"

#include <SDL_clipboard.h>
#include <SDL_stdinc.h>
#include <memory>

namespace engine {
namespace {

std::string remembered;

}

std::string Clipboard::Text() {
    if (!HasDesktop())
        return remembered;
    // SDL allocates this text, so SDL_free must release it.
    std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

void Clipboard::SetText(const std::string& text) {
    remembered = text;
    if (HasDesktop())
        SDL_SetClipboardText(text.c_str());
}

} // namespace engine
