/*
 * Turns a chart into a script of touches or keys that hits each note at its time, give or take a
 * chosen error. The constructor goes through the notes and, at the first note of each chain,
 * produces the steps of the whole chain, so they are collected out of order; `Write` sorts them
 * before saving.
 */
#pragma once
#include "client/data/options/Option.h"
#include "client/live/play/Lane.h"
#include "engine/storage/Files.h"
#include "shared/live/ChartData.h"

#include <random>

namespace Zav {

/// Plays a chart without a mistake, and records the touches.
class RobotPlayer {
  public:
    enum class With { Fingers, Keys };

    /// `error` is the largest random deviation of a touch from its note's time, in seconds.
    explicit RobotPlayer(const ChartData& chart, With with = With::Fingers, float error = 0) {
        // The fixed seed gives the same deviations in every run.
        std::minstd_rand random(7);
        for (const auto& note : chart.NoteDataList) {
            // Set before the steps of a note are added, because `Add` applies it. A chain moves as
            // a whole by the deviation of its first note. `error` must not be negative.
            _late = std::uniform_real_distribution(-error, error)(random);
            if (!note->Prev())
                with == With::Keys ? Type(*note) : Play(*note);
        }
    }

    /// Writes the touches in the format of `TouchScript`.
    void Write(const std::filesystem::path& file) {
        // Steps at the same time keep the order in which they were added.
        std::ranges::stable_sort(_steps, {}, &Step::time);
        std::string text;
        // Each `what` begins with a blank, which separates it from the time.
        for (const Step& step : _steps)
            text += std::to_string(step.time) + step.what + "\n";
        WriteFileSafely(file, text);
    }

  private:
    struct Step {
        double time;
        std::string what;
    };

    void Play(const NoteData& note) {
        // The id makes the name unique, so simultaneous notes get different fingers.
        const std::string finger = " f" + std::to_string(note.Id);
        switch (note.Type) {
        case NoteType::ScratchLeft:
        case NoteType::ScratchRight:
            // Both directions are played alike: the finger moves upwards, from 0.4 to 0.6 of the
            // height, and gets there at the note's time.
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

    // Also plays single notes: a tap at 2 goes down at 2 and up at 2.04. In a chain, the finger
    // changes lanes 0.03 seconds before a node, but not earlier than 0.01 after the previous one.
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
        float end = first.Time, lane = float(first.LaneId);
        // Moves in twelve equal steps and remembers the new lane for the next call. If the lane
        // stays the same, it adds nothing.
        auto glide = [&](float from, float to, int target) {
            constexpr int Steps = 12;
            const float start = std::exchange(lane, float(target));
            for (int i = 1; i <= Steps && start != lane; ++i)
                Add(std::lerp(from, to, float(i) / Steps), " move" + finger, std::lerp(start, lane, float(i) / Steps),
                    0.1f);
        };
        for (const NoteData* node = &first; node; node = node->Next()) {
            // A hand is still moving at a node, but waits before a flick.
            const float arrival = node->Time + (node->Direction ? -0.05f : 0.02f);
            // With nodes at 1 and 2, the finger travels from 1.92 to 2.02, or from 1.85 to 1.95
            // before a flick. If nodes are very close, the outer `min` keeps the start from
            // falling after the arrival.
            glide(std::min(std::max(end + 0.03f, arrival - 0.1f), arrival), arrival, node->LaneId);
            if (node->Direction)
                glide(node->Time - 0.01f, node->Time + 0.03f, node->LaneId + node->Direction);
            end = node->Time;
        }
        Add(end + 0.04f, " up" + finger);
    }

    /// Uses the keys that the README names.
    void Type(const NoteData& first) {
        constexpr const char* LaneKeys[] = {"S", "D", "F", "Space", "J", "K", "L"};
        constexpr const char* SliderKeys[] = {"C", "V", "B", "N", "M"};
        std::string key;
        // The next key goes down 0.01 seconds before the old one is released, so that a chain is
        // held without a gap.
        auto press = [&](float time, const std::string& next) {
            if (next == key)
                return;
            Add(time, " press " + next);
            if (!key.empty())
                Add(time + 0.01f, " release " + key);
            key = next;
        };
        // Five keys serve seven lanes: 0 shares the key of 1, and 6 that of 5.
        auto slideTo = [&](float time, int lane) { press(time, SliderKeys[std::clamp(lane, 1, 5) - 1]); };

        float end = first.Time;
        for (const NoteData* node = &first; node; node = node->Next()) {
            end = node->Time;
            if (first.Type != NoteType::Slide) {
                press(end, LaneKeys[first.LaneId]);
                continue;
            }
            // A flick at the very start presses only the key it points to. Later nodes are reached
            // on their own lane first, 0.04 seconds early.
            if (node != &first || !node->Direction)
                slideTo(end - 0.04f, node->LaneId);
            if (node->Direction)
                slideTo(end, node->LaneId + node->Direction);
        }
        Add(end + 0.04f, " release " + key);
    }

    void Add(float time, std::string what) { _steps.push_back({time + _late, std::move(what)}); }
    void Add(float time, std::string what, float lane, float height) {
        const float x = 0.5f + (lane - Lane::CenterId) / 8.53242f * Option::Current().TapScale();
        Add(time, what + " " + std::to_string(x) + " " + std::to_string(height));
    }

    std::vector<Step> _steps;
    float _late = 0;
};

} // namespace Zav
