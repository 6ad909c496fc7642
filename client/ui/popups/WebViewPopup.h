#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"

namespace Zav {

/// The URL with the game's own scheme by which a web page has returned to the game. Empty when the player closed the
/// page.
struct WebViewMessage {
    std::string RawMessage;
    std::string Path;                        ///< the part between the scheme and the query
    std::map<std::string, std::string> Args; ///< the query parameters, still percent-encoded
};

/// Shows a web page and waits until it returns to the game. On a desktop the page opens in the system's browser, and
/// the popup only explains that.
class WebViewPopup : public FullScreenPopupContentBase {
  public:
    static constexpr std::string_view URLScheme = "zanvo-en";

    Task<> ShowAsync(std::string url, bool withCloseButton = true, std::optional<float> lineShrinkLength = {});
    /// Without this overload, a literal would be converted to `bool`.
    Task<> ShowAsync(const char* url) { return ShowAsync(std::string(url)); }
    void LoadUrl(std::string url);

    /// Completes with the page's first message, or with an empty one when the popup is closed first.
    Task<WebViewMessage> CloseTask();
    /// Fires when the page was opened in the browser.
    const Stream<Unit>& OnShowFinished() const { return _onShowFinished; }

    void Awake() override;
    void OnDestroy() override { _taskSource.Set(WebViewMessage()); }

    FIELDS(_status, _reopenButton)

  private:
    using FullScreenPopupContentBase::ShowAsync;

    Ptr<Label> _status;
    Ptr<Button> _reopenButton;
    std::string _url;
    Completion<WebViewMessage> _taskSource;
    Subject<> _onShowFinished;
};

} // namespace Zav
