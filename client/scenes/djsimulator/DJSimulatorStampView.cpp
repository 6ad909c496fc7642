/*
 * Each stamp picked in the window takes an image from _stamps, moves it to a random place and
 * plays its sound; the picture loads meanwhile, as nothing waits for it.
 */
#include "client/scenes/djsimulator/DJSimulatorStampView.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/stamps/StampSelectModule.h"
#include "engine/core/Random.h"

COMPONENT(Zav::DJSimulatorStampView)

namespace Zav {

void DJSimulatorStampView::Initialize() {
    _stamps.emplace(_stampViewBase);
    _stampSelectWindow->Initialize();
    _stampSelectWindow->OnSelected()
        .Subscribe([this](const StampMaster::Row& stamp) {
            Image& image = _stamps->Get();
            // Used as both anchors, so they meet in one point: {0.5, 0.5} is the middle of the
            // parent.
            const Vector2 place = {Random::Shared().Float(), Random::Shared().Float()};
            image.rect().SetAnchors(place, place);
            BindAsync(TextureCache::Instance().GetOrLoadAsync(stamp->GetTexturePath()), image).Forget();
            image.gameObject().SetActive(true);
            SoundPlayer::PlayStamp(*stamp);
        })
        .AddTo(*this);
}

} // namespace Zav
