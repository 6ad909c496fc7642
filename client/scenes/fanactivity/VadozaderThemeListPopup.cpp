/*
 * Loads the present themes with their rankings and shows each as a banner under the section for
 * its stage, with a toggle to a list of ended themes. SelectAsync fetches the data and opens the
 * popup; ShowAsync then runs until the popup is hidden and returns the id that a tapped banner
 * left in _selectedThemeId. Either side of the toggle requests its data anew. A banner receives
 * plain strings and flags worked out beforehand in its data struct, so UpdateData only copies them
 * to the view.
 */
#include "client/scenes/fanactivity/VadozaderThemeListPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/live/VadozaderResourcePath.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/services/IVadozaderService.h"

COMPONENT(Zav::VadozaderThemeCharacterRankingBanner)
COMPONENT(Zav::VadozaderArchiveThemeGridList)
COMPONENT(Zav::VadozaderThemeListPopup)

namespace Zav {
namespace {

/// The faces of the best characters. `rankings` maps characters to records with a `Rank`.
template <class Map> std::vector<std::string> GetTopFaces(const Map& rankings) {
    // Fewer than three ranked characters give a shorter list, which UpdateData fills up with the
    // secret icon. The stable sort keeps characters with equal ranks in map order: ranks 2, 1, 1,
    // 4 become 1, 1, 2, and the fourth is dropped.
    constexpr size_t Count = 3;
    std::vector<std::pair<int, int>> places;
    for (const auto& [characterId, ranking] : rankings)
        places.emplace_back(ranking.Rank, characterId);
    std::ranges::stable_sort(places, {}, &std::pair<int, int>::first);
    places.resize(std::min(places.size(), Count));
    std::vector<std::string> paths;
    for (const auto& [rank, characterId] : places)
        paths.push_back(VadozaderResourcePath::GetCharacterIconFilePath(characterId));
    return paths;
}

} // namespace

VadozaderThemeCharacterRankingBannerData::VadozaderThemeCharacterRankingBannerData(
    const VadozaderThemeMaster& theme, const VadozaderThemeRankingData& themeRankingData,
    VadozaderThemeTermCategory themeCategory, std::optional<int> selectedCharacterId)
    : VadozaderThemeTerm(theme, themeCategory),
      BannerImageFilePath(VadozaderResourcePath::GetThemeCharaRankingBannerFilePath(theme.Id)),
      CharacterFaceIconFilePaths(GetTopFaces(themeRankingData.CharacterRankings)) {
    // Without a selected character, or with one outside the theme, the text stays empty, and
    // UpdateData hides the frame for that reason.
    if (selectedCharacterId && std::ranges::count(theme.ThemeCharacters, *selectedCharacterId) > 0)
        AttentionFrameText = Format(DefinedGameTextType::VadozaderThemeCharacterParticipating,
                                    CharacterMaster::Get(*selectedCharacterId)->FirstName);
}

VadozaderThemeCharacterRankingBannerData::VadozaderThemeCharacterRankingBannerData(
    const VadozaderThemeMaster& theme, const VadozaderThemeDataArchive& themeDataArchive)
    : VadozaderThemeTerm(theme, VadozaderThemeTermCategory::Archive),
      BannerImageFilePath(VadozaderResourcePath::GetThemeCharaRankingBannerFilePath(theme.Id)),
      CharacterFaceIconFilePaths(GetTopFaces(themeDataArchive.CharacterTopRankings)) {}

void VadozaderThemeCharacterRankingBanner::Awake() { AddSE(_button->OnClick()); }

// Image loads are started and not awaited, so the texts appear at once and each picture follows on
// its own.
void VadozaderThemeCharacterRankingBanner::UpdateData(const VadozaderThemeCharacterRankingBannerData& data) {
    auto& textures = TextureCache::Instance();
    BindAsync(textures.GetOrLoadAsync(data.BannerImageFilePath), *_bannerImage).Forget();
    for (size_t i = 0; i < _characterFaceIcons.size(); ++i) {
        const auto& icons = data.CharacterFaceIconFilePaths;
        // The number of icon slots in the view decides how many faces are drawn. With three slots
        // and one path, slot 0 gets the face and slots 1 and 2 the secret icon, so no slot keeps a
        // picture from earlier data.
        const std::string icon = i < icons.size() ? icons[i] : VadozaderResourcePath::GetCharacterSecretIconFilePath();
        BindAsync(textures.GetOrLoadAsync(icon), *_characterFaceIcons[i]).Forget();
    }
    // Term text and last-day label exclude each other. Both texts are set regardless, since
    // IsLastDay alone decides which is visible.
    _themeTermText->gameObject().SetActive(!data.IsLastDay);
    _themeTermText->SetText(data.ThemeTermText);
    _lastDayLabel->SetActive(data.IsLastDay);
    _lastDateTimeText->SetText(data.LastDateTimeText);
    _attentionFrame->SetActive(!data.AttentionFrameText.empty());
    _attentionFrameText->SetText(data.AttentionFrameText);
}

Task<std::optional<int>> VadozaderThemeListPopup::SelectAsync(std::optional<int> characterId) {
    // The request is finished before the popup is created, so a failed request leaves no popup
    // behind.
    const auto themes = co_await ApiClient::Create<IVadozaderService>().GetCurrentThemesTopCharactersAsync();
    co_return co_await ShowPopupAsync<VadozaderThemeListPopup>(themes, characterId);
}

// The rankings are taken by value, which lets the coroutine own them across its awaits.
Task<std::optional<int>> VadozaderThemeListPopup::ShowAsync(VadozaderThemeRankingsResponse themeRankingData,
                                                            std::optional<int> characterId) {
    using enum DefinedGameTextType;
    SetTitle(VadozaderThemeList);
    _archiveThemeGridList->Initialize();
    ShowThemeList(themeRankingData, characterId);
    AddSE(_themeListDisplayButton->OnChanged()).Subscribe([this, characterId](bool isChosen) {
        _themeListDisplayRoot->SetActive(isChosen);
        _archiveDisplayRoot->SetActive(!isChosen);
        SetTitle(isChosen ? VadozaderThemeList : VadozaderArchivedThemeList);
        (isChosen ? RenewThemeListAsync(characterId) : ShowArchiveListAsync()).Forget();
    });
    // The overload without arguments comes from the base class. Everything above must be set up
    // before it, as the popup becomes visible here.
    co_await ShowAsync();
    co_await WaitHideAsync();
    // Still empty if the popup was closed without a tap on a banner.
    co_return _selectedThemeId;
}

void VadozaderThemeListPopup::ShowThemeList(const VadozaderThemeRankingsResponse& themeRankingData,
                                            std::optional<int> characterId) {
    // The order must match the values of VadozaderThemeTermCategory, because the category serves
    // as the index below: Aggregating is 1 and picks _aggregatingThemeParent. Archive has no entry
    // here, and ForEachCurrentTheme does not pass it.
    const std::array parents{_ongoingThemeParent, _aggregatingThemeParent, _resultAnnouncementThemeParent};
    for (const auto& parent : parents) {
        DestroyChildren(*parent);
        parent->Parent()->gameObject().SetActive(false); // the section also has a heading
    }
    // Assume there are no themes until the loop meets one. Themes that are skipped for want of a
    // table row don't count, so the label stays if nothing else is left.
    _themeListEmptyLabel->SetActive(true);
    ForEachCurrentTheme(themeRankingData, [&](auto& theme, auto category, auto& ranking) {
        _themeListEmptyLabel->SetActive(false);
        const Ptr<Transform> parent = parents.at(size_t(category));
        parent->Parent()->gameObject().SetActive(true);
        auto& banner = Copy(*_themeBannerBase, parent.Get());
        banner.gameObject().SetActive(true);
        banner.UpdateData({*theme, ranking, category, characterId});
        // The id is captured by value, since `theme` is a reference that is valid only during the
        // call. The id is stored before hiding because ShowAsync reads it as soon as the hiding is
        // over.
        banner.OnSelected().Subscribe([this, themeId = theme->Id] {
            _selectedThemeId = themeId;
            HideAsync().Forget();
        });
    });
}

Task<> VadozaderThemeListPopup::RenewThemeListAsync(std::optional<int> characterId) {
    // The old banners stay in place until the response has arrived, and are then replaced in one
    // go.
    ShowThemeList(co_await ApiClient::Create<IVadozaderService>().GetCurrentThemesTopCharactersAsync(), characterId);
}

Task<> VadozaderThemeListPopup::ShowArchiveListAsync() {
    const auto archive = co_await ApiClient::Create<IVadozaderService>().GetThemeTopCharactersArchiveAsync();
    std::vector<VadozaderThemeCharacterRankingBannerData> banners;
    // An ended theme without a row in this device's tables has no data for a banner and is left
    // out.
    for (const auto& [themeId, ranking] : archive.ThemeTopRankings)
        if (const auto theme = VadozaderThemeMaster::GetOrDefault(themeId))
            banners.emplace_back(*theme, ranking);
    _archiveThemeGridList->SetList(std::move(banners));
}

} // namespace Zav
