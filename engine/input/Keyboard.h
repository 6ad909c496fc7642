#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Math.h"

#include <string>
#include <vector>

namespace engine {

/// The keys that move and delete in a text.
ENUM(TextKey, Left, Right, Up, Down, Home, End, Backspace, Delete, Enter, SelectAll, Copy, Cut)

/// Something that the player did to the text that is being edited.
struct TextEvent {
    enum class Kind {
        Typed,     ///< `text` is to be inserted
        Composing, ///< `text` is what the system's input method has so far; empty when it is done
        Pressed,   ///< `key`
    };
    Kind kind;
    std::string text;
    TextKey key = TextKey::Left;
    bool isExtending = false; ///< the key moves only the end of the selection
};

/// Typed text, with the help of the system's input method. Whoever edits a text opens the keyboard and reads it every
/// frame.
class Keyboard {
  public:
    /// Where the text stands on the screen; the input method shows its choices beside it.
    static void Open(Rect place);
    static void Close();
    static bool IsOpen();
    static Rect Place();

    /// What came in this frame, once.
    static std::vector<TextEvent> Take();

    // Told by window, scripts and tests. Heard from the next frame on, and only while it is open.

    static void Type(std::string text);
    static void Compose(std::string text);
    static void Press(TextKey key, bool isExtending = false);

    /// Only `Input` calls these.
    static void BeginFrame();
    static void Shutdown() { Close(); }
};

} // namespace engine
