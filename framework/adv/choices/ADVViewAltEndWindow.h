#pragma once
#include "engine/animation/Animation.h"
#include "engine/ui/Label.h"
#include "framework/extensions/PlaybackExtensions.h"

#include <string>

namespace Zarodor::ADV {

/// The title of an alternative ending. It stays after its animation.
class ADVViewAltEndWindow : public Component {
  public:
    Task<> ShowAsync(std::string text) {
        gameObject().SetActive(true);
        _titleText->SetText(std::move(text));
        return Extensions::PlayAndWaitFinishedAsync(*_animation);
    }

    FIELDS(_titleText, _animation)

  private:
    Ptr<Label> _titleText;
    Ptr<Animation> _animation;
};

} // namespace Zarodor::ADV
