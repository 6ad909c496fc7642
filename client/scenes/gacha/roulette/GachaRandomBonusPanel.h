#pragma once
#include "client/scenes/gacha/roulette/RouletteBase.h"

namespace Zav {

/// The wheel with the items that a random item can turn into.
class GachaRandomBonusPanel : public RouletteBase {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/roulette/RandomBonus";

    /// Opens the panel and spins the wheel to a row of `RandomStockMaster`. Completes when the player has closed it, or
    /// at once for an unknown prize.
    Task<> SpinAsync(int randomStockId, int hitId);

    MORE_FIELDS(RouletteBase, _diskImage, _rewardImage)

  private:
    Ptr<RawImage> _diskImage, _rewardImage;
};

} // namespace Zav
