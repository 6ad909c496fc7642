/*
 * Steps a small stage frame by frame and compares the values, events, waits and allocations of
 * playing clips with numbers worked out by hand. The stage provides object, which carries the
 * player, and part, which clips find by its name. A frame lasts 1/60 s, but the first one after a
 * start shows time 0, so after n frames Walk has moved the part to n - 1, up to 6. Taken returns
 * what was logged since it was last asked, so calls can be checked stretch by stretch.
 */
#include "engine/animation/Animation.h"

#include "engine/animation/Animator.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/animation/Tracks.h"
#include "tests/engine/Allocations.h"
#include "tests/engine/animation/Stage.h"

using namespace engine;

namespace {

Curve Line(float from, float to, float seconds = 0.1f) {
    return {{0, from, CurveShape::Linear}, {seconds, to, CurveShape::Linear}};
}

class Ghost : public Component {
  public:
    // Removes the object while its own player is still going through the events of a frame.
    void Vanish() { gameObject().Destroy(); }
};

} // namespace

// Registering the method lets a clip call it by name, as the event Vanish does.
COMPONENT(Ghost)
ANIMATION_EVENT(Ghost, Vanish)

namespace {

class AnimationTest : public Stage {
  protected:
    /// Moves the part to x = 6 in six frames.
    static std::shared_ptr<Clip> Walk(std::string name = "Walk") {
        auto clip = std::make_shared<Clip>(std::move(name));
        // 6 units in 0.1 s are one unit per frame, which keeps the expected positions whole
        // numbers.
        clip->Move({"part", "", "anchoredPosition.x", {Line(0, 6)}});
        return clip;
    }
    float X() { return part.rect().AnchoredPosition().x; }

