/*
 * Sets the profile screen's title, starts loading the character's profile image into the
 * background, and lets a caller switch off the menu and status buttons.
 */
#include "client/scenes/characters/CharacterProfilePresenter.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

namespace Zav {

Task<> CharacterProfilePresenter::InitializeInternalAsync() {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Character, DefinedGameTextType::Profile);
    // Not awaited, so initialization completes without waiting for the image.
    BindAsync(TextureCache::Instance().GetOrLoadAsync(_context->Character->ProfileImagePath()), *_background).Forget();
    return Done();
}

void CharacterProfilePresenter::DisableHeaders() {
    _menuButtonModule->SetInteractable(false);
    _statusHeaderModule->DisableButtons();
}

class CharacterProfileDebugStarter : public CharacterDebugStarterBase<CharacterProfilePresenter> {};

} // namespace Zav

COMPONENT(Zav::CharacterProfilePresenter)
COMPONENT(Zav::CharacterProfileDebugStarter)
