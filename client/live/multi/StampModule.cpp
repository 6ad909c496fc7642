/*
 * Sends the stamps a player picks and shows those that arrive from the room at a random point of
 * their sender's area. The first initialization loads the picker and subscribes to the receiver;
 * later ones just exchange the areas. Sending starts a cool time, which LateUpdate counts down
 * before the picker's button works again.
 */
#include "client/live/multi/StampModule.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/live/multi/MultiConnectionHolderModule.h"
#include "client/ui/friends/Blocks.h"
#include "client/ui/stamps/StampSelectModule.h"
#include "engine/core/Random.h"

COMPONENT(Zav::StampModule)

namespace Zav {

Task<> StampModule::InitializeAsync(Ptr<MultiConnectionHolderModule> holder, std::vector<Ptr<RectTransform>> areas) {
    _displayAreas = std::move(areas);
    if (_stamps) // those that still show are at the places of the last screen
        for (const Ptr<Image>& stamp : _stamps->Buffers())
            if (stamp)
                stamp->gameObject().SetActive(false);
    if (_holder)
        co_return; // an earlier screen of the room has loaded the picker
    // Set before the wait, so that a second screen calling during the load returns above and does
    // not load another picker.
    _holder = holder;
    const auto stampSelect = co_await StampSelectModule::LoadAsync(false);
    // The module can be closed during the load. CloseAsync found no picker to unload then, so it
    // is done here.
    if (!IsAlive() || _isClose)
        co_return co_await SceneManager::UnloadModuleAsync(stampSelect);
    _stampSelect = stampSelect;
    _stamps.emplace(_stampViewBase);
    _holder->Receiver->OnReceiveStamp()
        .Subscribe([this](const auto& stamp) { Show(std::get<int64_t>(stamp), std::get<int>(stamp)); })
        .AddTo(*this);
    _stampSelect->Initialize(false);
    // MoveButton may have been called before the picker existed; the place it kept is applied now.
    if (_buttonPlace)
        _stampSelect->MoveButton(*_buttonPlace);
    _stampSelect->SetStateSlideCoolTime(true);
    _stampSelect->SetButtonInteractable(true);
    _stampSelect->OnSelected().Subscribe([this](const StampMaster::Row& stamp) { Send(stamp->Id); }).AddTo(*this);
}

RectTransform& StampModule::GetArea(const GameObject& cell) {
    const Transform* area = cell.transform().Find("StampArea");
    return area ? area->gameObject().rect() : cell.rect();
}

void StampModule::MoveButton(Ptr<Transform> place) {
    _buttonPlace = place;
    if (_stampSelect)
        _stampSelect->MoveButton(*place);
}

void StampModule::Show(int64_t userId, int stampId) {
    const int seat = _holder->GetUserIndex(userId);
    const auto stamp = StampMaster::GetOrDefault(stampId);
    // Unknown stamps, users without a seat or area here, and blocked users are dropped without a
    // sound. With 5 areas, seats 0 to 4 pass.
    if (!stamp || seat < 0 || size_t(seat) >= _displayAreas.size() || !_displayAreas[size_t(seat)] ||
        Blocks::IsBlocked(userId, BlockStatus::Communication))
        return;
    const RectTransform& area = *_displayAreas[size_t(seat)];
    const Rect rect = area.Rect();
    Image& image = _stamps->Get();
    // The world position goes in first and is read back as a local one, so the random offset is
    // added in the coordinates of the image's parent. A rect with x -50 and width 100 shifts the
    // stamp by -50 to 50.
    image.transform().SetPosition(area.Position());
    const Vector3 at = image.transform().LocalPosition();
    image.transform().SetLocalPosition({at.x + Random::Shared().Float(rect.x, rect.x + rect.width),
                                        at.y + Random::Shared().Float(rect.y, rect.y + rect.height), at.z});
    BindAsync(TextureCache::Instance().GetOrLoadAsync(stamp->GetTexturePath()), image, image.DestroyToken()).Forget();
    image.gameObject().SetActive(true);
    SoundPlayer::PlayStamp(*stamp);
}

void StampModule::Send(int stampId) {
    if (_isCoolTime || !_holder->Client)
        return;
    // Nothing is drawn here: an image appears when the receiver reports a stamp.
    SendToRoom(_holder->Client->SendStampAsync(stampId));
    _stampSelect->CloseWindow();
    _stampSelect->SetButtonInteractable(false);
    _isCoolTime = true;
    _sendWaitCoolTime = CoolTime;
}

void StampModule::FinishCoolTime() {
    _isCoolTime = false;
    if (_stampSelect)
        _stampSelect->SetButtonInteractable(true);
}

void StampModule::LateUpdate() {
    if (!_isCoolTime)
        return;
    _sendWaitCoolTime -= Time::Delta();
    if (_sendWaitCoolTime < 0)
        FinishCoolTime();
}

Task<> StampModule::CloseAsync() {
    // Set before the first wait, because an initialization that is still loading the picker checks
    // it afterwards.
    _isClose = true;
    Task<> closing = FadeModuleBase::CloseAsync();
    if (_stampSelect)
        co_await SceneManager::UnloadModuleAsync(_stampSelect);
    co_await closing;
}

} // namespace Zav
