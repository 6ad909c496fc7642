/*
 * Tests a director that plays timelines: tracks side by side, pausing, the ways to end, and what
 * may happen inside a signal. Signals, sounds and the end of a run write to the actor's log, so
 * one text shows both what was called and in which order. The first frame after Play or Resume
 * shows the time the director stands at, and later frames add 1/60 s each, times the speed. Hence
 * n frames after Play the time is (n - 1) / 60 s, at speed 1.
 */
#include "engine/animation/TimelineDirector.h"
#include "engine/animation/Tracks.h"
#include "tests/engine/animation/Stage.h"

using namespace engine;

namespace {

class TimelineTest : public Stage {
  protected:
    TimelineTest() {
        object.AddComponent<Actor>();
        // Each end of a run leaves a word in the log, so a missing or doubled one fails the
        // comparison.
        director.Stopped().Subscribe([] { Actor::log += "stopped "; });
    }

    static std::shared_ptr<Clip> Slide(float from, float to, float seconds) {
        auto clip = std::make_shared<Clip>();
        // The path is empty because the track already names the part; the clip moves whatever it
        // is bound to.
        clip->Move({"", "", "anchoredPosition.x", {Curve{{0, from, CurveShape::Linear}, {seconds, to}}}});
        return clip;
    }
    float X() { return part.rect().AnchoredPosition().x; }

