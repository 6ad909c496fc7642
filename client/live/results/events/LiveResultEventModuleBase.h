#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/live/results/LiveResultData.h"
#include "framework/scene/SceneManager.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// What the event result screen passes to its module beside the data of the event's kind.
struct LiveResultEventContext {
    EventMaster::Row Event;
    std::shared_ptr<LiveResultData> Result; ///< holds that data, too
    float Duration = 0;                     ///< seconds for each count and fade; 0 shows the result at once
};

/// Base of what a kind of event adds to the results of a live. It stays transparent until the screen shows it.
///
/// A module has an initializer of its own, and registers itself: see `EVENT_RESULT`.
class LiveResultEventModuleBase : public FadeModuleBase {
  public:
    Task<> OpenAsync() override { return Done(); }
    Task<> CloseAsync() override;

    // A cancelled token ends both in their final state, without an exception.
    virtual Task<> ShowAsync(CancellationToken skip);
    virtual Task<> AnimateResultAsync(CancellationToken skip) = 0;
};

/// The result module of one kind of event. `EVENT_RESULT` fills it from the module's class.
struct EventResultKind {
    using Context = LiveResultEventContext;

    /// Loads the module for an entry of the result's events; returns null when there is nothing to show.
    Task<Ptr<LiveResultEventModuleBase>> (*LoadAsync)(Context context, size_t eventIndex) = nullptr;

    /// Null for a kind without a module.
    static const EventResultKind* Find(EventType type);
    static bool Register(EventType type, EventResultKind kind);

    template <class Data, class Module> static EventResultKind Of() { return {LoadModuleAsync<Data, Module>}; }

  private:
    template <class Data, class Module>
    static Task<Ptr<LiveResultEventModuleBase>> LoadModuleAsync(Context context, size_t eventIndex) {
        const std::shared_ptr<Data> data(
            context.Result, &std::get<Data>(context.Result->LiveResult.EventData.at(eventIndex).EventData));
        if constexpr (requires { Module::HasResult(*data); })
            if (!Module::HasResult(*data))
                co_return nullptr;
        co_return co_await Zarodor::Scene::SceneManager::LoadModuleAsync<Module>(
            [data, context](Module& module) { return module.InitializeAsync(data, context); });
    }
};

} // namespace Zav

/// Adds a module to the results of lives in one kind of event, at global scope of the module's own .cpp file:
/// `EVENT_RESULT(EventPokerData, LiveResultEventPokerModule)`.
///
/// The module derives from `LiveResultEventModuleBase` and has
/// `Task<> InitializeAsync(std::shared_ptr<Data>, LiveResultEventContext)`. It is left out if its optional function
/// `static bool HasResult(const Data&)` returns false.
#define EVENT_RESULT(Data, Module)                                                                                     \
    [[maybe_unused]] static const bool ENGINE_JOIN(eventResultRegistered, __COUNTER__) =                               \
        ::Zav::EventResultKind::Register(::Shared::Data::UnionTag,                                                     \
                                         ::Zav::EventResultKind::Of<::Shared::Data, ::Zav::Module>());
