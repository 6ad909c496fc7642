#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/ChartMaster.h"

// Parts of a song's details that other screens use too.
namespace Zav {

class DifficultyLabel;
class LoopText;
class RadarChart;

/// A heart that shows whether a song is a favourite. A tap opens the popup for changing that.
class MusicDetailFavoriteButton : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/FavoriteButton";

    void SetData(int musicId);
    /// Fires after the player has changed the favourites.
    const Stream<>& OnUpdate() const { return _onUpdate; }

    void Awake() override;

    FIELDS(_onButton, _offButton)

  private:
    Task<> EditAsync();

    Ptr<Button> _onButton, _offButton;
    Subject<> _onUpdate;
    int _musicId = 0;
};

/// A song's jacket. A tap turns it over to show the difficulty profile of a chart, and who designed it.
class MusicJacketAndTrendView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/JacketAndTrend";
    static constexpr float AnimationSeconds = 0.2f;

    void SetData(const ChartMaster& chart);
    /// Also shows the player's rating of the chart.
    void SetDataRating(const ChartMaster& chart);
    /// Starts with the song's easiest chart, and shows a button for switching between the charts.
    void SetDataChangeDifficulty(int musicId);

    void Awake() override;

    DECLARE_FIELDS

  private:
    void Show(const MusicMaster& music, const std::string& designer, const std::array<float, 5>& trends);
    void ShowChart(size_t index);

    Ptr<RawImage> _jacketImage;
    Ptr<RadarChart> _trendGraph;
    Ptr<Button> _showTrendButton, _showJacketButton, _difficultyChandeButton;
    Ptr<GameObject> _rating;
    Ptr<Label> _musicRating;
    Ptr<DifficultyLabel> _difficultyImage;
    Ptr<LoopText> _chartDesignerName;

    std::vector<ChartMaster::Row> _charts; ///< the charts for that button, easiest first
    size_t _chartIndex = 0;
    Zarodor::AutoCancellationTokenSource _jacketCanceller{*this}, _designerCanceller{*this};
};

/// Opens the list of bonuses for buying a song. Hidden for a song without a bonus.
class MusicPurchaseBonusButton : public Component {
  public:
    void SetData(MusicMaster::Row master);

    void Awake() override;

    FIELDS(own(_button))

  private:
    Ptr<Button> _button;
    MusicMaster::Row _master;
};

} // namespace Zav
