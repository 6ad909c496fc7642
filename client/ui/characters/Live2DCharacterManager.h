#pragma once
#include "client/ui/characters/Live2DCharacterController.h"

namespace Zarodor::Addons::Live2D {

/// A stage for animated characters: creates them from their model templates and keeps them by name. Their displays
/// become children of its object.
class Live2DCharacterManager final : public Component {
  public:
    /// Returns the hidden character. Null when the name is taken, there is no such model, or the token was cancelled.
    Task<Ptr<Live2DCharacterController>> CreateCharacterAsync(std::string characterName, std::string modelName,
                                                              std::string voiceCueSheet,
                                                              CancellationToken cancellationToken = {});

    /// Null when there is none.
    Ptr<Live2DCharacterController> GetCharacter(const std::string& name) const;
    /// The first visible character at this x position; null when there is none.
    Ptr<Live2DCharacterController> GetCharacterFromPosition(float positionX) const;
    std::vector<Ptr<Live2DCharacterController>> CharacterControllers() const;

    /// These fade out and destroy. If the fade is cancelled (see `HideAsync`), the character keeps its name.
    Task<> RemoveCharacterAsync(std::string name, float fadeTime);
    Task<> RemoveAllCharactersAsync(float fadeTime, CancellationToken cancellationToken = {});

    float CanvasWidth() const { return CanvasSize().x; }
    float CanvasHeight() const { return CanvasSize().y; }
    /// The height at which characters normally stand.
    float CharacterDisplayPositionY() const { return _characterDisplayBase->rect().AnchoredPosition().y; }

    void OnEnable() override { ActivateOwnContainer(true); }
    void OnDisable() override { ActivateOwnContainer(false); }

    FIELDS(optional(_characterModelContainer), copied(_characterDisplayBase), optional(_canvasRectTransform))

  private:
    Vector2 CanvasSize() const;
    Transform& ModelContainer();
    void ActivateOwnContainer(bool isActive);
    void ForgetDestroyed();

    /// The parent of the models and their cameras, which must not be scaled by a canvas. If null, the manager creates
    /// it.
    Ptr<Transform> _characterModelContainer;
    Ptr<RawImage> _characterDisplayBase;
    Ptr<RectTransform> _canvasRectTransform; ///< null for the manager's own rectangle

    bool _ownsContainer = false;
    std::vector<std::pair<std::string, Ptr<Live2DCharacterController>>> _characterControllerDic;
};

} // namespace Zarodor::Addons::Live2D
