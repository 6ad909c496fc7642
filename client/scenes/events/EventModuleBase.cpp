/*
 * Keeps an event's panel inactive from its initialization until `ShowAsync`, and deactivates it
 * again once the fade-out is over.
 */
#include "client/scenes/events/EventModuleBase.h"

COMPONENT(Zav::EventModuleBase)

namespace Zav {

Task<> EventModuleBase::InitializeAsync() {
    gameObject().SetActive(false);
    return FadeModuleBase::InitializeAsync();
}

Task<> EventModuleBase::ShowAsync() {
    gameObject().SetActive(true);
    // Names the base explicitly, because this class's own `OpenAsync` does nothing.
    return FadeModuleBase::OpenAsync();
}

Task<> EventModuleBase::CloseAsync() {
    co_await FadeModuleBase::CloseAsync();
    gameObject().SetActive(false);
}

} // namespace Zav
