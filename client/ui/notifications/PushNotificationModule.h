#pragma once
#include "client/ui/controls/LoopText.h"
#include "client/ui/lists/HorizontalSlidingView.h"
#include "client/ui/notifications/RemoteNotificationManager.h"
#include "engine/ui/controls/Button.h"
#include "framework/scene/IModule.h"

namespace Zav {

/// A push message. It is shown until its texts have scrolled through once, or until it is tapped.
class PushNotificationCell : public HorizontalSlidingCell<ZavRemoteNotification> {
  public:
    /// Removes characters that are missing in the font.
    void Initialize(const ZavRemoteNotification& message) override;

    MORE_FIELDS(HorizontalSlidingCellBase, _title, _message, _button)

  protected:
    Task<> WaitStandbyAnimationAsync(CancellationToken cancellationToken) override;

  private:
    Task<> WaitUntilReadAsync(CancellationToken token);

    Ptr<LoopText> _title, _message;
    Ptr<Button> _button;
};

class PushNotificationView : public HorizontalSlidingView<PushNotificationCell, ZavRemoteNotification> {};

/// The overlay for push messages, loaded by `RemoteNotificationManager`.
class PushNotificationModule : public Zarodor::Scene::ModuleBase {
  public:
    /// Completes when the banner has slid out.
    Task<> ShowNotificationAsync(ZavRemoteNotification message) { return _view->ShowAsync({std::move(message)}); }

    FIELDS(_view)

  private:
    Ptr<PushNotificationView> _view;
};

} // namespace Zav
