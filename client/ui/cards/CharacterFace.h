#pragma once
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

namespace Zav {

/// Shows the character's face as used in stories.
inline Task<> BindCharacterFaceAsync(int characterId, Graphic& image, CancellationToken token = {}) {
    const std::string path = Format("adv/ondemand/chara_icon/adv_icon_{0:000}.png", characterId);
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(path), image, std::move(token));
}

} // namespace Zav
