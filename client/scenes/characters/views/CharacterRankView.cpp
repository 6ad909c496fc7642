/*
 * Shows a character's rank and parameter limit from the player's data at once, then returns the
 * task that loads the rank header image.
 */
#include "client/scenes/characters/views/CharacterRankView.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "shared/masters/ParameterLevelMaster.h"

COMPONENT(Zav::CharacterRankView)

namespace Zav {

Task<> CharacterRankView::RenderAsync(CharacterMaster::Row character) {
    _rank->SetText(std::to_string(Player::GetCharacterRank(character->CharacterId())));
    // Null when no limit applies to the character's rank, which is shown as a dash.
    const auto limit = Player::GetLimitParameterLevel(character->CharacterId());
    _limit->SetText(limit ? Format(DefinedGameTextType::CharacterRankEffect, limit->EffectValue) : "-");
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(character->GetCharacterRankHeaderPath()), *_image);
}

} // namespace Zav
