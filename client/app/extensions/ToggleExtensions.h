#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// Toggles of which one is on, such as tabs.
using Toggles = std::vector<Ptr<Toggle>>;

/// The first that is on; -1 when none is.
int GetOnIndex(const Toggles& toggles);

/// The index of the active toggle, then of each one switched on. With `addSe`, changes play a sound while the toggles
/// are visible.
Stream<int> OnSelectChanged(Toggles toggles, bool addSe = true);

/// Shows the content that belongs to the one that is on, and hides the others.
Disposable SetTabContent(Toggles toggles, bool addSe, std::vector<Ptr<GameObject>> contents);

/// Switches all off and then one on.
void ResetToggles(const Toggles& toggles, int index = 0);
void ResetTogglesWithoutNotify(const Toggles& toggles, int index = 0);

inline void SetValue(Toggle& toggle, bool value, bool notify) {
    notify ? toggle.SetOn(value) : toggle.SetOnSilently(value);
}

} // namespace Zav
