#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// Says what a move has caused, one message after the other, at the text speed of stories.
class EventGrowthMapMessageView : public Component {
  public:
    void Initialize();
    /// Completes a moment after the text is fully shown.
    Task<> ShowMessageAsync(std::string text);
    /// Completes a text that is being typed.
    void ShowAllTexts();
    /// Completes when the window is gone.
    Task<> HideMessageWindowAsync(CancellationToken token = {});

    bool IsMessagePlaying() const { return _messageTween.IsPlaying(); }
    /// A tap anywhere while there is a message.
    const Event<>& OnTapScreen() const { return _buttonScreen->OnClick(); }

    FIELDS(_message, _buttonScreen)

  private:
    Transform& Window() const { return *_message->transform().Parent(); }

    Ptr<Label> _message;
    Ptr<Button> _buttonScreen; ///< covers the screen
    Tween _messageTween;
    Zarodor::AutoCancellationTokenSource _messageCanceller{*this};
};

} // namespace Zav
