#pragma once
#include "client/app/screens/OpenScreen.h"
#include "client/scenes/sugoroku/deck/SugorokuMemberSelectSceneContext.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Base of the four screens on which the player forms a deck for a map. They pass one context on.
class SugorokuCardSelectSceneBase : public StandardSceneBase {
  public:
    using Context = std::shared_ptr<SugorokuMemberSelectSceneContext>;

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(Context context);

  protected:
    virtual Task<> InitializeInternalAsync() = 0;

    /// Opens another of these screens.
    template <class Screen> Task<> LoadNextAsync() { return LoadAsync<Screen>(_context); }
    template <class Screen> static Task<> LoadAsync(Context context) { return OpenScreenAsync<Screen>(context); }
    /// Runs one task at a time; taps meanwhile do nothing.
    Task<> RunAsync(std::function<Task<>()> task);
    /// Turns what a growth event has given to these members into growth of the board game. Returns false when the
    /// player does not agree.
    Task<bool> ConvertGrowthAsync(SugorokuDeckModel::Members members);

    Context _context;

  private:
    bool _isRunning = false;
};

} // namespace Zav
