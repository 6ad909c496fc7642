#include "client/live/stage/lesson/LiveLessonManager.h"

COMPONENT(Zav::LiveLessonManager)

namespace Zav {

Task<> LiveLessonManager::InitializeAsync(int) { return Done(); }

void LiveLessonManager::UpdateView(int) {}

} // namespace Zav
