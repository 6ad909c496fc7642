/*
 * Fills the two kinds of map with content: characters who fade and play effects on the normal map,
 * and symbols with faces on the area map. Both are built by the ShowAsync of their common base,
 * and the other methods then work on the resulting _mapObjects.
 */
#include "client/scenes/map/MapViews.h"

#include "client/api/ActionLog.h"
#include "client/data/map/MapModel.h"
#include "client/scenes/map/birthday/BirthdayHallHelper.h"
#include "client/ui/cards/CharacterFace.h"

COMPONENT(Zav::NormalMap)
COMPONENT(Zav::AreaMapSymbolSpot)
COMPONENT(Zav::AreaMapSymbolObject)
COMPONENT(Zav::AreaMap)

namespace Zav {

Task<> NormalMap::ShowAsync(Records characters, Objects objects, int mapId) {
    co_await MapBase::ShowAsync(std::move(characters), std::move(objects), mapId);
    // Sent after the build, so a map that failed to build is not logged.
    SendAsync(ActionLogType::EnterNormalMap, mapId).Forget();
}

Task<> NormalMap::FadeCharactersAsync(float startValue, float endValue, float duration) {
    std::vector<Task<>> fades;
    for (const auto& character : _mapObjects)
        fades.push_back(character->FadeAsync(startValue, endValue, duration));
    // Waits for all fades together, so the characters change at the same time rather than in turn.
    return WhenAll(std::move(fades));
}

void NormalMap::PlayEffectInSpot(int spotId) {
    for (const auto& character : _mapObjects)
        if (character->Data->SpotId == spotId)
            character->PlayEffect();
}

Task<> AreaMapSymbolSpot::SetDataAsync(int mapID, std::string spotName) {
    _name->SetText(std::move(spotName));
    // The id is padded to three digits: map 2 loads icon_002.jpg.
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(Format("ondemand/map_area/icon_{0:000}.jpg", mapID)),
                     *_location);
}

Task<> AreaMapSymbolObject::CreateAsync() {
    gameObject().SetName(Format("Symbol{0}", Data->MapId));
    _iconContainer->SetActive(!Data->Characters.empty());
    UpdateNewBadge();

    std::vector<Task<>> pictures;
    for (const auto& character : Data->Characters) {
        // The icon serves as a pattern. Each character gets a copy beside it, which is switched on
        // separately.
        Graphic& icon = Copy(*_icon, _icon->transform().Parent());
        icon.gameObject().SetActive(true);
        pictures.push_back(BindCharacterFaceAsync(character->Master->CharacterId(), icon));
    }
    // Both designs get the same picture and name, so UpdateSpot only has to switch between them.
    for (const auto& spot : {_spotCurrent, _spotNormal})
        pictures.push_back(spot->SetDataAsync(Data->MapId, Data->Master->Name));
    // Not awaited, so that the symbol stays usable even if an image fails to load.
    WhenAll(std::move(pictures)).Forget();
    return Done();
}

void AreaMapSymbolObject::UpdateSpot(int visitMapID) {
    _spotCurrent->gameObject().SetActive(Data->MapId == visitMapID);
    _spotNormal->gameObject().SetActive(Data->MapId != visitMapID);
    _closedNote->SetActive(Data->MapId == MapModel::BirthdayHallMapId && BirthdayHallHelper::GetCelebrants().empty());
}

Task<> AreaMap::ShowAsync(Records symbols, Objects objects, int mapId, int currentMapID) {
    // Calls the inherited overload with three arguments. The symbols exist only after it, so they
    // cannot be updated earlier.
    co_await ShowAsync(std::move(symbols), std::move(objects), mapId);
    for (const auto& symbol : _mapObjects)
        symbol->UpdateSpot(currentMapID);
}

} // namespace Zav
