#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckModel.h"

namespace Zav {

/// The growth event that is in term; throws without one.
EventMaster::Row GetGrowthEventForDebug();
/// The decks of a run in that event: the player's own, or samples with empty slots.
Task<std::shared_ptr<EventGrowthDeckEditSceneContext>> CreateGrowthContextForDebugAsync(bool useMock);

/// Opens a screen for editing the decks directly.
template <class T> class EventGrowthDeckEditDebugStarterBase : public ZavDebugStarter<T> {
  public:
    FIELDS(_useMock)

  protected:
    Task<> InitializeAsync(T& scene) override {
        _context = co_await CreateGrowthContextForDebugAsync(_useMock);
        SelectSlot(*_context);
        co_await scene.InitializeAsync(_context);
    }
    /// Passes a screen that fills a slot its argument.
    virtual void SelectSlot(EventGrowthDeckEditSceneContext&) {}

  private:
    bool _useMock = false;
    std::shared_ptr<EventGrowthDeckEditSceneContext> _context;
};

} // namespace Zav
