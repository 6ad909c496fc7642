#pragma once
#include "client/scenes/events/EventModuleBase.h"
#include "shared/events/EventResponse.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class EventCommonButtonsView;

/// What the event top passes to its panel beside the data of the event's kind.
struct EventPanelContext {
    EventMaster::Row Event;
    std::shared_ptr<EventInfo> Info;     ///< holds that data, too; panels may change it
    Ptr<EventCommonButtonsView> Buttons; ///< takes buttons of the panel: `Buttons->AddButton(*_button)`
    /// Shows newer information on the event top. The panel keeps what it has.
    std::function<void(EventInfo)> OnUpdateEventInfo;
};

/// What a kind of event adds to the event top. `EVENT_PANEL` fills it from the panel's class.
struct EventPanel {
    using Context = EventPanelContext;

    Task<Ptr<EventModuleBase>> (*LoadAsync)(Context context) = nullptr;
    bool (*IsOpen)(const EventMaster& event, DateTime now) = nullptr;
    Task<> (*ShowNoticesAsync)(Context context) = nullptr;
    bool (*TryOpenInstead)(const EventMaster::Row& event) = nullptr;

    /// Null for a kind without a panel.
    static const EventPanel* Find(EventType type);
    static bool Register(EventType type, EventPanel panel);

    /// The data of one kind inside the event's information, which it keeps alive.
    template <class Data> static std::shared_ptr<Data> DataOf(const Context& context) {
        return {context.Info, &std::get<Data>(context.Info->EventData)};
    }

    template <class Data, class Panel> static EventPanel Of() {
        EventPanel panel;
        panel.LoadAsync = LoadPanelAsync<Data, Panel>;
        if constexpr (requires { Panel::IsOpen; })
            panel.IsOpen = Panel::IsOpen;
        if constexpr (requires { Panel::ShowNoticesAsync; })
            panel.ShowNoticesAsync = [](Context context) {
                return Panel::ShowNoticesAsync(DataOf<Data>(context), context);
            };
        if constexpr (requires { Panel::TryOpenInstead; })
            panel.TryOpenInstead = Panel::TryOpenInstead;
        return panel;
    }

  private:
    template <class Data, class Panel> static Task<Ptr<EventModuleBase>> LoadPanelAsync(Context context) {
        co_return co_await SceneManager::LoadModuleAsync<Panel>(
            [context](Panel& module) { return module.InitializeAsync(DataOf<Data>(context), context); });
    }
};

} // namespace Zav

/// Adds a panel to the event top of one kind of event, at global scope of the panel's own .cpp file:
/// `EVENT_PANEL(EventPokerData, EventPokerModule)`.
///
/// The panel derives from `EventModuleBase` and has `Task<> InitializeAsync(std::shared_ptr<Data>, EventPanelContext)`.
/// These static functions are optional:
///
/// - `bool IsOpen(const EventMaster&, DateTime now)`: whether the panel is shown. By default it is while points count.
/// - `Task<> ShowNoticesAsync(std::shared_ptr<Data>, EventPanelContext)`: popups that also come without the panel.
/// - `bool TryOpenInstead(const EventMaster::Row&)`: starts to load another screen in place of the event top, or
///   returns false.
#define EVENT_PANEL(Data, Panel)                                                                                       \
    [[maybe_unused]] static const bool ENGINE_JOIN(eventPanelRegistered, __COUNTER__) =                                \
        ::Zav::EventPanel::Register(::Shared::Data::UnionTag, ::Zav::EventPanel::Of<::Shared::Data, ::Zav::Panel>());
