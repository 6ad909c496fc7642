#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

/// The strip that tells how many plays are left for the fan activity. It is hidden until it has something to show.
class VadozaderTicketView : public Component {
  public:
    /// Asks the server, and stays hidden for a player who does not take part.
    Task<> ShowAsync(bool inMulti);

    Task<> InitializeAsync(VadozaderSelfGlobalStatusResponse status, bool inMulti);
    Task<> UpdatePlayCountAsync(VadozaderPlayCountData data);
    void DisableButtons() {} ///< it has none yet
};

} // namespace Zav
