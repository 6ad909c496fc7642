#include "benchmarks/FrameTimes.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/PopupRoot.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/scenes/events/slot/EventSlotMachinePresenter.h"
#include "client/scenes/events/slot/EventSlotMachineView.h"
#include "client/scenes/events/slot/SlotReelView.h"
#include "engine/core/Scene.h"

#include <malloc.h>

namespace Zav {
namespace {

/// The slot machine of the sample game, after the songs of its event have ended: no bonus time interrupts the spins.
class SlotMachine : public SampleGame {
  public:
    void SetUp(benchmark::State& state) override {
        SampleGame::SetUp(state);
        event = EventMaster::Get(5);
        server->GetClock().Set(event->ReceptionCloseDate.AddHours(1));
        DateTimeHelper::SetServerTime(event->ReceptionCloseDate.AddHours(1));
    }
    void Open() {
        Run(SceneManager::LoadSceneAsync<EventSlotMachinePresenter>(
            [this](EventSlotMachinePresenter& screen) { return screen.InitializeAsync(data, event); }));
    }

    EventMaster::Row event;
    std::shared_ptr<EventSlotData> data = std::make_shared<EventSlotData>();
};

/// From the tap until the machine has faded in. The budget is 100 ms on the game's side, besides the fades.
BENCHMARK_DEFINE_F(SlotMachine, Open)(benchmark::State& state) {
    Open();
    for (auto _ : state)
        Open();
}
BENCHMARK_REGISTER_F(SlotMachine, Open)->Unit(benchmark::kMillisecond);

/// A jackpot with all seven effects. Its longest frame has a budget of 4 ms.
BENCHMARK_DEFINE_F(SlotMachine, SpinWithAllEffects)(benchmark::State& state) {
    constexpr int Jackpot = 1, AllPhases = 127;
    FrameTimes times;
    Open();
    RunPaintedFrame(); // the first frame paints the whole screen, and is no part of the spin
    for (auto _ : state) {
        const auto effect = std::make_shared<SlotEffectMaster>();
        effect->EffectId = Jackpot;
        effect->Phase = AllPhases;
        for (auto spin = Scenes::Find<SlotReelView>()->PlayAsync(SlotRewardMaster::Get(Jackpot), effect);
             !spin.IsDone();) {
            times.RunFrame(*this);
        }
    }
    times.Report(state);
}
BENCHMARK_REGISTER_F(SlotMachine, SpinWithAllEffects)->Unit(benchmark::kMillisecond)->Iterations(1);

/// The memory that the game holds after 20 and after nearly 500 spins, which shall be the same.
BENCHMARK_DEFINE_F(SlotMachine, AutomaticSpins)(benchmark::State& state) {
    const auto spinTo = [&](size_t count) {
        while (SlotAutoSaveData::Load().RewardIds.size() < count && !PopupRoot::AnyPopup())
            for (int i = 0; i < 60; ++i)
                application->RunFrame();
        return double(mallinfo2().uordblks) / 1e6;
    };
    for (auto _ : state) {
        Open();
        const auto view = Scenes::Find<EventSlotMachineView>();
        view->IsShortEffects.SetValue(true);
        view->IsAuto.SetValue(true);
        state.counters["after_20_MB"] = spinTo(20);
        state.counters["after_490_MB"] = spinTo(490);
    }
}
BENCHMARK_REGISTER_F(SlotMachine, AutomaticSpins)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
} // namespace Zav
