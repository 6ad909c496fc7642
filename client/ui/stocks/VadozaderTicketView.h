#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

/// Shows how many plays are left for the fan activity. Hidden until there is data.
class VadozaderTicketView : public Component {
  public:
    /// Requests the status from the server. Stays hidden for a player who does not take part.
    Task<> ShowAsync(bool inMulti);

    Task<> InitializeAsync(VadozaderSelfGlobalStatusResponse status, bool inMulti);
    Task<> UpdatePlayCountAsync(VadozaderPlayCountData data);
    void DisableButtons() {} ///< there are no buttons yet
};

} // namespace Zav
