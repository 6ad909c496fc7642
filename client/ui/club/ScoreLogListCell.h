#pragma once
#include "client/ui/music/DifficultyLabel.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/list/ListManager.h"
#include "shared/masters/ChartMaster.h"
#include "shared/outgame/DJBooth.h"

namespace Zav {

class ClearRankIcon;
class ClearRankIcon;
class ProfileView;
class RankIcon;
class ScoreText;
class ScoreToggleButton;

/// The settings shared by the entries of a guest book.
struct ScoreLogViewContext {
    DateTime NewBorder;       ///< later entries are new
    bool IsMySetlist = false; ///< the guest book is the player's own
};

/// A difficulty label with a separate text object for each difficulty.
class GuestBookDifficultyLabel : public DifficultyLabel {
  public:
    static constexpr std::string_view TemplatePath = "ui/club/GuestBookDifficultyLabel";

    using DifficultyLabel::SetData;
    void SetData(ChartDifficulty difficulty);

    MORE_FIELDS(DifficultyLabel, _difficultyTexts)

  private:
    std::vector<Ptr<GameObject>> _difficultyTexts; ///< by difficulty
};

/// An entry of a guest book: who played the set list, the result, and the comment. Outside a list it is a preview
/// without buttons.
class ScoreLogListCell
    : public Zarodor::List::ListItemViewBase<DJBoothScoreLog, std::shared_ptr<const ScoreLogViewContext>> {
  public:
    void UpdateData(const DJBoothScoreLog& log) override;

    const DJBoothScoreLog& ScoreLog() const { return _scoreLog; }
    // These publish the entry.
    Stream<DJBoothScoreLog> OnPressedDelete() const { return Presses(*_deleteButton); }
    Stream<DJBoothScoreLog> OnPressedReport() const { return Presses(*_reportButton); }

    void Awake() override;

    FIELDS(_profileView, _dateText, optional(_scoreRank), optional(_comboRank), _scoreText, _comboText, _stampButton,
           _clearRankIcon, many(4, _difficulties), _newBadge, _comment, _deleteButton, _reportButton, _reportText,
           link(_scoreViewType))

  private:
    Stream<DJBoothScoreLog> Presses(const Button& button) const;
    void ShowResult(const ClearInfo& result);
    void ShowStamp();
    void ShowButtons();

    Ptr<ProfileView> _profileView;
    Ptr<Label> _dateText, _comboText, _comment, _reportText;
    Ptr<RankIcon> _scoreRank, _comboRank;
    Ptr<ClearRankIcon> _clearRankIcon;
    Ptr<ScoreText> _scoreText;
    Ptr<Button> _stampButton, _deleteButton, _reportButton;
    std::vector<Ptr<GuestBookDifficultyLabel>> _difficulties; ///< by song
    Ptr<GameObject> _newBadge;
    Ptr<ScoreToggleButton> _scoreViewType;

    DJBoothScoreLog _scoreLog;
    Zarodor::AutoCancellationTokenSource _stampCanceller{*this};
};

} // namespace Zav
