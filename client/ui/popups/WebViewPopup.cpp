/*
 * Opens a web page in another program and waits for a link with the game's own scheme, which is
 * parsed into a message. Awake listens for such links, LoadUrl opens the page, and CloseTask hands
 * the message to the caller.
 */
#include "client/ui/popups/WebViewPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "engine/core/Text.h"
#include "engine/device/ApplicationEvents.h"
#include "engine/device/OtherPrograms.h"

COMPONENT(Zav::WebViewPopup)

namespace Zav {
namespace {

std::optional<WebViewMessage> ParseMessage(const std::string& address) {
    const std::string prefix = std::string(WebViewPopup::URLScheme) + "://";
    if (!address.starts_with(prefix))
        return {};
    const size_t query = address.find('?');
    // Without a query the position is npos and the computed length is huge, which substr cuts off
    // at the end of the address.
    WebViewMessage message{address, address.substr(prefix.size(), query - prefix.size()), {}};
    if (query != address.npos)
        for (const std::string& argument : Split(address.substr(query + 1), "&"))
            if (const size_t equals = argument.find('='); equals != argument.npos)
                message.Args[argument.substr(0, equals)] = argument.substr(equals + 1);
    return message;
}

} // namespace

void WebViewPopup::Awake() {
    AddSE(_reopenButton->OnClick()).Subscribe([this] { LoadUrl(_url); });
    ApplicationEvents::LinkOpened()
        .Subscribe([this](const std::string& address) {
            if (auto message = ParseMessage(address))
                _taskSource.Set(std::move(*message));
        })
        .AddTo(*this);
}

Task<> WebViewPopup::ShowAsync(std::string url, bool withCloseButton, std::optional<float> lineShrinkLength) {
    co_await FullScreenPopupContentBase::ShowAsync(withCloseButton, lineShrinkLength);
    LoadUrl(std::move(url));
}

void WebViewPopup::LoadUrl(std::string url) {
    _url = std::move(url);
    const bool isOpen = OtherPrograms::Open(_url);
    _status->SetText(isOpen ? "The page is open in your browser. Come back when you are done."
                            : "This page could not be opened.");
    _reopenButton->gameObject().SetActive(isOpen);
    _onShowFinished.Publish();
}

Task<WebViewMessage> WebViewPopup::CloseTask() {
    // Copied into the coroutine, so that the wait does not depend on a member of the popup, whose
    // destruction is itself one of the ways to complete it.
    const Completion<WebViewMessage> result = _taskSource;
    co_return co_await result;
}

} // namespace Zav
