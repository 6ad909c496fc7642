/*
 * Fills a cell with one character's name and face, and spreads a list of characters over a given
 * set of cells.
 */
#include "client/ui/characters/CharacterCell.h"

#include "client/ui/cards/CharacterFace.h"

COMPONENT(Zav::CharacterCell)

namespace Zav {

Task<> CharacterCell::RenderAsync(CharacterMaster::Row master, const std::string& facePath) {
    gameObject().SetActive(master != nullptr);
    if (!master)
        return Done();
    _characterName->SetText(master->FirstName);
    if (facePath.empty())
        return BindCharacterFaceAsync(master->CharacterId(), *_faceImage, DestroyToken());
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(facePath), *_faceImage, DestroyToken());
}

void CharacterCell::RenderAll(const std::vector<Ptr<CharacterCell>>& cells,
                              const std::vector<CharacterMaster::Row>& characters) {
    // Characters beyond the last cell are dropped: with 3 cells and 5 characters, the first 3 are
    // shown.
    for (size_t i = 0; i < cells.size(); ++i)
        cells[i]->RenderAsync(i < characters.size() ? characters[i] : nullptr).Forget();
}

} // namespace Zav
