/*
 * Passes the links that open the program on to subscribers. OnOpen makes sure that the receiver
 * component exists, whose Awake subscribes to the application's link events; each link is checked
 * for the form of a URL and then published on one subject shared across the application.
 */
#include "framework/plugins/URLScheme.h"

#include "engine/app/ScopedState.h"
#include "engine/device/ApplicationEvents.h"
#include "framework/plugins/PluginReceiver.h"

namespace Zarodor::Plugins {
namespace {

PerApplication<Subject<std::string>> subject;

/// "scheme:something", without white space.
bool IsAbsoluteAddress(std::string_view text) {
    constexpr std::string_view Letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
    // Finds the end of the scheme. In "app:x" that is index 3, a colon with text after it; "app:"
    // fails for lack of that text, and "1a:x" because the first character must be a letter.
    const size_t colon = text.find_first_not_of(std::string(Letters) + "0123456789+-.");
    return !text.empty() && Letters.find(text.front()) != text.npos && colon != text.npos && text[colon] == ':' &&
           colon + 1 < text.size() &&
           std::none_of(text.begin(), text.end(), [](unsigned char c) { return c <= ' ' || c == 0x7f; });
}

} // namespace

const Stream<std::string>& URLScheme::OnOpen() {
    PluginReceiver::AddReceiver<URLScheme>();
    return *subject;
}

void URLScheme::Awake() {
    ApplicationEvents::LinkOpened()
        .Subscribe([this](const std::string& link) { URLSchemeReceiver(link); })
        .AddTo(*this);
}

void URLScheme::URLSchemeReceiver(const std::string& data) {
    if (!IsAbsoluteAddress(data))
        throw Error("the program was opened with something that is not a URL"); // not quoted: it may hold secrets
    subject->Publish(data);
}

} // namespace Zarodor::Plugins

COMPONENT(Zarodor::Plugins::URLScheme)
