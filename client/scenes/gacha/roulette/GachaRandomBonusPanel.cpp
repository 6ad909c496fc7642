/*
 * Finds the rows that belong to the random stock, puts the prize into the popup and turns the
 * wheel to its sector. The panel opens only after the prize is found, so a wrong id leaves it
 * untouched. Pictures and icons are not awaited here, and the player decides when the panel
 * closes.
 */
#include "client/scenes/gacha/roulette/GachaRandomBonusPanel.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/gacha/roulette/RouletteSpin.h"
#include "engine/core/Log.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/GachaDrawMaster.h"

COMPONENT(Zav::GachaRandomBonusPanel)

namespace Zav {

using Text = DefinedGameTextType;

Task<> GachaRandomBonusPanel::SpinAsync(int randomStockId, int hitId) {
    const auto rows =
        RandomStockMaster::Where([=](auto& row) { return row->OriginalStockId == randomStockId; }).ToList();
    const auto found = std::ranges::find(rows, hitId, [](auto& row) { return row->Id; });
    if (found == rows.end()) {
        Log::Warning(Format("the wheel of stock {0} lacks the prize {1}", randomStockId, hitId));
        co_return;
    }
    const auto hit = *found;
    _diskAttention->SetText(ToText(Text::GachaRandomBonusAttention));
    gameObject().SetActive(true);
    for (auto& [image, name] : {std::pair(_diskImage, "disk"), std::pair(_rewardImage, "reward")})
        BindAsync(
            TextureCache::Instance().GetOrLoadAsync(Format("ondemand/gacha/roulette/{0}_{1}.png", name, randomStockId)),
            *image, DestroyToken(), true)
            .Forget();
    _popupIcon->SetNumText(hit->Amount);
    _popupIcon->SetIconAsync(hit->StockId, false, hit->RewardCategory).Forget();
    _popupItemName->SetText(
        Format(Text::GachaRouletteGet, Format(Text::GetStockAmount, hit->ToReward().Name(), hit->Amount)));
    _popupItemDescription->SetText(ToText(Text::GachaRandomBonusDescription));

    // The sector follows from the rates and the prize's index, so both must use the order of
    // `rows`.
    std::vector<int> rates;
    for (const auto& row : rows)
        rates.push_back(row->Rate);
    // The prize counts itself, so 1 means that no other row gives the same stock in the same
    // amount. With rows of 5, 5 and 10 pieces of one stock, only the 10 passes true.
    const auto isSame = [&](auto& row) { return row->StockId == hit->StockId && row->Amount == hit->Amount; };
    co_await RouletteBase::SpinAsync(GetSectorPosition(rates, size_t(found - rows.begin())),
                                     std::ranges::count_if(rows, isSame) == 1);
    if (!IsOpen())
        co_return;
    co_await PlayStageAsync(Stage::End);
    co_await WaitUntilClosedAsync();
}

} // namespace Zav
