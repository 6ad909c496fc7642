#pragma once
#include "client/data/music/ChartModel.h"
#include "client/ui/music/ViewTypeToggles.h"
#include "engine/ui/Event.h"
#include "framework/AutoCancellationTokenSource.h"

namespace engine {
class Animation;
class Graphic;
class Label;
} // namespace engine

namespace Zav {

class AllDifficultyView;
class ClearInfoView;
class ClearRankStarsIcon;
class HoldButton;
class LoopText;
class MusicCategoryLabel;
class UnitLogo;

/// The settings shared by a song list and its cells.
struct MusicSelectContext {
    bool isRated = false;
    ViewTypeContainers viewTypes;
};

/// A song in a list: its jacket and names, and the player's results on the chart.
class MusicSelectCell : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/SongRow";
    using Entry = std::shared_ptr<ChartModel>;

    // Both clear the selected state.
    void UpdateData(std::shared_ptr<ChartModel> model, const MusicSelectContext& context = {});
    /// Without a chart the rating is 0.
    void UpdateData(const MusicMaster& music, const MusicSelectContext& context = {},
                    const ChartModel* chart = nullptr);
    /// The chart shown last.
    const std::shared_ptr<ChartModel>& Model() const { return _model; }

    // Without a sound: a wheel has its own.
    const Event<>& OnPressedCell() const;
    const Event<>& OnHold() const;

    /// Shows the cursor, and scrolls names that are too long.
    void StartSelectAnimation(bool isPlayingZoomAnimation);
    void StopSelectAnimation();
    /// Shows the animated icon, or else the static one.
    void ShowAnimationIcon(bool value);
    void UpdateFrameColor(ChartDifficulty difficulty);
    void DisplaySubInfo(const MusicMaster& music, SubInfoViewType type, const ChartModel* chart);

    DECLARE_FIELDS

  private:
    void ShowJacket(const MusicMaster& music);
    Task<> LoadJacketAsync(CancellationToken token);

    Ptr<Graphic> _jacketImage, _jacketDifficultyFrame;
    std::vector<Color> _jacketColors; ///< by difficulty
    Ptr<LoopText> _musicName, _unitName;
    Ptr<UnitLogo> _unitLogo;
    Ptr<HoldButton> _selectButton;
    Ptr<ClearInfoView> _clearInfoView;
    Ptr<GameObject> _cellCursor, _favoriteIcon, _notOwnedIcon, _animationIcon, _playingIcon;
    Ptr<MusicCategoryLabel> _categoryLabel;
    Ptr<ClearRankStarsIcon> _starsIcon;
    Ptr<AllDifficultyView> _allDifficultyView;
    Ptr<Label> _bpmText, _ratingText; ///< the rating is shown and hidden through its parent
    Ptr<Animation> _zoomAnimation;

    std::shared_ptr<ChartModel> _model;
    std::string _jacketPath; ///< the jacket that is shown or being loaded
    Zarodor::AutoCancellationTokenSource _loadJacketCanceller{*this}, _loopTextCanceller{*this};
};

} // namespace Zav
