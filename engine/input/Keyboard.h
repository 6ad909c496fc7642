#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Math.h"

#include <string>
#include <vector>

namespace engine {

/// The cursor and deletion keys.
ENUM(TextKey, Left, Right, Up, Down, Home, End, Backspace, Delete, Enter, SelectAll, Copy, Cut)

/// An editing action on the text being edited.
struct TextEvent {
    enum class Kind {
        Typed,     ///< `text` is to be inserted
        Composing, ///< `text` is the input method's current composition; empty when it ends
        Pressed,   ///< `key`
    };
    Kind kind;
    std::string text;
    TextKey key = TextKey::Left;
    bool isExtending = false; ///< the key moves only the end of the selection
};

/// Text input through the system's input method. An editor opens the keyboard and reads it every frame.
class Keyboard {
  public:
    /// Takes the text's screen rectangle; the input method shows its candidates beside it.
    static void Open(Rect place);
    static void Close();
    static bool IsOpen() { return Edit() != 0; }
    /// The number of the edit that it is open for; 0 while it is closed.
    static int Edit();
    static Rect TextArea();

    /// Returns and clears this frame's events.
    static std::vector<TextEvent> Take();

    // Called by the window, scripts and tests. Input arrives in the next frame, and only while the keyboard is open.

    static void Type(std::string text);
    static void Compose(std::string text);
    static void Press(TextKey key, bool isExtending = false);

    /// Only `Input` calls these.
    static void BeginFrame();
    static void Shutdown() { Close(); }
};

} // namespace engine
