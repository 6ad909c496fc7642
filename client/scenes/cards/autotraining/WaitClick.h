#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// Returns the index of the first button pressed. Cancelled when the buttons are destroyed.
inline Task<int> WaitClickAsync(std::vector<Ptr<Button>> buttons) {
    std::vector<Stream<int>> clicks;
    for (int i = 0; i < int(buttons.size()); ++i)
        clicks.push_back(buttons[size_t(i)]->OnClick().Select([i](const Unit&) { return i; }));
    return Merge(std::move(clicks)).First();
}

} // namespace Zav
