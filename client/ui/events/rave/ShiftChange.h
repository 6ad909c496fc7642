#pragma once
#include "client/Namespace.h"
#include "client/app/popups/Popup.h"
#include "framework/scene/SceneManager.h"
#include "shared/masters/EventRaveMasters.h"

namespace Zav {

/// Tells the player that another shift has begun since their last visit, once for each shift. Returns whether it did.
Task<bool> TryShowShiftChangeNotifyPopupAsync(EventRaveShiftMaster::Row shiftMaster);
/// Tells the player that the trends of the open screen are over, and opens it anew with the present ones.
template <class T> Task<> ReopenAfterShiftAsync(Zarodor::Scene::SceneManager::Initializer<T> initializer) {
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::TrendEnded);
    co_await Zarodor::Scene::SceneManager::BackToAsync<T>(std::move(initializer));
}
/// Loads the open screen again when the next shift begins, as soon as nothing else is going on.
void RenewWithShift(Component& screen);

} // namespace Zav
