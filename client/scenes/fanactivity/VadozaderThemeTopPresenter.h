#pragma once
#include "client/scenes/fanactivity/VadozaderThemes.h"
#include "client/ui/screens/StandardSceneBase.h"

namespace Zav {

class VadozaderThemeTopCarousel;
class VadozaderThemeTopRankingList;
struct VadozaderThemeTopCarouselCellData;

/// The present themes of the fan activity. Ranking and buttons belong to the banner in the middle.
class VadozaderThemeTopPresenter : public StandardSceneBase {
  public:
    static Task<> LoadAsync(std::optional<int> themeId = {});

    using StandardSceneBase::InitializeAsync;
    /// Begins with the theme, or with the earliest one.
    Task<> InitializeAsync(std::optional<int> themeId);

    MORE_FIELDS(StandardSceneBase, _themeCarousel, _selectedThemeFrameObject, _rankingList,
                _themeRankingRewardDetailButton, _voteButton, _supportRankingButton, _themeListButton, _retryButton)

  protected:
    std::string BackgroundTexturePath() const override;

  private:
    /// Loads the banners anew, and the ranking of one.
    Task<> ShowThemesAsync(std::optional<int> themeId);
    /// Follows the carousel, and loads a ranking when it has stopped.
    Task<> FollowCarouselAsync();
    Task<> UpdateThemeRankingAsync();
    void UpdateButtons();
    /// Null without a theme.
    const VadozaderThemeTopCarouselCellData* Selected() const;

    Task<> VoteAsync();
    /// Whether the character has the first place in the ranking that is shown.
    bool IsLeading(int characterId) const;
    Task<> ShowThemeListAsync();
    Task<> ShowExplanationAsync();

    Ptr<VadozaderThemeTopCarousel> _themeCarousel;
    Ptr<GameObject> _selectedThemeFrameObject;
    Ptr<VadozaderThemeTopRankingList> _rankingList;
    Ptr<Button> _themeRankingRewardDetailButton, _voteButton, _supportRankingButton, _themeListButton;
    Ptr<Button> _retryButton;           ///< its parent is the whole error message, in place of the ranking
    VadozaderThemeRankingData _ranking; ///< as it is shown
    Zarodor::AutoCancellationTokenSource _rankingCanceller{*this};
};

} // namespace Zav
