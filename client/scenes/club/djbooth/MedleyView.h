#pragma once
#include "client/Namespace.h"
#include "shared/player/UserClubResponse.h"

namespace Zav {

/// The set lists that a club has published.
class MedleyView : public Component {
  public:
    void Initialize(const UserClubResponse& /*model*/, bool /*isSharedSetList*/) { gameObject().SetActive(false); }
};

} // namespace Zav
