#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// Remembers which costumes the player has seen, and whether costumes that they do not own are listed.
class ClothSaveData : public Zarodor::SaveData::SaveData<ClothSaveData> {
  public:
    bool IsNewCloth(int clothId) const { return std::ranges::count(_displayedClothes, clothId) == 0; }
    void SetDisplayed(int clothId);

    /// Whether costumes that the player does not own are listed.
    bool GetDontHaveDisplayedSetting() const { return _isDontHaveClothDisplayed; }
    void SaveDontHaveDisplayedSetting(bool value);

    FIELDS(_isDontHaveClothDisplayed, _displayedClothes)

  private:
    bool _isDontHaveClothDisplayed = true;
    std::vector<int> _displayedClothes;
};

} // namespace Zav
