/*
 * Lets the player choose a character from icons grouped by unit. ShowAsync sorts the characters,
 * groups them by their latest unit and copies a unit cell for each group, which in turn copies
 * icon cells for its members. When the popup was opened for a context, a tap on an icon leads
 * through the shared handler to SwitchAsync, which asks for confirmation, closes the popup and
 * updates the context. Fill each copied cell only once, since filling it again would add further
 * icons or handlers.
 */
#include "client/ui/characters/CharacterUnitsPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardMarks.h"
#include "client/ui/characters/CharacterCell.h"
#include "client/ui/characters/CharacterSceneBase.h"
#include "client/ui/popups/FitSheet.h"
#include "engine/ui/layout/Layout.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::CharacterPopupIconCell)
COMPONENT(Zav::PopupUnitCharactersCell)
COMPONENT(Zav::CharacterUnitsPopup)

namespace Zav {
namespace {

/// A current card of the character, who may also have older ids.
CardMaster::Row GetCard(const CharacterMaster& character) {
    // The ids are tried in the order of the history, and the first one with a card in its term
    // wins. Null when no id has such a card.
    for (const int id : character.IdHistories)
        if (const auto card =
                CardMaster::FirstOrDefault([id](auto& row) { return row->CharacterId == id && IsValidTerm(*row); }))
            return card;
    return nullptr;
}

} // namespace

void CharacterPopupIconCell::SetCharacterIconData(const CharacterMaster::Row& character,
                                                  CharacterSelectHandler onSelect, int currentCharacterId,
                                                  const CharacterNotes& notes) {
    gameObject().SetActive(true);
    const auto note = notes.find(character->CharacterId());
    _note->gameObject().SetActive(note != notes.end());
    _note->SetText(note != notes.end() ? note->second : "");
    _face
        ->RenderAsync(character,
                      Format("ondemand/cloth_scene_icon/character_faceicon_{0}.png", character->CharacterId()))
        .Forget();
    const auto card = GetCard(*character);
    _sdCharacter->gameObject().SetActive(card != nullptr);
    if (card)
        BindAsync(LoadSDImageAsync(Card::SDPose::Good, card->GetClothCardId(Player::Data()->CharacterClothes)),
                  *_sdCharacter)
            .Forget();
    // The template has the default scale.
    const float scale = character->CharacterId() == ExceptionCharacterId ? ExceptionSdScale / DefaultSdScale : 1;
    _sdCharacter->transform().SetLocalScale({scale, scale, 1});
    _chosen->SetActive(character->CharacterId() == currentCharacterId);
    // Character and handler are captured by copy, because a tap comes after the caller's
    // references have ended.
    AddSE(_button->OnClick()).Subscribe([character, onSelect] { onSelect(character); });
}

void PopupUnitCharactersCell::Initialize(const std::vector<CharacterMaster::Row>& characters,
                                         const CharacterSelectHandler& onSelect, int currentCharacterId,
                                         const CharacterNotes& notes) {
    gameObject().SetActive(true);
    // Needs at least one character, and the same latest unit for all of them; the grouping in
    // ShowAsync ensures both.
    const auto unit = characters.front()->LatestUnit();
    _unitNameText->SetText(unit->Name);
    _unitLogo->Show(*unit);
    for (const auto& character : characters)
        // A guest who joined a unit also has an old row, which must not be shown.
        if (character->Unit()->IsNormalUnit() || !unit->IsNormalUnit())
            Copy(*_characterIconCellBase, _characterIconsField.Get())
                .SetCharacterIconData(character, onSelect, currentCharacterId, notes);
}

Task<> CharacterUnitsPopup::ShowAsync(std::vector<CharacterMaster::Row> characters, CharacterSelectHandler onSelect,
                                      int currentCharacterId, CharacterNotes notes) {
    SetTitle(DefinedGameTextType::CharacterSelect);
    // Sorted before grouping, because a group keeps the order in which its members are added. The
    // units themselves follow their ids, which is the order of the map.
    std::ranges::stable_sort(characters, {}, &CharacterMaster::CharacterId);
    std::map<int, std::vector<CharacterMaster::Row>> units;
    for (const auto& character : characters)
        units[character->LatestUnit()->Id].push_back(character);
    for (const auto& [id, members] : units)
        Copy(*_unitCell, _content.Get()).Initialize(members, onSelect, currentCharacterId, notes);
    auto show = ShowAsync();
    // Not before: on a portrait screen, showing changes the size of the frame.
    Layout::Rebuild(gameObject().rect());
    // Reads the content height after the rebuild, so that it includes the cells just copied.
    FitSheet(*this, _content->gameObject().rect().Size().y);
    return show;
}

Task<> CharacterUnitsPopup::ShowAsync(std::shared_ptr<CharacterSceneContext> context,
                                      std::function<Task<bool>()> loadSceneConfirmer) {
    // Only characters with a card at this moment are offered. The handler holds its own copies of
    // context and confirmer, since it runs after this call has returned.
    return ShowAsync(
        CharacterMaster::Where([](auto& row) { return row->HasCard(DateTimeHelper::Now()); }).ToList(),
        [=, this](const CharacterMaster::Row& chosen) { SwitchAsync(context, chosen, loadSceneConfirmer).Forget(); },
        context->Character->CharacterId());
}

// Takes its arguments by value, since references could dangle while the confirmer is awaited.
Task<> CharacterUnitsPopup::SwitchAsync(std::shared_ptr<CharacterSceneContext> context, CharacterMaster::Row chosen,
                                        std::function<Task<bool>()> confirmer) {
    // A refusal leaves the popup open and the character unchanged; without a confirmer the change
    // happens at once.
    if (confirmer && !co_await confirmer())
        co_return;
    HideAsync().Forget();
    context->UpdateCharacter(chosen);
}

} // namespace Zav
