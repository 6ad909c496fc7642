#pragma once
#include "client/live/results/recommend/RecommendMusicSelector.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class ChartDifficultySelector;
class LoopText;
class MusicSelectCell;

/// A suggested song with the reason for it, and its difficulties or a button to buy it.
class RecommendCell : public Component {
  public:
    void Awake() override;

    void Initialize(int musicId, const RecommendMusicInfo& recommendInfo) { Show(musicId, recommendInfo.Reason); }
    /// Marks the chart if it is one of this song's; it may be null.
    void UpdateView(const ChartMaster* chartMaster);
    /// The chart whose difficulty was tapped.
    Stream<ChartMaster::Row> OnSelect() const;
    const Stream<Unit>& OnBuy() const { return _onBuy; }
    /// Ends when the popup is closed.
    Task<> ShowDetailPopupAsync();

    FIELDS(_difficultySelector, _cell, _buyButton, _recommendText)

  protected:
    void Show(int musicId, const std::string& reason);
    /// Shows the song as the player has it now.
    virtual void Render();

    MusicMaster::Row _musicMaster; ///< null in a cell without a song

  private:
    Ptr<ChartDifficultySelector> _difficultySelector;
    Ptr<MusicSelectCell> _cell;
    Ptr<Button> _buyButton;
    Ptr<LoopText> _recommendText;

    Subject<> _onBuy;
    Zarodor::AutoCancellationTokenSource _previewCanceller{*this}, _loopTextCanceller{*this};
};

/// Marks the difficulties of a song that still pay diamonds.
class ChartDifficultyDiamondView : public Component {
  public:
    void SetData(const MusicMaster& music, ObtainableCategory category);

    FIELDS(_rewardsViews)

  private:
    std::vector<Ptr<GameObject>> _rewardsViews; ///< by difficulty
};

/// The song suggested for one way to earn diamonds, or a picture when all of those are earned.
class LiveResultObtainableDiamondMusicCell : public RecommendCell {
  public:
    void Initialize(int musicId, const ObtainableRewardMusicInfo& musicInfo);
    void Render() override;

    MORE_FIELDS(RecommendCell, _noMusicsImage, _difficultyDiamondView)

  private:
    Ptr<RawImage> _noMusicsImage;
    Ptr<ChartDifficultyDiamondView> _difficultyDiamondView;
    ObtainableRewardMusicInfo _musicInfo;
};

} // namespace Zav
