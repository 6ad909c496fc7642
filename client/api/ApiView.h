#pragma once
#include "client/Namespace.h"
#include "engine/core/Task.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "shared/outgame/Information.h"

namespace Zav {

/// What the player sees of the calls to the server. The application shell gives it its popups and screens; this one is
/// for programs in front of which nobody sits: every message counts as read, and nothing is tried again.
class ApiView : public Retained {
  public:
    static ApiView& Current();
    /// Null for the silent one.
    /// Returns the view that was current before.
    static std::shared_ptr<ApiView> SetCurrent(std::shared_ptr<ApiView> view);

    /// The sign that the game waits for the server. Called in every frame of a longer call.
    virtual void ShowConnecting(bool /*isVisible*/) {}

    /// Ends when the player has closed it.
    virtual Task<> ShowMessageAsync(std::string /*message*/, std::string /*button*/) { return Done(); }
    virtual Task<> ShowMaintenanceAsync(std::string /*notice*/) { return Done(); }
    virtual Task<> ShowAnnouncementAsync(GenericPopupData /*announcement*/) { return Done(); }
    /// Downloads files that the game lacks, and shows how far it is. This one shows nothing.
    virtual Task<> DownloadAsync(std::vector<Zarodor::AssetManagement::ResourceFile> files);
    /// A message that is not about a failed call. Ends when the player has closed it.
    virtual Task<> ShowNoticeAsync(std::string /*message*/) { return Done(); }
    /// Returns true when the player agrees to go on after an error.
    virtual Task<bool> ConfirmAfterErrorAsync(std::string /*question*/) { return Done(false); }
    /// True to try again, false to return to the title.
    virtual Task<bool> AskToRetryAsync(std::string /*message*/) { return Done(false); }

    // Each of these destroys all popups and begins to load a screen. None waits for it.
    virtual void ReturnToTitle() {}
    virtual void GoToSugorokuMapSelect() {}
};

} // namespace Zav
