#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/ChampionshipMaster.h"

namespace Zav {

/// Base of the two contents of a championship's top screen: when it takes place, and what it is about.
class ChampionshipTopTermStatusViewBase : public Component {
  public:
    virtual void Initialize(ChampionshipMaster::Row master);
    void SetActive(bool isActive);

    FIELDS(optional(_timeFormat), _summaryButton, _scheduleButton, _dateTimeText)

  protected:
    virtual std::string GetHoldTimeText(DateTime start, DateTime end) const;

    std::string _timeFormat = "M/d(ddd) HH:mm";
    Ptr<Button> _summaryButton, _scheduleButton;
    Ptr<Label> _dateTimeText;
    ChampionshipMaster::Row _master;
};

/// Before the championship begins.
class ChampionshipTopOutOfTermView : public ChampionshipTopTermStatusViewBase {
  protected:
    std::string GetHoldTimeText(DateTime start, DateTime end) const override;
};

/// During the championship and after it.
class ChampionshipTopInTermView : public ChampionshipTopTermStatusViewBase {
  public:
    void Awake() override;

    const Event<>& OnSelectLeague() const { return _selectLeagueButton->OnClick(); }
    const Event<>& OnGoLive() const { return _goLiveButton->OnClick(); }
    const Event<>& OnEntry() const { return _entryButton->OnClick(); }
    const Event<>& OnGoRanking() const { return _rankingButton->OnClick(); }
    const Event<>& OnShowConditionDetail() const { return _conditionDetailButton->OnClick(); }

    /// `myLeagueId` is 0 or less for a player without a league.
    Task<> UpdateViewAsync(ChampionshipMaster::Row master, int myLeagueId, int score);

    MORE_FIELDS(ChampionshipTopTermStatusViewBase, _selectLeagueButton, _goLiveButton, _entryButton, _rankingButton,
                _conditionDetailButton, _entryAvailableText, _liveLabel, _rankingButtonCover, _endTermTexts, _score,
                _selectedLeagueLogo)

  private:
    Task<> ShowLeagueLogoAsync(std::string path);

    Ptr<Button> _selectLeagueButton, _goLiveButton, _entryButton, _rankingButton, _conditionDetailButton;
    Ptr<GameObject> _entryAvailableText;
    Ptr<GameObject> _liveLabel; ///< in place of the ranking of a championship without entries
    Ptr<GameObject> _rankingButtonCover;
    std::vector<Ptr<GameObject>> _endTermTexts;
    Ptr<Label> _score;
    Ptr<RawImage> _selectedLeagueLogo; ///< shown with its parent
};

} // namespace Zav