    // The stage is the base class, so object exists before this initializer runs.
    Animation& animation = object.AddComponent<Animation>();
};

TEST_F(AnimationTest, PlaysToEitherEndAndShowsItExactly) {
    animation.SetClip(Walk());
    animation.Play();
    Frames(1);
    EXPECT_EQ(X(), 0);
    Frames(2);
    EXPECT_NEAR(X(), 2, 1e-4);
    // Three frames have shown 0, 1 and 2. Four more reach 6/60 s, the full length, where the value
    // must be exactly 6 and not merely near it.
    Frames(4);
    EXPECT_EQ(X(), 6);
    EXPECT_FALSE(animation.IsPlaying());

    // A finished clip restarts, and a time that was set is shown exactly.
    animation.Play();
    Frames(1);
    EXPECT_EQ(X(), 0);
    auto state = animation.GetState();
    state->SetSpeed(-1);
    // A time that was set is not advanced before it is shown: the next frame gives 6, and only the
    // one after it steps back to 5.
    state->SetTime(state->Length());
    Frames(1);
    EXPECT_EQ(X(), 6);
    Frames(1);
    EXPECT_NEAR(X(), 5, 1e-4);
    state->SetSpeed(0);
    Frames(9);
    EXPECT_NEAR(X(), 5, 1e-4);
    EXPECT_TRUE(animation.IsPlaying());
    state->SetNormalizedTime(1);
    Frames(3);
    EXPECT_EQ(X(), 6);
    EXPECT_TRUE(animation.IsPlaying()) << "what stands still has no end";
    // Two units per frame take x from 6 to 0 in three frames; the fourth is to spare. Played
    // backwards, a clip ends at its start.
    state->SetSpeed(-2);
    Frames(4);
    EXPECT_EQ(X(), 0);
    EXPECT_FALSE(animation.IsPlaying());
}

TEST_F(AnimationTest, MovesEveryKindOfPropertyAndTellsItsComponent) {
    auto& actor = part.AddComponent<Actor>();
    std::vector<float> fame;
    actor._fame.Subscribe([&](float value) { fame.push_back(value); });
    struct Case {
        const char *component, *property;
        // One number for each curve of the track. A single curve can drive several axes: scale 2
        // ends as (2, 2, 2), and rotation 90 turns around z alone.
        std::vector<float> end;
        std::function<std::vector<float>()> read;
    };
    auto& rect = part.rect();
    // Copies the raw bytes of a value into floats, so it suits only types made of floats. That is
    // why whole numbers, flags and enums are cast to float before they come here.
    auto numbers = [](auto value) {
        std::vector<float> result(sizeof value / sizeof(float));
        std::memcpy(result.data(), &value, sizeof value);
        return result;
    };
    std::vector<Case> cases = {
        {"", "position", {1, 2, 3}, [&] { return numbers(rect.LocalPosition()); }},
        {"", "scale", {2}, [&] { return numbers(rect.LocalScale() * 1.f); }},
        {"", "rotation", {90}, [&] { return numbers(rect.LocalEulerAngles()); }},
        {"", "size", {30, 40}, [&] { return numbers(rect.Size()); }},
        {"Transform", "pivot.y", {0.25f}, [&] { return numbers(rect.Pivot()); }},
        {"", "tint", {0.1f, 0.2f, 0.3f, 0.4f}, [&] { return numbers(actor._tint); }},
        {"Actor", "courage", {5}, [&] { return numbers(actor._courage); }},
        {"", "lines", {4}, [&] { return numbers(float(actor._lines)); }},
        {"", "isAwake", {1}, [&] { return numbers(float(actor._isAwake)); }},
        {"", "pose", {3}, [&] { return numbers(float(actor._pose)); }},
        {"", "hat.height", {8}, [&] { return numbers(actor._hat.height); }},
        {"", "fame", {9}, [&] { return numbers(actor._fame.Value()); }},
        {"", "active", {0}, [&] { return numbers(float(part.IsActive())); }},
    };
    auto clip = std::make_shared<Clip>("All");
    for (Case& c : cases) {
        std::vector<Curve> curves;
        // Each curve stays at 0 until 0.1 and then jumps to its end value, so the frames in
        // between have nothing new to write.
        for (float value : c.end)
            curves.push_back({{0, 0, CurveShape::Stepped}, {0.1f, value}});
        clip->Move({"part", c.component, c.property, curves});
    }
    animation.SetClip(clip);
    animation.Play();
    Frames(1);
    // Taken after the first frame, which has already written the zeros; from here on only real
    // changes may count.
    int changes = actor.changes;
    Frames(2);
    EXPECT_EQ(actor.changes, changes) << "nothing changed";
    Frames(5);
    std::vector<std::vector<float>> expected = {
        {1, 2, 3}, {2, 2, 2}, {0, 0, 90}, {30, 40}, {0.5f, 0.25f}, {0.1f, 0.2f, 0.3f, 0.4f}, {5}, {4}, {1},
        {3},       {8},       {9},        {0}};
    for (size_t i = 0; i < cases.size(); ++i) {
        auto found = cases[i].read();
        for (size_t k = 0; k < expected[i].size(); ++k)
            EXPECT_NEAR(found[k], expected[i][k], 1e-4) << cases[i].property << " " << k;
    }
    // The tint counts once although four curves drive it. The fame is not among the six, as it
    // tells its own subscribers.
    EXPECT_EQ(actor.changes, changes + 6) << "tint, courage, lines, isAwake, pose and hat";
    // The repeated zeros of the frames in between are not announced; only the step to 9 is.
    EXPECT_EQ(fame, (std::vector<float>{0, 9}));
}

TEST_F(AnimationTest, AnObjectDisappearsAtItsKeyAndNotBefore) {
    auto clip = std::make_shared<Clip>("Vanish");
    clip->Move({"part", "", "active", {{{0, 1}, {0.1f, 0}}}});
    animation.SetClip(clip);
    animation.Play();
    // The sixth frame shows 5/60, about 0.083, where the curve is already below 1 but the object
    // must stay. Two more frames show 7/60, past the key at 0.1.
    Frames(6);
    EXPECT_TRUE(part.IsActive());
    Frames(2);
    EXPECT_FALSE(part.IsActive());
}

TEST_F(AnimationTest, EventsComeOnceInTheirOrderAlsoWhenAFrameSkipsThem) {
    part.AddComponent<Actor>();
    auto clip = std::make_shared<Clip>("Events");
    // The events are added out of order on purpose. Strike takes its argument by name or by
    // number: 3 is logged as Good.
    clip->SetLength(0.5f)
        .Call({0.3f, "Strike", "Bad"})
        .Call({0, "Bow"})
        .Call({0.2f, "Count", "3"})
        .Call({0.21f, "Say", "hello"})
        .Call({0.22f, "Strike", "3"})
        .Call({0.5f, "Say", "end"});
    animation.SetClip(clip);
    animation.Play();
    Frames(1);
    EXPECT_EQ(Taken(), "bow ");
    auto state = animation.GetState();
    // Each frame now covers 15/60 = 0.25 s, so the first passes 0.2, 0.21 and 0.22, and the second
    // passes 0.3 and the end at 0.5.
    state->SetSpeed(15);
    Frames(1);
    EXPECT_EQ(Taken(), "3 hello Good ");
    Frames(1);
    EXPECT_EQ(Taken(), "Bad end ");

    // Played backwards the clip begins at its end, so that event comes first. The next two frames
    // go down to 0.25 and to 0, calling what they pass in reverse order.
    state->SetSpeed(-15);
    animation.Play();
    Frames(3);
    EXPECT_EQ(Taken(), "end Bad Good hello 3 bow ");

    state->SetSpeed(1);
    animation.Play();
    // Neither the event at 0 nor those up to 0.22 may come. The second frame shows about 0.267,
    // still short of the one at 0.3.
    state->SetTime(0.25f);
    Frames(2);
    EXPECT_EQ(Taken(), "") << "a jump passes nothing";

    clip->SetLooping();
    // Each frame now covers 1 s, two rounds of the clip. From 0.4 it goes to 1.4, passing the end
    // twice and stopping after the 0.3 of the third round; 1.4 / 0.5 is the 2.8 below.
    state->SetSpeed(60);
    state->SetTime(0.4f);
    Frames(2);
    EXPECT_EQ(Taken(), "end bow 3 hello Good Bad end bow 3 hello Good Bad ");
    EXPECT_NEAR(state->NormalizedTime(), 2.8f, 1e-4);
}

TEST_F(AnimationTest, EventsFindTheNearestComponentAndMayEndEverything) {
    // The part has no Actor of its own, so Bow has to be found on this sibling.
    auto& neighbour = GameObject::Create("neighbour", &object.transform());
    neighbour.AddComponent<Actor>();
    auto& own = part.AddComponent<Animation>();
    auto clip = std::make_shared<Clip>("Events");
    clip->Call({0, "Bow"})
        .Call({0.02f, "Vanish"})
        .Call({0.02f, "Bow"})
        .Move({"", "", "anchoredPosition.x", {Line(0, 1)}});
    own.SetClip(clip);
    own.Play();
    animation.SetClip(Walk());
    animation.Play();
    Frames(1);
    EXPECT_EQ(Taken(), "bow ");
    // Added while the clip is already playing, and still found when its event is due.
    part.AddComponent<Ghost>();
    Frames(2);
    EXPECT_EQ(Taken(), "") << "it went before it could bow again";
    EXPECT_FALSE(object.transform().Find("part"));
    EXPECT_TRUE(animation.IsPlaying());
    auto state = animation.GetState();
    object.Destroy();
    // The state is still held here although its player is destroyed. Nothing is compared
    // afterwards: setting the time and running the frames just has to work.
    state->SetTime(0);
    Frames(2);
}

TEST_F(AnimationTest, HigherLayersWinAndOthersOfALayerStop) {
    auto high = std::make_shared<Clip>("High");
    high->SetLooping().Move({"part", "", "anchoredPosition", {Line(50, 50), Line(7, 7)}});
    auto walk = animation.GetState(Walk()), top = animation.GetState(high);
    // Different layers play side by side. Both clips move x and the upper one wins, although walk
    // is started after it.
    top->SetLayer(1);
    animation.Play(top);
    animation.Play(walk);
    Frames(3);
    EXPECT_EQ(part.rect().AnchoredPosition(), Vector2(50, 7));
    animation.Stop("High");
    Frames(1);
    // Walk went on beneath the upper layer. This is its fourth frame, so x is 3 and not 0.
    EXPECT_NEAR(X(), 3, 1e-4);

    // No clip has this name, yet playing it takes over layer 0. That stops walk and puts it back
    // to its start.
    animation.Play("Other");
    EXPECT_FALSE(walk->IsPlaying());
    EXPECT_EQ(walk->Time(), 0);
}

TEST_F(AnimationTest, ACrossFadeStartsFromTheCurrentValues) {
    part.rect().SetAnchoredPosition({-100, 0});
    part.rect().SetLocalEulerAngles({0, 0, 350});
    auto clip = std::make_shared<Clip>("There");
    clip->SetLength(1)
        .Move({"part", "", "anchoredPosition.x", {Line(100, 100)}})
        .Move({"part", "", "rotation", {Line(10, 10)}});
    animation.GetState(clip);
    animation.CrossFade("There", 0.1f);
    Frames(1);
    EXPECT_EQ(X(), -100);
    // Three more frames are 0.05 s, half of the fade, so x is midway between -100 and 100.
    Frames(3);
    EXPECT_NEAR(X(), 0, 1e-3);
    EXPECT_NEAR(std::sin(part.rect().LocalEulerAngles().z * ToRadians), 0, 1e-4) << "the short way round";
    Frames(3);
    EXPECT_EQ(X(), 100);
}

TEST_F(AnimationTest, PlayingIsOverWhereTheObjectIsHiddenAndTheEndCanStillBeShown) {
    class Hidden : public Component {
      public:
        Animation* animation = nullptr;
        void OnDisable() override {
            // The jump comes first, while the clip still plays. It must write the values at once,
            // since x is checked before another frame runs.
            animation->JumpToEnd();
            animation->Stop();
        }
    };
    COMPONENT(Hidden)
    animation.SetClip(Walk());
    object.AddComponent<Hidden>().animation = &animation;
    bool isOver = false;
    auto wait = Hold([&](Held) -> Task<> {
        co_await animation.WaitUntilStopped();
        isOver = true;
    });
    Frames(1);
    EXPECT_TRUE(isOver) << "nothing plays yet";
    isOver = false;
    animation.Play();
    // This wait begins while the clip plays, so it must last until the object is hidden and the
    // clip stopped.
    auto again = Hold([&](Held) -> Task<> {
        co_await animation.WaitUntilStopped();
        isOver = true;
    });
    Frames(3);
    EXPECT_FALSE(isOver);
    object.SetActive(false);
    EXPECT_EQ(X(), 6);
    Frames(1);
    EXPECT_TRUE(isOver);

    // A clip that is played while the object is hidden begins when the object is shown.
    animation.Play();
    EXPECT_FALSE(animation.IsPlaying());
    // The hidden frames do not count: after the object is shown, two frames give 1, as for a fresh
    // start.
    Frames(3);
    object.SetActive(true);
    EXPECT_TRUE(animation.IsPlaying());
    Frames(2);
    EXPECT_NEAR(X(), 1, 1e-4);
    object.SetActive(false);
    animation.SetPlaysWhenEnabled(true);
    object.SetActive(true);
    Frames(1);
    EXPECT_EQ(X(), 0);
    EXPECT_TRUE(animation.IsPlaying());
}

TEST_F(AnimationTest, AnimatedObjectsMayBeRemovedAndAdded) {
    animation.SetClip(Walk());
    animation.Play();
    Frames(2);
    part.Destroy();
    Frames(9);
    // The new object has only the name in common with the old one. Moving it shows that a new
    // start looks the target up again and does not keep the destroyed one.
    auto& next = GameObject::CreateRect("part", &object.transform());
    animation.Play();
    Frames(4);
    EXPECT_NEAR(next.rect().AnchoredPosition().x, 3, 1e-4);
}

/// A component as the game has them: its flow waits for what its animation calls.
class Opening : public Component {
  public:
    void GoNext() { Actor::log += "next "; }
    // Logs its argument, so that the two registered calls can be told apart.
    void Ring(int bell) { Actor::log += "ring" + std::to_string(bell) + " "; }
    Ptr<Animation> _animation, _other;
    Ptr<Actor> _receiver;
    FIELDS(_animation, _other, _receiver)
};

} // namespace

