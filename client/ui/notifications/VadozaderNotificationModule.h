#pragma once
#include "client/data/account/PerLogin.h"
#include "client/ui/notifications/HeldBanners.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/scene/IModule.h"

#include <deque>

namespace Zav {

/// News about a ranking of the fan activity.
struct VadozaderNotificationData {
    std::string Title;
    int CharacterId = 0;
    std::string Content;
};

class VadozaderNotificationCell : public HeldBannerCell<VadozaderNotificationData> {
  public:
    void Initialize(const VadozaderNotificationData& data) override;

    MORE_FIELDS(HeldBannerCell<VadozaderNotificationData>, _faceIcon, _content)

  private:
    Ptr<RawImage> _faceIcon;
    Ptr<Label> _content;
};

class VadozaderNotificationView : public HorizontalSlidingView<VadozaderNotificationCell, VadozaderNotificationData> {
  public:
    using HorizontalSlidingView::ShowAsync;
    Task<> ShowAsync(VadozaderNotificationData data);

    MORE_FIELDS(ReusableList<VadozaderNotificationCell>, _title)

  private:
    Ptr<Label> _title; ///< shown and hidden through its parent
};

/// The banners about the rankings of the fan activity, shown one at a time above any screen. They wait for the banners
/// of completed missions.
class VadozaderNotificationModule : public Zarodor::Scene::ModuleBase {
  public:
    /// Queues notifications for the next `PlayAsync`.
    static void AddNotification(const std::vector<VadozaderNotificationData>& notifications);
    /// Completes when all have been shown, or at once when another call is showing them.
    static Task<> PlayAsync();
    /// Removes the notifications that have not been shown yet.
    static void ClearNotify() { _showQueue->clear(); }

    FIELDS(_view)

  private:
    Task<> ShowNextAsync();

    Ptr<VadozaderNotificationView> _view;

    static inline PerLogin<std::deque<VadozaderNotificationData>> _showQueue;
};

} // namespace Zav
