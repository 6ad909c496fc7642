/*
 * Reads and replaces the clipboard's text through two static calls.
 */
#pragma once
#include <string>

namespace engine {

class Clipboard {
  public:
    static std::string Text();
    static void SetText(const std::string& text);
};

} // namespace engine