// The values after a method's name are arguments for separate calls: a clip without a file calls
// Ring once with 1 and once with 2, then GoNext.
COMPONENT(Opening)
ANIMATION_EVENT(Opening, Ring, 1, 2)
ANIMATION_EVENT(Opening, GoNext)

namespace {

TEST_F(AnimationTest, WithoutAFileAClipLastsASecondAndCallsWhatItsComponentOffers) {
    auto& opening = object.AddComponent<Opening>();
    auto& first = GameObject::Create("first", &object.transform());
    auto& second = GameObject::Create("second", &object.transform());
    opening._animation = first.AddComponent<Animation>();
    opening._other = second.AddComponent<Animation>();
    opening._receiver = part.AddComponent<Actor>();

    opening._other->Play("Anything");
    // The clip lasts one second. The 60th frame shows 59/60 s and still plays, and by the 62nd it
    // is over.
    Frames(62);
    EXPECT_FALSE(opening._other->IsPlaying());
    EXPECT_EQ(Taken(), "") << "only the first player speaks for a component";

    opening._animation->Play();
    EXPECT_EQ(opening._animation->GetState()->Length(), 1);
    // The calls are spread over the second: those of the component and the bow come in the first
    // half, the others of the receiver in the second.
    Frames(30);
    EXPECT_EQ(Taken(), "ring1 ring2 next bow ");
    Frames(30);
    EXPECT_TRUE(opening._animation->IsPlaying());
    Frames(2);
    EXPECT_FALSE(opening._animation->IsPlaying());
    EXPECT_EQ(Taken(), "7 8  Good ");
}

TEST_F(AnimationTest, ACopyPlaysForItself) {
    animation.SetClip(Walk());
    auto& copy = object.Copy();
    copy.GetComponent<Animation>()->Play();
    Frames(4);
    // The copied player must move the part below the copy and leave the original where it was.
    EXPECT_EQ(X(), 0);
    EXPECT_NEAR(copy.transform().Find("part")->gameObject().rect().AnchoredPosition().x, 3, 1e-4);
}

TEST_F(AnimationTest, NothingIsAllocatedWhileAllOfThemPlay) {
    auto clip = Walk();
    clip->SetLooping().Call({0.05f, "Bow"});
    part.AddComponent<Actor>();
    animation.SetClip(clip);
    animation.Play();
    auto controller = std::make_shared<AnimatorController>();
    // The name is long so that a copy of it, made while the condition is tested, would not fit
    // into a short string's own buffer and would be counted.
    controller->layers = {{{{"Only", clip, 1, "", {{"Only", {{"a flag with a long name"}}}}}}}};
    object.AddComponent<Animator>().SetController(controller);
    auto timeline = std::make_shared<Timeline>();
    timeline->SetEnd(TimelineEnd::Loop).Add<AnimationTrack>("Walk").parts = {{0, clip}};
    auto& director = object.AddComponent<TimelineDirector>();
    director.SetTimeline(timeline);
    director.Play();
    // The bows of all players append to this string, which would otherwise grow and allocate
    // during the count.
    Actor::log.reserve(1000);
    // Lets the players do their first-time work, including a whole round of the clip, before the
    // count. The 20 frames that follow cover more than three rounds.
    Frames(9);
    EXPECT_EQ(CountAllocations([&] { Frames(20); }), 0);
    // Without this check the 0 above would also pass if the hooks counted nothing.
    EXPECT_GT(CountAllocations([&] { animation.Play("Another"); }), 0) << "they are counted";
}

TEST_F(AnimationTest, APreparedClipAllocatesNothingWhenItFirstPlays) {
    auto run = Walk("Run");
    animation.SetClip(Walk());
    animation.GetState(run);
    animation.Play(); // makes room in the list of players
    Frames(1);
    animation.Prepare();
    EXPECT_TRUE(animation.IsPlaying()) << "it leaves the present clip alone";
    // Looked up outside the count, so that only Play itself is measured.
    const auto state = animation.GetState(run);
    EXPECT_EQ(CountAllocations([&] { animation.Play(state); }), 0);
    Frames(3);
    EXPECT_GT(X(), 0);
}

} // namespace
