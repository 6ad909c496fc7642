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

/// `rankings` maps characters to records with a `Rank`.
template <class Map> std::vector<int> GetTopCharacters(const Map& rankings) {
    constexpr size_t Count = 3;
    std::vector<std::pair<int, int>> places;
    for (const auto& [characterId, ranking] : rankings)
        places.emplace_back(ranking.Rank, characterId);
    std::ranges::stable_sort(places, {}, &std::pair<int, int>::first);
    std::vector<int> ids;
    for (const auto& [rank, characterId] : places)
        if (ids.size() < Count)
            ids.push_back(characterId);
    return ids;
}

} // namespace

VadozaderThemeCharacterRankingBannerData::VadozaderThemeCharacterRankingBannerData(
    const VadozaderCurrentTheme& theme, std::optional<int> selectedCharacterId)
    : Theme(theme.Master), Term(*theme.Master, theme.Category),
      TopCharacterIds(GetTopCharacters(theme.Ranking.CharacterRankings)) {
    if (selectedCharacterId && std::ranges::count(Theme->ThemeCharacters, *selectedCharacterId) > 0)
        AttentionFrameText = Format(DefinedGameTextType::VadozaderThemeCharacterParticipating,
                                    CharacterMaster::Get(*selectedCharacterId)->FirstName);
}

VadozaderThemeCharacterRankingBannerData::VadozaderThemeCharacterRankingBannerData(
    VadozaderThemeMaster::Row theme, const VadozaderThemeDataArchive& ranking)
    : Theme(theme), Term(*theme, VadozaderThemeTermCategory::Archive),
      TopCharacterIds(GetTopCharacters(ranking.CharacterTopRankings)) {}

void VadozaderThemeCharacterRankingBanner::Awake() { AddSE(_button->OnClick()); }

void VadozaderThemeCharacterRankingBanner::UpdateData(const VadozaderThemeCharacterRankingBannerData& data) {
    auto& textures = TextureCache::Instance();
    const std::string banner = VadozaderResourcePath::GetThemeCharaRankingBannerFilePath(data.Theme->Id);
    BindAsync(textures.GetOrLoadAsync(banner), *_bannerImage).Forget();
    for (size_t i = 0; i < _characterFaceIcons.size(); ++i) {
        const std::string icon = i < data.TopCharacterIds.size()
                                     ? VadozaderResourcePath::GetCharacterIconFilePath(data.TopCharacterIds[i])
                                     : VadozaderResourcePath::GetCharacterSecretIconFilePath();
        BindAsync(textures.GetOrLoadAsync(icon), *_characterFaceIcons[i]).Forget();
    }
    _themeTermText->gameObject().SetActive(!data.Term.IsLastDay);
    _themeTermText->SetText(data.Term.Text);
    _lastDayLabel->SetActive(data.Term.IsLastDay);
    _lastDateTimeText->SetText(data.Term.LastDateTimeText);
    _attentionFrame->SetActive(!data.AttentionFrameText.empty());
    _attentionFrameText->SetText(data.AttentionFrameText);
}

Task<std::optional<int>> VadozaderThemeListPopup::SelectAsync(std::optional<int> characterId) {
    const auto themes = co_await ApiClient::Create<IVadozaderService>().GetCurrentThemesTopCharactersAsync();
    co_return co_await ShowPopupAsync<VadozaderThemeListPopup>(themes, characterId);
}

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
    co_await ShowAsync();
    co_await WaitHideAsync();
    co_return _selectedThemeId;
}

void VadozaderThemeListPopup::ShowThemeList(const VadozaderThemeRankingsResponse& themeRankingData,
                                            std::optional<int> characterId) {
    const auto themes = GetCurrentThemes(themeRankingData);
    const std::array parents{_ongoingThemeParent, _aggregatingThemeParent, _resultAnnouncementThemeParent};
    for (const auto& parent : parents) {
        DestroyChildren(*parent);
        parent->Parent()->gameObject().SetActive(false); // the section also has a heading
    }
    for (const auto& theme : themes) {
        const Ptr<Transform> parent = parents.at(size_t(theme.Category));
        parent->Parent()->gameObject().SetActive(true);
        auto& banner = Copy(*_themeBannerBase, parent.Get());
        banner.gameObject().SetActive(true);
        banner.UpdateData({theme, characterId});
        banner.OnSelected().Subscribe([this, themeId = theme.Master->Id] {
            _selectedThemeId = themeId;
            HideAsync().Forget();
        });
    }
    _themeListEmptyLabel->SetActive(themes.empty());
}

Task<> VadozaderThemeListPopup::RenewThemeListAsync(std::optional<int> characterId) {
    ShowThemeList(co_await ApiClient::Create<IVadozaderService>().GetCurrentThemesTopCharactersAsync(), characterId);
}

Task<> VadozaderThemeListPopup::ShowArchiveListAsync() {
    const auto archive = co_await ApiClient::Create<IVadozaderService>().GetThemeTopCharactersArchiveAsync();
    std::vector<VadozaderThemeCharacterRankingBannerData> banners;
    for (const auto& [themeId, ranking] : archive.ThemeTopRankings)
        if (const auto theme = VadozaderThemeMaster::GetOrDefault(themeId))
            banners.emplace_back(theme, ranking);
    _archiveThemeGridList->SetList(std::move(banners));
}

} // namespace Zav
