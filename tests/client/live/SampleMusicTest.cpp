/*
 * Plays the sample songs with `RobotPlayer`, records what the mixer puts out and checks that notes
 * lie where sounds begin. While the live runs, `PlayAndListen` notes which moment of the recording
 * belongs to each reading of the clock, then measures how suddenly the recording gets louder at
 * each millisecond. `ExpectOnTheMusic` and `LargestJump` use these results, so they have to come
 * after it. The charts given to them must use the times of the live's clock.
 */
#include "engine/input/TouchScript.h"
#include "engine/sound/Mixer.h"
#include "shared/masters/MusicMixMaster.h"
#include "tests/client/live/LiveTest.h"
#include "tests/client/live/RobotPlayer.h"
#include "tools/pack/ChartText.h"

#include <ranges>

using namespace Zav;

namespace {

// The medley plays them in this order, and its borders depend on it.
constexpr const char* Songs[] = {"saltwater-signal", "slow-boats-home", "last-ferry-first-light"};
constexpr const char* Difficulties[] = {"easy", "normal", "hard", "expert", "vantic"};

std::filesystem::path FolderOf(const std::string& song) { return "content/songs/" + song; }

// The chart text needs the song's score to turn its positions into seconds.
ChartData ReadSample(const std::string& song, const std::string& difficulty) {
    return Packing::ReadChart(FolderOf(song) / "charts" / (difficulty + ".txt"),
                              Packing::SongTime(FolderOf(song) / "score.txt"));
}

/// Plays the sample songs, and records the mixer's output.
class SampleMusicTest : public LiveTest {
  protected:
    SampleMusicTest() {
        // Otherwise the effects of the touches would be in the recording and count as music.
        Option::Current().SoundEffectType = SoundEffectType::Off;
        // As in content/tables.
        Fill<MusicMixMaster>(R"([
            {"MusicId": 1001, "Section": "Begin", "StartTime": 0.5, "StartTimeBpm": 140, "EndTime": 41.643, "EndTimeBpm": 140},
            {"MusicId": 1001, "Section": "End", "StartTime": 48.5, "StartTimeBpm": 140, "EndTime": 89.643, "EndTimeBpm": 140},
            {"MusicId": 1002, "Section": "Middle", "StartTime": 30.5, "StartTimeBpm": 96, "EndTime": 60.5, "EndTimeBpm": 96},
            {"MusicId": 1003, "Section": "End", "StartTime": 67.477, "StartTimeBpm": 172, "EndTime": 99.145, "EndTimeBpm": 184}])");
    }

    void StoreSample(const std::string& song, const std::string& difficulty, int position = 0) {
        Store(ReadSample(song, difficulty), {.file = FolderOf(song) / "song.ogg"}, position);
    }

    /// The notes as the live has arranged them, at their times in it.
    ChartData Arranged() const {
        NoteList records;
        for (const Ptr<Note>& note : notes->GetAllNotes())
            records.push_back(note->Data);
        std::ranges::sort(records, {}, &NoteData::Id);
        // A copy, because the times are overwritten below and the live still needs its own.
        ChartData chart{.NoteDataList = NoteDataExtensions::Copy(records)};
        for (const auto& note : chart.NoteDataList)
            note->Time = note->OverallTime;
        return chart;
    }

    /// Plays a chart to its end. The sounds of the notes themselves are not heard, because the fixture has none.
    void PlayAndListen(const ChartData& chart) {
        const auto script = Folders::TemporaryCache() / "touches.txt", wave = Folders::TemporaryCache() / "heard.wav";
        RobotPlayer(chart).Write(script);
        TouchScript::Start(script);
        Mixer& mixer = Mixer::Main();
        mixer.StartRecording(wave);
        const int64_t first = mixer.Frame();
        for (const Task<> loop = notes->MainLoopAsync(); !loop.IsDone();) {
            application.RunFrame();
            // Keeps the first frame for each reading. While the clock stands still, later frames
            // do not replace it.
            _heardAt.try_emplace(sound->Time(), double(mixer.Frame() - first) / FramesPerStep);
        }
        // The recording has to be finished before it is read.
        mixer.StopRecording();
        FindAttacks(ReadFile(wave));

        // A missed note might leave no judgement at all, so the number is checked as well as the
        // results.
        ASSERT_EQ(recorder->judgements.size(), chart.NoteDataList.size());
        for (const Judgement& judgement : recorder->judgements)
            EXPECT_EQ(judgement.evaluation, Evaluation::JustPerfect) << "note " << judgement.noteId;
    }

