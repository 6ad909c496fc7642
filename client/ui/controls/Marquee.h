#pragma once
#include "client/ui/controls/LoopText.h"

namespace Zav {

/// Scrolls the label's text if it is too long, until the token is cancelled, with a pause of one second.
inline void PlayMarquee(LoopText& label, CancellationToken token) {
    label.PlayAsyncWithDelay(LoopTextCount::Infinite, LoopTextPauseDuration::OneSecond, std::move(token)).Forget();
}

/// The same for a new text.
inline void PlayMarquee(LoopText& label, const std::string& text, CancellationToken token) {
    label.SetText(text);
    PlayMarquee(label, std::move(token));
}

} // namespace Zav
