#pragma once
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

/// The club of a player.
class ClubPresenter : public FadeModuleBase {
  public:
    Task<> InitializeAsync() override { NotBuilt("the club"); }

    struct Context {
        int64_t OwnerId = 0; ///< below 1 for the player's own
    };
    Task<> InitializeAsync(Context context) {
        _isMineClub = context.OwnerId < 1;
        return InitializeAsync();
    }
    bool IsMineClub() const { return _isMineClub; }

  private:
    bool _isMineClub = true;
};

} // namespace Zav
