/*
 * Shows a 2D character as a body sprite and a face sprite, both found through table lookups.
 * InitializeAsync loads the body first, then the face, whose path and position depend on the body.
 * Highlighting and fading both colour the images through TintParts, which stops earlier tints
 * before it starts new ones.
 */
#include "framework/adv/characters/ADVViewCharacter.h"

#include "engine/ui/GraphicTweens.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/objects/NativeSprite.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/settings/ADVTable.h"

namespace Zarodor::ADV {

Task<> ADVViewCharacter::FadeAsync(FadeType fadeType, float duration) {
    // Ends a running tint and removes any dimming at once, so that the fade starts from the plain
    // colours.
    TintParts(Color::White, 0);
    return ADVViewObjectBase::FadeAsync(fadeType, duration);
}

Task<> ADVViewCharacter::ShakeAsync(float power, float duration, bool loop) {
    // A loop needs a positive duration; anything else becomes a single shake that can be awaited.
    if (!loop || duration <= 0)
        return ADVViewObjectBase::ShakeAsync(power, duration, false);
    // Minus one repeats without end, so the caller gets a finished task instead of one that would
    // never complete.
    StartShake(power, duration).SetLoops(-1);
    return Done();
}

std::string ADVViewCharacter::ImagePrefix() const { return ADVFolderPath::CharacterFolderPath + "adv_chara_"; }

Task<> ADVViewCharacter::InitializeAsync(ADVCharacterParam characterParam) {
    _characterName = characterParam.characterName;
    const auto characterId = ADVTable::Find(ADVTable::CharacterId(), _characterName);
    if (!characterId)
        co_return;

    // Character 7 with body 2 gives "007_02", and face 3 then makes the file name
    // adv_chara_007_02_03.png.
    const std::string bodyKey = Format("{0,0:D3}_{1,1:D2}", *characterId, characterParam.bodyId);
    auto body = co_await ADVAssetLoader::LoadAsync<Sprite>(ImagePrefix() + bodyKey + ".png");
    ShowNativeSprite(*_bodyImage, std::move(body));
    _bodyId = characterParam.bodyId;

    // The body is already replaced at this point, so an unknown face name throws with the new body
    // showing.
    const auto faceId = ADVTable::Find(ADVTable::FaceId(), characterParam.faceName);
    if (!faceId)
        throw Error("the face table has no " + characterParam.faceName);
    const auto face =
        co_await ADVAssetLoader::LoadAsync<Sprite>(ImagePrefix() + Format("{0}_{1,1:D2}", bodyKey, *faceId) + ".png");
    ShowNativeSprite(*_faceImage, face);
    // If no face sprite was loaded, the position and FaceName() keep their former values.
    if (face) {
        _faceImage->rect().SetAnchoredPosition(
            ADVTable::Find(ADVTable::CharacterFacePosition(), bodyKey).value_or(Vector2()));
        _faceName = characterParam.faceName;
    }
}

void ADVViewCharacter::SetSpeackerBrightness(const std::string& characterName) {
    constexpr Color Dimmed{0.5f, 0.5f, 0.5f, 1};
    constexpr float Duration = 0.2f;
    const bool isLit = characterName.empty() || characterName == _characterName;
    // Later siblings are drawn on top. With an empty name every character is lit and moves to the
    // front in turn.
    if (isLit)
        transform().SetAsLastSibling();
    TintParts(isLit ? Color::White : Dimmed, ScaleByViewSpeed(Duration));
}

void ADVViewCharacter::TintParts(Color color, float duration) {
    // Without the stop, an old tint would go on writing its colour against the new one.
    for (Tween& tint : std::exchange(_tints, {}))
        tint.Stop();
    for (const auto& part : _partsList) {
        if (duration > 0)
            _tints.push_back(ColorTo(*part, color, duration));
        else
            part->SetColor(color);
    }
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVViewCharacter)
