#pragma once
#include "client/data/GameText.h"
#include "engine/core/Task.h"
#include "shared/masters/TutorialMasters.h"

namespace Zav {

struct LiveStartInfo;

/// Short messages and questions: `if (co_await Popup().ShowOkCancelPopupAsync("Leave?"))`. Each call completes when its
/// popup has closed.
class Popup {
  public:
    explicit Popup(GameText title = DefinedGameTextType::Confirm) : _title(std::move(title)) {}
    /// For a question before something is deleted or discarded for good. The last button is red.
    static Popup ForDeletion(GameText title = DefinedGameTextType::Confirm);

    /// `contentWidth` overrides the usual width of the text.
    Task<> ShowOkPopupAsync(GameText message, GameText buttonText = "OK", float contentWidth = 0) const;
    /// Returns true for OK.
    Task<bool> ShowOkCancelPopupAsync(GameText message, GameText cancelButtonText = "Cancel",
                                      GameText okButtonText = "OK",
                                      TutorialButtonType tutorialButtonType = TutorialButtonType::None,
                                      int tutorialButtonNum = -1) const;
    /// Asks whether to go on with what has failed or was paused. Only its own button gives up. The back key goes on,
    /// and so does a question that closes with its screen: a room that begins its song closes all popups, and the
    /// player stays in it.
    Task<bool> AskToGoOnAsync(GameText message, GameText giveUpButtonText,
                              GameText goOnButtonText = DefinedGameTextType::Retry) const;
    /// Returns the index of the pressed button. The last button is highlighted.
    Task<int> ShowPopupAsync(GameText message, std::vector<std::string> buttonTexts) const;
    /// Asks whether the player really wants to leave the live, and names what that costs in its mode.
    static Task<bool> ConfirmLiveRetireAsync(const LiveStartInfo* startInfo = nullptr);
    /// Shows the message for a server status code.
    Task<> ShowApiErrorPopupAsync(int statusCode, GameText buttonText = "OK") const;

  private:
    GameText _title;
    bool _isForDeletion = false;
};

} // namespace Zav
