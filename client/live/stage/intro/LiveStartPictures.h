#pragma once
#include "client/app/textures/TextureCache.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {

ENUM(LiveStartPicture, Chara, Name)

/// Loads a character's portrait or name plate for live introductions. Yields null when there is none.
inline Task<std::shared_ptr<Texture>> LoadLiveStartPictureAsync(const CharacterMaster& character,
                                                                LiveStartPicture kind) {
    return TextureCache::Instance().GetOrLoadAsync(Format("LiveStartCutin/{0:00}/LiveStart{1}{2:000}.png",
                                                          character.LatestUnit()->Id, ToText(kind),
                                                          character.CharacterId()));
}

} // namespace Zav
