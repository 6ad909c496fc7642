#pragma once
#include "client/ui/characters/Live2DCharacterController.h"

namespace Zarodor::Addons::Live2D {

/// A stage for animated characters: creates them from their model templates and keeps them by name. Their displays
/// become children of its object.
class Live2DCharacterManager final : public Component {
  public:
    /// Returns the character, hidden. Null when the name is taken, there is no such model, or it was cancelled.
    Task<Ptr<Live2DCharacterController>> CreateCharacterAsync(std::string characterName, std::string modelName,
                                                              std::string voiceCueSheet,
                                                              CancellationToken cancellationToken = {});

    /// Null when there is none.
    Ptr<Live2DCharacterController> GetCharacter(const std::string& name) const;
    /// The first character that is shown at this x; null when there is none.
    Ptr<Live2DCharacterController> GetCharacterFromPosition(float positionX) const;
    std::vector<Ptr<Live2DCharacterController>> CharacterControllers() const;

    /// Fade out and destroy. A character that survives this (see `HideAsync`) keeps its name.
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

    /// Holds the models and their cameras, and must not be scaled by a canvas. Without one, the manager makes its own.
    Ptr<Transform> _characterModelContainer;
    Ptr<RawImage> _characterDisplayBase;
    Ptr<RectTransform> _canvasRectTransform; ///< the manager's own rectangle when empty

    bool _ownsContainer = false;
    std::vector<std::pair<std::string, Ptr<Live2DCharacterController>>> _characterControllerDic;
};

} // namespace Zarodor::Addons::Live2D
