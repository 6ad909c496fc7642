#pragma once
#include "client/scenes/story/player/StoryNames.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// A flat character on the story stage, with an emote icon. A new fade replaces a running one.
class ImageCharacterController final : public Component {
  public:
    enum class FadeDirection { In, Out };

    void Initialize();
    RectTransform& rect() const { return gameObject().rect(); }
    Ptr<Image> EmoteIcon() const { return _emoteIcon; }
    float PositionX() const { return rect().AnchoredPosition().x; }
    float PositionY() const { return rect().AnchoredPosition().y; }
    void SetPositionX(float x) { rect().SetAnchoredPosition({x, PositionY()}); }
    void SetPositionY(float y) { rect().SetAnchoredPosition({PositionX(), y}); }

    Task<> ShowAsync(float fadeTime);
    /// The character stays visible if a later fade takes over.
    Task<> HideAsync(float fadeTime, bool destroyAfterHiding, CancellationToken cancellationToken = {});
    /// Returns false when a later fade took over. `fadeTime` is the duration of a complete fade.
    Task<bool> FadeAsync(FadeDirection direction, float fadeTime);
    /// Speeds are in units per second; at 0 the change applies at once.
    Task<> MoveToAsync(float targetX, float speed, Ease ease);
    Task<> ScaleToAsync(float targetScale, float speed, Ease ease);
    /// An unknown name is ignored.
    void PlayAnimation(const std::string& motionName, bool returnToDefault);

    /// Shows an icon beside the character with a pop animation. Returns whether it was shown.
    Task<bool> ShowEmoteAsync(std::string imgPath, std::string position, float popScale, float animTime);
    Task<> HideEmoteAsync(float fadeTime);

    FIELDS(_motions, optional(_charaImage), own(_animator), optional(_emoteIcon))

  private:
    std::vector<std::shared_ptr<Clip>> _motions;
    Ptr<Image> _charaImage, _emoteIcon;
    Ptr<Animation> _animator;

    std::map<std::string, std::shared_ptr<Clip>, std::less<>> _motionDic;
    Zarodor::AutoCancellationTokenSource _fadeCancellationTokenSource{*this}, _emoteIconCTS{*this};
    Tween _fade, _emotePop, _emoteFade;
    std::string _loadedImgPath;
};

/// The flat characters of a story, by name.
class ImageCharacterManager final : public Component {
  public:
    /// Creates a hidden character. Does nothing when the name is taken or there is no such template.
    Task<> CreateCharacterAsync(std::string characterName, std::string templateName,
                                CancellationToken cancellationToken = {});
    Ptr<ImageCharacterController> GetCharacter(const std::string& name) const;
    /// The first visible character at this x position; null when there is none.
    Ptr<ImageCharacterController> GetCharacterFromPosition(float positionX) const;
    std::vector<Ptr<ImageCharacterController>> CharacterControllers() const;
    Task<> RemoveCharacterAsync(std::string name, float fadeTime);
    Task<> RemoveAllCharactersAsync(float fadeTime, CancellationToken cancellationToken = {});

    float CanvasWidth() const { return gameObject().rect().Size().x; }
    float CanvasHeight() const { return gameObject().rect().Size().y; }
    float CharacterDisplayPositionY() const { return 0.5f; }

  private:
    /// Destroyed characters remain as null pointers.
    OrderedMap<std::string, Ptr<ImageCharacterController>> _imageCharacterControllerDic;
};

} // namespace Zav
