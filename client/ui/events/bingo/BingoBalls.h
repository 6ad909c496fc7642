#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Zav {

class BingoBallView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/bingo/Ball";

    /// Shows a closed ball.
    void RenderHidingNumber(int num);
    void OpenImmediately();
    const Ptr<Animation>& OpenAnimation() const { return _openAnimation; }

    FIELDS(_hideImage, _numberText, own(_openAnimation), _ball, _columnSprites)

  private:
    Ptr<GameObject> _hideImage; ///< covers the number
    Ptr<Label> _numberText;
    Ptr<Animation> _openAnimation;
    Ptr<Image> _ball;
    std::vector<std::shared_ptr<Sprite>> _columnSprites; ///< by the card's column to which the number belongs
};

/// The balls of a draw in their order.
class BingoBallContainer : public Component {
  public:
    /// Adds a closed ball for each number. Call `Clear` before another draw.
    void RenderHidingNumbers(const std::vector<uint8_t>& numbers);
    /// Shows all numbers without an animation.
    void AllOpenImmediately();
    void Clear();
    std::vector<Ptr<Animation>> OpenAnimations() const;

    FIELDS(copied(_ballBase), _container)

  private:
    Ptr<BingoBallView> _ballBase;
    Ptr<Transform> _container;
    std::vector<Ptr<BingoBallView>> _balls;
};

} // namespace Zav
