/*
 * Runs tweens and sequences frame by frame in a headless application and compares the animated
 * value and a log of callbacks with what is due by then. A frame advances the time by a sixtieth
 * of a second, so 0.1 s are 6 frames. The fixture's tweens write to its value, and its callbacks
 * add one letter each to its log, which makes their order visible. Other tests await tweens in
 * tasks, to see how a wait ends after cancellation, a destroyed target or a failing callback.
 */
#include "engine/core/Tween.h"

#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "engine/core/Task.h"
#include "tests/engine/ReportedErrors.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class TweenTest : public testing::Test {
  protected:
    void Frames(int count) {
        for (int i = 0; i < count; ++i)
            application.RunFrame();
    }
    // Goes from whatever the value is when the tween begins, evenly, so that a test can work out
    // the value at a given frame.
    Tween Value(float to, float seconds) {
        return Tween::To<float>([this] { return value; }, [this](float v) { value = v; }, to, seconds)
            .SetEase(Ease::Linear);
    }
    std::function<void()> Note(char name) {
        return [this, name] { log += name; };
    }

    Application application{{.headless = true}};
    float value = 0;
    std::string log;
};

TEST_F(TweenTest, ReadsItsStartWhenItBeginsAndEndsExactly) {
    // The delay takes 3 frames and the movement 6. The value set to 4 after this line is the
    // start, so halfway it is 4 + (10 - 4) / 2 = 7.
    Value(10, 0.1f).SetDelay(0.05f).OnComplete(Note('c'));
    value = 4;
    Frames(3);
    EXPECT_NEAR(value, 4, 0.01);
    Frames(3);
    EXPECT_NEAR(value, 7, 0.01);
    Frames(3);
    EXPECT_EQ(value, 10);
    EXPECT_EQ(log, "c");
}

TEST_F(TweenTest, EveryEaseStartsAndEndsRight) {
    for (Ease ease : ValuesOf<Ease>()) {
        // The eases from Flash on come back to their start, so they end at 0 instead of 1. This
        // relies on their place at the end of the enumeration.
        bool returns = ease >= Ease::Flash;
        EXPECT_NEAR(Eased(ease, 0), 0, 1e-3) << ToText(ease);
        EXPECT_NEAR(Eased(ease, 1), returns ? 0 : 1, 1e-3) << ToText(ease);
        // A hundredth of the time may move the result by less than a quarter, which finds gaps
        // between the pieces of a curve.
        for (float t = 0; t < 1; t += 0.01f)
            EXPECT_LT(std::abs(Eased(ease, t + 0.01f) - Eased(ease, t)), 0.25f) << ToText(ease) << " jumps at " << t;
    }
    EXPECT_EQ(int(Ease::OutCubic), 9) << "the numbers are stored in files";
}

TEST_F(TweenTest, ASequencePlaysItsPartsAndCallbacksInOrder) {
    float other = 0;
    Sequence sequence;
    // Value runs from 0 to 0.1 s with the joined tween beside it until 0.05 s. Then come 'a' at
    // 0.1 s, a gap until 0.2 s and the second movement until 0.3 s. The inserted '0' belongs to
    // time 0 although it is added late.
    sequence.Append(Value(1, 0.1f))
        .Join(Tween::Between<float>(0, 1, 0.05f, [&](float v) { other = v; }).OnComplete(Note('j')))
        .AppendCallback(Note('a'))
        .AppendInterval(0.1f)
        .InsertCallback(0, Note('0'))
        .Append(Value(5, 0.1f))
        .OnComplete(Note('c'));
    Frames(1);
    EXPECT_EQ(log, "0");
    Frames(4);
    EXPECT_EQ(log, "0j");
    EXPECT_EQ(other, 1);
    Frames(4);
    EXPECT_EQ(log, "0ja");
    EXPECT_EQ(value, 1);
    // Now 16 frames or 0.27 s have passed, two thirds of the way from 1 to 5.
    Frames(7);
    EXPECT_GT(value, 1.5f);
    EXPECT_LT(value, 5);
    sequence.Complete();
    EXPECT_EQ(value, 5);
    EXPECT_EQ(log, "0jac");
    // Completing an ended sequence again must not repeat its callbacks.
    sequence.Complete();
    EXPECT_EQ(log, "0jac");
}

