/*
 * Creates flat story characters, fades, moves and scales them, and pops up their emote icons. The
 * manager instantiates a loaded template, initializes its controller and keeps it inactive under
 * its name until it is shown. Fades and emotes use separate token sources: a new request outdates
 * the earlier one of its kind, which checks its token after waiting and then leaves the object
 * alone. Removal is a hide that ends by destroying the object; its entry stays in the manager as a
 * null pointer.
 */
#include "client/scenes/story/player/ImageCharacters.h"

#include "client/scenes/story/player/ADVCommandParameterDictionary.h"
#include "engine/scene/Template.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/adv/ADVAssetLoader.h"
#include "framework/adv/objects/ADVViewObjectBase.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::ImageCharacterController)
COMPONENT(Zav::ImageCharacterManager)

namespace Zav {
namespace {

// The direction doesn't matter: -300 units at 600 per second take 0.5 seconds. A speed of 0 or
// less gives 0, which also avoids the division.
float DurationOf(float distance, float speed) { return speed > 0 ? std::abs(distance) / speed : 0; }

} // namespace

void ImageCharacterController::Initialize() {
    // Has to run before PlayAnimation, which finds clips only through this map. If two clips share
    // a name, the later one wins.
    for (const auto& clip : _motions)
        _motionDic[std::string(clip->Name())] = clip;
}

Task<> ImageCharacterController::ShowAsync(float fadeTime) {
    gameObject().SetActive(true);
    // Starting from transparent makes the fade last the whole `fadeTime`. Without a fade time the
    // alpha is left for FadeAsync to set.
    if (_charaImage && fadeTime > 0)
        _charaImage->SetAlpha(0);
    co_await FadeAsync(FadeDirection::In, fadeTime);
}

Task<> ImageCharacterController::HideAsync(float fadeTime, bool destroyAfterHiding,
                                           CancellationToken cancellationToken) {
    // A cancelled token skips only a timed hide; with a time of 0 the character still goes at
    // once. The token is not looked at again once the fade has begun.
    if (fadeTime > 0 && cancellationToken.IsCanceled())
        co_return;
    // False means that a newer show or hide owns the character now, so it must be neither
    // destroyed nor deactivated here.
    if (!co_await FadeAsync(FadeDirection::Out, fadeTime))
        co_return;
    if (destroyAfterHiding)
        gameObject().Destroy();
    else
        gameObject().SetActive(false);
}

Task<bool> ImageCharacterController::FadeAsync(FadeDirection direction, float fadeTime) {
    const CancellationToken token = _fadeCancellationTokenSource.Token();
    _fade.Stop();
    if (_charaImage) {
        const float target = direction == FadeDirection::In ? 1 : 0;
        // A partly faded image needs only part of the time: from alpha 0.25 to 1 with a `fadeTime`
        // of 2, this gives 0.75 * 2 = 1.5 seconds.
        const float duration = fadeTime * std::abs(target - _charaImage->Color().a);
        _fade = FadeTo(*_charaImage, target, duration).SetEase(Ease::Linear);
        co_await RunTweenAsync(_fade, duration);
    }
    co_return !token.IsCanceled();
}

Task<> ImageCharacterController::MoveToAsync(float targetX, float speed, Ease ease) {
    const float duration = DurationOf(targetX - PositionX(), speed);
    return RunTweenAsync(AnchoredMoveToX(rect(), targetX, duration).SetEase(ease), duration);
}

Task<> ImageCharacterController::ScaleToAsync(float targetScale, float speed, Ease ease) {
    // The x scale stands for all axes. From 1 to 1.5 at a speed of 0.25 takes 2 seconds.
    const float duration = DurationOf(targetScale - rect().LocalScale().x, speed);
    return RunTweenAsync(ScaleTo(rect(), targetScale, duration).SetEase(ease), duration);
}

void ImageCharacterController::PlayAnimation(const std::string& motionName, bool /*returnToDefault*/) {
    if (const auto found = _motionDic.find(motionName); found != _motionDic.end()) {
        _animator->GetState(found->second); // adds the clip on its first use
        _animator->Play(motionName);
    }
}

Task<bool> ImageCharacterController::ShowEmoteAsync(std::string imgPath, std::string position, float popScale,
                                                    float animTime) {
    // Taken before anything else, so that an older request still loading its icon gives up instead
    // of replacing this one.
    const CancellationToken token = _emoteIconCTS.Token();
    if (!_emoteIcon)
        co_return false;
    _emoteIcon->rect().SetAnchoredPosition(ADVCommandParameterDictionary::GetEmoteIconPosition(position));
    // Repeating the same icon skips the load. The path is stored only after its sprite is set, so
    // a failed or overtaken load can't make it disagree with the icon in place.
    if (_loadedImgPath != imgPath) {
        auto sprite = co_await ADVAssetLoader::LoadAsync<Sprite>(imgPath);
        if (!sprite || token.IsCanceled())
            co_return false;
        _emoteIcon->SetSprite(std::move(sprite));
        _emoteIcon->SetNativeSize();
        _loadedImgPath = imgPath;
    }
    // A hide may still be fading the icon and an earlier pop still scaling it; either would fight
    // the values set below.
    _emoteFade.Stop();
    _emotePop.Stop();
    _emoteIcon->SetAlpha(1);
    _emoteIcon->SetEnabled(true);
    _emoteIcon->rect().SetLocalScale({0.01f, 0.01f, 0.01f});
    _emotePop = ScaleTo(_emoteIcon->rect(), popScale, animTime).SetEase(Ease::OutBack);
    co_await _emotePop.Wait();
    // With a `popScale` of 1.2 and an `animTime` of 0.2, the icon grows to 1.2 in 0.2 seconds and
    // settles to 1 in another 0.1. The settling is not awaited, and the result is true even if a
    // newer request came during the pop, since the icon did appear.
    if (!token.IsCanceled())
        _emotePop = ScaleTo(_emoteIcon->rect(), 1, animTime / 2).SetEase(Ease::OutBack);
    co_return true;
}

Task<> ImageCharacterController::HideEmoteAsync(float fadeTime) {
    const CancellationToken token = _emoteIconCTS.Token();
    if (!_emoteIcon)
        co_return;
    const float duration = _emoteIcon->Color().a * fadeTime;
    _emoteFade.Stop();
    _emoteFade = FadeTo(*_emoteIcon, 0, duration).SetEase(Ease::Linear);
    co_await RunTweenAsync(_emoteFade, duration);
    // A newer show has enabled the icon again, so only the latest request may disable it. The
    // sprite and its path are kept for the next show.
    if (!token.IsCanceled())
        _emoteIcon->SetEnabled(false);
}

Task<> ImageCharacterManager::CreateCharacterAsync(std::string characterName, std::string templateName,
                                                   CancellationToken cancellationToken) {
    if (GetCharacter(characterName))
        co_return;
    const auto figure = co_await ADVAssetLoader::LoadAsync<Template>(templateName);
    // The name is tested again because two creations of the same character can wait for the
    // template together. The first to resume takes the name, and the second must not overwrite it.
    if (!figure || cancellationToken.IsCanceled() || !IsAlive() || GetCharacter(characterName))
        co_return;
    auto& character = figure->Instantiate<ImageCharacterController>(&transform());
    character.Initialize();
    character.gameObject().SetActive(false);
    // Assignment also replaces the null pointer that a removed character left, so its name can be
    // used again.
    _imageCharacterControllerDic[characterName] = character;
}

Ptr<ImageCharacterController> ImageCharacterManager::GetCharacter(const std::string& name) const {
    return Zarodor::Extensions::GetOrDefault(_imageCharacterControllerDic, name);
}

Ptr<ImageCharacterController> ImageCharacterManager::GetCharacterFromPosition(float positionX) const {
    // Hidden characters keep their position, so they are skipped here to leave the place free for
    // a visible one.
    for (const auto& character : CharacterControllers())
        if (character->gameObject().IsActive() && Approximately(character->PositionX(), positionX))
            return character;
    return nullptr;
}

std::vector<Ptr<ImageCharacterController>> ImageCharacterManager::CharacterControllers() const {
    // Callers get a separate list without destroyed characters, so they can dereference the
    // pointers and start removals while looping.
    std::vector<Ptr<ImageCharacterController>> characters;
    for (const auto& [name, character] : _imageCharacterControllerDic)
        if (character)
            characters.push_back(character);
    return characters;
}

Task<> ImageCharacterManager::RemoveCharacterAsync(std::string name, float fadeTime) {
    const auto character = GetCharacter(name);
    return character ? character->HideAsync(fadeTime, true) : Done();
}

Task<> ImageCharacterManager::RemoveAllCharactersAsync(float fadeTime, CancellationToken cancellationToken) {
    std::vector<Task<>> fades;
    for (const auto& character : CharacterControllers())
        fades.push_back(character->HideAsync(fadeTime, true, cancellationToken));
    return WhenAll(std::move(fades));
}

} // namespace Zav
