/*
 * Replays a card as a draw of one: it builds the draw data, loads the models, plays the intro for
 * the card's rarity, then the reveal, and leaves the screen. LoadGachaAnimationSceneAsync drives
 * the whole run and also leaves when a step fails. InitializeAsync has to finish before
 * PlaySingleCardAnimationAsync, because it connects the skip button and prepares two of the intro
 * parts. The button and the intro share _allSkipSource, while the reveal runs on the caller's
 * token, so a skip does not reach it.
 */
#include "client/scenes/gacha/performance/PlayGachaAnimationPresenter.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/textures/TextureCache.h"
#include "client/scenes/cards/CardDetailPresenter.h"
#include "client/scenes/characters/album/CharacterAlbumPresenter.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationAnniversarySilhouette.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationNavigationClockAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationUnitFlavorAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationWhoAreYouAnimation.h"
#include "client/scenes/home/HomePresenter.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::PlayGachaAnimationPresenter)

namespace Zav {

Task<> PlayGachaAnimationPresenter::LoadGachaAnimationSceneAsync(std::shared_ptr<Card> card) {
    const auto play = [this, card](Held) -> Task<> {
        co_await InitializeAsync(CreateGachaDrawDataForCardDetail(*card));
        // The model is a different object from the one that InitializeAsync stored in _models, so
        // PlaySingleCardAnimationAsync awaits its loading itself.
        co_await PlaySingleCardAnimationAsync(std::make_shared<GachaAnimationModel>(card->Id, false, false));
    };
    // After a complete run PlaySingleCardAnimationAsync has already left the screen, so leaving
    // here is for the failed run.
    if (!co_await TryAsync(*this, [=, this] { return Hold(play); }))
        co_await LeaveAsync(); // otherwise the player could not leave this screen
}

std::shared_ptr<GachaDrawData> PlayGachaAnimationPresenter::CreateGachaDrawDataForCardDetail(const Card& card) {
    // The first gacha merely supplies an id for the draw below; the card need not belong to it.
    const auto gacha = GachaMaster::FirstOrDefault();
    if (!gacha)
        throw Error("No GachaMaster found in the system.");
    GachaResponse response;
    response.DrawCards = {{card.Id, GachaCardStatus::DuplicateNone}};
    const auto draw = std::make_shared<GachaDrawMaster>();
    // The draw master is built in memory, not looked up, and its single amount of 1 matches the
    // one entry in DrawCards.
    draw->Id = 99999;
    draw->GachaId = gacha->Id;
    draw->DrawAmounts = {1};
    return std::make_shared<GachaDrawData>(std::move(response), draw, false, 1);
}

Task<> PlayGachaAnimationPresenter::InitializeAsync(std::shared_ptr<GachaDrawData> gachaDrawData) {
    // The cache is emptied before LoadAsync starts on the new models, so their textures are not
    // among those dropped.
    TextureCache::Instance().ClearAll();
    _gachaDrawData = std::move(gachaDrawData);
    _models = CreateModels(*_gachaDrawData);
    co_await LoadAsync(_models, _gachaDrawData->Response.EffectId);
    for (const auto& model : _models)
        co_await AwaitCardAsync(model);
    AndroidBackKey::RegisterClickCallback(_allSkipButton);
    // The source is not renewed, so once it is cancelled, a later intro on the same presenter
    // would receive a cancelled token.
    _allSkipButton->OnClick().Subscribe([this] { _allSkipSource.Cancel(); });
    _whoAreYouAnimation->PreparePlayable();
    _anniversarySilhouette->PreparePlayable();
}

Task<> PlayGachaAnimationPresenter::PlaySingleCardAnimationAsync(std::shared_ptr<GachaAnimationModel> model,
                                                                 CancellationToken token) {
    // Fetched before the first suspension, so the handler below can tell destruction from a skip
    // without asking the component again.
    const CancellationToken destroyed = DestroyToken();
    co_await model->LoadAsync();
    _allSkipButton->gameObject().SetActive(true);
    // A skip arrives as OperationCanceled and is swallowed, so playback goes on with the reveal.
    // That part stands after the handler because C++ does not allow co_await inside one.
    try {
        co_await PlayIntroAsync(model);
    } catch (const OperationCanceled&) {
        destroyed.ThrowIfCanceled(); // rethrows if the screen was destroyed; otherwise the player has skipped the intro
    }
    _allSkipButton->gameObject().SetActive(false);
    co_await PlayCardAnimation(model, token);
    co_await LeaveAsync();
}

Task<> PlayGachaAnimationPresenter::PlayIntroAsync(std::shared_ptr<GachaAnimationModel> model) {
    const CancellationToken skip = _allSkipSource.Token();
    switch (model->RarityId()) {
    case 4:
        co_await PlayFlavorAnimation(model, skip);
        break;
    case GachaAnimationConstValues::NavigationRarityId: {
        co_await PlayUnitLogoAsNavigation(model, skip);
        // The playbacks are read after the logo has finished. A skip during the logo throws, so
        // the clock is not started then.
        _navigationClockAnimation->SetData(model, FlavorAnimation(*model)->SePlaybacks());
        co_await _navigationClockAnimation->PlayAsync(skip);
        break;
    }
    case GachaAnimationConstValues::AnniversaryRarityId:
        _anniversarySilhouette->SetData(model);
        co_await _anniversarySilhouette->PlayAsync(skip);
        break;
    // A rarity without a case has no intro and goes straight to the reveal.
    default:
        break;
    }
}

Task<> PlayGachaAnimationPresenter::LeaveAsync() {
    // Class objects are compared by address, so exactly these two screens match, not classes
    // derived from them.
    const auto isBefore = [](const ComponentClass& screen) {
        return &screen == &ClassOf<CardDetailPresenter>() || &screen == &ClassOf<CharacterAlbumPresenter>();
    };
    if (!co_await SceneManager::BackToAsync(isBefore)) // another finger has pressed the back button at the same time
        co_await SceneManager::LoadSceneAsync<HomePresenter>();
}

} // namespace Zav
