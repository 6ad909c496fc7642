#pragma once
#include "client/ui/controls/LoopText.h"

namespace Zav {

/// Shows a name. If it is too long, it runs until the token is cancelled, with a pause of a second.
inline void PlayMarquee(LoopText& label, const std::string& text, CancellationToken token) {
    label.SetText(text);
    label.PlayAsyncWithDelay(LoopTextCount::Infinite, LoopTextPauseDuration::OneSecond, std::move(token)).Forget();
}

} // namespace Zav
