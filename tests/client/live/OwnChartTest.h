#pragma once
#include "engine/input/TouchScript.h"
#include "tests/client/live/LiveTest.h"

namespace Zav {

/// Lets a test define its notes and touches. Times are those of the live's clock, so a touch is exactly as early as its
/// time says.
class OwnChartTest : public LiveTest {
  protected:
    /// The next moment that the clock shows at every frame rate. It starts as late as a stretched sound is heard.
    static float Moment(float time) { return std::ceil(time * 30) / 30 - 0.066f; }
    static constexpr float Frame = 1 / 30.f;
    /// Touches come slightly before their frame, regardless of when the song started within a frame.
    static constexpr float Early = 0.002f;

    void AddNote(float time, int lane, NoteType type, int direction = 0) {
        auto note = std::make_shared<NoteData>();
        note->Time = time;
        note->LaneId = lane;
        note->Type = type;
        note->Direction = direction;
        chart.NoteDataList.push_back(note);
    }
    /// Links the last notes to a chain.
    void Chain(size_t count) {
        auto& notes = chart.NoteDataList;
        for (size_t i = notes.size() - count; i + 1 < notes.size(); ++i)
            notes[i]->NextId = int(i) + 1;
    }

    // Finger actions. A position consists of a lane and a height from 0 to 1.
    void Down(float time, char finger, float lane, float height = 0.5f) { Step(time, "down", finger, lane, height); }
    void Move(float time, char finger, float lane, float height = 0.5f) { Step(time, "move", finger, lane, height); }
    void Up(float time, char finger) { Add(time, std::string("up ") + finger); }
    void Tap(float time, float lane, float height = 0.5f, char finger = 'a') {
        Down(time, finger, lane, height);
        Up(time + Frame, finger);
    }

    /// Holds a key for some seconds.
    void Key(float time, const std::string& key, float seconds = Frame) {
        Add(time, "press " + key);
        Add(time + seconds, "release " + key);
    }

    void Start() {
        Store(chart, chart.NoteDataList.back()->Time + 1);
        Load();
        const auto file = Folders::TemporaryCache() / "touches.txt";
        std::string script;
        for (const auto& [time, what] : _steps)
            script += std::to_string(time - Early) + " " + what + "\n";
        WriteFileSafely(file, script);
        TouchScript::Start(file);
    }
    /// The judgements in the order of the notes. Notes that were never judged are left out.
    std::vector<Evaluation> Judgements() const {
        auto judgements = recorder->judgements;
        std::ranges::sort(judgements, {}, &Judgement::noteId);
        std::vector<Evaluation> evaluations;
        for (const Judgement& judgement : judgements)
            evaluations.push_back(judgement.evaluation);
        return evaluations;
    }
    std::vector<Evaluation> PlayAll() {
        Start();
        Play();
        return Judgements();
    }

    ChartData chart;

  private:
    void Add(float time, std::string what) { _steps.emplace(time, std::move(what)); }
    void Step(float time, const std::string& what, char finger, float lane, float height) {
        const float x = 0.5f + (lane - Lane::CenterId) / 8.53242f * Option::Current().TapScale();
        Add(time, what + " " + finger + " " + std::to_string(x) + " " + std::to_string(height));
    }

    std::multimap<float, std::string> _steps;
};

} // namespace Zav
