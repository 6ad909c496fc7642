/*
 * Lets a developer start a growth event battle against an enemy whose id is typed in by hand. The
 * starter picks a debug event, starts a run, opens the map screen for it and then puts the panel
 * on that screen, handing over the screen's model. The panel reads the enemy id and the members
 * from there when its button is clicked.
 */
#include "client/scenes/events/growth/map/EventGrowthMapDebugPanel.h"

#include "client/api/ApiClient.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/events/growth/battle/EventGrowthMusicSelectPresenter.h"
#include "client/scenes/events/growth/deck/EventGrowthDeckEditDebugStarter.h"
#include "client/ui/controls/ZavInputField.h"
#include "shared/services/IEventGrowthService.h"

COMPONENT(Zav::EventGrowthMapDebugPanel)
COMPONENT(Zav::EventGrowthMapDebugStarter)

namespace Zav {

namespace {

/// 0 for anything but a number.
int ToId(const std::string& text) { return std::atoi(text.c_str()); }

} // namespace

void EventGrowthMapDebugPanel::InitializeDebugPanel(std::shared_ptr<EventGrowthMapModel> model) {
    _debugGoVsLiveButton->SetInteractable(false);
    // Checked when editing ends: "12" enables the button, while "abc", an empty field or "-3"
    // leave it off.
    _debugBlockInfoInputField->OnEndEdit()
        .Subscribe([this](const std::string& text) { _debugGoVsLiveButton->SetInteractable(ToId(text) > 0); })
        .AddTo(*this);
    // The lambda holds its own shared_ptr, so the model lives as long as the subscription, and
    // GoVsLive takes the members as they are at the click.
    AddSE(_debugGoVsLiveButton->OnClick()).Subscribe([=, this] { GoVsLive(*model); });
}

void EventGrowthMapDebugPanel::GoVsLive(const EventGrowthMapModel& model) {
    const int enemyId = ToId(_debugBlockInfoInputField->Text());
    EventGrowthMusicSelectPresenter::LoadAsync(model.EventMaster, enemyId, model.GetMembers(false)).Forget();
}

Task<> EventGrowthMapDebugStarter::InitializeAsync(EventGrowthMapPresenter& scene) {
    const Ptr<EventGrowthMapPresenter> screen = scene;
    const auto event = GetGrowthEventForDebug();
    // Has to precede the screen's InitializeAsync, which asks the server for the run and returns
    // to the event top on ConditionNotSatisfied.
    co_await ApiClient::Create<IEventGrowthService>().StartAsync(event->Id);
    co_await screen->InitializeAsync(event);
    const auto panel =
        co_await Template::LoadAsync<EventGrowthMapDebugPanel>(std::string(EventGrowthMapDebugPanel::TemplatePath));
    // MapModel is filled by the screen's InitializeAsync, so the panel can only be set up after
    // it.
    panel->Instantiate<EventGrowthMapDebugPanel>(&screen->transform()).InitializeDebugPanel(screen->MapModel());
}

} // namespace Zav
