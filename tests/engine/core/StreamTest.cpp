/*
 * Tests the streams of values: subjects, properties, the operators between them and the ways in
 * which a subscription ends. Subscribers made by Note write what they receive into a log, and
 * Taken returns and empties it, so that each expectation shows both the values and the order of
 * the calls. Publishing calls the subscribers directly; batches, timed values and watched changes
 * need frames of the Application.
 */
#include "engine/core/Stream.h"

#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "tests/engine/ReportedErrors.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

class StreamTest : public testing::Test {
  protected:
    // The name is captured by value, since the subscriber outlives this call.
    auto Note(std::string name = "") {
        return [this, name](int value) { log += name + std::to_string(value) + " "; };
    }
    std::string Taken() { return std::exchange(log, {}); }

    Application application{{.headless = true}};
    std::string log;
};

TEST_F(StreamTest, SubscribersAreCalledAtOnceInTheirOrderAndMayComeAndGoMeanwhile) {
    Subject<int> subject;
    // Declared before the first subscriber, which disposes of it while the value 1 is still on its
    // way.
    Disposable second;
    subject.Subscribe([&](int value) {
        log += "a" + std::to_string(value) + " ";
        second.Dispose();
        if (value == 1)
            subject.Subscribe(Note("c"));
    });
    second = subject.Subscribe(Note("b"));
    // The first subscriber removes b before its turn and adds c, which is not called for the value
    // that was under way. So 1 reaches only a, and 2 reaches a and c.
    subject.Publish(1);
    subject.Publish(2);
    EXPECT_EQ(Taken(), "a1 a2 c2 ");
}

TEST_F(StreamTest, ASubjectMayBeDestroyedWhileItPublishes) {
    auto subject = std::make_unique<Subject<int>>();
    // The second subscriber is still waiting for its turn when the subject goes. It gets no value,
    // but is told of the end.
    subject->Subscribe([&](int) { subject.reset(); });
    subject->Subscribe(Observer<int>{Note(), [&] { log += "end"; }});
    subject->Publish(1);
    EXPECT_EQ(Taken(), "end");
}

TEST_F(StreamTest, APropertyPublishesItsValueAndThenItsChanges) {
    ReactiveProperty<int> property(1);
    property.Subscribe(Note());
    property.Changed().Subscribe(Note("c"));
    // The same value again is not published, whereas ForceValue publishes it anyway. Changed
    // leaves out the value present at the time of subscribing, hence no c1.
    property.SetValue(1);
    property.SetValue(2);
    property.ForceValue(2);
    EXPECT_EQ(Taken(), "1 2 c2 2 c2 ");
}

TEST_F(StreamTest, SkipCountsValuesWhereverTheyComeFrom) {
    ReactiveProperty<int> property(1);
    // The current value, delivered on subscribing, is the one that is skipped.
    property.Skip(1).Subscribe(Note("p"));
    property.SetValue(2);
    Subject<int> one, other;
    // The merged stream is counted as a whole: 3 from the first source is skipped, and 4 passes
    // although it is the first value of the other.
    Merge(one, other).Skip(1).Subscribe(Note("m"));
    one.Publish(3);
    other.Publish(4);
    EXPECT_EQ(Taken(), "p2 m4 ");
}

TEST_F(StreamTest, Operators) {
    Subject<int> source, other;
    source.Where([](int value) { return value % 2 == 1; })
        .Select([](int value) { return value * 10; })
        .Subscribe(Note("w"));
    // Skips the first value and lets the next two through, so the final 3 no longer arrives here.
    source.Skip(1).Take(2).Subscribe(Note("s"));
    Merge(source, other).Subscribe(Note("m"));
    source.Publish(1);
    EXPECT_EQ(Taken(), "w10 m1 ");
    other.Publish(5);
    EXPECT_EQ(Taken(), "m5 ");
    source.Publish(1);
    EXPECT_EQ(Taken(), "w10 s1 m1 ");
    source.Publish(2);
    source.Publish(3);
    EXPECT_EQ(Taken(), "s2 m2 w30 m3 ");

    ReactiveProperty<int> property(7); // publishes while it is subscribed to
    // The one value arrives before Subscribe has returned, and the subscription must end even so.
    property.Take(1).Subscribe(Note());
    property.SetValue(8);
    EXPECT_EQ(Taken(), "7 ");

    // Keeps the last two values for later subscribers, so of 1, 2 and 3 only 2 and 3 are
    // delivered.
    ReplaySubject<int> replay(2);
    for (int i = 1; i <= 3; ++i)
        replay.Publish(i);
    replay.Subscribe(Note());
    EXPECT_EQ(Taken(), "2 3 ");
}

TEST_F(StreamTest, ValuesAreGatheredByFrameAndByTime) {
    Subject<int> source;
    // Gathers what a frame has published: two values in the first frame, one in each of the
    // others.
    source.Batches().Subscribe([&](const std::vector<int>& batch) { log += "b" + std::to_string(batch.size()) + " "; });
    // Passes on only the newest value, and not in every frame: 99 replaces 0 in the first one,
    // then 6 and 12 follow, six frames apart.
    source.Latest(90).Subscribe(Note("l"));
    for (int frame = 0; frame < 13; ++frame) {
        source.Publish(frame);
        if (frame == 0)
            source.Publish(99);
        application.RunFrame();
    }
    EXPECT_EQ(Taken(), "b2 l99 b1 b1 b1 b1 b1 b1 l6 b1 b1 b1 b1 b1 b1 l12 ");
}

TEST_F(StreamTest, SubscriptionsAndWaitsEndWithTheirOwner) {
    Subject<int> source;
    int watched = 1;
    Component& owner = GameObject::Create("owner").transform();
    source.Subscribe(Note()).AddTo(owner);
    EveryChange(owner, [&] { return watched; }).Subscribe(Note("w"));
    // Waits twice. The first wait gets the value 1; the second is still open when the owner is
    // destroyed and ends with OperationCanceled.
    auto wait = Hold([&](Held) -> Task<> {
        Note("f")(co_await source.First(owner.DestroyToken()));
        try {
            co_await source.First(owner.DestroyToken());
        } catch (const OperationCanceled&) {
            log += "canceled";
        }
    });
    source.Publish(1);
    watched = 2;
    application.RunFrame();
    // A second frame without a change must not report w2 again.
    application.RunFrame();
    EXPECT_EQ(Taken(), "w1 1 f1 w2 ");
    owner.gameObject().Destroy();
    source.Publish(2);
    watched = 3;
    application.RunFrame();
    EXPECT_EQ(Taken(), "canceled");
    // The open wait has to give up its subscription as well, not just the subscribers.
    EXPECT_FALSE(source.HasSubscribers());
}

TEST_F(StreamTest, AnErrorInOneSubscriberDoesNotStopTheFrame) {
    const ReportedErrors reported;
    // Subscribed first, so its error comes before the turn of the other one. Both subscriptions
    // end with the scope.
    const Disposing failing = EveryFrame().Subscribe([] { throw Error("broken"); });
    const Disposing fine = EveryFrame().Subscribe([&] { log += "fine"; });
    EXPECT_NO_THROW(application.RunFrame());
    EXPECT_EQ(Taken(), "fine");
    EXPECT_EQ(reported, std::vector<std::string>{"broken"});
}

} // namespace
