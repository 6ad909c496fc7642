#pragma once
#include "client/app/ColorPreset.h"
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/LoopText.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/live/ClearInfo.h"
#include "shared/masters/ChartMaster.h"

namespace engine {
class VerticalLayoutGroup;
}

namespace Zav {

class DifficultyLabel;
class DifficultyMedleyLabel;
class LiveModel;
class MedleyChartView;
class ScoreText;

struct GradeLiveConsts {
    /// The colour of a song's title bar, from easy to expert.
    static constexpr std::array MusicTextColor = {ColorFromBytes(49, 146, 255), ColorFromBytes(107, 207, 87),
                                                  ColorFromBytes(237, 146, 48), ColorFromBytes(240, 47, 47)};
};

/// The result of one chart in a grade run.
class GradeResultScoreCell : public Component {
  public:
    void ShowJustPerfectObjects();
    void SetDifficulty(const std::vector<ChartDifficulty>& difficulties, bool isMedley);
    void SetMusic(const ChartMaster& chart, bool isSecret);
    /// Null for a chart that was not played.
    void SetScore(const LiveModel* model, ScoreViewType viewType);
    /// The remaining life.
    void SetTensionValue(int value);
    void RemoveArrow();

    FIELDS(_jacket, _musicTitle, _titleBar, _difficulty, _difficultyMedley, _score, _evaluations, _maxCombo,
           _justPerfectObjects, _evaluationsLayoutGroup, _tensionValue, _arrow)

  private:
    Ptr<MedleyChartView> _jacket;
    Ptr<LoopText> _musicTitle;
    Ptr<Image> _titleBar, _arrow;
    Ptr<DifficultyLabel> _difficulty;
    Ptr<DifficultyMedleyLabel> _difficultyMedley;
    Ptr<ScoreText> _score;
    std::vector<Ptr<Label>> _evaluations; ///< by judgement
    Ptr<Label> _maxCombo, _tensionValue;
    std::vector<Ptr<GameObject>> _justPerfectObjects; ///< shown only if that judgement is displayed
    Ptr<VerticalLayoutGroup> _evaluationsLayoutGroup;
    Zarodor::AutoCancellationTokenSource _musicTitleLoopTextCanceller{*this};
};

/// Lists the results of all charts of the grade run that has just ended.
class GradeLiveResultDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(ScoreViewType scoreViewType);

    MORE_FIELDS(ZavPopupContentBase, _cells)

  private:
    std::vector<Ptr<GradeResultScoreCell>> _cells; ///< by chart
};

} // namespace Zav
