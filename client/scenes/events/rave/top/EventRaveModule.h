#pragma once
#include "client/scenes/events/EventPanels.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/events/EventRave.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

class RaveLoungeSD;
class RaveTrendPanel;

/// The rave's part of the event top: the lounge of the selected club, where the opponents of the shift wait.
class EventRaveModule : public EventModuleBase {
  public:
    /// While the event does not count points, its map stands in for the event top.
    static bool TryOpenInstead(const EventMaster::Row& event);

    using EventModuleBase::InitializeAsync;
    Task<> InitializeAsync(std::shared_ptr<EventRaveData> data, EventPanelContext context);
    /// Welcomes a newcomer, or celebrates a new tier. Then tells the player if the trends have changed.
    Task<> OpenTaskAsync() override;
    std::string BackgroundTexturePath() const override;

    FIELDS(_freeLiveButton, _raveButton, _mapButton, _trendPanel, many(4, _sdCharacters), _categoryName, _sceneNameText,
           _infoButton, _focusMapHint)

  private:
    void ShowClub();
    void ShowOpponents(int shiftId, const EventRaveShiftClub& trends);
    void BindButtons();
    Task<> ShowTutorialAsync();

    Ptr<Button> _freeLiveButton, _raveButton, _mapButton;
    Ptr<RaveTrendPanel> _trendPanel;
    std::vector<Ptr<RaveLoungeSD>> _sdCharacters;
    Ptr<Label> _categoryName, _sceneNameText;
    Ptr<Button> _infoButton;
    Ptr<GameObject> _focusMapHint; ///< says that the player could go to a higher club

    EventMaster::Row _master;
    std::shared_ptr<EventRaveData> _data;
    int _clubId = 0;
};

} // namespace Zav
