#pragma once
#include "tests/client/live/LiveStage.h"
#include "tests/shared/TableTest.h"

namespace Zav {

/// Plays a live frame by frame.
class LiveTest : public TableTest, protected LiveStage {
  protected:
    explicit LiveTest(engine::Options options = {.headless = true}) : TableTest(std::move(options)) {}

    void Load() {
        const Task<> load = LoadAsync();
        for (int frame = 0; frame < 100 && !load.IsDone(); ++frame)
            application.RunFrame();
        ASSERT_TRUE(load.IsDone());
        ASSERT_TRUE(notes && !notes->Lanes().empty());
        recorder = GameObject::Create("Recorder").AddComponent<Recorder>();
        presenter->AddListener(Ptr<IEvaluated>(recorder.Get(), *recorder));
    }
    /// To the end of the music.
    void Play() {
        const Task<> loop = notes->MainLoopAsync();
        while (!loop.IsDone())
            application.RunFrame();
    }

    struct Judgement {
        int noteId;
        Evaluation evaluation;
        bool operator==(const Judgement&) const = default;
    };
    /// Hears of every judgement, after all others.
    struct Recorder : Component, IEvaluated {
        std::vector<Judgement> judgements;
        void OnEvaluated(Note& note, Evaluation evaluation) override {
            judgements.push_back({note.Data->Id, evaluation});
        }
    };
    Ptr<Recorder> recorder;
};

} // namespace Zav
