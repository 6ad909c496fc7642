#pragma once
#include "client/ui/controls/LoopText.h"
#include "client/ui/controls/MedleyJacketsView.h"
#include "client/ui/decks/bonus/DeckEventCardBonusView.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Shared {
struct ChartMaster;
}

namespace Zav {

struct LiveStartInfo;

/// Shows what a live plays, before it and on its results: one chart, a medley or a finished grade. Uses the template
/// "live/ChartInfo".
class ChartInfoView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "live/ChartInfo";

    void SetData(std::shared_ptr<const LiveStartInfo> startInfo);
    /// For medleys: shows the bonus of an event's set list, if there is one.
    void UpdateEventMedleySpecificView();

    FIELDS(_normalInfo, _title, _level, _difficulty, _difficultySprites, optional(_difficultyName), optional(_unitName),
           optional(_jacket), _medleyInfo, _medleyTitle, _medleyLevels, _mode, _gradeSprite, optional(_jackets),
           optional(_deckEventView))

  private:
    void ShowChart(const ChartMaster& chart);
    void ShowSeveral(const std::string& title, const std::vector<int>& chartIds);
    void Scroll(LoopText& label, const std::string& text);

    Ptr<GameObject> _normalInfo; ///< for one chart
    Ptr<LoopText> _title;
    Ptr<Label> _level, _difficultyName, _unitName;
    Ptr<Image> _difficulty;
    std::vector<std::shared_ptr<Sprite>> _difficultySprites; ///< by difficulty
    Ptr<RawImage> _jacket;

    Ptr<GameObject> _medleyInfo; ///< for a medley
    Ptr<LoopText> _medleyTitle;
    Ptr<Label> _medleyLevels;
    Ptr<Image> _mode;
    std::shared_ptr<Sprite> _gradeSprite;
    Ptr<MedleyJacketsView> _jackets;
    Ptr<DeckEventCardBonusView> _deckEventView;

    std::shared_ptr<const LiveStartInfo> _startInfo;
    Zarodor::AutoCancellationTokenSource _loopTextCanceller{*this};
};

} // namespace Zav
