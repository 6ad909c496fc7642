#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/GameText.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

/// Names the screen.
class TitleHeaderModule : public FadeModuleBase {
  public:
    /// Without a second name there is only the category.
    void UpdateData(GameText categoryName, GameText sceneName = "");
    /// Offers tips of several groups, until the next screen.
    void OverrideInfoButtonTips(GameText title, std::string basePath, SceneGroupTipsCategory groupTipsCategory,
                                bool forceRead = false);

    Task<> OnChangeSceneAsync() override;

    FIELDS(_categoryText, _sceneNameText, _tipsButton)

  private:
    Ptr<Label> _categoryText, _sceneNameText;
    Ptr<Button> _tipsButton;
};

} // namespace Zav
