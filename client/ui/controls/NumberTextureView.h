#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"

namespace Zav {

/// Shows a number with pictures of its digits, for numbers that change all the time.
class NumberTextureView : public Component {
  public:
    void Awake() override { SetValue(_value); }
    /// 0 or more.
    void SetValue(int num);

    FIELDS(_images, _sprites, optional(_emptySprite), optional(_container), _shiftWidth)

  private:
    std::vector<Ptr<Image>> _images;               ///< the last digit first
    std::vector<std::shared_ptr<Sprite>> _sprites; ///< from 0 to 9
    std::shared_ptr<Sprite> _emptySprite;          ///< before the first digit; none hides the place
    Ptr<RectTransform> _container;
    int _value = 0;
    float _shiftWidth = 0; ///< how far the container moves for each digit after the first
};

} // namespace Zav
