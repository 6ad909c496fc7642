#include "client/ui/modules/TitleHeaderModule.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/popups/TipsPopUp.h"

COMPONENT(Zav::TitleHeaderModule)

namespace Zav {

void TitleHeaderModule::UpdateData(GameText categoryName, GameText sceneName) {
    gameObject().SetActive(true);
    const bool isAlone = sceneName.empty();
    _categoryText->SetText(categoryName);
    _categoryText->SetType(isAlone ? _sceneNameText->Type() : _categoryType);
    _categoryText->SetColor(isAlone ? _sceneNameText->Color() : _categoryColor);
    _sceneNameText->SetText(sceneName);
    _sceneNameText->transform().Parent()->gameObject().SetActive(!isAlone);
}

void TitleHeaderModule::OverrideInfoButtonTips(GameText title, std::string path) {
    _isOverrideTips = true;
    OfferTips([=] { return TipsPopUp::ShowAsync(title, path); });
}

void TitleHeaderModule::OverrideInfoButtonTips(GameText title, std::string basePath,
                                               SceneGroupTipsCategory groupTipsCategory, bool forceRead) {
    _isOverrideTips = true;
    OfferTips([=] { return TipsPopUp::ShowMultiGroupAsync(title, basePath, groupTipsCategory, forceRead); });
}

void TitleHeaderModule::OfferTips(std::function<Task<>()> show) {
    _tipsButton->gameObject().SetActive(true);
    _tipsButton->OnClick().Clear();
    AddSE(_tipsButton->OnClick()).Subscribe([show] { show().Forget(); });
}

Task<> TitleHeaderModule::OnChangeSceneAsync() {
    // The button is only updated when the new screen is known, to avoid flickering.
    _isOverrideTips = false;
    _needsDefaultTips = true;
    return Done();
}

void TitleHeaderModule::Update() {
    if (SceneManager::IsLoading() || !std::exchange(_needsDefaultTips, false) || _isOverrideTips)
        return;
    const auto* screen = dynamic_cast<ZavModuleBase*>(SceneManager::CurrentScene().Get());
    if (screen && !TipsPopUp::FindPages(screen->TipsPathFormat()).empty())
        OfferTips([path = screen->TipsPathFormat()] { return TipsPopUp::ShowAsync(DefinedGameTextType::Help, path); });
    else
        _tipsButton->gameObject().SetActive(false);
}

} // namespace Zav
