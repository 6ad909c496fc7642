#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/GameText.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

/// Names the screen, and offers its tips when it has any.
class TitleHeaderModule : public FadeModuleBase {
  public:
    /// Without a second name, the category is the title.
    void UpdateData(GameText categoryName, GameText sceneName = "");

    // Each replaces the screen's own tips until the next screen.
    void OverrideInfoButtonTips(GameText title, std::string path);
    void OverrideInfoButtonTips(GameText title, std::string basePath, SceneGroupTipsCategory groupTipsCategory,
                                bool forceRead = false);

    Task<> OnChangeSceneAsync() override;
    void Update() override;

    FIELDS(_categoryText, _sceneNameText, _tipsButton, _categoryType, _categoryColor)

  private:
    void OfferTips(std::function<Task<>()> show);

    Ptr<Label> _categoryText, _sceneNameText;
    Ptr<Button> _tipsButton;
    TextType _categoryType; ///< while it stands above a screen name
    Color _categoryColor;
    bool _isOverrideTips = false;
    bool _needsDefaultTips = true; ///< the button still belongs to the previous screen
};

} // namespace Zav
