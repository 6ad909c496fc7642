/*
 * Downloads and plays the announcements of gachas that the save data lists as not yet shown.
 * InitializeAsync builds `_performanceDataList`, a gacha with its card models, and must finish
 * before PlayAnimationAsync walks through it. For a gacha the cards come first, one by one, and
 * then a summary with all of them. The two skip buttons steer this through the cancellation source
 * and `_isSkip`, which the steps check after their waits.
 */
#include "client/scenes/shops/announcements/NewMemberAnimationModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/OrGoWithout.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/saves/GachaSaveData.h"
#include "client/scenes/shops/announcements/NewMemberCardPerformance.h"
#include "client/scenes/shops/announcements/NewMemberLogoPerformance.h"
#include "client/ui/download/DownloadModule.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "shared/masters/CardMaster.h"

namespace Zav {
namespace {

void MarkAsAnnounced(int gachaId) {
    auto saved = GachaSaveData::Load();
    saved.CheckedLoginGachaIDs.insert(gachaId);
    saved.Save();
}

/// Fills the cache during the introduction, so that no part has to wait for its pictures.
Task<> LoadPicturesAsync(GachaMaster::Row gacha, std::vector<std::shared_ptr<NewMemberAnimationModel>> models) {
    for (const auto& model : models)
        co_await LoadCardImageAsync(*model->Card());
    co_await TextureCache::Instance().GetOrLoadAsync(GachaMaster::GachaBannerUrl(gacha->Id));
}

// The index into `_introAnimations`: 1 for a revival, 0 for other categories.
size_t IntroIndex(const GachaMaster& gacha) { return gacha.Category == GachaCategory::Revival ? 1 : 0; }

} // namespace

bool NewMemberAnimationModule::HasPerformance() {
    return !GachaSaveData::Load().GetNeedLoginPerformanceGachaList().empty();
}

void NewMemberAnimationModule::Awake() {
    FadeModuleBase::Awake();
    SoundPlayer::BGM().Play("bgm/bgm_gachatop", 0, 0, 0);
}

Task<> NewMemberAnimationModule::InitializeAsync() {
    // Comes before GetDownloadPaths, which asks the same loader for the files of premium cards.
    co_await Zarodor::AssetManagement::AssetBundleAssetLoader::Instance()->UpdateListAsync();
    std::vector<std::string> paths;
    for (const auto& gacha : GachaSaveData::Load().GetNeedLoginPerformanceGachaList()) {
        paths.push_back(GachaMaster::GachaBannerUrl(gacha->Id));
        auto cards = gacha->HomeAnimationCards();
        // Without cards chosen for home, the pick-up cards are announced. If both lists are empty,
        // the gacha still gets its summary, with the logo alone.
        if (cards.empty())
            cards = gacha->PickUpCards();
        Models models;
        for (const auto& card : cards)
            models.push_back(std::make_shared<NewMemberAnimationModel>(card->Id));
        for (const auto& model : models)
            std::ranges::move(model->GetDownloadPaths(), std::back_inserter(paths));
        // GetDownloadPaths leaves out the voice, so it is added here for cards that have one.
        for (const auto& model : models)
            if (model->HasVoice())
                paths.push_back(model->VoiceDownloadPath());
        _performanceDataList.emplace_back(gacha, std::move(models));
    }
    co_await DownloadModule::DownloadAsync(
        Zarodor::AssetManagement::RevisionManager::Instance().GetNeedsDownloadFiles(paths),
        {.UIType = DownloadUIType::Tips, .TipsTiming = LoadingTipsTimingCategory::Login});
    co_await FadeModuleBase::InitializeAsync();
}

Task<> NewMemberAnimationModule::PlayAnimationAsync() {
    // Stops the music that Awake started however this coroutine ends, also by an exception.
    const Disposing music{Disposable([] { SoundPlayer::BGM().Stop(); })};
    _skipButton->SetInteractable(true);
    // Cancels without setting `_isSkip`, so the current step ends and the next one follows.
    _skipButton->OnClick().Subscribe([this] { _cancellationTokenSource.Cancel(); });
    AndroidBackKey::RegisterClickCallback(_animationSkipButton);
    _animationSkipButton->OnClick().Subscribe([this] {
        // Set before cancelling, because the cancelled step may resume at once and its caller then
        // reads the flag.
        _isSkip = true;
        _cancellationTokenSource.Cancel();
    });

    // Moves the gachas of the same type as the first one to the front.
    std::ranges::stable_partition(_performanceDataList, [first = _performanceDataList](const PerformanceData& data) {
        return IntroIndex(*data.first) == IntroIndex(*first.front().first);
    });
    // Started for all gachas and not awaited, so the introduction begins without delay.
    for (const auto& [gacha, models] : _performanceDataList)
        OrGoWithoutAsync(LoadPicturesAsync(gacha, models), "the pictures of new members").Forget();
    std::optional<size_t> shownIntro;
    for (const PerformanceData& data : _performanceDataList) {
        const size_t index = IntroIndex(*data.first);
        // `shownIntro` is empty at first, so the first gacha always has an introduction. After the
        // partition the two types form two blocks: new, revival, new becomes new, new, revival,
        // and each introduction plays at most once.
        if (std::exchange(shownIntro, index) != index) {
            const Ptr<Animation> intro = _introAnimations.at(index);
            SoundPlayer::SE().Play(OutgameSE::NewMemberNotice);
            // Gets no token, so the skip buttons do not shorten it.
            co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*intro);
            intro->gameObject().SetActive(false);
            _animationSkipButton->gameObject().SetActive(false);
        }
        co_await PlayGachaAsync(data);
    }
}

