/*
 * ShowAsync turns its object on, plays the animation to its end and turns the object off again, so
 * a caller can wait for the banner.
 */
#pragma once
#include "engine/animation/Animation.h"
#include "engine/ui/Label.h"
#include "framework/extensions/PlaybackExtensions.h"

#include <string>

namespace Zarodor::ADV {

/// A title banner, visible for the length of its animation.
class ADVViewTitleWindow : public Component {
  public:
    Task<> ShowAsync(std::string text) {
        gameObject().SetActive(true);
        _titleText->SetText(std::move(text));
        co_await Extensions::PlayAndWaitFinishedAsync(*_animation);
        // The object can be destroyed during the wait.
        if (IsAlive())
            gameObject().SetActive(false);
    }

    FIELDS(_titleText, _animation)

  private:
    Ptr<Label> _titleText;
    Ptr<Animation> _animation;
};

} // namespace Zarodor::ADV
