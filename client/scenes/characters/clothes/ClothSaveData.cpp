/*
 * Changes the remembered costumes and the list setting, saving at once; callers check IsNewCloth
 * to avoid duplicate ids.
 */
#include "client/scenes/characters/clothes/ClothSaveData.h"

TYPE_NAME(Zav::ClothSaveData)

namespace Zav {

void ClothSaveData::SetDisplayed(int clothId) {
    _displayedClothes.push_back(clothId);
    Save();
}

void ClothSaveData::SaveDontHaveDisplayedSetting(bool value) {
    _isDontHaveClothDisplayed = value;
    Save();
}

} // namespace Zav
