#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"

namespace Zav {

/// The address in the game's own scheme with which a web page handed control back. Empty when the player left instead.
struct WebViewMessage {
    std::string RawMessage;
    std::string Path;                        ///< between the scheme and the query
    std::map<std::string, std::string> Args; ///< the query's values, still percent-encoded
};

/// Shows a web page and waits for it to return to the game. On a desktop the page opens in the system's browser, and
/// the popup only says so.
class WebViewPopup : public FullScreenPopupContentBase {
  public:
    static constexpr std::string_view URLScheme = "zanvo-en";

    Task<> ShowAsync(std::string url, bool withCloseButton = true, std::optional<float> lineShrinkLength = {});
    /// Takes precedence over the conversion of a literal to `bool`.
    Task<> ShowAsync(const char* url) { return ShowAsync(std::string(url)); }
    void LoadUrl(std::string url);

    /// Completes with the page's first message, or with an empty one when the popup is closed before that.
    Task<WebViewMessage> CloseTask();
    /// The page was handed to the browser.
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
