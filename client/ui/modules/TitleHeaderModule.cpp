/*
 * Fills the title header and decides what its tips button does. Both overrides and the default
 * tips go through `OfferTips`, which stores the function that a click runs and hides the button
 * when there is none. A scene change merely marks the stored tips as outdated, and `Update`
 * replaces them once loading is over. An override made in between clears the mark, so the screen's
 * own tips do not overwrite it.
 */
#include "client/ui/modules/TitleHeaderModule.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/popups/TipsPopUp.h"

COMPONENT(Zav::TitleHeaderModule)

namespace Zav {

void TitleHeaderModule::Awake() {
    FadeModuleBase::Awake();
    // The handler reads `_showTips` at the time of the click, so new tips need no new
    // subscription.
    AddSE(_tipsButton->OnClick()).Subscribe([this] { _showTips().Forget(); });
}

void TitleHeaderModule::UpdateData(GameText categoryName, GameText sceneName) {
    gameObject().SetActive(true);
    const bool isAlone = sceneName.empty();
    _categoryText->SetText(categoryName);
    // A lone category takes over the style of the screen name, and gets its own style back as soon
    // as there is a name below it.
    _categoryText->SetType(isAlone ? _sceneNameText->Type() : _categoryType);
    _categoryText->SetColor(isAlone ? _sceneNameText->Color() : _categoryColor);
    _sceneNameText->SetText(sceneName);
    _sceneNameText->transform().Parent()->gameObject().SetActive(!isAlone);
}

void TitleHeaderModule::OverrideInfoButtonTips(GameText title, std::string path) {
    OfferTips([=] { return TipsPopUp::ShowAsync(title, path); });
}

void TitleHeaderModule::OverrideInfoButtonTips(GameText title, std::string basePath,
                                               SceneGroupTipsCategory groupTipsCategory, bool forceRead) {
    OfferTips([=] { return TipsPopUp::ShowMultiGroupAsync(title, basePath, groupTipsCategory, forceRead); });
}

void TitleHeaderModule::OfferTips(ShowTips show) {
    // This is cleared even when there is nothing to show; otherwise `Update` would look for tips
    // again in every frame.
    _needsDefaultTips = false;
    _tipsButton->gameObject().SetActive(bool(show));
    _showTips = std::move(show);
}

Task<> TitleHeaderModule::OnChangeSceneAsync() {
    // The button is only updated when the new screen is known, to avoid flickering.
    _needsDefaultTips = true;
    return Done();
}

std::function<void()> TitleHeaderModule::SaveState() {
    return [this, category = _categoryText->Text(), sceneName = _sceneNameText->Text(), showTips = _showTips,
            needsDefaultTips = _needsDefaultTips, isActive = gameObject().IsActive()] {
        UpdateData(category, sceneName);
        // The order matters: `OfferTips` clears `_needsDefaultTips` and `UpdateData` activates the
        // header, so both saved values are put back after these calls.
        OfferTips(showTips);
        _needsDefaultTips = needsDefaultTips;
        gameObject().SetActive(isActive);
    };
}

void TitleHeaderModule::Update() {
    if (SceneManager::IsLoading() || !_needsDefaultTips)
        return;
    const auto* screen = dynamic_cast<ZavModuleBase*>(SceneManager::CurrentScene().Get());
    if (screen && !TipsPopUp::FindPages(screen->TipsPathFormat()).empty())
        OfferTips([path = screen->TipsPathFormat()] { return TipsPopUp::ShowAsync(DefinedGameTextType::Help, path); });
    else
        OfferTips(nullptr);
}

} // namespace Zav
