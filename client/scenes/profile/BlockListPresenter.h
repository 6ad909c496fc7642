#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class BlockListManager;
struct BlockListOpenContext;

/// The list of blocked players, for multiplayer rooms and for communication.
class BlockListPresenter : public StandardSceneBase {
  public:
    using BlockListOpenContext = Zav::BlockListOpenContext;

    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<BlockListOpenContext> context);

    /// Opens the screen with the first tab.
    static Task<> LoadAsync();

    MORE_FIELDS(StandardSceneBase, _manager)

  private:
    Ptr<BlockListManager> _manager;
};

} // namespace Zav
