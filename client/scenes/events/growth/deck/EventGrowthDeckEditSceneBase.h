#pragma once
#include "client/app/screens/OpenScreen.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckModel.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Base of the four screens on which the player forms the decks of a run. They pass one context on.
class EventGrowthDeckEditSceneBase : public StandardSceneBase {
  public:
    using Context = std::shared_ptr<EventGrowthDeckEditSceneContext>;

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(Context context);
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

  protected:
    virtual Task<> InitializeInternalAsync() = 0;

    /// Opens another of these screens.
    template <class Screen> Task<> LoadAsync() { return OpenScreenAsync<Screen>(_context); }

    /// Runs one flow at a time. Another tap meanwhile is ignored.
    Task<> RunAsync(std::function<Task<>()> flow);

    Context _context;
    EventMaster::Row _master;

  private:
    bool _isBusy = false;
};

} // namespace Zav