    /// Expects sounds to begin when the clock reaches the times of these notes: within a few milliseconds on average,
    /// and for most notes clearly audible above the whole band.
    void ExpectOnTheMusic(const ChartData& chart, float from = 0, float to = 1000) {
        constexpr int Search = 80, Near = 15; // milliseconds
        std::vector<int> places;
        for (const auto& note : chart.NoteDataList)
            if (!note->Prev() && note->Time >= from && note->Time < to) // a hold may end where a sound does
                places.push_back(PlaceOf(note->Time));
        // With only a few notes, the shares below would say little.
        ASSERT_GT(places.size(), 20);

        auto strength = [&](int lag) {
            float sum = 0;
            for (int position : places)
                sum += _attacks.at(size_t(position + lag));
            return sum;
        };
        // Shifts all notes together by -80 to 79 milliseconds and takes the shift at which the
        // sounds begin most strongly. If the music were 20 milliseconds late, this would be about
        // 20.
        const int lag = std::ranges::max(std::views::iota(-Search, Search), {}, strength);
        EXPECT_NEAR(lag, 0, 5);

        // Counts the notes that have a clear attack between 15 milliseconds before and 14 after
        // their shifted place.
        auto shareAt = [&](int shift) {
            constexpr float Attack = 1.5f; // decibels
            const auto hits = std::ranges::count_if(places, [&](int position) {
                return std::ranges::max(std::span(_attacks).subspan(size_t(position + shift - Near), 2 * Near)) >
                       Attack;
            });
            return float(hits) / float(places.size());
        };
        EXPECT_GT(shareAt(0), 0.75f);
        // The counter-check: 50 milliseconds beside the notes, attacks must be rare. In music that
        // is loud everywhere, the first expectation would prove nothing.
        EXPECT_LT(shareAt(50), 0.25f) << "this way of listening would call anything musical";
    }

    /// The largest sudden deviation between the clock and the sound, in seconds, once the sound was audible.
    float LargestJump() const {
        float largest = 0;
        // Leaves out the first readings, from before the sound runs evenly. Then it compares the
        // steps of both clocks: 0.017 seconds on one and 27 milliseconds on the other make a jump
        // of 0.01.
        for (auto now = std::next(_heardAt.begin(), 3); now != _heardAt.end(); ++now) {
            const auto before = std::prev(now);
            largest =
                std::max(largest, std::abs(now->first - before->first - float(now->second - before->second) / 1000));
        }
        return largest;
    }

  private:
    static constexpr int FramesPerStep = SampleRate / 1000;

    // Takes the first reading at or after the time and goes back by the difference. If the clock
    // showed 10.01 at millisecond 12010, a note at 10 lies at 12000. The clock must have reached
    // the time.
    int PlaceOf(float time) const {
        const auto& [clock, position] = *_heardAt.lower_bound(time);
        return int(std::lround(position - double(clock - time) * 1000));
    }

    /// For each millisecond, by how many decibels the high tones are louder just after it than just before.
    void FindAttacks(const std::string& wave) {
        const auto decoder = SoundDecoder::Open({wave});
        // A running total, so that the energy of any stretch is a single subtraction.
        std::vector<double> energy = {0}; // up to there
        std::array<float, FramesPerStep * 2> samples;
        for (float last = 0; decoder->Read(samples.data(), FramesPerStep) == FramesPerStep;) {
            // Never quite zero, so that silence causes neither a division by zero nor a logarithm
            // of it.
            double sum = 1e-7;
            for (size_t i = 0; i < samples.size(); i += 2) {
                // The difference between neighbouring samples, with both channels added, weakens
                // low tones and leaves the sharp beginnings of sounds.
                const float change = samples[i] + samples[i + 1] - std::exchange(last, samples[i] + samples[i + 1]);
                sum += double(change * change);
            }
            energy.push_back(energy.back() + sum);
        }
        constexpr size_t Window = 12;
        _attacks.assign(energy.size(), 0);
        // Compares the 12 milliseconds after each point with the 12 before it; twice the energy
        // gives about 3 decibels. Both edges stay 0 for lack of neighbours.
        for (size_t i = Window; i + Window < energy.size(); ++i)
            _attacks[i] = float(10 * std::log10((energy[i + Window] - energy[i]) / (energy[i] - energy[i - Window])));
    }

    std::map<float, double> _heardAt; ///< milliseconds of the recording, by the clock
    std::vector<float> _attacks;
};

class SampleSongMusicTest : public SampleMusicTest, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(All, SampleSongMusicTest, testing::ValuesIn(Songs));

} // namespace

