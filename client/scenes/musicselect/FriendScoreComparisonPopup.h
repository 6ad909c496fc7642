#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/music/ChartModel.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/list/ListManager.h"

namespace Zav {

class ClearRankIcon;
class DifficultyLabel;
class LoopText;
class ProfileView;

struct FriendScoreRankingData {
    std::string OverwriteRankText; ///< replaces the rank unless empty
    int Rank = 0;
    std::shared_ptr<Shared::UserProfile> UserProfile;
    std::string PointTypeName, PointTypeIconPath;
    std::string OverwritePointText; ///< replaces the score unless empty
    int Point = 0;
    UserClearInfo ClearInfo;
};

struct FriendScoreRankingListCellContext {
    std::function<void()> HidePopupAction;
};

/// Adds the player's own entry and sorts: by score; among equals the player first, then favourite friends.
std::vector<UserClearInfo> OrderFriendScores(std::vector<UserClearInfo> friendScores, UserClearInfo own,
                                             ScoreViewType type);
/// Equal scores share a rank, and the next rank is skipped: 1, 2, 2, 4.
std::vector<FriendScoreRankingData> RankFriendScores(const std::vector<UserClearInfo>& entries, ScoreViewType type);

class FriendScoreRankingListCell
    : public Zarodor::List::ListItemViewBase<FriendScoreRankingData, FriendScoreRankingListCellContext> {
  public:
    void UpdateData(const FriendScoreRankingData& data) override;

    void Awake() override;

    DECLARE_FIELDS

  private:
    Ptr<Label> _rank, _overwriteRankText, _scorePoints;
    Ptr<Image> _topRankImage;
    std::vector<std::shared_ptr<Sprite>> _topRankSprites; ///< by rank, starting with 1
    Ptr<ProfileView> _profileView;
    Ptr<ClearRankIcon> _clearRankIcon;
    Ptr<GameObject> _isMyselfObject, _favoriteFriendIcon;
};

class FriendScoreComparisonListManager
    : public Zarodor::List::VerticalGridListManager<FriendScoreRankingListCell, FriendScoreRankingData,
                                                    FriendScoreRankingListCellContext> {
  public:
    void ScrollToMySelf();
};

/// Ranks the player's score on a chart among those of their friends.
class FriendScoreComparisonPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(std::shared_ptr<ChartModel> model, ScoreViewType type);
    void SetViewData(const std::vector<UserClearInfo>& datas, ScoreViewType type);

    MORE_FIELDS(ZavPopupContentBase, _listManager, _difficultLabel, _difficultLevelText, _musicTitle,
                _favoriteFriendToggle)

  private:
    Ptr<FriendScoreComparisonListManager> _listManager;
    Ptr<DifficultyLabel> _difficultLabel;
    Ptr<Label> _difficultLevelText;
    Ptr<LoopText> _musicTitle;
    Ptr<Toggle> _favoriteFriendToggle;
};

} // namespace Zav
