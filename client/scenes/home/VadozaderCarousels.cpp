/*
 * Prepares and draws the banners of two carousels, one for top supporters and one for themes. The
 * data objects work out their image paths on construction, so the cells only have to compare and
 * load. A cell remembers which images it shows and skips the load when it is filled with the same
 * ones again. A tap on a theme banner is published as a theme id.
 */
#include "client/scenes/home/VadozaderCarousels.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/live/VadozaderResourcePath.h"
#include "client/data/live/VadozaderUtility.h"
#include "shared/masters/CharacterMaster.h"

COMPONENT(Zav::VadozaderCharacterSupportRankingCarouselCell)
COMPONENT(Zav::VadozaderCharacterSupportRankingCarousel)
COMPONENT(Zav::VadozaderThemeCarouselCell)
COMPONENT(Zav::VadozaderThemeCarousel)

namespace Zav {

// The face icon path reads the member `CharacterId`, which must therefore be declared before it,
// as members are initialised in the order of declaration. `data.Profile` must not be null. Any
// view type other than `TopCharacter` gets the voting banner.
VadozaderCharacterSupportRankingCarouselCellData::VadozaderCharacterSupportRankingCarouselCellData(
    const VadozaderCurrentTopSupporterData& data, VadozaderCharacterSupportRankingViewType viewType)
    : ViewType(viewType), CharacterId(data.CharacterId),
      BackgroundImageFileName(viewType == VadozaderCharacterSupportRankingViewType::TopCharacter
                                  ? VadozaderResourcePath::GetSupporterTopRankerHomeBannerFilePath()
                                  : VadozaderResourcePath::GetSupporterVotingTopRankerHomeBannerFilePath()),
      CharacterFaceIconFileName(VadozaderResourcePath::GetCharacterIconFilePath(CharacterId)),
      SupportTopRankerUserName(data.Profile->Nickname) {}

void VadozaderCharacterSupportRankingCarouselCell::UpdateContent(
    const VadozaderCharacterSupportRankingCarouselCellData& itemSource) {
    // Set before the comparison, because another player may take the lead while both pictures stay
    // the same.
    _supportTopRankerUserNameText->SetText(itemSource.SupportTopRankerUserName);
    // One character may be on both banners.
    const std::string images = itemSource.BackgroundImageFileName + itemSource.CharacterFaceIconFileName;
    // The key joins both paths, so a change of either one reloads both pictures.
    if (std::exchange(_shownImages, images) == images)
        return;
    auto& textures = TextureCache::Instance();
    // The two loads run independently, so one picture may appear before the other.
    BindAsync(textures.GetOrLoadAsync(itemSource.BackgroundImageFileName), *_backgroundImage).Forget();
    BindAsync(textures.GetOrLoadAsync(itemSource.CharacterFaceIconFileName), *_characterFaceIconImage).Forget();
}

// One reserved id stands for the supporter ranking and has its own banner; any other id selects a
// banner by theme.
VadozaderThemeCarouselCellData::VadozaderThemeCarouselCellData(int themeId)
    : ThemeId(themeId), ThemeImageFileName(themeId == VadozaderUtility::SupporterRankingThemeId
                                               ? VadozaderResourcePath::GetHomeSupporterRankingBannerFilePath()
                                               : VadozaderResourcePath::GetHomeThemeBannerFilePath(themeId)) {}

// Lets the ranking banner travel through the carousel like a theme. Subscribers receive the
// reserved id on a tap and have to tell it apart from real themes.
VadozaderThemeCarouselCellData VadozaderThemeCarouselCellData::CreateSupporterRankingCellData() {
    return VadozaderThemeCarouselCellData(VadozaderUtility::SupporterRankingThemeId);
}

void VadozaderThemeCarouselCell::UpdateContent(const VadozaderThemeCarouselCellData& itemSource) {
    const std::string& path = itemSource.ThemeImageFileName;
    // The new path is stored even before its load has finished, so filling the cell again
    // meanwhile does not start a second one.
    if (std::exchange(_shownImage, path) != path)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_themeBannerImage).Forget();
}

void VadozaderThemeCarousel::Start() {
    // The id is looked up at the moment of the tap, so it comes from the items the carousel holds
    // then. The index must lie within them, which `at` checks.
    OnClickedSelectedCell().Subscribe(
        [this](int index) { _selectThemeSubject.Publish(Items().at(size_t(index)).ThemeId); });
}

} // namespace Zav
