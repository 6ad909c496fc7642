/*
 * Announces a rank increase for one character. AdoptAsync applies the server's changes to the
 * player's record, measures the difference and opens the popup, where ShowAsync works out the old
 * rank from the new one.
 */
#include "client/scenes/characters/chapters/DigRankRewardPopup.h"

#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CharacterFace.h"
#include "shared/masters/CharacterMaster.h"

COMPONENT(Zav::DigRankRewardPopup)

namespace Zav {

using Text = DefinedGameTextType;

std::string GetRankTransitionText(int before, int after) {
    return Format(Text::CharacterDigRankTransition, before, ToText(Text::LeftArrowSymbol), after);
}

Task<> DigRankRewardPopup::ShowAsync(int characterId, int increase) {
    SetTitle(Text::AchievedRewards);
    _characterText->SetText(Format(Text::RisingDigRank, CharacterMaster::Get(characterId)->FirstName));
    const int rank = Player::GetCharacterRank(characterId);
    // With a current rank of 7 and an increase of 2, the text goes from 5 to 7.
    _rewardText->SetText(GetRankTransitionText(rank - increase, rank));
    BindCharacterFaceAsync(characterId, *_characterIcon).Forget();
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

Task<> DigRankRewardPopup::AdoptAsync(int characterId, Inventory changes) {
    // Must be read before UpdateInventory, or the difference would come out as 0.
    const int before = Player::GetCharacterRank(characterId);
    Player::UpdateInventory(changes);
    const int increase = Player::GetCharacterRank(characterId) - before;
    co_await ShowPopupAsync<DigRankRewardPopup>(characterId, increase);
}

} // namespace Zav
