/*
 * Places pictures of characters and strong enemies on the board. The setter copies a prefab for
 * each one and waits for its picture before it goes on to the next, so the returned images are
 * complete and in the order of the input. Both kinds end in `ShowAsync`, which differs only in the
 * balloon.
 */
#include "client/scenes/sugoroku/board/SugorokuMapCharacterImage.h"

#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::SugorokuMapCharacterImage)
COMPONENT(Zav::SugorokuMapCharacterSetter)

namespace Zav {

Task<> SugorokuMapCharacterImage::ShowAsync(Task<std::shared_ptr<Texture>> picture, int gridId, bool isEnemy) {
    // Set before the wait, so the image can be matched to its block while the picture is still
    // loading.
    GridId = gridId;
    _talkBalloon->SetActive(!isEnemy);
    _strongEnemyBalloon->SetActive(isEnemy);
    co_await BindAsync(std::move(picture), *_characterImage);
    // The size comes from the texture, so this has to follow the binding.
    _characterImage->SetNativeSize();
    _animation->Play("Idle");
}

Task<> SugorokuMapCharacterImage::SetCharacterImageAsync(SugorokuMapCharacter characterData, int gridId) {
    // The chosen cloth wins. If no card has that id, the character's first card in the master list
    // decides, and without one the id is 0.
    const auto card = CardMaster::GetOrDefault(characterData.ClothId);
    const int clothId = card ? card->GetClothCardId() : GetDefaultClothId(characterData.CharacterId);
    return ShowAsync(LoadSDImageAsync(Card::SDPose::Normal, clothId, true), gridId, false);
}

int SugorokuMapCharacterImage::GetDefaultClothId(int characterId) {
    const auto card = CardMaster::FirstOrDefault([=](const auto& row) { return row->CharacterId == characterId; });
    return card ? card->GetClothCardId() : 0;
}

Task<> SugorokuMapCharacterImage::SetStrongEnemyImageAsync(int gridId) {
    return ShowAsync(TextureCache::Instance().GetOrLoadAsync(StrongEnemySDImagePath), gridId, true);
}

void SugorokuMapCharacterImage::SetLocate(const SugorokuMapLayoutMaster& block, Vector2 offset, bool isAnimation) {
    // A move still under way would go on pulling the image to its old target, even after a direct
    // placement.
    _move.Stop();
    const Vector2 target = block.GetMapPosition(offset);
    if (isAnimation)
        _move = LocalMoveTo(transform(), target, MoveDuration);
    else
        transform().SetLocalPosition(target);
}

SugorokuMapCharacterImage& SugorokuMapCharacterSetter::Create() {
    SugorokuMapCharacterImage& image = Copy(*_mapCharacterImagePrefab, _mapCharacterParent.Get());
    image.gameObject().SetActive(true);
    return image;
}

Task<SugorokuMapCharacterSetter::Images>
SugorokuMapCharacterSetter::SetMapCharacterAsync(OrderedMap<int, SugorokuMapCharacter> mapCharactersData) {
    Images images;
    for (const auto& [gridId, character] : mapCharactersData) {
        images.emplace_back(Create());
        co_await images.back()->SetCharacterImageAsync(character, gridId);
    }
    co_return images;
}

Task<SugorokuMapCharacterSetter::Images>
SugorokuMapCharacterSetter::SetMapStrongEnemyAsync(std::vector<int> gridIds, std::vector<int> clearGridIds) {
    Images images;
    for (const int gridId : gridIds) {
        // A defeated enemy gets no image, so the result can be shorter than `gridIds`; use
        // `GridId` and not the index to find a block's enemy.
        if (std::ranges::find(clearGridIds, gridId) != clearGridIds.end())
            continue;
        images.emplace_back(Create());
        co_await images.back()->SetStrongEnemyImageAsync(gridId);
    }
    co_return images;
}

} // namespace Zav
