#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/GachaDrawMaster.h"

namespace Zav {

class GachaButtonStockView;

/// A draw button.
class GachaButton : public Component {
  public:
    /// `drewLimitCount` is the number of draws made within the limit.
    void SetData(const GachaDrawMaster& master, int drewLimitCount, int stepCount);
    const Ptr<engine::Button>& Button() const { return _button; }

    FIELDS(own(_button), _special, _base, _drawLimit, _drawAmount, _drawImage, _buttonStockView)

  private:
    void ShowLimit(const GachaDrawMaster& master, int drewLimitCount, int stepCount);

    Ptr<engine::Button> _button;
    std::shared_ptr<Sprite> _special; ///< the background for a limited draw
    Ptr<Image> _base;
    Ptr<Label> _drawLimit, _drawAmount; ///< each is shown with its parent
    Ptr<RawImage> _drawImage;           ///< replaces the amount if the price is not in diamonds
    Ptr<GachaButtonStockView> _buttonStockView;
};

} // namespace Zav
