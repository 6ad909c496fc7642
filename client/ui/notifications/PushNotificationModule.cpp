/*
 * Shows a push message in a sliding banner. `Initialize` reduces both texts to what the font can
 * draw, and `WaitStandbyAnimationAsync` then holds the banner until both have been played once or
 * the button is tapped.
 */
#include "client/ui/notifications/PushNotificationModule.h"

#include "client/ui/notifications/WaitOrTap.h"
#include "engine/text/TextLayout.h"

COMPONENT(Zav::PushNotificationCell)
COMPONENT(Zav::PushNotificationView)
COMPONENT(Zav::PushNotificationModule)

namespace Zav {
namespace {

void ShowDrawable(LoopText& label, std::string_view text) {
    std::string drawable;
    while (!text.empty()) {
        // Finds one whole character: in the bytes C3 A9, the second has the top bits 10, so the
        // length becomes 2.
        size_t length = 1;
        while (length < text.size() && (text[length] & 0xC0) == 0x80) // skips continuation bytes of UTF-8
            ++length;
        if (const auto character = text.substr(0, length); TextLayout::CanShow(character))
            drawable += character == "\n" ? " " : character;
        text.remove_prefix(length);
    }
    // A label with nothing left to draw is hidden.
    label.gameObject().SetActive(!drawable.empty());
    label.SetText(drawable);
}

} // namespace

void PushNotificationCell::Initialize(const ZavRemoteNotification& message) {
    gameObject().SetActive(true);
    ShowDrawable(*_title, message.Title);
    ShowDrawable(*_message, message.Body);
}

Task<> PushNotificationCell::WaitStandbyAnimationAsync(CancellationToken cancellationToken) {
    return WaitOrTapAsync(_button, std::bind_front(&PushNotificationCell::WaitUntilReadAsync, this), cancellationToken);
}

Task<> PushNotificationCell::WaitUntilReadAsync(CancellationToken token) {
    co_await Delay(1, token);
    // Both texts play at the same time, and the longer one decides when the last delay starts.
    co_await WhenAll(_title->PlayAsync(token, 1), _message->PlayAsync(token, 1));
    co_await Delay(2, token);
}

} // namespace Zav
