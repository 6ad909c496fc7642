/*
 * Prepares what the announcement of one card needs: the files to download, the voice and the
 * textures. The download paths are meant to be fetched before LoadAsync and Acb use the files.
 */
#include "client/scenes/shops/announcements/NewMemberAnimationModel.h"

#include "client/app/textures/CardTextures.h"
#include "client/ui/cards/premium/PremiumCardManager.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "framework/Config.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/sound/CriUtility.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/RarityMaster.h"

namespace Zav {

// Depends on the rarity, whereas HasPremiumCard looks at the illustration type of the card itself.
bool NewMemberAnimationModel::HasVoice() const { return _card->Master()->Rarity()->HasPremiumIllust(); }

std::string NewMemberAnimationModel::VoiceDownloadPath() const {
    return Zarodor::Config::Instance().SoundFilePath + "/" + AcbName() + ".acb";
}

std::shared_ptr<const CueSheet> NewMemberAnimationModel::Acb() const {
    return Zarodor::Sound::CriUtility::GetOrAddAcb(AcbName(), 0);
}

std::vector<std::string> NewMemberAnimationModel::GetDownloadPaths() const {
    std::vector<std::string> paths;
    // The id is padded to nine digits: card 12345 gives `premium_card_000012345`.
    if (HasPremiumCard())
        paths = Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->GetDownloadPaths(
            Format("premium_card_{0:D9}", _card->Id));
    paths.push_back(_card->GetCardImagePath());
    return paths;
}

Task<Ptr<PremiumCard>> NewMemberAnimationModel::LoadAsync(Ptr<Component> context) {
    _cardLimitBreakTexture = co_await LoadCardImageAsync(*_card);
    // The context is tested after the wait, because it may have been destroyed meanwhile. The
    // plain illustration is already stored at this point.
    if (!HasPremiumCard() || !context)
        co_return nullptr;
    if (_card->IsNavigationCard()) {
        NavigationGadgetData::Instance().SetNavigationCard(_card);
        co_await NavigationGadgetData::Instance().UpdateDataAsync();
    }
    BirthdayFrameViewData::Instance().SetCard(_card, false);
    const Ptr<PremiumCard> premium = PremiumCardManager::Instance().GetOrCreate(*_card, *context);
    // Stays hidden while it loads. The caller activates it when its turn comes.
    premium->gameObject().SetActive(false);
    _cardMaxLimitBreakTexture = co_await premium->LoadAsync();
    co_return premium;
}

} // namespace Zav
