#pragma once
#include "client/scenes/events/growth/deck/EventGrowthDeckModel.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Base of the four screens on which the player forms the decks of a run. They pass one context on.
class EventGrowthDeckEditSceneBase : public StandardSceneBase {
  public:
    using Context = std::shared_ptr<EventGrowthDeckEditSceneContext>;

    /// Opens one of these screens. When the player comes back to it, it asks for the decks again.
    template <class Screen> static Task<> LoadAsync(Context context) {
        return SceneManager::LoadSceneAsync<Screen>([=, isReturn = std::make_shared<bool>(false)](Screen& screen) {
            return std::exchange(*isReturn, true) ? screen.InitializeAgainAsync(context)
                                                  : screen.InitializeAsync(context);
        });
    }

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(Context context);
    Task<> OpenAsync() override;
    Task<> FinishOpenAsync() override;

  protected:
    virtual Task<> InitializeInternalAsync() = 0;

    /// Opens another of these screens.
    template <class Screen> Task<> LoadAsync() { return LoadAsync<Screen>(_context); }

    /// Runs one flow at a time. Another tap meanwhile is ignored.
    Task<> RunAsync(std::function<Task<>()> flow);

    Context _context;
    EventMaster::Row _master;

  private:
    /// If a run has begun meanwhile, the player returns to the event top, and the task is cancelled.
    Task<> InitializeAgainAsync(Context context);

    bool _isBusy = false;
};

} // namespace Zav
