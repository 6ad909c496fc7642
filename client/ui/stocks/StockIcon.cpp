#include "client/ui/stocks/StockIcon.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/pictures/TextureCache.h"
#include "client/app/pictures/TextureExtensions.h"

COMPONENT(Zav::StockIcon)

namespace Zav {

Task<> BindFramelessIconAsync(const StockMaster& stock, Graphic& image) {
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(stock.GetFramelessIconPath()), image, image.DestroyToken(),
                     true);
}

Task<> StockIcon::SetIconAsync(int id, bool holdShowDetail, CancellationToken token) {
    _button->OnLongPress().Clear();
    if (holdShowDetail)
        _button->OnLongPress().Subscribe([] { NotBuilt("the details of a stock"); });
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(StockMaster::Get(id)->GetTexturePath()), *_iconImage,
                     std::move(token));
}

void StockIcon::SetNumText(int num, std::optional<Color> textColor) {
    SetActiveFromParent(*_itemNum, true);
    _itemNum->SetText(Format("x{0}", num));
    if (textColor)
        _itemNum->SetColor(*textColor);
}

void StockIcon::HideNumText() { SetActiveFromParent(*_itemNum, false); }

} // namespace Zav
