/*
 * Runs the performance of a draw from the loading of its cards to the opening of the result
 * screen. InitializeAsync must come first: it creates the models, draws their rank-up counts and
 * starts the loading. FinishOpenAsync then plays the roulette, the opening and the cards in the
 * order of the model list, which the opening may change. A shared cancellation source carries the
 * skip button's press to the animations, and is replaced when a notable card stops the skipping.
 */
#include "client/scenes/gacha/performance/GachaAnimationPresenter.h"

#include "client/api/ApiView.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupWaits.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/scenes/gacha/GachaTopPresenter.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/openings/GachaAnimationCountDownAnimation.h"
#include "client/scenes/gacha/performance/openings/GachaAnimationNextMemberAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationAnniversarySilhouette.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationNavigationClockAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationWhoAreYouAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaIntroCollaborate.h"
#include "client/scenes/gacha/results/GachaResultPresenter.h"
#include "client/scenes/gacha/roulette/GachaFixedEffectRoulettePanel.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"

COMPONENT(Zav::GachaAnimationPresenter)

namespace Zav {
namespace {

constexpr int Cp = GachaAnimationConstValues::CpRarityId, Navigation = GachaAnimationConstValues::NavigationRarityId,
              Anniversary = GachaAnimationConstValues::AnniversaryRarityId;

// True for rarities 4, 6 and 7. Rarity 5 is left out although its number is higher than 4.
bool IsHighRarity(const std::shared_ptr<GachaAnimationModel>& model) {
    return model->RarityId() > 3 && model->RarityId() != Cp;
}

} // namespace

int RankUpConfig::DecideRankUpCount() const {
    if (Configs.empty())
        return 0;
    // One random value is compared with the running sum. With probabilities 0.7, 0.2 and 0.1, a
    // value of 0.75 fails against 0.7 but is below 0.9, so the second entry is chosen.
    const float value = Random::Shared().Float();
    float sum = 0;
    for (const Config& config : Configs)
        if (value < (sum += config.Probability))
            return config.RankUpCount;
    return 0;
}

bool GachaAnimationPresenter::DrawLots(float probability) { return Random::Shared().Float() < probability; }

// ---- preparation

Task<> GachaAnimationPresenter::InitializeAsync(std::shared_ptr<GachaDrawData> gachaDrawData) {
    DeepLinkManager::Suspend().AddTo(*this); // a link would skip what was paid for
    OpenAsync().Forget();                    // the curtain falls while the cards load
    TextureCache::Instance().ClearAll();
    _gachaDrawData = std::move(gachaDrawData);
    _models = CreateModels(*_gachaDrawData);
    // A rarity without an entry in the table keeps its count of 0, so its silhouette does not
    // rise.
    for (const auto& model : _models)
        if (const auto rarity = size_t(model->RarityId()); rarity < _rankUpConfigs.size())
            model->RankUpCount = _rankUpConfigs[rarity].DecideRankUpCount();
    // This returns while cards may still be loading; PlayCardAsync waits for its own card before
    // showing it.
    co_await LoadAsync(_models, _gachaDrawData->Response.EffectId);

    AndroidBackKey::RegisterClickCallback(_allSkipButton);
    // The handler reaches the source through the member, so the button also works after the source
    // has been replaced. The flag, by contrast, stays set for the rest of the performance.
    _allSkipButton->OnClick().Subscribe([this] {
        _skipSpecialIntro = true;
        _allSkipSource.Cancel();
    });
    _nextMemberAnimation->PreparePlayable();
    _whoAreYouAnimation->PreparePlayable();
    _anniversarySilhouette->PreparePlayable();
    std::vector<int> rarityIds;
    // The countdown gets the rarities from before the rises, so it does not give away a card that
    // will still rise. They are in the order of the draw, before a shutdown may swap two cards.
    for (const auto& model : _models)
        rarityIds.push_back(GachaAnimationUtility::CalculateInitialRarityId(model->RarityId(), model->RankUpCount));
    for (const auto& countDown : _countDownAnimations) {
        countDown->PreparePlayable();
        countDown->SetRarityIds(rarityIds);
    }
}

// ---- the animation

Task<> GachaAnimationPresenter::FinishOpenAsync() {
    // The tokens and the draw are copied before the first await, because this screen may be
    // destroyed during the performance. The members are used again only after the test for
    // destruction below.
    const CancellationToken destroyed = DestroyToken(), left = PopupWaits::Token();
    const auto draw = _gachaDrawData;
    _curtain->SetActive(false);
    try {
        co_await PerformAsync();
    } catch (const OperationCanceled&) { // whether the player has left is tested below
    } catch (const std::exception& error) {
        if (!destroyed.IsCanceled())
            Log::Error(std::string("the performance of a draw ends early: ") + error.what());
    }
    // An error or a cancelled animation still leads to the result. Only a destroyed screen or a
    // player who has left ends the method here.
    destroyed.ThrowIfCanceled();
    left.ThrowIfCanceled();
    SoundPlayer::BGM().SetVolume(1);
    if (co_await TryAsync(*this, [draw] { return OpenScreenAsync<GachaResultPresenter>(draw); }))
        co_return;
    // The player has received the cards, so return to the gacha screen.
    try {
        co_return co_await SceneManager::BackToAsync<GachaTopPresenter>(
            [](GachaTopPresenter& screen) { return screen.InitializeAsync(GachaTopPresenter::Context()); });
    } catch (const OperationCanceled&) { // whoever cancelled has chosen the next screen
        throw;
    } catch (...) {
        Log::Unhandled(std::current_exception());
    }
    destroyed.ThrowIfCanceled();
    co_await Popup().ShowOkPopupAsync(DefinedGameTextType::Internal, DefinedGameTextType::ReturnToTitle);
    ApiView::Current().ReturnToTitle();
}

Task<> GachaAnimationPresenter::PerformAsync() {
    co_await SpinFesRouletteAsync();
    co_await GachaAnimationScreen::FinishOpenAsync();
    bool isAfterShutdown = co_await PlayOpeningAsync();
    // The loop walks over a copy, made after the opening because that may reorder the list. The
    // exchange passes the shutdown flag to the first card and false to the later ones.
    for (const auto& model : Models(_models))
        co_await PlayCardAsync(model, std::exchange(isAfterShutdown, false));
    ShowSkipButton(false);
}

Task<> GachaAnimationPresenter::SpinFesRouletteAsync() {
    if (_gachaDrawData->Master->Gacha()->Type != GachaType::FesRoulette)
        co_return;
    co_await _fesGachaRoulettePanel->InitializeAsync();
    co_await _fesGachaRoulettePanel->SpinAsync(_gachaDrawData->Response.FesTriggerId,
                                               _gachaDrawData->Response.FesLotteryId);
}

Task<bool> GachaAnimationPresenter::PlayOpeningAsync() {
    const CancellationToken skip = _allSkipSource.Token();
    const auto highRarityCount = std::ranges::count_if(_models, IsHighRarity);
    const bool isStageSpecial = highRarityCount >= 1 && DrawLots(ProbStageSpecial);
    // A shutdown needs at least two high cards and is not drawn if the player has already skipped.
    const bool isShutdown = !skip.IsCanceled() && highRarityCount >= 2 && DrawLots(ProbShutDown);

    if (!isShutdown)
        co_await ShowCollaborationAsync();
    co_await _startAnimations.at(size_t(isStageSpecial ? StartType::Special : StartType::Normal))->PlayAsync(skip);
    for (const auto& intro : _gachaIntroCollaborateObjects)
        intro->gameObject().SetActive(false); // if the start was skipped, the intro is still visible

    if (isShutdown)
        MoveLowestHighCardToFront();
    size_t countDown = size_t(isShutdown ? CountDownType::NormalShutdown : CountDownType::Normal);
    // The special countdown is drawn only if the stage was not special. With a high card, the
    // stage is special in 60% of draws, the countdown in 0.4 * 0.6 = 24%, and neither in the
    // remaining 16%.
    if (highRarityCount >= 1 && !isStageSpecial && DrawLots(ProbCountDownSpecial))
        ++countDown; // each special variant follows its normal one
    co_await PlayWithPostEffect(_countDownAnimations.at(countDown), skip);
    if (skip.IsCanceled())
        SoundPlayer::BGM().Play(std::string(SoundPlayer::BGM().CurrentCue().SheetName), 1, 0, 0);
    co_return isShutdown;
}

Task<> GachaAnimationPresenter::ShowCollaborationAsync() {
    const int effectId = _gachaDrawData->Response.EffectId;
    if (effectId == 0)
        co_return;
    const auto [image, sound] = GachaEffectMaster::GetEffectFileNames(effectId);
    const std::string voice = sound; // a structured binding cannot be used after an await in a coroutine
    // LoadAsync has already requested this same path, so the picture normally comes from the
    // cache.
    const auto texture =
        co_await TextureCache::Instance().GetOrLoadAsync(Format("ondemand/gacha/effect/{0}.png", image));
    if (!texture)
        co_return;
    for (const auto& intro : _gachaIntroCollaborateObjects) {
        intro->SetData(texture, voice);
        intro->gameObject().SetActive(true);
    }
}

void GachaAnimationPresenter::MoveLowestHighCardToFront() {
    auto lowest = _models.end();
    // The strict comparison keeps the first of equal cards, and the swap moves just two. Rarities
    // 3, 7, 4, 1 become 4, 7, 3, 1; without a high card the order stays as it is.
    for (auto model = _models.begin(); model != _models.end(); ++model)
        if (IsHighRarity(*model) && (lowest == _models.end() || (*model)->RarityId() < (*lowest)->RarityId()))
            lowest = model;
    if (lowest != _models.end())
        std::iter_swap(_models.begin(), lowest);
}

Task<> GachaAnimationPresenter::PlayCardAsync(std::shared_ptr<GachaAnimationModel> model, bool isAfterShutdown) {
    // The silhouette and the colours used below are null until the card has loaded, so this wait
    // must come first.
    co_await AwaitCardAsync(model);
    bool skipWhoAreYou = false;
    if (isAfterShutdown)
        SoundPlayer::BGM().SetVolume(1);
    else if (model->RarityId() - model->RankUpCount != Anniversary)
        skipWhoAreYou = co_await PlayNextMemberAnimation(model);

    // During skipping, only new cards of rarity 3 or higher are still shown. A press during this
    // card's own silhouette counts too, as the test comes after it.
    if (_allSkipSource.IsCanceled() && (!model->IsNew() || model->RarityId() < 3))
        co_return;
    // A notable card interrupts the skipping.
    _allSkipSource = {};
    // The intro and the reveal are given no skip token, so the button is hidden while it would
    // have no effect on them.
    ShowSkipButton(false);
    co_await PlayIntroAsync(model, skipWhoAreYou);
    co_await PlayCardAnimation(model);
    ShowSkipButton(true);
}

Task<> GachaAnimationPresenter::PlayIntroAsync(std::shared_ptr<GachaAnimationModel> model, bool skipWhoAreYou) {
    switch (model->RarityId()) {
    case 4:
        co_await PlayFlavorAnimation(model);
        break;
    case Navigation:
        co_await PlayUnitLogoAsNavigation(model);
        _navigationClockAnimation->SetData(model, nullptr);
        co_await _navigationClockAnimation->PlayAsync({});
        break;
    case Anniversary:
        if (!skipWhoAreYou && !_skipSpecialIntro)
            co_await _whoAreYouAnimation->PlayAsync({});
        _anniversarySilhouette->SetData(model);
        co_await _anniversarySilhouette->PlayAsync({});
        break;
    default:
        break;
    }
}

Task<bool> GachaAnimationPresenter::PlayNextMemberAnimation(std::shared_ptr<GachaAnimationModel> model) {
    const CancellationToken skip = _allSkipSource.Token();
    bool skipWhoAreYou = false;
    int rarityId = GachaAnimationUtility::CalculateInitialRarityId(model->RarityId(), model->RankUpCount);
    _nextMemberAnimation->SetData(rarityId, model->CharaSilhouette(),
                                  model->RarityId() == Anniversary && model->RankUpCount > 0);
    co_await _nextMemberAnimation->PlayFirstRarityAsync(skip);
    // Each pass raises the rarity by one. An anniversary card that starts at 2 with a count of 2
    // rises to 3, and on reaching 4 takes its special rise, which ends the loop by setting the
    // count to 0.
    while (model->RankUpCount >= 1) {
        ShowSkipButton(false);
        // The effect lasts for one pass: it is switched off at the end of the loop body, also on
        // continue or when an exception leaves it.
        const Disposing distorted = ApplyEffect(_nextMemberAnimation->PostEffect());
        --model->RankUpCount;
        ++rarityId;
        if (model->RarityId() == Anniversary && rarityId == 4) {
            // This is read before the rise plays, so a rise that begins while skipping does not
            // count as an introduction, but one that is skipped halfway does.
            skipWhoAreYou = !skip.IsCanceled();
            model->RankUpCount = 0;
            co_await _nextMemberAnimation->PlayAnniversaryRarityUpAsync(model->AnniversaryColorData(), skip);
            continue;
        }
        if (model->RarityId() == Cp && rarityId == 4) { // this rarity follows rarity 3 directly
            model->RankUpCount = 0;
            rarityId = Cp;
        }
        co_await _nextMemberAnimation->PlayRarityUpAsync(rarityId, skip);
    }
    _nextMemberAnimation->Hide();
    co_return skipWhoAreYou;
}

} // namespace Zav
