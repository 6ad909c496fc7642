/*
 * Connects code that knows only the ApiView interface, such as the login and the local error
 * popup, with the game's screens. GlobalInitializer installs one shared instance, which is reached
 * through ApiView::Current().
 */
#pragma once
#include "client/api/ApiView.h"

namespace Zav {

/// Shows the state and errors of server calls with the game's popups and screens.
class GameApiView final : public ApiView {
  public:
    void ShowConnecting(bool isVisible) override;
    Task<> ShowErrorAsync(int statusCode, std::string button) override;
    Task<> ShowMessageAsync(std::string message, std::string button) override;
    Task<> ShowMaintenanceAsync(std::string notice) override;
    Task<> ShowAnnouncementAsync(GenericPopupData announcement) override;
    Task<> DownloadAsync(std::vector<Zarodor::AssetManagement::ResourceFile> files) override;
    bool IsMessage(const Ptr<Component>& popup) const override;
    Task<> ShowNoticeAsync(std::string message) override;
    // The login creates a new account only after true; on false it throws.
    Task<bool> ConfirmAfterErrorAsync(std::string question) override;
    Task<bool> AskToRetryAsync(std::string message) override;
    void ReturnToTitle() override;
    void GoToSugorokuMapSelect() override;
};

} // namespace Zav
