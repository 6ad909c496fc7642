#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// A group of toggles of which one is on, such as tabs.
using Toggles = std::vector<Ptr<Toggle>>;

/// Returns the index of the first toggle that is on, or -1.
int GetOnIndex(const Toggles& toggles);

/// The index of the active toggle, then of each one switched on. With `addSe`, changes play a sound while the toggles
/// are visible.
Stream<int> OnSelectChanged(Toggles toggles, bool addSe = true);

/// Shows the content of the selected toggle, and hides the others.
Disposable SetTabContent(Toggles toggles, bool addSe, std::vector<Ptr<GameObject>> contents);

/// Switches all toggles off, then the one at `index` on.
void ResetToggles(const Toggles& toggles, int index = 0);
void ResetTogglesWithoutNotify(const Toggles& toggles, int index = 0);

inline void SetValue(Toggle& toggle, bool value, bool notify) {
    notify ? toggle.SetOn(value) : toggle.SetOnSilently(value);
}

} // namespace Zav
