/*
 * Shows a balloon with the name, icon and amount of a stock next to the object that was tapped.
 * _nowTarget records whose balloon is wanted: it makes a second tap close the balloon and lets a
 * slow icon load notice that it is out of date. PointAt places the balloon, and GetShift keeps it
 * within the item list.
 */
#include "client/scenes/shops/exchange/ExchangeMaterialBalloonView.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/stocks/StockIcon.h"

COMPONENT(Zav::ExchangeMaterialBalloonView)

namespace Zav {

Task<> ExchangeMaterialBalloonView::ShowAsync(Ptr<Transform> baseParent, Ptr<Transform> target, StockMaster::Row stock,
                                              int amount, bool flipBalloon) {
    // This also applies while the icon is still loading: the second call clears the target, and
    // the first one then gives up at its check below.
    if (_nowTarget && _nowTarget == target)
        co_return HideBalloon();
    _nowTarget = target;
    _itemAmount->SetText(std::to_string(amount));
    co_await BindFramelessIconAsync(*stock, *_itemIcon);
    // During the load, another call may have chosen a different target or HideBalloon may have
    // cleared it. The newer state wins.
    if (!target || _nowTarget != target || !baseParent)
        co_return;
    gameObject().SetActive(true);
    PointAt(*baseParent, flipBalloon);
    PlayMarquee(*_itemName, stock->Name, _itemNameLoopTextCanceller.Token());
}

void ExchangeMaterialBalloonView::PointAt(const Transform& object, bool flipBalloon) {
    // For a rectangle with y -50 and height 100, the balloon is attached at 50, or at -50 if
    // flipped. The pivot changes along with it, so the window extends away from the object.
    const Rect rect = object.gameObject().rect().Rect();
    const float edge = flipBalloon ? rect.y : rect.y + rect.height;
    transform().SetPosition(object.LocalToWorld().Point({rect.x + rect.width / 2, edge}));
    _windowTransform->SetPivot({0.5f, flipBalloon ? 1.f : 0.f});
    _balloonImageTransform->SetLocalScale({1, flipBalloon ? -1.f : 1.f, 1});

    // GetShift measures the window where it now stands, so the position and pivot have to be set
    // before this.
    const float shift = GetShift(), y = flipBalloon ? -DefaultStockLabelOffsetY : DefaultStockLabelOffsetY;
    const auto setOffsets = [](RectTransform& part, Vector2 min, Vector2 max) { part.SetOffsets(min, max * -1); };
    setOffsets(*_frameImageRectTransform, {shift, -FrameHeight}, {shift, 0});
    setOffsets(*_stockLabelTransform, {shift + DefaultStockLabelOffsetX, y - StockLabelHeight / 2},
               {shift - DefaultStockLabelOffsetX, y + StockLabelHeight / 2});
}

float ExchangeMaterialBalloonView::GetShift() const {
    // Both rectangles are compared in the window's own coordinates, so the result can be used
    // there directly.
    const Matrix toWindow = _windowTransform->WorldToLocal() * _itemListRectTransform->LocalToWorld();
    const Rect area = _itemListRectTransform->Rect(), window = _windowTransform->Rect();
    const float areaLeft = toWindow.Point({area.x, 0}).x, areaRight = toWindow.Point({area.x + area.width, 0}).x;
    // A window from -150 to 150 in an area from -100 to 400 gives 50, to the right. In an area
    // from -400 to 100 it gives -50, and 0 if it fits. If it is too wide for both sides, the left
    // edge wins.
    if (window.x < areaLeft)
        return areaLeft - window.x;
    return std::min(0.f, areaRight - (window.x + window.width));
}

void ExchangeMaterialBalloonView::HideBalloon() {
    _itemNameLoopTextCanceller.Cancel();
    _nowTarget = nullptr;
    gameObject().SetActive(false);
}

void ExchangeMaterialBalloonView::Start() {
    AddSE(_button->OnClick()).Subscribe([this] { HideBalloon(); });
    // A balloon may have been requested before Start runs, and it must not be closed here.
    if (!_nowTarget)
        HideBalloon();
}

} // namespace Zav
