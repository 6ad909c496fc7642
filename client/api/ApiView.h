#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/outgame/Information.h"

namespace Zav {

/// The UI of server calls. The game overrides it with popups and screens; this base is for unattended runs, where every
/// message counts as read and nothing is retried.
class ApiView : public Retained {
  public:
    static ApiView& Current();
    /// Null selects the silent view. Returns the previous one.
    static std::shared_ptr<ApiView> SetCurrent(std::shared_ptr<ApiView> view);

    /// Shows or hides the connecting indicator. Called every frame of a long call.
    virtual void ShowConnecting(bool /*isVisible*/) {}

    /// Tells the player why a call failed, unless that was shown when it failed. Completes when the message is closed.
    virtual Task<> ShowErrorAsync(int /*statusCode*/, std::string /*button*/ = "OK") { return Done(); }
    /// Completes when the player has closed it.
    virtual Task<> ShowMessageAsync(std::string /*message*/, std::string /*button*/) { return Done(); }
    virtual Task<> ShowMaintenanceAsync(std::string /*notice*/) { return Done(); }
    virtual Task<> ShowAnnouncementAsync(GenericPopupData /*announcement*/) { return Done(); }
    /// Downloads missing files and shows the progress. The base version shows nothing.
    virtual Task<> DownloadAsync(std::vector<Zarodor::AssetManagement::ResourceFile> files);
    /// Whether the popup is a message, which may tell why a call failed. Any other only happens to open.
    virtual bool IsMessage(const Ptr<Component>& /*popup*/) const { return true; }
    /// A message that is not about a failed call. Completes when the player has closed it.
    virtual Task<> ShowNoticeAsync(std::string /*message*/) { return Done(); }
    /// Returns true when the player agrees to go on after an error.
    virtual Task<bool> ConfirmAfterErrorAsync(std::string /*question*/) { return Done(false); }
    /// True to try again, false to return to the title.
    virtual Task<bool> AskToRetryAsync(std::string /*message*/) { return Done(false); }

    // Each of these destroys all popups and starts loading a screen, without waiting for it.
    virtual void ReturnToTitle() {}
    virtual void GoToSugorokuMapSelect() {}
};

} // namespace Zav
