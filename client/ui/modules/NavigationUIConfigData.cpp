/*
 * Chooses the card whose images dress a part of the UI and loads them over the default sprites.
 * FindTarget makes the choice. SetSpriteAsync puts each default in place before it starts the
 * matching load, so without a card the defaults are the result.
 */
#include "client/ui/modules/NavigationUIConfigData.h"

#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/data/saves/BirthdayPageSaveData.h"
#include "shared/masters/NavigationCardConfigMaster.h"

namespace Zav {
namespace {

/// Returns the card whose images are used, or null.
CardMaster::Row FindTarget(const Card* own) {
    if (auto trial = BirthdayPageSaveData::Load().CurrentTrialNVCard();
        trial && Card::CreatePerfectCard(trial->Id, CardIllustType::MaxLimitBreak)
                     ->IsUnlockedNavigationFunction(NavigationCardUnlockFunctionCategory::OutgameUI))
        return trial;
    // Null is tested first, so without a card neither it nor the player data is read.
    const bool isUsable =
        own && own->CanUnlockNavigationUiFunction() && Player::Data()->Profile->FavoriteCardConfig.EnableNavigationCard;
    return isUsable ? own->Master() : nullptr;
}

} // namespace

Task<> NavigationUIConfigData::SetSpriteAsync(const Card* card) {
    const CancellationToken token = _loadCanceller.Token();
    const auto target = FindTarget(card);
    std::vector<Task<>> loadings;
    for (auto& [image, usual] : _dataList) {
        image->SetSprite(usual);
        if (target) {
            // A default sprite at "menu/button.png" has the stem "button", so unit 2 and image set
            // 5 give "ondemand/navigation_card/ui/2/5/button.png".
            auto path = Format(FilePath, target->Character()->LatestCharacter()->UnitId,
                               NavigationCardConfigMaster::Get(target->Id)->UIImageId,
                               std::filesystem::path(usual->Path()).stem().string());
            loadings.push_back(OverwriteImageAsync(*image, std::move(path), token));
        }
    }
    return WhenAll(std::move(loadings));
}

} // namespace Zav
