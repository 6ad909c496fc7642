/*
 * Loads a character's icon by id and puts it on the image, which keeps its former sprite until the
 * load is done.
 */
#include "framework/adv/characters/ADVViewCharacterIcon.h"

#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/objects/NativeSprite.h"
#include "framework/adv/settings/ADVFolderPath.h"

namespace Zarodor::ADV {

Task<> ADVViewCharacterIcon::InitializeAsync(int characterId) {
    auto sprite = co_await ADVAssetLoader::LoadAsync<Sprite>(ADVFolderPath::GetCharacterIconPath(characterId));
    ShowNativeSprite(*_image, std::move(sprite));
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVViewCharacterIcon)
