/*
 * Carries the chosen character through the character screens and switches it. UpdateCharacter
 * changes the shared context first and then reloads the active scene. InitializeAsync stores the
 * context before the screen's own initialization runs, and FinishOpenAsync later lets it open a
 * requested popup.
 */
#include "client/ui/characters/CharacterSceneBase.h"

#include "client/app/popups/ShowPopup.h"
#include "client/scenes/characters/chapters/CharacterChapterSelectPresenter.h"
#include "client/ui/characters/CharacterUnitsPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {

void CharacterSceneContext::UpdateCharacter(CharacterMaster::Row newCharacter) {
    Character = std::move(newCharacter);
    // The scroll position belongs to the former character's album; the tab is kept.
    AlbumPosition = 0;
    SceneManager::ReloadActiveSceneAsync().Forget();
}

void CharacterSceneContext::ShowCharacterSelectPopup(Confirmer loadSceneConfirmer) {
    ShowCharacterSelectPopupAsync(std::move(loadSceneConfirmer)).Forget();
}

Task<> CharacterSceneContext::ShowCharacterSelectPopupAsync(Confirmer loadSceneConfirmer) {
    // Shared ownership keeps the context alive while the popup is in use.
    const auto self = std::static_pointer_cast<CharacterSceneContext>(shared_from_this());
    co_await ShowPopupAsync<CharacterUnitsPopup>(self, std::move(loadSceneConfirmer));
}

void CharacterSceneContext::OnLoad() {
    // The flag is cleared on first use, so a reload or a return does not open the popup again.
    if (std::exchange(_showCharacterSelectPopupOnLoad, false))
        ShowCharacterSelectPopup();
}

void CharacterSceneContext::LoadChapterSelect(int tab) {
    SelectedIndex = tab;
    CharacterSceneBase::LoadAsync<CharacterChapterSelectPresenter>(
        std::static_pointer_cast<CharacterSceneContext>(shared_from_this()))
        .Forget();
}

Task<> CharacterSceneBase::InitializeAsync(std::shared_ptr<CharacterSceneContext> context) {
    if (!context || !context->Character)
        throw Error(SceneName() + " needs a character");
    _context = std::move(context);
    return InitializeInternalAsync();
}

Task<> CharacterSceneBase::FinishOpenAsync() {
    // Null if the screen was initialized through another overload of InitializeAsync.
    if (_context)
        _context->OnLoad();
    return StandardSceneBase::FinishOpenAsync();
}

CharacterMaster::Row GetRandomNormalCharacter() {
    return Zarodor::Extensions::RandomOrDefault(
        CharacterMaster::Where([](auto& row) { return row->LatestUnit()->IsNormalUnit(); }).ToList());
}

} // namespace Zav
