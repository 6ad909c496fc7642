#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"

namespace Zav {

/// What lesson charts explain while they are played.
class LiveLessonManager : public Component {
  public:
    Task<> InitializeAsync(int chartId);
    void UpdateView(int measureIndex);
};

} // namespace Zav
