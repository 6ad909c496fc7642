#pragma once
#include "client/app/ZavDebugStarter.h"
#include "client/scenes/events/growth/map/EventGrowthMapPresenter.h"

namespace Zav {

class ZavInputField;

/// For development: leads to the battle against any opponent.
class EventGrowthMapDebugPanel : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/growth/map/DebugPanel";

    void InitializeDebugPanel(std::shared_ptr<EventGrowthMapModel> model);

    FIELDS(_debugGoVsLiveButton, _debugBlockInfoInputField)

  private:
    void GoVsLive(const EventGrowthMapModel& model);

    Ptr<Button> _debugGoVsLiveButton;
    Ptr<ZavInputField> _debugBlockInfoInputField;
};

/// Opens the map of the running growth event, with the panel. Begins a run if there is none.
class EventGrowthMapDebugStarter : public ZavDebugStarter<EventGrowthMapPresenter> {
  protected:
    Task<> InitializeAsync(EventGrowthMapPresenter& scene) override;
};

} // namespace Zav
