#pragma once
#include "client/Namespace.h"
#include "client/data/account/PerLogin.h"

#include <deque>
#include <memory>
#include <string>

namespace Shared {
struct IMissionDetail;
}

namespace Zav {

/// The banners that tell of completed missions.
class MissionCompletedModule {
  public:
    /// Those that wait for their turn are not shown any more.
    static void ClearNotify() { _showQueue->clear(); }

  private:
    /// Each with the name of its group.
    static inline PerLogin<std::deque<std::pair<std::string, std::shared_ptr<const IMissionDetail>>>> _showQueue;
};

} // namespace Zav
