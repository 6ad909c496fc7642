#pragma once
#include "engine/core/Task.h"

#include <filesystem>

namespace engine {

/// Does what a person would do, from a file with one step a line. A # that stands alone begins a remark.
///
///     wait MusicSelect            until it is there
///     wait Result within 200      seconds; 30 unless it is said
///     tap Footer/Music            as soon as a finger reaches it
///     hold Card (3)/Icon          a long press
///     drag List up 400            in its own units; or: drag Card onto Slot
///     type Momo                   into the field that is being edited
///     back                        the back key
///     expect Select a song        until some text on the screen contains it
///     pause 0.5                   seconds
///     screenshot song.png
///
/// An object is named by its name, after as many of the objects above it as it takes to tell it from others. No step
/// speaks of places, so it goes on working when the layout changes.
class Walkthrough {
  public:
    /// Ends with the last step. An error names file, line and step.
    static Task<> Play(std::filesystem::path file);
};

} // namespace engine
