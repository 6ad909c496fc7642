/*
 * Loads all pose sprites of a costume at once, so that later pose changes only swap the image.
 */
#include "client/ui/characters/SDCharacter.h"

#include "client/app/textures/CardTextures.h"
#include "engine/core/Random.h"

COMPONENT(Zav::SDCharacter)

namespace Zav {

Task<> SDCharacter::LoadAsync(int clothId, Card::SDPose pose, CancellationToken cancelToken) {
    // A newer call cancels this token, so a slow older load cannot replace the newer sprites.
    const CancellationToken superseded = _loadCanceller.Token();
    _mapCharacter->gameObject().SetActive(false);
    // With an empty list, a pose change during the load cannot bring back the old costume.
    _sprites.clear();
    auto sprites = co_await LoadSDSpriteAllAsync(clothId, false);
    if (cancelToken.IsCanceled() || superseded.IsCanceled())
        co_return;
    _sprites = std::move(sprites);
    ChangePose(pose);
}

void SDCharacter::ChangePose(Card::SDPose pose) {
    if (size_t(pose) >= _sprites.size() || !_sprites[size_t(pose)])
        return;
    _mapCharacter->SetSprite(_sprites[size_t(pose)]);
    _mapCharacter->SetNativeSize();
    _mapCharacter->gameObject().SetActive(true);
}

void SDCharacter::PlayIdle() {
    _animation->Stop();
    _animation->Play("Idle");
    _animation->GetState("Idle")->SetNormalizedTime(Random::Shared().Float());
}

} // namespace Zav
