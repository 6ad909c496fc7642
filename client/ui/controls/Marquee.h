#pragma once
#include "client/ui/controls/LoopText.h"

namespace Zav {

/// Shows a text. If it is too long, it scrolls until the token is cancelled, with a pause of one second.
inline void PlayMarquee(LoopText& label, const std::string& text, CancellationToken token) {
    label.SetText(text);
    label.PlayAsyncWithDelay(LoopTextCount::Infinite, LoopTextPauseDuration::OneSecond, std::move(token)).Forget();
}

} // namespace Zav
