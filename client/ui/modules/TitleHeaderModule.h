#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/data/GameText.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/scene/IRestorableModule.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

/// Shows the screen's name, and a button for its tips if there are any.
class TitleHeaderModule : public FadeModuleBase, public Zarodor::Scene::IRestorableModule {
  public:
    /// Without `sceneName`, the category is used as the title.
    void UpdateData(GameText categoryName, GameText sceneName = "");

    // These replace the screen's own tips until the next screen.
    void OverrideInfoButtonTips(GameText title, std::string path);
    void OverrideInfoButtonTips(GameText title, std::string basePath, SceneGroupTipsCategory groupTipsCategory,
                                bool forceRead = false);

    Task<> OnChangeSceneAsync() override;
    std::function<void()> SaveState() override;
    void Awake() override;
    void Update() override;

    FIELDS(_categoryText, _sceneNameText, _tipsButton, _categoryType, _categoryColor)

  private:
    using ShowTips = std::function<Task<>()>;

    /// Without a function, the button is hidden.
    void OfferTips(ShowTips show);

    Ptr<Label> _categoryText, _sceneNameText;
    Ptr<Button> _tipsButton;
    TextType _categoryType; ///< the category, if it is shown above a screen name
    Color _categoryColor;
    ShowTips _showTips;
    bool _needsDefaultTips = true; ///< the button still belongs to the previous screen
};

} // namespace Zav
