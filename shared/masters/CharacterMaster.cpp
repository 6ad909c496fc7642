/*
 * Links a character's row to its cards, units and asset paths. A character can have several ids
 * over time, so cards and paths go through the base id, which CharacterId() returns.
 */
#include "shared/masters/CharacterMaster.h"

#include "framework/assetmanagement/MasterTable.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/UnitMaster.h"

using namespace Shared;

MASTER(CharacterMaster)

namespace Shared {

// Searches IdHistories only, so the result is false if either list is empty.
bool CharacterMaster::IsAnyOf(std::span<const int> ids) const {
    return std::ranges::find_first_of(IdHistories, ids) != IdHistories.end();
}

// Both sides are reduced to base ids, so a card issued under another id of the character counts.
bool CharacterMaster::HasCard(DateTime now) const {
    return CardMaster::Any(
        [&](auto& card) { return IsValidTerm(*card, now) && card->Character()->CharacterId() == CharacterId(); });
}

RowOf<UnitMaster> CharacterMaster::Unit() const { return UnitMaster::Get(UnitId); }
// Goes through the base id's row, whereas Unit() uses the UnitId of this row, which may be an
// earlier one.
RowOf<UnitMaster> CharacterMaster::LatestUnit() const { return LatestCharacter()->Unit(); }

// D3 pads the id to three digits: 7 gives live2d_007.
std::string CharacterMaster::VoiceFilePath() const {
    return Format("voice/ondemand/live2d/live2d_{0:D3}", CharacterId());
}
std::string CharacterMaster::LiveVoiceFilePath() const {
    return Format("voice/ondemand/live/live_general_{0:D3}", CharacterId());
}
std::string CharacterMaster::NavigationCardVoiceFilePath() const {
    return Format("voice/ondemand/navigation_card/nv_{0:D3}", CharacterId());
}
std::string CharacterMaster::ProfileImagePath() const {
    return Format("ondemand/character_profile/character_profile_{0:D3}.jpg", CharacterId());
}
std::string CharacterMaster::StandUpIllustPath() const {
    return Format("ondemand/character/character_stand_up_{0:D3}.png", CharacterId());
}
std::string CharacterMaster::CharacterInfoButtonImagePath() const {
    return Format("ondemand/character/Introduction/UnitIntroduction_btn_{0:D3}.png", CharacterId());
}
std::string CharacterMaster::GetCharacterRankHeaderPath() const {
    return Format("ondemand/character/character_rank_header_{0:D3}.png", CharacterId());
}

} // namespace Shared