    TimelineDirector& director = object.AddComponent<TimelineDirector>();
    std::shared_ptr<Timeline> timeline = std::make_shared<Timeline>();
};

TEST_F(TimelineTest, TracksRunInParallelAndCanBeMuted) {
    auto& extra = GameObject::Create("extra", &part.transform());
    // A start and a length: on from 0.05 s to 0.1 s.
    timeline->Add<ActivationTrack>("Extra", "part/extra").parts = {{0.05f, 0.05f}};
    timeline->Add<AnimationTrack>("Slide", "part").parts = {{0.05f, Slide(0, 3, 0.05f)}, {0.15f, Slide(50, 50, 0.05f)}};
    // Listed out of order on purpose; they are called by time.
    timeline->Add<SignalTrack>("Signals").signals = {{0.1f, "Say", "two"}, {0.05f, "Say", "one"}};
    auto inner = std::make_shared<Timeline>();
    inner->Add<SignalTrack>("Inner").signals = {{0, "Say", "in"}, {0.05f, "Say", "ner"}};
    // The inner times count from 0.1 s, so "ner" is due at 0.15 s.
    timeline->Add<NestedTrack>("Nested").parts = {{0.1f, inner}};
    director.SetTimeline(timeline);
    // The last slide ends latest, at 0.15 + 0.05 s.
    EXPECT_NEAR(director.Duration(), 0.2, 1e-6);

    director.Play();
    Frames(1);
    EXPECT_FALSE(extra.IsActive());
    // Now at 4/60 s, a third of the way through the slide from 0 to 3.
    Frames(4);
    EXPECT_TRUE(extra.IsActive());
    EXPECT_NEAR(X(), 1, 1e-4);
    EXPECT_EQ(Taken(), "one ");
    // At 8/60 s, between the two slides. "two" and "in" are both due at 0.1 s and come in the
    // order of their tracks.
    Frames(4);
    EXPECT_FALSE(extra.IsActive());
    EXPECT_EQ(X(), 3) << "the end of a clip holds until the next begins";
    EXPECT_EQ(Taken(), "two in ");
    Frames(9);
    EXPECT_EQ(X(), 50);
    EXPECT_EQ(Taken(), "ner stopped ");
    EXPECT_FALSE(director.IsPlaying());
    EXPECT_NEAR(director.Time(), 0.2, 1e-6) << "who waits for a time finds it";

    // The result tells whether a track has that name. Muting "Signals" leaves the nested signals
    // alone.
    EXPECT_TRUE(director.SetMuted("Signals"));
    EXPECT_TRUE(director.SetMuted("Extra"));
    EXPECT_FALSE(director.SetMuted("Nothing"));
    // Switched on by hand, to show that the muted track does not touch it.
    extra.SetActive(true);
    director.Play();
    Frames(20);
    EXPECT_TRUE(extra.IsActive());
    EXPECT_EQ(Taken(), "in ner stopped ");
    director.UnmuteAll();
    director.Play();
    Frames(20);
    EXPECT_EQ(Taken(), "one two in ner stopped ");
}

TEST_F(TimelineTest, HoldsItsFirstFrameUntilItIsResumed) {
    // Six units in 0.1 s: one unit a frame at speed 1.
    timeline->Add<AnimationTrack>("Slide", "part").parts = {{0, Slide(5, 11, 0.1f)}};
    timeline->Add<SignalTrack>("Signals").signals = {{0, "Say", "begin"}};
    director.SetTimeline(timeline);
    director.Play();
    director.Pause();
    Frames(9);
    EXPECT_EQ(X(), 5);
    EXPECT_EQ(Taken(), "") << "it has not begun";

    // Switching a paused director off and on does not end its run: the next log has no "stopped".
    object.SetActive(false);
    object.SetActive(true);
    // Setting the time to 0 must not use up the signal that is due there.
    director.SetTime(0);
    director.Resume();
    Frames(1);
    EXPECT_EQ(Taken(), "begin ");
    // Two frames at double speed are 4/60 s, so x is 5 + 4.
    director.SetSpeed(2);
    Frames(2);
    EXPECT_NEAR(X(), 9, 1e-4);
    director.Pause();
    Frames(2);
    EXPECT_NEAR(X(), 9, 1e-4);
    // 0.05 s are three frames' worth: 5 + 3.
    director.SetTime(0.05);
    Frames(1);
    EXPECT_NEAR(X(), 8, 1e-4) << "a time that is set shows";
    // The first of the two frames repeats 0.05 s and the second adds 2/60 s: 5 + 5.
    director.Resume();
    Frames(2);
    EXPECT_NEAR(X(), 10, 1e-4);
    director.Stop();
    EXPECT_EQ(Taken(), "stopped ");
    Frames(2);
    EXPECT_NEAR(X(), 10, 1e-4);
    // Stop puts the time back to 0 but leaves the part where it was, unlike a run that ends by
    // itself and keeps its last time.
    EXPECT_EQ(director.Time(), 0);
}

TEST_F(TimelineTest, EndsAsConfigured) {
    timeline->Add<ActivationTrack>("Part", "part").parts = {{0, 0.1f}};
    // Due exactly at the end of the timeline, so each way of ending must call it once per pass.
    timeline->Add<SignalTrack>("Signals").signals = {{0.1f, "Say", "end"}};
    timeline->SetEnd(TimelineEnd::Hold);
    director.SetTimeline(timeline);
    director.Play();
    Frames(20);
    EXPECT_TRUE(director.IsPlaying());
    EXPECT_EQ(director.Time(), director.Duration());
    EXPECT_TRUE(part.IsActive()) << "the last picture stays complete";
    EXPECT_EQ(Taken(), "end ");
    director.Play();
    Frames(3);
    EXPECT_NEAR(director.Time(), 2.0 / 60, 1e-6) << "it begins again";
    director.Stop();
    // Drops the "stopped" of the line above.
    Taken();

    timeline->SetEnd(TimelineEnd::Loop);
    director.Play();
    // 14/60 s have passed in a loop of 6/60 s: two full rounds and 2/60 s.
    Frames(15);
    EXPECT_NEAR(director.Time(), 2.0 / 60, 1e-6);
    EXPECT_EQ(Taken(), "end end ");

    timeline->SetEnd(TimelineEnd::Stop);
    director.SetTime(director.Duration());
    Frames(2);
    EXPECT_EQ(Taken(), "end stopped ") << "sent to its end it is over";
}

TEST_F(TimelineTest, StoppedComesLaterThanPlayAndAlsoOnDestruction) {
    // A track without signals makes a timeline of no length, the shortest run there can be.
    timeline->Add<SignalTrack>("Empty");
    director.SetTimeline(timeline);
    bool isOver = false;
    auto wait = Hold([&](Held) -> Task<> {
        // Play comes before the wait, so an end reported from inside Play would be missed and the
        // coroutine would not finish.
        director.Play();
        co_await director.Stopped().First();
        isOver = true;
    });
    EXPECT_FALSE(isOver);
    Frames(2);
    EXPECT_TRUE(isOver);
    EXPECT_EQ(Taken(), "stopped ");

    director.SetTimeline(nullptr);
    director.Play();
    // About half of the run made up from the actor's events: Bow and Count have been called, Say
    // and Strike not yet.
    Frames(32);
    EXPECT_EQ(Taken(), "bow 7 8 ") << "made, because there is none";
    // Switching off a playing director ends its run at once, without waiting for a frame.
    object.SetActive(false);
    EXPECT_EQ(Taken(), "stopped ");
    director.Play();
    director.Pause();
    // A paused run counts as unfinished, so destruction reports its end as well.
    object.Destroy();
    EXPECT_EQ(Taken(), "stopped ");
    // One more frame must pass without the destroyed object.
    Frames(1);
}

TEST_F(TimelineTest, WhatFollowsAnotherShowsItsFirstFrameAtOnce) {
    timeline->Add<AnimationTrack>("Slide", "part").parts = {{0, Slide(5, 11, 0.05f)}};
    director.SetTimeline(timeline);
    auto next = std::make_shared<Timeline>();
    next->Add<AnimationTrack>("Slide", "part").parts = {{0, Slide(50, 60, 0.1f)}};
    auto& follower = object.AddComponent<TimelineDirector>();
    follower.SetTimeline(next);
    // Set up before Play, so that it is listening when the first timeline ends.
    Hold([&](Held) -> Task<> {
        co_await director.Stopped().First();
        follower.Play();
    }).Forget();
    director.Play();
    while (director.IsPlaying())
        Frames(1);
    // Read in the very frame in which the first director ended; a gap would show 11, the end of
    // the first slide.
    EXPECT_EQ(X(), 50);
    Frames(1);
    EXPECT_GT(X(), 50);
}

TEST_F(TimelineTest, SignalsMayStopAndDestroy) {
    // Both signals and the one of the next track are due in the same frame. Once Bow has ended the
    // run, the other two must not follow.
    timeline->Add<SignalTrack>("Signals").signals = {{0, "Bow"}, {0, "Say", "never"}};
    timeline->Add<SignalTrack>("More").signals = {{0, "Say", "neither"}};
    director.SetTimeline(timeline);
    auto actor = object.GetComponent<Actor>();
    actor->onBow = [this] { director.SetTimeline(nullptr); };
    director.Play();
    Frames(2);
    EXPECT_EQ(Taken(), "bow stopped ");

    director.SetTimeline(timeline);
    // Destroys the director in the middle of its own signal, and the actor with it.
    actor->onBow = [this] { object.Destroy(); };
    director.Play();
    Frames(2);
    EXPECT_EQ(Taken(), "bow stopped ");
}

TEST_F(TimelineTest, SoundsEndWithTheTimelineAndRealTimeGoesOn) {
    // The starter is shared by all sound tracks, so it is taken out again at the end. What it
    // returns is disposed of to end the sound, which the log shows as a minus.
    SoundTrack::SetStarter([](const std::string& sound) {
        Actor::log += "+" + sound + " ";
        return Disposable([sound] { Actor::log += "-" + sound + " "; });
    });
    timeline->Add<SoundTrack>("Sounds").parts = {{0, "wave"}, {0.05f, "bell"}};
    // Long enough that the timeline still runs when Stop is called.
    timeline->SetDuration(1);
    director.SetTimeline(timeline);
    director.SetRealTime(true);
    // Scaled time stands still, so the bell at 0.05 s is reached in five frames just because the
    // director follows real time.
    Time::SetScale(0);
    director.Play();
    Frames(5);
    Time::SetScale(1);
    EXPECT_EQ(Taken(), "+wave +bell ");
    director.Stop();
    // The sounds end before the end of the run is reported.
    EXPECT_EQ(Taken(), "-wave -bell stopped ");
    SoundTrack::SetStarter(nullptr);
}

} // namespace
