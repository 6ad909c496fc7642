/*
 * Fills the entries of the map list and shows which characters a map excludes. A cell takes its
 * picture, texts and icons from the map's master data, and the maps with a waiting run from the
 * list's context. A few excluded characters appear as faces in the cell itself; a longer list is
 * replaced by a button that opens the popup with faces and names.
 */
#include "client/scenes/sugoroku/deck/SugorokuMapSelectListView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/cards/CharacterFace.h"
#include "shared/DateTimeExtensions.h"
#include "shared/masters/CharacterMaster.h"

COMPONENT(Zav::SugorokuMapSelectListCell)
COMPONENT(Zav::SugorokuMapSelectListView)
COMPONENT(Zav::SugorokuConstrainedCharacterIcon)
COMPONENT(Zav::SugorokuConstrainedCharacterConfirmPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

constexpr const char* MapThumbnailPath = "ondemand/sugoroku/sugoroku_map/sugoroku_map_thumbnail_{0}.png";
// A map ending in this year or later counts as open without end and shows no period: an end in
// 2099 is displayed, one in 2100 is not.
constexpr int EndlessYear = 2100;

// One goal block anywhere in the layout makes it a map with a goal; without one, the cell shows
// the lap icon.
bool HasGoal(const SugorokuMapMaster& map) {
    return std::ranges::any_of(map.MapLayouts(),
                               [](const auto& block) { return block->Block()->BlockType == SugorokuBlockType::Goal; });
}

} // namespace

void SugorokuMapSelectListCell::Awake() {
    // Subscribed once per cell. The ids are read at the tap, so the popup fits whichever map the
    // cell shows by then.
    AddSE(_infoButton->OnClick()).Subscribe([this] {
        ShowPopupAsync<SugorokuConstrainedCharacterConfirmPopup>(_excludedIds).Forget();
    });
}

void SugorokuMapSelectListCell::UpdateData(const SugorokuMapMaster::Row& mapMaster) {
    const auto& playing = Context().PlayingMapIds;
    BindAsync(TextureCache::Instance().GetOrLoadAsync(Format(MapThumbnailPath, mapMaster->Id)), *_mapImage,
              _loadCanceller.Token())
        .Forget();
    _mapName->SetText(mapMaster->MapName);
    _mapDescription->SetText(mapMaster->MapDescription);
    _playingIcon->SetActive(std::ranges::find(playing, mapMaster->Id) != playing.end());
    const bool hasGoal = HasGoal(*mapMaster);
    _strategyIcon->SetActive(hasGoal);
    _lapsIcon->SetActive(!hasGoal);
    SetActiveFromParent(*_mapPeriodText, mapMaster->EndDate.Year() < EndlessYear);
    _mapPeriodText->SetText(Format(Text::EndAt, Format("{0:yy/M/d H:mm}", RoundMillisecond(mapMaster->EndDate))));
    ShowExcluded(mapMaster->IgnoreCharacterIds);
}

void SugorokuMapSelectListCell::ShowExcluded(const std::vector<int>& characterIds) {
    // UpdateData can run again on the same cell, so the earlier clones are destroyed first;
    // otherwise faces of the previous map would remain beside the new ones.
    for (const auto& icon : std::exchange(_characterIcons, {}))
        icon->gameObject().Destroy();
    _excludedIds = characterIds;
    // With a maximum of 4, four ids give four faces and no button, while five give only the
    // button. With no ids the whole area is hidden.
    const bool fits = characterIds.size() <= size_t(MaxCharacterIconNumber);
    _admissionIconRoot->SetActive(!characterIds.empty());
    _infoButton->gameObject().SetActive(!fits);
    if (!fits)
        return;
    for (const int id : characterIds) {
        const auto& icon = _characterIcons.emplace_back(Clone(*_characterIconPrefab));
        icon->gameObject().SetActive(true);
        BindCharacterFaceAsync(id, *icon).Forget();
    }
}

Task<> SugorokuConstrainedCharacterIcon::SetDataAsync(int characterId) {
    // An id without master data leaves the name blank instead of failing here.
    const auto character = CharacterMaster::GetOrDefault(characterId);
    _characterNameText->SetText(character ? character->FirstName : "");
    return BindCharacterFaceAsync(characterId, *_icon);
}

Task<> SugorokuConstrainedCharacterConfirmPopup::ShowAsync(std::vector<int> characterIds) {
    SetTitle(Text::Confirm);
    _descriptionText->SetText(ToText(Text::ConstrainedCharacterAnnotationMessage));
    for (const int id : characterIds) {
        auto& icon = Clone(*_iconPrefab);
        icon.gameObject().SetActive(true);
        // Not awaited, so the popup opens without waiting for the faces, which appear as they
        // load.
        icon.SetDataAsync(id).Forget();
    }
    co_await AddOKButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
