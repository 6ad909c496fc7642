/*
 * Looks up character ids by name and passes the speaker's name on to each 2D character, which then
 * decides for itself whether to light up or dim.
 */
#include "framework/adv/characters/ADVCharacterManager.h"

#include "framework/adv/settings/ADVTable.h"

namespace Zarodor::ADV {

int ADVCharacterManager::GetCharacterId(const std::string& characterName) {
    return ADVTable::Find(ADVTable::CharacterId(), characterName).value_or(-1);
}

void ADVCharacterManager::SetSpeakerBrightness(const Characters& characters, const std::string& speakerName) {
    for (const auto& character : characters)
        character->SetSpeackerBrightness(speakerName);
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVCharacterManager)
