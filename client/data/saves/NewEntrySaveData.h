#pragma once
#include "client/data/saves/CheckableSaveData.h"

// What the player has seen of the lists whose new entries show a badge on the shared menus.

namespace Zav {

/// Towers that are locked for the player's rank are no news yet.
class TowerSelectSaveData : public CheckableSaveData<TowerSelectSaveData> {
  public:
    std::vector<int> ValidIds() const override;
};

class ExchangeShopListSaveData : public CheckableSaveData<ExchangeShopListSaveData> {
  public:
    std::vector<int> ValidIds() const override;
};

} // namespace Zav
