#pragma once
#include "client/data/music/MusicViewTypes.h"
#include "client/ui/effects/ShinyEffect.h"
#include "engine/ui/Image.h"
#include "shared/live/Enums.h"

namespace Zav {

class ChartModel;

/// The rank of a result: score rank, combo rank, full combo, or a passed grade. The best ranks have a shine effect.
class RankIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/RankIcon";
    using Sprites = std::vector<std::shared_ptr<Sprite>>;

    void SetUp(std::optional<ScoreRank> scoreRank, ScoreViewType viewType = ScoreViewType::Score,
               const Sprites& overrideBaseSprites = {});
    /// `model` may be null.
    void SetUp(const ChartModel* model, ScoreViewType viewType);
    /// For technical scores, only full combos are shown.
    void SetUp(std::optional<ComboRank> comboRank, ClearRank clearRank, ScoreViewType viewType = ScoreViewType::Score);
    void SetUp(std::optional<ComboRank> comboRank, ClearRank clearRank, ComboRankViewType viewType);
    /// Hides the background permanently.
    void ShowGradeIcon(bool isPassed);

    FIELDS(optional(_rankIconBaseImage), _rankIconImage, _scoreRankIconSprites, _technicalScoreRankIconSprites,
           _scoreRankIconBaseSprites, _comboRankIconSprites, _comboRankIconBaseSprites, _fullComboIconSprites,
           _gradeRankIconSprites, _assistSSSprite, optional(_shinyEffect), optional(_noRecord), _isShowBackground)

  private:
    void Show(std::optional<int> rank, const Sprites& sprites, const Sprites& baseSprites, bool shines);

    Ptr<Image> _rankIconBaseImage, _rankIconImage;
    Sprites _scoreRankIconSprites, _technicalScoreRankIconSprites, _scoreRankIconBaseSprites;
    Sprites _comboRankIconSprites, _comboRankIconBaseSprites;
    Sprites _fullComboIconSprites; ///< by clear rank
    Sprites _gradeRankIconSprites; ///< failed, passed
    std::shared_ptr<Sprite> _assistSSSprite;
    Ptr<ShinyEffect> _shinyEffect;
    Ptr<GameObject> _noRecord;
    bool _isShowBackground = true;
};

struct RankFontSize {
    /// The font size at which a rank fits its column.
    static int GetRankFontSize(int rank) { return rank < 1000 ? 78 : rank < 10'000 ? 64 : rank < 100'000 ? 52 : 44; }
};

} // namespace Zav
