#pragma once
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

/// A screen on the way to a story: it plays the story music and names "Story" in its header.
class StorySceneBase : public StandardSceneBase {
  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Story); }
    void SetHeader(GameText sceneName) {
        _titleHeaderModule->UpdateData(DefinedGameTextType::Story, std::move(sceneName));
    }
};

} // namespace Zav
