#pragma once
#include "client/ui/screens/StandardSceneBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

class VadozaderArchiveTopUserCarousel;
class VadozaderArchiveUserRankingList;
class VadozaderUserRankingList;

/// The page of the character whom the player supports, with the rankings of the supporters.
class VadozaderCharacterTopPresenter : public StandardSceneBase {
  public:
    NESTED_ENUM(ViewType, SupporterRanking, LastMonthSupporterRanking, RankingHistoryTop, RankingHistoryList)

    /// Opens the page. A player who supports nobody yet is asked first; then nothing may open.
    static Task<> LoadVadozaderCharacterTopAsync();

    Task<> InitializeAsync() override;

    MORE_FIELDS(StandardSceneBase, _characterImage, _characterSupporterRankingTitleText, _characterChangeButton,
                _playerRankingInfoText, _themeButton, _rankingHistoryButton, _voteButton, _supporterRankingTipsButton,
                _supporterRankingTipsButtonImage, _lastMonthSupporterTopUserInfoObject,
                _lastMonthSupporterTopUserNameText, _lastMonthSupporterTopUserProfileButton,
                _lastMonthSupporterRankingDetailsButton, _userRankingList, _emptyListText, _rankingHeaderText,
                _supporterRankingRoot, _rankingHistoryRoot, _archiveUserRankingList, _archiveTopUserListButton,
                _archiveTopUserCaroucel, _lastMonthMark)

  protected:
    std::string BackgroundTexturePath() const override;

  private:
    using ViewHistory = std::vector<ViewType>;

    void BindButtons();
    void GoBack();
    /// Loads a character with the present view. After a failure, the previous one stays.
    Task<> UpdateCharacterInfoAsync(int characterId);
    /// Loads a view and then switches to it; after a failure, the previous one stays. The latest call wins.
    Task<> UpdateViewTypeAsync(ViewType viewType, ViewHistory history);
    Task<> OpenViewAsync(ViewType viewType);

    // Each loads the data of a view, and shows it. `adopt` is called in between: it switches the screen to the view and
    // the character, or throws when the data came too late.
    using Adopt = std::function<void()>;
    Task<> UpdateViewAsync(ViewType viewType, int characterId, Adopt adopt);
    Task<> UpdateSupporterRankingAsync(int characterId, Adopt adopt);
    Task<> UpdateLastMonthSupporterRankingAsync(int characterId, Adopt adopt);
    Task<> UpdateArchiveRankingAsync(int characterId, Adopt adopt);
    Task<> UpdateArchiveRankingListAsync(int characterId, Adopt adopt);

    void ShowRanking(const VadozaderLastMonthSupporterRankingResponse& ranking, DefinedGameTextType emptyText);
    void ShowElements();
    Task<> UpdateSupporterTipsButtonAsync();
    /// A day of the month whose tips are shown.
    DateTime TipsMonth() const;

    Task<> ChangeCharacterAsync();
    Task<> ShowThemesAsync();
    Task<> VoteAsync();

    Ptr<RawImage> _characterImage, _supporterRankingTipsButtonImage;
    Ptr<Label> _characterSupporterRankingTitleText, _playerRankingInfoText, _lastMonthSupporterTopUserNameText;
    Ptr<Label> _emptyListText, _rankingHeaderText;
    Ptr<Button> _characterChangeButton, _themeButton, _rankingHistoryButton, _voteButton, _supporterRankingTipsButton;
    Ptr<Button> _lastMonthSupporterTopUserProfileButton, _lastMonthSupporterRankingDetailsButton;
    Ptr<Button> _archiveTopUserListButton;
    Ptr<GameObject> _lastMonthSupporterTopUserInfoObject, _supporterRankingRoot, _rankingHistoryRoot;
    Ptr<GameObject> _lastMonthMark; ///< tells last month's ranking from this month's
    Ptr<VadozaderUserRankingList> _userRankingList;
    Ptr<VadozaderArchiveUserRankingList> _archiveUserRankingList;
    Ptr<VadozaderArchiveTopUserCarousel> _archiveTopUserCaroucel;

    CharacterMaster::Row _characterMaster;
    std::optional<VadozaderSelfGlobalStatusResponse> _selfVadozaderStatus;
    int64_t _lastMonthSupporterTopUserId = 0;
    ViewType _currentViewType = ViewType::SupporterRanking;
    ViewHistory _viewTypeHistory;
    Zarodor::AutoCancellationTokenSource _viewCanceller{*this};
};

} // namespace Zav
