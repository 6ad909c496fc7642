#include "client/ui/modules/TitleHeaderModule.h"

COMPONENT(Zav::TitleHeaderModule)

namespace Zav {

void TitleHeaderModule::UpdateData(GameText categoryName, GameText sceneName) {
    gameObject().SetActive(true);
    _categoryText->SetText(categoryName);
    _sceneNameText->SetText(sceneName);
    _sceneNameText->transform().Parent()->gameObject().SetActive(!sceneName.empty());
}

} // namespace Zav