Task<> NewMemberAnimationModule::PlayGachaAsync(PerformanceData data) {
    const auto& [gacha, models] = data;
    // A skip applies to one gacha, and the next one shows its cards again.
    _isSkip = false;
    // Saved before anything plays, so a gacha that is interrupted halfway counts as announced.
    MarkAsAnnounced(gacha->Id);
    size_t prepared = 0;
    // The cards are left out when both flags are set. The gacha then goes straight to its summary.
    if (!gacha->ShowHomeAnimation || !gacha->ShortenedAnimation)
        prepared = co_await PlayCardsAsync(models);
    // The summary shows every card, so the skipped ones are loaded now. With five cards and a skip
    // at the second, `prepared` is 2 and the cards at 2, 3 and 4 are loaded.
    for (; prepared < models.size(); ++prepared)
        co_await models[prepared]->LoadAsync(this);
    _animationSkipButton->gameObject().SetActive(false);
    SoundPlayer::SE().Play(OutgameSE::NewMemberEventLogo);
    co_await _gachaSummeryAnimation->PlayAsync(gacha, models, _cancellationTokenSource.Token());
}

Task<size_t> NewMemberAnimationModule::PlayCardsAsync(Models models) {
    _animationSkipButton->gameObject().SetActive(true);
    _memberAnimation->gameObject().SetActive(true);
    size_t prepared = 0;
    for (const auto& model : models) {
        co_await _memberAnimation->SetDataAsync(model);
        SoundPlayer::SE().Play(OutgameSE::NewMemberUnitLogo);
        // Counted as soon as SetDataAsync has loaded the card, before the skip is checked, so that
        // PlayGachaAsync does not load it twice.
        ++prepared;
        if (_isSkip)
            break;
        // The token is fetched anew for each step. One that a skip has cancelled would end the
        // following steps too.
        co_await _memberAnimation->PlayFaceAnimationAsync(_cancellationTokenSource.Token());
        SoundPlayer::SE().Play(OutgameSE::NewMemberCardDisplay);
        if (_isSkip)
            break;
        co_await _memberAnimation->PlayCardAnimationAsync(_cancellationTokenSource.Token());
        SoundPlayer::SE().Stop();
        if (_isSkip)
            break;
    }
    co_return prepared;
}

class NewMemberAnimationDebugStarter : public ZavDebugStarter<NewMemberAnimationModule> {
  protected:
    Task<> AwakeAsync() override {
        co_await ZavDebugStarter::AwakeAsync();
        // Forgets which gachas were announced, so that a debug start can show them again.
        auto saved = GachaSaveData::Load();
        saved.CheckedLoginGachaIDs.clear();
        saved.Save();
    }
    Task<> InitializeAsync(NewMemberAnimationModule& module) override {
        module.PlayAnimationAsync().Forget();
        return Done();
    }
};

} // namespace Zav

COMPONENT(Zav::NewMemberAnimationModule)
COMPONENT(Zav::NewMemberAnimationDebugStarter)
