#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/events/EventResponse.h"
#include "shared/masters/EventMaster.h"
#include "shared/player/Card.h"

namespace Zav {

class EventInfoEpisodeGroupView;

/// What an event is, how long it lasts, and the player's points and rank. Kinds of events with more to show derive from
/// it. May be filled again.
class EventInfoView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/InfoView";

    /// Without a card it picks one itself. Completes when the logo is loaded.
    Task<> SetDataAsync(EventMaster::Row master, int points, std::optional<int> ranking,
                        std::shared_ptr<Card> displayCard);
    /// Shows what only events of this kind have. Called after each `SetDataAsync`.
    virtual void SetEventData(EventMaster::Row /*event*/, const EventInfo& /*info*/) {}
    /// Shows the rank in the latest ranking that does not last as long as the event, if there is one.
    void ShowLimitedRank(const EventMaster& event, const AnyEventData& data);
    void ShowLimitedRank(std::optional<int> rank, const std::string& pointName);

    // What the buttons open.
    virtual void OpenRankings(EventMaster::Row event);
    virtual void OpenRewards(EventMaster::Row event);
    virtual Task<> ShowHowToPlayAsync(EventMaster::Row event, bool forceRead);

    const Event<>& OnClickInformationButton() const { return _informationButton->OnClick(); }
    const Event<>& OnClickExplainButton() const { return _explainButton->OnClick(); }
    const Event<>& OnClickRewardsButton() const { return _rewardsButton->OnClick(); }
    const Event<>& OnClickRankingButton() const { return _rankingButton->OnClick(); }
    /// Removes the listeners of these four buttons.
    void ResetButtonEvent();

    FIELDS(_character, _titleLogo, optional(_openingPeriodText), optional(_aggregationText), optional(_resultText),
           _informationButton, _explainButton, _rankingButton, _rewardsButton, _points, _ranking,
           optional(_limitedRanking), optional(_limitedRankingName), optional(_sideEpisodeView),
           optional(_sideEpisodeTitle))

  protected:
    void SetRank(Label& text, std::optional<int> rank) const;

  private:
    void ShowCharacter(const EventMaster& event, std::shared_ptr<Card> card);
    void ShowPhase(const EventMaster& event);
    void ShowStories(const EventMaster& event);
    void ShowSideStories(int eventId, DefinedGameTextType title);
    void ShowPastStories(const EventMaster& event);

    Ptr<RawImage> _character, _titleLogo;
    Ptr<Label> _openingPeriodText, _aggregationText, _resultText; ///< one for each phase of the event
    Ptr<Button> _informationButton, _explainButton, _rankingButton, _rewardsButton;
    Ptr<Label> _points, _ranking, _limitedRanking, _limitedRankingName;
    Ptr<EventInfoEpisodeGroupView> _sideEpisodeView;
    Ptr<Label> _sideEpisodeTitle;
};

} // namespace Zav
