#pragma once
#include "tests/client/live/LiveStage.h"
#include "tests/shared/TableTest.h"

namespace Zav {

/// `nextId` is the index of the next note of the chain in the chart.
inline std::shared_ptr<NoteData> MakeNote(float time, int lane, NoteType type, int nextId = 0, int direction = 0) {
    auto note = std::make_shared<NoteData>();
    note->Time = time;
    note->LaneId = lane;
    note->Type = type;
    note->NextId = nextId;
    note->Direction = direction;
    return note;
}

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
        COMPONENT(Recorder)
        recorder = GameObject::Create("Recorder").AddComponent<Recorder>();
        presenter->AddListener(Ptr<IEvaluated>(recorder.Get(), *recorder));
    }
    /// Plays to the end of the music.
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
    /// Records every judgement, after all other listeners.
    struct Recorder : Component, IEvaluated {
        std::vector<Judgement> judgements;
        void OnEvaluated(Note& note, Evaluation evaluation) override {
            judgements.push_back({note.Data->Id, evaluation});
        }
    };
    Ptr<Recorder> recorder;
};

} // namespace Zav
