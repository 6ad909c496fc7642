/*
 * Shows queued character notifications one at a time, after the mission banners. `AddNotification`
 * only fills the queue; `PlayAsync` has to be called to show it. `ShowNextAsync` takes one entry,
 * and puts it back if its banner was cut off before it was read.
 */
#include "client/ui/notifications/VadozaderNotificationModule.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/notifications/BannerLoop.h"
#include "client/ui/notifications/HeldBanners.h"
#include "client/ui/notifications/MissionCompletedModule.h"
#include "framework/adv/settings/ADVFolderPath.h"

COMPONENT(Zav::VadozaderNotificationCell)
COMPONENT(Zav::VadozaderNotificationView)
COMPONENT(Zav::VadozaderNotificationModule)

namespace Zav {

void VadozaderNotificationCell::Initialize(const VadozaderNotificationData& data) {
    gameObject().SetActive(true);
    const std::string path = Zarodor::ADV::ADVFolderPath::GetCharacterIconPath(data.CharacterId);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_faceIcon).Forget();
    _content->SetText(data.Content);
}

Task<> VadozaderNotificationView::ShowAsync(VadozaderNotificationData data) {
    const Ptr<GameObject> heading = _title->transform().Parent()->gameObject();
    // Must come before `data` is moved into the vector below.
    _title->SetText(data.Title);
    heading->SetActive(true);
    co_await ShowAsync(std::vector{std::move(data)});
    // The heading may have been destroyed while the banner was shown.
    if (heading)
        heading->SetActive(false);
}

void VadozaderNotificationModule::AddNotification(const std::vector<VadozaderNotificationData>& notifications) {
    _showQueue->insert(_showQueue->end(), notifications.begin(), notifications.end());
}

Task<> VadozaderNotificationModule::PlayAsync() {
    return BannerLoop<VadozaderNotificationModule>::RunAsync([] { return !_showQueue->empty(); },
                                                             &VadozaderNotificationModule::ShowNextAsync);
}

Task<> VadozaderNotificationModule::ShowNextAsync() {
    // The queue may be cleared during either wait.
    if (!MissionCompletedModule::IsDisplayed())
        co_return co_await Until(&MissionCompletedModule::IsDisplayed, DestroyToken());
    if (co_await WaitWhileBannersAreHeldBackAsync(DestroyToken()))
        co_return;
    // Kept as a local and passed on as a copy, so it is still intact if it has to return to the
    // front of the queue.
    const VadozaderNotificationData next = std::move(_showQueue->front());
    _showQueue->pop_front();
    co_await _view->ShowAsync(next);
    if (!_view->Cells().front()->WasRead())
        _showQueue->push_front(next);
}

} // namespace Zav
