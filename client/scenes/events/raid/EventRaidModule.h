#pragma once
#include "client/scenes/events/EventPanels.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class RaidSpecialGauge;

/// The raid's part of the event top: the ways to its bosses, and how much the player has collected for the special one.
class EventRaidModule : public EventModuleBase {
  public:
    using EventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventRaidData> data, EventPanelContext context);

    /// Shows the bosses that have fallen, with the rewards for the player's share. Then, if it is news, that the
    /// special boss can be challenged.
    static Task<> ShowNoticesAsync(std::shared_ptr<EventRaidData> data, EventPanelContext context);

    FIELDS(_participatedBossListButton, _eventRaidLiveLogImage, _playSoloButton, _playMultiButton, _playSpecialButton,
           _localPointTopButton, _raidSpecialGauge, _raidSpecialChallengeCountText, _raidSpecialChallengeBallon,
           _playRaidLiveBallon, _specialRaidGaugeBallonText, _totalDefeatCount, _specialRaidTitle,
           _eventRaidSoloTextImage, _eventRaidMultiTextImage, _eventRaidSpecialTextImage, _eventRaidLocalPointTextImage)

  private:
    void BindButtons(EventCommonButtonsView& bar);
    void ShowSpecialRaid(bool isOpen);

    Ptr<Button> _participatedBossListButton; ///< is moved into the bar of the event top
    Ptr<Image> _eventRaidLiveLogImage;
    Ptr<Button> _playSoloButton, _playMultiButton, _playSpecialButton, _localPointTopButton;
    Ptr<RaidSpecialGauge> _raidSpecialGauge;
    Ptr<Label> _raidSpecialChallengeCountText;
    Ptr<GameObject> _raidSpecialChallengeBallon; ///< a challenge is possible
    Ptr<GameObject> _playRaidLiveBallon;         ///< the other bosses come first
    Ptr<Label> _specialRaidGaugeBallonText, _totalDefeatCount;
    Ptr<Label> _specialRaidTitle; ///< its parent is shown until the special boss comes
    Ptr<Image> _eventRaidSoloTextImage, _eventRaidMultiTextImage, _eventRaidSpecialTextImage,
        _eventRaidLocalPointTextImage;

    EventMaster::Row _master;
};

} // namespace Zav
