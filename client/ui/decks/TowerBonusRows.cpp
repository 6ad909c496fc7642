/*
 * Fills the rows that pair a card, a character or an attribute with a bonus in percent. Each row
 * takes an id, finds the picture and, except for cards, the name that belong to it, and writes the
 * value in a common format. Card icons and faces load in the background.
 */
#include "client/ui/decks/TowerBonusRows.h"

#include "client/ui/cards/CharacterFace.h"
#include "shared/masters/AttributeMaster.h"
#include "shared/masters/CharacterMaster.h"

COMPONENT(Zav::TowerCardBonus)
COMPONENT(Zav::TowerCharacterBonus)
COMPONENT(Zav::TowerAttributeBonus)

namespace Zav {
namespace {

// Takes whole percent and has a fixed plus sign: 15 becomes +15%.
constexpr const char* BonusFormat = "+{0}%";

} // namespace

void TowerCardBonus::SetBonusData(int cardId, CardIcon::Settings iconSettings, int bonusValue, int stackCount) {
    // Made just for the icon from an id and a stack count, not looked up among the player's cards.
    auto card = std::make_shared<Card>(Card{.Id = cardId, .StackCount = stackCount});
    _cardIcon->SetDataAsync(std::move(card), std::move(iconSettings)).Forget();
    _bonusParam->SetText(Format(BonusFormat, bonusValue));
}

void TowerCharacterBonus::SetBonusData(int characterId, int bonusValue) {
    BindCharacterFaceAsync(characterId, *_characterFaceIcon).Forget();
    _characterName->SetText(CharacterMaster::Get(characterId)->FirstName);
    _bonusParam->SetText(Format(BonusFormat, bonusValue));
}

void TowerAttributeBonus::SetBonusData(int attributeId, int bonusValue) {
    _typeIcon->Show(attributeId);
    _styleText->SetText(AttributeMaster::Get(attributeId)->Name);
    _bonusParam->SetText(Format(BonusFormat, bonusValue));
}

} // namespace Zav
