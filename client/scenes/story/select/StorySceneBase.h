#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// Base of the story selection screens: plays the story music and shows "Story" in the header.
class StorySceneBase : public StandardSceneBase {
  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Story); }
    void SetHeader(GameText sceneName) {
        _titleHeaderModule->UpdateData(DefinedGameTextType::Story, std::move(sceneName));
    }
};

} // namespace Zav