TEST_F(TweenTest, LoopsAlternateOrRestart) {
    // A loop takes 6 frames, and the second one runs backwards to 0.
    Value(1, 0.1f).SetLoops(-1, Loop::Yoyo);
    Frames(6);
    EXPECT_NEAR(value, 1, 0.01);
    Frames(6);
    EXPECT_NEAR(value, 0, 0.01);

    Sequence sequence;
    // 'x' comes at the start of each of the three loops, 'c' once after the last. They take 18 of
    // the 30 frames.
    sequence.AppendCallback(Note('x')).AppendInterval(0.1f).SetLoops(3).OnComplete(Note('c'));
    Frames(30);
    EXPECT_EQ(log, "xxxc");
}

TEST_F(TweenTest, CancellationDoesWhatTheCallerChose) {
    struct Case {
        WhenCanceled choice;
        float value;
        const char* log;
    };
    // Canceled after 3 of 6 frames, the value stays at 0.5 or jumps to 1. In the log, 'c' means
    // that the completion callback ran, '!' that the wait threw and '.' that it returned normally.
    for (auto& expected : {Case{WhenCanceled::Stop, 0.5f, "!"},
                           {WhenCanceled::Complete, 1, "c!"},
                           {WhenCanceled::StopQuietly, 0.5f, "."},
                           {WhenCanceled::CompleteQuietly, 1, "c."}}) {
        value = 0;
        log.clear();
        CancellationSource source;
        auto wait = Hold([&](Held) -> Task<> {
            try {
                co_await Value(1, 0.1f).OnComplete(Note('c')).Wait(source.Token(), expected.choice);
                log += '.';
            } catch (const OperationCanceled&) {
                log += '!';
            }
        });
        Frames(3);
        source.Cancel();
        Frames(3);
        EXPECT_NEAR(value, expected.value, 0.01);
        EXPECT_EQ(log, expected.log);
    }
}

TEST_F(TweenTest, EndsWithItsOwnerAndRunsInRealTimeDuringAPause) {
    auto& object = GameObject::Create("moved");
    bool isOver = false;
    auto wait = Hold([&](Held) -> Task<> {
        // The movement would take 60 frames, so a wait that is over after 4 was ended by the
        // destruction, and without an exception.
        co_await LocalMoveTo(object.transform(), {10, 0, 0}, 1).Wait();
        isOver = true;
    });
    Frames(2);
    object.Destroy();
    Frames(2);
    EXPECT_TRUE(isOver);

    // A sequence continues without the part whose target was destroyed.
    auto& gone = GameObject::Create("Gone");
    Sequence sequence;
    sequence.Append(ScaleTo(gone.transform(), 2, 0.1f));
    bool hasGoneOn = false;
    sequence.AppendCallback([&] { hasGoneOn = true; });
    Frames(2);
    gone.Destroy();
    Frames(10);
    EXPECT_TRUE(hasGoneOn);

    // With a scale of 0, only the tween in real time gets on. The other must still be playing
    // after 10 frames, though it is just 6 long.
    Time::SetScale(0);
    Value(1, 0.1f).SetRealTime();
    Tween standing = Tween::Between<float>(0, 1, 0.1f, [](float) {});
    Frames(10);
    Time::SetScale(1);
    EXPECT_EQ(value, 1);
    EXPECT_TRUE(standing.IsPlaying());
    standing.Stop();
}

TEST_F(TweenTest, AFailingCallbackDoesNotKeepAnybodyWaiting) {
    const ReportedErrors reported;
    auto wait = Hold([&](Held) -> Task<> {
        // The error goes to the reported ones, and the waiting task continues as after a normal
        // end.
        co_await Value(1, 0.05f).OnComplete([] { throw Error("broken"); }).Wait();
        log += "over";
    });
    Frames(10);
    EXPECT_EQ(log, "over");
    EXPECT_EQ(reported, std::vector<std::string>{"broken"});
}

TEST(TweenEndTest, WhatAnEndedTaskBeginsEndsWithTheApplication) {
    int steps = 0;
    {
        // The application ends while the task still waits, which disposes of fadeBack and so
        // begins a tween during the shutdown. That tween must not live on in the next application,
        // where a frame would raise steps.
        const Application application({.headless = true});
        Hold([&steps](Held) -> Task<> {
            const Disposing fadeBack =
                Disposable([&steps] { Tween::Between<float>(0, 1, 1, [&steps](float) { ++steps; }); });
            co_await Delay(60, {});
        }).Forget();
    }
    Application next({.headless = true});
    next.RunFrame();
    EXPECT_EQ(steps, 0);
}

} // namespace
