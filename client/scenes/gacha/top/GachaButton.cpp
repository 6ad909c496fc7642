/*
 * Fills a draw button from its row: the limit or step at the top, then the price and what is
 * drawn. `SetData` is the entry point and passes the limit on to `ShowLimit`. A price in diamonds
 * shows the number of cards as text, while another currency shows a picture that loads in the
 * background.
 */
#include "client/scenes/gacha/top/GachaButton.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/gacha/bonuses/GachaButtonStockView.h"
#include "shared/DefinedGameTextType.h"

#include <numeric>

COMPONENT(Zav::GachaButton)

namespace Zav {
namespace {

using enum DefinedGameTextType;

// The order of the cases matters, since the first match decides. A step takes precedence over the
// daily and monthly texts, which show the whole limit. The last text shows what is left: 3 for a
// limit of 5 with 2 draws made.
std::string GetLimitText(const GachaDrawMaster& draw, int drewLimitCount, int stepCount) {
    const auto gacha = draw.Gacha();
    if (gacha->Type == GachaType::FesRoulette)
        return ToText(GachaFesRouleteButtonDescription);
    if (gacha->IsAuditionGacha())
        return ToText(AuditionGachaNextDraw);
    if (stepCount > 0 && !gacha->IsRemasterGacha() && gacha->Type != GachaType::Guaranteed)
        return Format(Step, stepCount);
    if (draw.IsResetLimitEveryday)
        return Format(GachaDrawLimitEveryday, draw.DrawLimit);
    if (draw.IsResetLimitEveryMonth)
        return Format(GachaDrawLimitEveryMonth, draw.DrawLimit);
    return Format(GachaDrawLimit, draw.DrawLimit - drewLimitCount);
}

Task<> ShowTextureAsync(Ptr<RawImage> image, int stockId) {
    co_await BindAsync(
        TextureCache::Instance().GetOrLoadAsync(Format("ondemand/gacha/top/button/{0:00000}.png", stockId)), *image);
    // Has to follow the await, because the size comes from the texture that was just bound.
    image->SetNativeSize();
}

} // namespace

void GachaButton::SetData(const GachaDrawMaster& master, int drewLimitCount, int stepCount) {
    ShowLimit(master, drewLimitCount, stepCount);
    _buttonStockView->SetData(master, false);
    const auto stock = _buttonStockView->Master();
    const bool takesDiamonds = std::ranges::count(StockMaster::DiamondIds, stock->Id) > 0;
    SetActiveFromParent(*_drawAmount, takesDiamonds);
    _drawImage->gameObject().SetActive(!takesDiamonds);
    if (takesDiamonds) {
        const auto& amounts = master.DrawAmounts;
        // A draw may consist of several parts, so amounts of 9 and 1 show as 10.
        _drawAmount->SetText(std::to_string(std::accumulate(amounts.begin(), amounts.end(), 0)));
        return;
    }
    // A stock with a `ConsumeAmount` shows its price as a range, from the row's amount to that
    // number.
    if (const int most = master.Stock()->ConsumeAmount; most > 0)
        _buttonStockView->SetTextStockAmount(Format(CommonRange, master.StockAmount, most));
    ShowTextureAsync(_drawImage, stock->Id).Forget();
}

void GachaButton::ShowLimit(const GachaDrawMaster& master, int drewLimitCount, int stepCount) {
    const bool isFestival = master.Gacha()->Type == GachaType::FesRoulette;
    // A festival shows its text even without a limit, but keeps the normal background.
    const bool isShown = master.DrawLimit >= 1 || isFestival;
    SetActiveFromParent(*_drawLimit, isShown);
    if (!isShown)
        return;
    if (!isFestival)
        _base->SetSprite(_special);
    _drawLimit->SetText(GetLimitText(master, drewLimitCount, stepCount));
}

} // namespace Zav
