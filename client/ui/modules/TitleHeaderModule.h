#pragma once
#include "client/app/GameText.h"
#include "client/app/screens/FadeModuleBase.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Names the screen.
class TitleHeaderModule : public FadeModuleBase {
  public:
    /// Without a second name there is only the category.
    void UpdateData(GameText categoryName, GameText sceneName = "");

    FIELDS(_categoryText, _sceneNameText)

  private:
    Ptr<Label> _categoryText, _sceneNameText;
};

} // namespace Zav