// One recording is enough for all difficulties, since they share the music. Only the easy chart is
// played; the others are compared with what was heard.
TEST_P(SampleSongMusicTest, TheNotesOfEveryDifficultyLieOnWhatIsHeard) {
    StoreSample(GetParam(), "easy");
    Load();
    PlayAndListen(Arranged());
    EXPECT_LT(LargestJump(), 0.002f);
    for (const char* difficulty : Difficulties) {
        SCOPED_TRACE(difficulty);
        ExpectOnTheMusic(ReadSample(GetParam(), difficulty));
    }
}

TEST_F(SampleMusicTest, AMedleyStaysInTimeFromSongToSong) {
    for (int position = 0; position < 3; ++position)
        StoreSample(Songs[position], "vantic", position);
    Load();
    const ChartData chart = Arranged();
    PlayAndListen(chart);
    // Half a frame at 60 per second is 8.3 milliseconds, in addition to the 2 allowed within a
    // song.
    EXPECT_LT(LargestJump(), 0.5f / 60 + 0.002f) << "a song joins in with the nearest frame";
    // The first section ends at 41.643. The second lasts 30 seconds and the third 31.668, which
    // gives the other two borders.
    const float borders[] = {0, 41.643f, 71.643f, 103.311f};
    for (int song = 0; song < 3; ++song) {
        SCOPED_TRACE(song);
        ExpectOnTheMusic(chart, borders[song], borders[song + 1]);
    }
    EXPECT_LT(chart.NoteDataList.back()->Time, borders[3]);
}

TEST_F(SampleMusicTest, ASectionBeginsInTheMiddleOfItsSong) {
    StoreSample(Songs[0], "hard");
    section = ChartSectionType::End;
    Load();
    const ChartData chart = Arranged();
    // The clock keeps the times of the whole song, so the first note is at the section's start and
    // not near 0.
    EXPECT_NEAR(chart.NoteDataList.front()->Time, 48.5f, 0.001f);
    PlayAndListen(chart);
    ExpectOnTheMusic(chart);
}

TEST_F(SampleMusicTest, AMirroredChartIsPlayedWithTheOtherHand) {
    StoreSample(Songs[0], "vantic");
    Option::Current().Mirror = true;
    Load();
    const ChartData chart = ReadSample(Songs[0], "vantic");
    for (const auto& note : chart.NoteDataList) {
        // Lane 0 becomes 6 and 3 stays. The test mirrors the chart itself instead of asking the
        // live, so perfect judgements show that both agree.
        note->LaneId = 6 - note->LaneId;
        note->Direction = -note->Direction;
    }
    PlayAndListen(chart);
}

TEST_F(SampleMusicTest, TheSimpleModeIsPlayedWithoutSlidesOrChangesOfSpeed) {
    StoreSample(Songs[0], "vantic");
    startInfo->IsSimpleMode = AssistOption::Current().IsSimpleMode = true;
    Load();
    for (const Ptr<Note>& note : notes->GetAllNotes()) {
        EXPECT_EQ(note->SoflanTime(), note->Time());
        // What remains of slides are single flicks: they have a direction and no next note.
        EXPECT_TRUE(note->VisualType != NoteType::Slide || (note->Data->Direction && !note->Next));
        EXPECT_FALSE(note->VisualType >= NoteType::ScratchLeft && note->VisualType <= NoteType::StopEnd);
    }
    ChartData chart = ReadSample(Songs[0], "vantic");
    // The robot needs the same simplification, or it would play slides that the live no longer
    // has.
    chart.ToNormalChart();
    PlayAndListen(chart);
}

TEST_F(SampleMusicTest, ShuffledLanesKeepTheirNotesTogether) {
    StoreSample(Songs[0], "vantic");
    Option::Current().LaneRandomize = true;
    Load();
    // The times of the notes in each lane, regardless of the lanes' order.
    auto timesOfLanes = [](const ChartData& chart) {
        std::array<std::multiset<float>, Lane::Count> times;
        for (const auto& note : chart.NoteDataList)
            times[size_t(note->LaneId)].insert(note->Time);
        return times;
    };
    const ChartData chart = Arranged();
    const auto shuffled = timesOfLanes(chart), written = timesOfLanes(ReadSample(Songs[0], "vantic"));
    // Whole lanes may trade places, but no note may leave the others of its lane. The two outer
    // lanes stay where they are.
    EXPECT_TRUE(std::ranges::is_permutation(shuffled, written));
    EXPECT_EQ(shuffled.front(), written.front());
    EXPECT_EQ(shuffled.back(), written.back());
    PlayAndListen(chart);
}
