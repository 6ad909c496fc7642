/*
 * Builds each character from two parts: a model below the container, and a copy of the base
 * display below the manager, which shows the model's picture. Characters are kept by name in a
 * list whose pointers become null when a character is destroyed, so lookups skip such entries and
 * the removals delete them. A container that the manager created itself follows the manager's
 * active state and is destroyed with it.
 */
#include "client/ui/characters/Live2DCharacterManager.h"

#include "client/ui/characters/Live2DAssetLoader.h"
#include "engine/scene/Template.h"
#include "framework/extensions/TransformExtensions.h"

COMPONENT(Zarodor::Addons::Live2D::Live2DCharacterManager)

namespace Zarodor::Addons::Live2D {

Task<Ptr<Live2DCharacterController>> Live2DCharacterManager::CreateCharacterAsync(std::string characterName,
                                                                                  std::string modelName,
                                                                                  std::string voiceCueSheet,
                                                                                  CancellationToken cancellationToken) {
    // Only a living character blocks its name. An empty name is never found, so it does not count
    // as taken.
    if (GetCharacter(characterName))
        co_return nullptr;
    // Taken before the wait, because the manager may be destroyed while the template loads. The
    // check after the wait must stay ahead of any use of its members.
    const CancellationToken destroyed = DestroyToken();
    const auto modelTemplate = co_await Live2DAssetLoader::LoadAsync<Template>(modelName);
    if (!modelTemplate || cancellationToken.IsCanceled() || destroyed.IsCanceled())
        co_return nullptr;

    GameObject& model = modelTemplate->Instantiate(&ModelContainer());
    const auto controller = model.GetComponent<Live2DCharacterController>();
    if (!controller) {
        model.Destroy();
        throw Error("the template \"" + modelName + "\" is not a character model");
    }
    model.SetName(modelName);
    model.SetActive(false);
    Extensions::SetLayerRecursively(model, Live2DCharacterCrossFader::LayerName);
    controller->Initialize(voiceCueSheet);

    RawImage& display = Copy(*_characterDisplayBase, &transform());
    controller->CrossFader->CreateRenderTexture(display, ModelContainer());
    // Made transparent before it is activated, so that the display does not flash up before the
    // first fade.
    display.SetAlpha(0);
    display.gameObject().SetActive(true);

    // If several characters were loaded concurrently under the same name, the last one keeps it.
    std::erase_if(_characterControllerDic, [&](auto& entry) { return entry.first == characterName; });
    _characterControllerDic.emplace_back(std::move(characterName), controller);
    co_return controller;
}

Ptr<Live2DCharacterController> Live2DCharacterManager::GetCharacter(const std::string& name) const {
    for (const auto& [key, controller] : _characterControllerDic)
        if (controller && !name.empty() && key == name)
            return controller;
    return nullptr;
}

// New entries go to the end of the list, so of several matches the one that was added earliest is
// returned.
Ptr<Live2DCharacterController> Live2DCharacterManager::GetCharacterFromPosition(float positionX) const {
    for (const auto& controller : CharacterControllers())
        if (controller->gameObject().IsActive() && Approximately(controller->PositionX(), positionX))
            return controller;
    return nullptr;
}

std::vector<Ptr<Live2DCharacterController>> Live2DCharacterManager::CharacterControllers() const {
    std::vector<Ptr<Live2DCharacterController>> controllers;
    for (const auto& [name, controller] : _characterControllerDic)
        if (controller)
            controllers.push_back(controller);
    return controllers;
}

Task<> Live2DCharacterManager::RemoveCharacterAsync(std::string name, float fadeTime) {
    if (const auto controller = GetCharacter(name))
        co_await controller->HideAsync(fadeTime, true);
    ForgetDestroyed();
}

// The fades are awaited together, so removing several characters takes about as long as removing
// one. A character that survives a cancelled fade still has a valid pointer, and so keeps its
// entry.
Task<> Live2DCharacterManager::RemoveAllCharactersAsync(float fadeTime, CancellationToken cancellationToken) {
    std::vector<Task<>> hides;
    for (const auto& controller : CharacterControllers())
        hides.push_back(controller->HideAsync(fadeTime, true, cancellationToken));
    co_await WhenAll(std::move(hides));
    ForgetDestroyed();
}

void Live2DCharacterManager::ForgetDestroyed() {
    std::erase_if(_characterControllerDic, [](auto& entry) { return !entry.second; });
}

Vector2 Live2DCharacterManager::CanvasSize() const {
    return (_canvasRectTransform ? *_canvasRectTransform : gameObject().rect()).Size();
}

Transform& Live2DCharacterManager::ModelContainer() {
    if (!_characterModelContainer) {
        const Ptr<GameObject> container = GameObject::Create(Name() + "_Models");
        container->Survive(); // it is destroyed with the manager instead of with the scene
        // The manager may have been enabled or disabled before the container existed, so the
        // current state is applied here.
        container->SetActive(IsActiveAndEnabled());
        // Captures the container rather than the manager, and checks it because it may already be
        // gone by then.
        Disposable([container] {
            if (container)
                container->Destroy();
        }).AddTo(*this);
        _characterModelContainer = container->transform();
        _ownsContainer = true;
    }
    return *_characterModelContainer;
}

// A container assigned from outside is left alone, as its state is not the manager's to change.
// Before the first model is created there is nothing to switch.
void Live2DCharacterManager::ActivateOwnContainer(bool isActive) {
    if (_ownsContainer && _characterModelContainer)
        _characterModelContainer->gameObject().SetActive(isActive);
}

} // namespace Zarodor::Addons::Live2D
