#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/StockMaster.h"

namespace Zav {

class LoopText;

/// Shows the name and amount of a stock in a bubble that points at the tapped object.
class ExchangeMaterialBalloonView : public Component {
  public:
    static constexpr float DefaultStockLabelOffsetX = 24, DefaultStockLabelOffsetY = 6;
    static constexpr float StockLabelHeight = 60, FrameHeight = 87;

    /// Shows the bubble above `baseParent`, or below it when flipped. If it already points at `target`, it is hidden.
    Task<> ShowAsync(Ptr<Transform> baseParent, Ptr<Transform> target, StockMaster::Row stock, int amount,
                     bool flipBalloon);
    void HideBalloon();

    void Start() override;

    FIELDS(_windowTransform, _itemIcon, _itemName, _itemAmount, _button, _balloonImageTransform, _stockLabelTransform,
           _itemListRectTransform, _frameImageRectTransform)

  private:
    void PointAt(const Transform& object, bool flipBalloon);
    /// The horizontal shift of the frame that keeps it inside the item area.
    float GetShift() const;

    Ptr<RectTransform> _windowTransform, _balloonImageTransform, _stockLabelTransform, _itemListRectTransform,
        _frameImageRectTransform;
    Ptr<Image> _itemIcon;
    Ptr<LoopText> _itemName;
    Ptr<Label> _itemAmount;
    Ptr<Button> _button;
    Ptr<Transform> _nowTarget;
    Zarodor::AutoCancellationTokenSource _itemNameLoopTextCanceller{*this};
};

} // namespace Zav
