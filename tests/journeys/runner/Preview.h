#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// Opens screens, popups and widgets by name, for `open NAME` in a journey and for `./play NAME`.
class Preview {
  public:
    /// Logs in if necessary, and opens the first of these that has the name: a `PREVIEW`, a screen, a popup, a template
    /// file ("./Name.scene", relative to `folder`), a built-in template. Throws if there is none.
    static Task<> OpenAsync(std::string name, std::filesystem::path folder);
    /// Returns whether `OpenAsync` was still preparing what it opens, for example by playing up to it, and ends that.
    static bool EndPreparation();

    /// A full-screen area in front of the game's backdrop, for widgets. Each `open` empties it.
    static RectTransform& Stage();
    /// Whether it covers the screens. No way leads out of it.
    static bool HasStage();

    static bool Register(std::string name, Task<> (*show)());

    /// The class names of all screens and popups, or of those that are open now.
    static std::vector<std::string> AllScreensAndPopups();
    static std::vector<std::string> OpenScreensAndPopups();
};

} // namespace Zav

/// Defines how `Name` is shown with sample data. The body is a coroutine; the journey continues while it is running.
///
///     PREVIEW(VoltageShortagePopup) { co_await VoltageShortagePopup::ShowAsync(1, 5); }
#define PREVIEW(Name)                                                                                                  \
    static ::engine::Task<> Show##Name##Preview();                                                                     \
    [[maybe_unused]] static const bool is##Name##Registered = ::Zav::Preview::Register(#Name, Show##Name##Preview);    \
    static ::engine::Task<> Show##Name##Preview()
