#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/decks/DeckViewBase.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/live/ClearInfo.h"
#include "shared/player/UserRecords.h"

// The views of a player's records on the profile screen.
namespace Zav {

class DifficultyLabel;
class LoopText;
class RatingRankIcon;

/// By chart.
using ClearInfos = OrderedMap<int, std::shared_ptr<ClearInfo>>;
/// The number of charts that meet a condition, by difficulty. Difficulties without such charts are omitted.
using DifficultyCounts = std::map<ChartDifficulty, int>;

/// A row with a count for each difficulty.
class ClearCountDetailCell : public Component {
  public:
    /// `counts` may be empty if the row is disabled.
    void SetData(const DifficultyCounts& counts, const std::string& header, bool isDisabled);

    FIELDS(_fullComboCountValues, optional(_headerText), optional(_difficultyLabel), _publicSettingObjectParent,
           _privateSettingObject)

  private:
    // By difficulty. Entries may be null.
    std::vector<Ptr<Label>> _fullComboCountValues;
    std::vector<Ptr<DifficultyLabel>> _difficultyLabel;
    Ptr<Label> _headerText;
    Ptr<GameObject> _publicSettingObjectParent, _privateSettingObject;
};

/// Lists the number of cleared charts by result.
class ClearCountDetailPopUp : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(ClearInfos clearInfos, bool isClearCountDisabled, bool isFullComboDisabled);

    MORE_FIELDS(ZavPopupContentBase, copied(_cellBase), _gridArea)

  private:
    Ptr<ClearCountDetailCell> _cellBase;
    Ptr<Transform> _gridArea;
};

/// Shows the number of cleared charts and full combos, and the high score rating.
class ClearCountView : public Component {
  public:
    static constexpr float RatingContentWidth = 950;

    /// Call once.
    void SetData(ClearInfos clearInfos, const std::vector<ProfileAccessType>& disables, int rating);

    FIELDS(_clearCountCell, _fullComboCell, _showFullComboDetailButton, _ratingText, _ratingRankIcon, _ratingInfoButton)

  private:
    void ShowRating(bool isDisabled, int rating);

    Ptr<ClearCountDetailCell> _clearCountCell, _fullComboCell;
    Ptr<Button> _showFullComboDetailButton;
    Ptr<Label> _ratingText;
    Ptr<RatingRankIcon> _ratingRankIcon;
    Ptr<Button> _ratingInfoButton;
};

/// Shows total and average of the high scores, and the song with the highest one.
class ProfileHighScoreView : public Component {
  public:
    void SetData(const HighScoreResponse& highScores, const std::optional<TopMusicData>& top, bool isHidden);
    /// Fires when the button beside the best song is pressed.
    const Event<>& OnSelect() const { return _highestScoreMusicInfoButton->OnClick(); }

    FIELDS(_totalHighScoreText, _highestScoreText, _highestScoreMusicDifficultyLabel, _highestScoreMusicInfoText,
           _highestScoreMusicInfoButton, _averageHighScoreText, _hideObjects, _coverObjects)

  private:
    Ptr<Label> _totalHighScoreText, _highestScoreText;
    Ptr<DifficultyLabel> _highestScoreMusicDifficultyLabel;
    Ptr<LoopText> _highestScoreMusicInfoText;
    Ptr<Button> _highestScoreMusicInfoButton;
    Ptr<Label> _averageHighScoreText;
    /// `_coverObjects` replace `_hideObjects` when the scores are hidden.
    std::vector<Ptr<GameObject>> _hideObjects, _coverObjects;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

/// The songs on a player's wish list, as many as fit.
class MusicWishListView : public Component {
  public:
    /// The view is hidden for an empty list.
    void SetList(const std::vector<int>& musicIds);

    FIELDS(_jackets)

  private:
    std::vector<Ptr<RawImage>> _jackets;
};

/// Shows a player's main deck and its power.
class ProfileDeckView : public DeckViewBase {
  public:
    using DeckViewBase::ShowDeck;
    void ShowDeck(const UserDetailProfile& owner, bool isDisabled);

    MORE_FIELDS(DeckViewBase, _publicSettingView, _privateSettingView, _totalParamText)

  protected:
    void SetParameterView(const Deck& deck) override;

  private:
    Ptr<GameObject> _publicSettingView, _privateSettingView;
    Ptr<Label> _totalParamText;
};

} // namespace Zav
