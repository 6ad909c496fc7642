#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

/// The title screen, where the game starts and where fatal errors return to.
class TitlePresenter : public FadeModuleBase {
  public:
    Task<> InitializeAsync() override;
    Task<> FinishOpenAsync() override;

    /// Logs in and brings everything that the game needs from its start.
    static Task<> EnterAsync();

    FIELDS(_startButton, _playerId, _appVersion)

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_title"); }

  private:
    Task<> StartGameAsync();
    /// Lets this device forget the account.
    static void DeleteAccountCallback();

    Ptr<Button> _startButton;
    Ptr<Label> _playerId;
    Ptr<Label> _appVersion;
};

} // namespace Zav
