/*
 * Derives what a drawn card's animations show from its card id. The constructor reads the rarity
 * and the name from the master data, GetDownloadPaths lists the files for that rarity, and
 * LoadAsync later reads them into the members. Both methods rely on the same rarity tests, so a
 * change to one must be matched in the other, or LoadAsync asks for a file that was not
 * downloaded.
 */
#include "client/scenes/gacha/performance/GachaAnimationModel.h"

#include "client/app/extensions/ColorExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/ZavAssetLoader.h"
#include "engine/core/Text.h"
#include "framework/Config.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/sound/CriUtility.h"
#include "shared/masters/CardMaster.h"

namespace Zav {
namespace {

constexpr int Cp = GachaAnimationConstValues::CpRarityId, Navigation = GachaAnimationConstValues::NavigationRarityId,
              Anniversary = GachaAnimationConstValues::AnniversaryRarityId;

// By these three tests, rarities from 3 up have an illustration, 4, 6 and 7 have a voice, and 6
// and 7 have a cut-out. Rarity 5 thus has an illustration but no voice.
bool HasIllustration(int rarityId) { return rarityId > 2; }
bool HasVoice(int rarityId) { return rarityId > 3 && rarityId != Cp; }
bool HasCutOut(int rarityId) { return rarityId == Navigation || rarityId == Anniversary; }

} // namespace

// The first call stores its result, even a fallback to white, so a code string that changes
// afterwards no longer affects the colour.
Color GachaAnimationCharacterColorData::Parsed(std::optional<Color>& cache, const std::string& code) {
    if (!cache)
        cache = ParseOrDefault(code, Color::White);
    return *cache;
}

GachaAnimationModel::GachaAnimationModel(int cardId, bool isNew, bool isPickup)
    : _card(std::make_shared<Shared::Card>()), _isNew(isNew), _isPickup(isPickup) {
    _card->Id = cardId;
    const auto master = _card->Master();
    _rarityId = master->RarityId;
    _characterName = ToUpper(master->Character()->FullNameEnglish);
    std::ranges::replace(_characterName, ' ', '\n');
}

int GachaAnimationModel::BaseCharacterId() const { return _card->Master()->Character()->CharacterId(); }

std::string GachaAnimationModel::AcbName() const {
    // Pads the id to nine digits: card 1234 gives gacha_000001234. LoadAsync passes this bare name
    // on, while GetDownloadPaths adds the sound folder and the extension.
    return Format("voice/ondemand/gacha/gacha_{0:000000000}", _card->Id);
}
std::string GachaAnimationModel::CharaSilhouettePath() const {
    return Format("ondemand/character/gacha_silhouette_{0:000}.png", BaseCharacterId());
}
std::string GachaAnimationModel::AnnivCharaPath(int index) const {
    return Format("ondemand/gacha/anniv/chara/anniv_chara_{0:000}_{1}.png", BaseCharacterId(), index);
}
std::string GachaAnimationModel::AnnivColorPath() const {
    return Format("ondemand/gacha/anniv/color/anniv_color_{0:000}.json", BaseCharacterId());
}

std::vector<std::string> GachaAnimationModel::GetDownloadPaths() const {
    std::vector<std::string> paths{CharaSilhouettePath()};
    // Rarities 1 and 2 show the transparent picture in place of an illustration; 6 and 7 need it
    // besides the illustration.
    if (!HasIllustration(_rarityId) || HasCutOut(_rarityId))
        for (std::string& path : Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->GetDownloadPaths(
                 _card->GetTransparentImagePath()))
            paths.push_back(std::move(path));
    if (HasIllustration(_rarityId))
        paths.push_back(_card->GetCardImagePath());
    if (HasVoice(_rarityId))
        paths.push_back(Zarodor::Config::Instance().SoundFilePath + "/" + AcbName() + ".acb");
    if (_rarityId == Anniversary)
        paths.insert(paths.end(), {AnnivCharaPath(0), AnnivCharaPath(1), AnnivColorPath()});
    return paths;
}

Task<> GachaAnimationModel::LoadAsync() {
    std::vector<Task<>> loadings;
    const auto load = [&](std::shared_ptr<Texture>& target, Task<std::shared_ptr<Texture>> texture) {
        // The target is a reference to a member of this model, so the task holds a shared pointer
        // that keeps the model alive until the texture has arrived.
        loadings.push_back(Hold([self = shared_from_this(), &target, texture = std::move(texture)](
                                    Held) mutable -> Task<> { target = co_await std::move(texture); }));
    };
    TextureCache& cache = TextureCache::Instance();
    load(_charaSilhouette, cache.GetOrLoadAsync(CharaSilhouettePath()));
    load(_charaTexture, HasIllustration(_rarityId) ? LoadCardImageAsync(*_card) : LoadTransparentImageAsync(*_card));
    if (HasCutOut(_rarityId))
        load(_charaTransparent, LoadTransparentImageAsync(*_card));
    if (_rarityId == Anniversary) {
        load(_annivCharaTexture0, cache.GetOrLoadAsync(AnnivCharaPath(0)));
        load(_annivCharaTexture1, cache.GetOrLoadAsync(AnnivCharaPath(1)));
    }
    if (HasVoice(_rarityId))
        _acb = Zarodor::Sound::CriUtility::GetOrAddAcb(AcbName(), 0);
    co_await WhenAll(std::move(loadings));
    if (_rarityId != Anniversary)
        co_return;
    auto colors = co_await ZavAssetLoader::LoadJsonAsync<GachaAnimationCharacterColorData>(AnnivColorPath());
    // If no colours could be read, a default object is stored, so the pointer is not null for this
    // rarity once loading has succeeded.
    _anniversaryColorData = std::make_shared<GachaAnimationCharacterColorData>(
        std::move(colors).value_or(GachaAnimationCharacterColorData()));
}

} // namespace Zav
