#include "client/ui/modules/TitleHeaderModule.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/popups/TipsPopUp.h"

COMPONENT(Zav::TitleHeaderModule)

namespace Zav {

void TitleHeaderModule::UpdateData(GameText categoryName, GameText sceneName) {
    gameObject().SetActive(true);
    _categoryText->SetText(categoryName);
    _sceneNameText->SetText(sceneName);
    _sceneNameText->transform().Parent()->gameObject().SetActive(!sceneName.empty());
}

void TitleHeaderModule::OverrideInfoButtonTips(GameText title, std::string basePath,
                                               SceneGroupTipsCategory groupTipsCategory, bool forceRead) {
    _tipsButton->gameObject().SetActive(true);
    _tipsButton->OnClick().Clear();
    AddSE(_tipsButton->OnClick()).Subscribe([=] {
        TipsPopUp::ShowMultiGroupAsync(title, basePath, groupTipsCategory, forceRead).Forget();
    });
}

Task<> TitleHeaderModule::OnChangeSceneAsync() {
    _tipsButton->gameObject().SetActive(false);
    return Done();
}

} // namespace Zav
