#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Where songs are bought, wished for and given.
class MusicShopPresenter : public StandardSceneBase {
  public:
    using StandardSceneBase::InitializeAsync;
    Task<> InitializeAsync(int64_t /*userId*/, int /*openTab*/ = 0) { NotBuilt("the song shop"); }
};

} // namespace Zav
