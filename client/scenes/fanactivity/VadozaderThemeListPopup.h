/*
 * Declares the theme list popup, the banner it uses for present and ended themes alike, and the
 * data behind a banner. The two constructors of the data struct turn a present or an archived
 * ranking into the same fields, so one view class serves both lists. Present themes are copies of
 * a template banner placed under one parent per stage, while ended themes go through the grid
 * list.
 */
#pragma once
#include "client/scenes/fanactivity/VadozaderThemes.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

// The term texts come from the base struct and are computed at construction, so a banner left open
// doesn't change its wording when the last day begins.
struct VadozaderThemeCharacterRankingBannerData : VadozaderThemeTerm {
    /// A present theme. Says whether the character takes part.
    VadozaderThemeCharacterRankingBannerData(const VadozaderThemeMaster& theme,
                                             const VadozaderThemeRankingData& themeRankingData,
                                             VadozaderThemeTermCategory themeCategory,
                                             std::optional<int> selectedCharacterId);
    /// An ended theme.
    VadozaderThemeCharacterRankingBannerData(const VadozaderThemeMaster& theme,
                                             const VadozaderThemeDataArchive& themeDataArchive);

    // A resource path, not a loaded texture; the view loads it when it is given the data.
    std::string BannerImageFilePath;
    std::vector<std::string> CharacterFaceIconFilePaths; ///< of the best three
    std::string AttentionFrameText;                      ///< empty for none
};

/// The banner of a theme with its best characters and its term.
class VadozaderThemeCharacterRankingBanner
    : public SelectableListItemViewBase<VadozaderThemeCharacterRankingBannerData> {
  public:
    void UpdateData(const VadozaderThemeCharacterRankingBannerData& data) override;
    void Awake() override;

    MORE_FIELDS(SelectableListItemViewBase<VadozaderThemeCharacterRankingBannerData>, _bannerImage, _characterFaceIcons,
                _themeTermText, _lastDayLabel, _lastDateTimeText, _attentionFrame, _attentionFrameText)

  private:
    Ptr<RawImage> _bannerImage;
    // One entry per face slot, best place first. Paths beyond the number of slots are not shown.
    std::vector<Ptr<RawImage>> _characterFaceIcons;
    Ptr<Label> _themeTermText, _lastDateTimeText, _attentionFrameText;
    Ptr<GameObject> _lastDayLabel, _attentionFrame;
};

class VadozaderArchiveThemeGridList
    : public SelectableVerticalGridListManager<VadozaderThemeCharacterRankingBanner,
                                               VadozaderThemeCharacterRankingBannerData> {};

/// All themes: those of the present, grouped by stage, and the ended ones.
class VadozaderThemeListPopup : public FullScreenPopupContentBase {
  public:
    /// Returns the theme that the player taps, or nothing. The banners say where the character takes part.
    static Task<std::optional<int>> SelectAsync(std::optional<int> characterId = {});

    using FullScreenPopupContentBase::ShowAsync;
    // Expects rankings that are already loaded. SelectAsync is the entry that fetches them first.
    Task<std::optional<int>> ShowAsync(VadozaderThemeRankingsResponse themeRankingData, std::optional<int> characterId);

    FIELDS(_themeListDisplayButton, _archiveDisplayButton, _themeListDisplayRoot, _archiveDisplayRoot,
           copied(_themeBannerBase), _ongoingThemeParent, _aggregatingThemeParent, _resultAnnouncementThemeParent,
           _themeListEmptyLabel, _archiveThemeGridList)

  private:
    // Rebuilds all three sections from nothing, so it can be called repeatedly.
    void ShowThemeList(const VadozaderThemeRankingsResponse& themeRankingData, std::optional<int> characterId);
    Task<> RenewThemeListAsync(std::optional<int> characterId);
    Task<> ShowArchiveListAsync();

    Ptr<Toggle> _themeListDisplayButton, _archiveDisplayButton;
    Ptr<GameObject> _themeListDisplayRoot, _archiveDisplayRoot, _themeListEmptyLabel;
    // Template that ShowThemeList copies for each theme; each copy is activated after it is made.
    Ptr<VadozaderThemeCharacterRankingBanner> _themeBannerBase;
    // These hold only banners, and their children are destroyed at each rebuild. The object one
    // level above each is the whole section, which is hidden while it has no theme.
    Ptr<Transform> _ongoingThemeParent, _aggregatingThemeParent, _resultAnnouncementThemeParent;
    Ptr<VadozaderArchiveThemeGridList> _archiveThemeGridList;
    // Empty until a banner is tapped, which is how a plain close is told from a choice.
    std::optional<int> _selectedThemeId;
};

} // namespace Zav
