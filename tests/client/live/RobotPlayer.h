#pragma once
#include "client/live/engine/play/Lane.h"
#include "client/live/options/Option.h"
#include "engine/storage/Files.h"
#include "shared/live/ChartData.h"

namespace Zav {

/// Plays a chart as somebody would who makes no mistake, and writes down what the fingers do.
class RobotPlayer {
  public:
    /// `late` shifts every touch: seconds.
    explicit RobotPlayer(const ChartData& chart, float late = 0) : _late(late) {
        for (const auto& note : chart.NoteDataList)
            if (!note->Prev())
                Play(*note);
    }

    /// In the form that `TouchScript` reads.
    void Write(const std::filesystem::path& file) {
        std::ranges::stable_sort(_steps, {}, &Step::time);
        std::string text;
        for (const Step& step : _steps)
            text += std::to_string(step.time + _late) + step.what + "\n";
        WriteFileSafely(file, text);
    }

  private:
    struct Step {
        double time;
        std::string what;
    };

    void Play(const NoteData& note) {
        const std::string finger = " f" + std::to_string(note.Id);
        switch (note.Type) {
        case NoteType::ScratchLeft:
        case NoteType::ScratchRight:
            Add(note.Time - 0.04f, " down" + finger, float(note.LaneId), 0.4f);
            Add(note.Time, " move" + finger, float(note.LaneId), 0.6f);
            Add(note.Time + 0.03f, " up" + finger);
            break;
        case NoteType::Slide:
            Slide(note, finger);
            break;
        default:
            Hold(note, finger);
        }
    }

    void Hold(const NoteData& first, const std::string& finger) {
        Add(first.Time, " down" + finger, float(first.LaneId), 0.5f);
        float end = first.Time;
        for (const NoteData* node = first.Next(); node; node = node->Next()) {
            if (node->LaneId != node->Prev()->LaneId)
                Add(std::max(end + 0.01f, node->Time - 0.03f), " move" + finger, float(node->LaneId), 0.5f);
            end = node->Time;
        }
        Add(end + 0.04f, " up" + finger);
    }

    void Slide(const NoteData& first, const std::string& finger) {
        Add(first.Time - 0.02f, " down" + finger, float(first.LaneId), 0.1f);
        float end = first.Time;
        for (const NoteData* node = &first; node; node = node->Next()) {
            if (node != &first)
                Add(node->Time - 0.04f, " move" + finger, float(node->LaneId), 0.1f);
            if (node->Direction)
                Add(node->Time, " move" + finger, float(node->LaneId + node->Direction), 0.1f);
            end = node->Time;
        }
        Add(end + 0.04f, " up" + finger);
    }

    void Add(float time, std::string what) { _steps.push_back({time, std::move(what)}); }
    void Add(float time, std::string what, float lane, float height) {
        const float x = 0.5f + (lane - Lane::CenterId) / 8.53242f * Option::Current().TapScale();
        Add(time, what + " " + std::to_string(x) + " " + std::to_string(height));
    }

    std::vector<Step> _steps;
    float _late;
};

} // namespace Zav
