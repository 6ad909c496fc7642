#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"

namespace Zav {

/// Shows a number with sprites for its digits, for numbers that change constantly.
class NumberTextureView : public Component {
  public:
    void Awake() override { SetValue(_value); }
    /// `num` must not be negative.
    void SetValue(int num);

    FIELDS(_images, _sprites, optional(_emptySprite), optional(_container), optional(_separators), _shiftWidth,
           _separatorWidth)

  private:
    std::vector<Ptr<Image>> _images;               ///< starting with the last digit
    std::vector<std::shared_ptr<Sprite>> _sprites; ///< from 0 to 9
    std::shared_ptr<Sprite> _emptySprite;          ///< shown for unused positions; null hides them
    Ptr<RectTransform> _container;
    std::vector<Ptr<GameObject>> _separators; ///< between the thousands, starting with the last one
    int _value = 0;
    float _shiftWidth = 0;     ///< how far the container moves for each digit after the first
    float _separatorWidth = 0; ///< and for each separator
};

} // namespace Zav
