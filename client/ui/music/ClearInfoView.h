#pragma once
#include "client/ui/controls/RankIcon.h"
#include "engine/ui/Label.h"

// Views of the player's results on a chart or a song.
namespace Zav {

/// Shows the object for a clear rank.
class ClearRankIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/ClearRankIcon";

    void SetData(ClearRank clearRank);

    FIELDS(_clearRankObjects)

  private:
    std::vector<Ptr<GameObject>> _clearRankObjects;
};

/// The level, score rank, combo rank and clear mark of a chart.
class ClearInfoView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/ClearInfoView";

    void UpdateData(const ChartModel& model, ScoreViewType scoreViewType, ClearViewType clearViewType,
                    ComboRankViewType comboRankViewType);
    /// For the combined results of several charts. The level is not changed.
    void UpdateData(std::optional<ComboRank> comboRank, ClearRank clearRank, std::optional<ScoreRank> scoreRank,
                    int clearCount, ScoreViewType scoreViewType, ClearViewType clearViewType,
                    ComboRankViewType comboRankViewType);

    FIELDS(_level, _scoreRankIcon, _comboRankIcon, _clearInfoIcon, _starSprites, _countStars)

  private:
    Ptr<Label> _level;
    Ptr<RankIcon> _scoreRankIcon, _comboRankIcon;
    Ptr<Image> _clearInfoIcon;
    RankIcon::Sprites _starSprites; ///< by clear rank
    RankIcon::Sprites _countStars;  ///< by clear count; the last one is used for all higher counts
};

/// Shows a clear mark for each difficulty of a song.
class ClearRankStarsIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/ClearRankStarsIcon";

    void Show(int musicId, ClearViewType clearViewType);
    /// Shows all difficulties as not cleared.
    void Clear();

    FIELDS(_clearRankStars, _starSprites, _countSprites)

  private:
    std::vector<Ptr<Image>> _clearRankStars; ///< by difficulty; entries may be null
    RankIcon::Sprites _starSprites, _countSprites;
};

} // namespace Zav
