#pragma once
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

/// Base of the panel that a kind of event adds to the event top. It stays hidden until the event top shows it.
///
/// A panel has an initializer of its own, and registers itself: see `EVENT_PANEL`.
class EventModuleBase : public FadeModuleBase {
  public:
    Task<> InitializeAsync() override;
    Task<> OpenAsync() override { return Done(); }
    Task<> CloseAsync() override;

    /// Fades the panel in together with the event top. An override may start more, and awaits this.
    virtual Task<> ShowAsync();
    /// Runs when the event top is open and has shown its own popups and started the music.
    virtual Task<> OpenTaskAsync() { return Done(); }
    /// A background that replaces the event's; empty for none.
    virtual std::string BackgroundTexturePath() const { return {}; }
};

} // namespace Zav
