#pragma once
#include "client/live/results/recommend/RecommendMusicSelector.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class ChartDifficultySelector;
class LoopText;
class MusicSelectCell;

/// A recommended song with the reason for it, and its difficulties or a button to buy it.
class RecommendCell : public Component {
  public:
    void Awake() override;

    void Initialize(int musicId, const RecommendMusicInfo& recommendInfo) { Show(musicId, recommendInfo.Reason); }
    /// Highlights the chart if it belongs to this song; null for none.
    void UpdateView(const ChartMaster* chartMaster);
    /// Publishes the chart of the tapped difficulty.
    Stream<ChartMaster::Row> OnSelect() const;
    /// Fires when the player has bought the song.
    const Stream<Unit>& OnBuy() const { return _onBuy; }
    /// Updates the cell from the player's current record of the song.
    virtual void Render();
    /// Completes when the popup is closed.
    Task<> ShowDetailPopupAsync();

    FIELDS(_difficultySelector, _cell, _buyButton, _recommendText)

  protected:
    void Show(int musicId, const std::string& reason);

    MusicMaster::Row _musicMaster; ///< null for a cell without a song

  private:
    Ptr<ChartDifficultySelector> _difficultySelector;
    Ptr<MusicSelectCell> _cell;
    Ptr<Button> _buyButton;
    Ptr<LoopText> _recommendText;

    Subject<> _onBuy;
    Zarodor::AutoCancellationTokenSource _previewCanceller{*this}, _loopTextCanceller{*this};
};

/// Marks the difficulties on which diamonds can still be earned.
class ChartDifficultyDiamondView : public Component {
  public:
    void SetData(const MusicMaster& music, ObtainableCategory category);

    FIELDS(_rewardsViews)

  private:
    std::vector<Ptr<GameObject>> _rewardsViews; ///< by difficulty
};

/// A song for one way to earn diamonds, or a completion image when none is left.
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
