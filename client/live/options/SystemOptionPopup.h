#pragma once
#include "client/live/options/MultiTabOptionPopup.h"

namespace Zav {

/// The popup with the options for screens outside lives.
class SystemOptionPopup : public MultiTabOptionPopup {
  public:
    enum class Tabs { Sound, Notification, View, Streaming };

    Task<> ShowAsync() override { return ShowAsync(Tabs::Sound); }
    Task<> ShowAsync(Tabs firstSightTab);
};

} // namespace Zav
