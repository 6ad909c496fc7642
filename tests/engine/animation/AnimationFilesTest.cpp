/*
 * Checks that clips, animators, timelines and scenes written as text turn into the right objects.
 * The tests with files add them first, load them by a path without an ending, and compare the
 * result and the collected errors with what the text says. The timeline test also runs frames, and
 * the last test has no file at all and plays what is made in its place. Actor::log is shared by
 * all of them, so a test that reads it clears it first.
 */
#include "engine/animation/Animation.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/TimelineDirector.h"
#include "engine/animation/Tracks.h"
#include "engine/scene/Template.h"
#include "tests/engine/animation/Stage.h"
#include "tests/engine/scene/SceneTest.h"

using namespace engine;

namespace {

/// A component as the game has them, without any file.
class Reveal : public Component {
  public:
    // Writes to the same log as the calls of Actor, so one string shows the order of both.
    void GoNext() { Actor::log += "next "; }
    Ptr<Animation> _animation;
    std::shared_ptr<Clip> _showClip, _hideClip;
    Ptr<TimelineDirector> _director;
    Ptr<Actor> _receiver;
    // The last test assigns none of these and finds them filled after Instantiate.
    FIELDS(_animation, _showClip, _hideClip, _director, _receiver)
};

} // namespace

COMPONENT(Reveal)
ANIMATION_EVENT(Reveal, GoNext)

namespace {

class AnimationFilesTest : public SceneTest {
  protected:
    // T decides the ending: Popup/Open as a Clip reads Popup/Open.clip, Panel as an
    // AnimatorController reads Panel.settings.
    template <class T> std::shared_ptr<T> Load(const char* path) { return AssetStore::BuiltIn()->Load<T>(path); }
};

TEST_F(AnimationFilesTest, ClipsAreWrittenByTheirProperties) {
    AddFile("Popup/Open.clip", "looping = true\n"
                               "tracks =\n"
                               "    - object=Window property=scale curves=[{0: 0.96, 0.24: [1, Linear], 1: 1}]\n"
                               "    - property=color colors={0: \"#FF0000\", 0.5: primary}\n"
                               "    - object=Icon property=sprite sprites={0: look/icons/back, 2: look/icons/bell}\n"
                               "events =\n"
                               "    - [0.5, Strike, Good]\n"
                               "    - time=0.2 operation=Say argument=\"hello you\"\n");
    auto clip = Load<Clip>("Popup/Open");
    EXPECT_EQ(errors, std::vector<std::string>());
    EXPECT_EQ(clip->Name(), "Open");
    // The file gives no length, so it comes from the latest key, the sprite at 2.
    EXPECT_EQ(clip->Length(), 2);
    ASSERT_EQ(clip->Tracks().size(), 3);
    EXPECT_EQ(clip->Tracks()[0].object, "Window");
    // 0.12 is halfway between the keys at 0 and 0.24, so the value is midway between 0.96 and 1.
    EXPECT_NEAR(clip->Tracks()[0].curves.at(0).At(0.12f), 0.98f, 1e-4);
    EXPECT_EQ(clip->Tracks()[0].curves.at(0).Keys()[1].shape, CurveShape::Linear);
    // Curve 1 is green. It rises from 0 in #FF0000 to 0xC8 in primary at 0.5, so at 0.25 it has
    // half of that.
    EXPECT_NEAR(clip->Tracks()[1].curves.at(1).At(0.25f), 0xC8 / 255.f / 2, 1e-4);
    EXPECT_EQ(clip->Tracks()[2].sprites.at(0)->Name(), "back");
    ASSERT_EQ(clip->Events().size(), 2);
    // Events are sorted by time, not by their place in the file: 0.2 comes before 0.5.
    EXPECT_EQ(clip->Events()[0].argument, "hello you");
    EXPECT_EQ(clip->Events()[1].argument, "Good");

    EXPECT_EQ(Load<Clip>("Popup/Missing")->Length(), 1);
}

TEST_F(AnimationFilesTest, AnimatorsAreWrittenByTheirStates) {
    AddFile("Panel.settings",
            "numbers = {Speed: 1}\n"
            "layers =\n"
            "    - states =\n"
            "        - name=Closed transitions=[{to: Open, conditions: [isOpen, [count, Above, 2]]}]\n"
            "        - name=Open speedName=Speed\n");
    auto controller = Load<AnimatorController>("Panel");
    EXPECT_EQ(errors, std::vector<std::string>());
    ASSERT_EQ(controller->layers.at(0).states.size(), 2);
    auto& conditions = controller->layers[0].states[0].transitions.at(0).conditions;
    ASSERT_EQ(conditions.size(), 2);
    // A bare name holds for 1, while Above is strict: 2 is not above 2.
    EXPECT_TRUE(conditions[0].Holds(1));
    EXPECT_FALSE(conditions[1].Holds(2));
}

TEST_F(AnimationFilesTest, TimelinesAreWrittenByTheirTracksAndPlayFromSceneFiles) {
    AddFile("Opening/Inner.timeline", "Calls: SignalTrack  signals=[[0.5, Strike, Bad]]\n");
    AddFile("Opening/Main.timeline", "end = Hold\n"
                                     "Logo: ActivationTrack  target=Logo parts=[[0, 1.5]]\n"
                                     "Calls: SignalTrack  signals=[[0.1, Say, now]]\n"
                                     "Odd: NoTrack\n"
                                     "Inner: NestedTrack  parts=[[0, Opening/Inner]] wrong=1\n");
    AddFile("Stage.scene", "Stage\n"
                           "    @Actor\n"
                           "    @TimelineDirector  timeline=Opening/Main playsWhenEnabled\n"
                           "    Logo  off\n");
    Actor::log.clear();
    auto stage = Await(Template::LoadAsync<Actor>("Stage"));
    // A bad line does not spoil the rest: Inner still plays in spite of its unknown property, as
    // Bad in the log shows.
    EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr("Opening/Main.timeline:4: there is no kind of track"),
                                             testing::HasSubstr("Opening/Main.timeline:5: wrong")));
    auto& actor = stage->Instantiate<Actor>();
    // 100 frames are about 1.67 s, past the end at 1.5, so this also checks that Hold keeps Logo
    // on.
    for (int i = 0; i < 100; ++i)
        application.RunFrame();
    EXPECT_EQ(Actor::log, "now Bad ");
    EXPECT_TRUE(actor.transform().Find("Logo")->gameObject().IsActive());
    EXPECT_EQ(actor.GetComponent<TimelineDirector>()->Duration(), 1.5);
}

TEST_F(AnimationFilesTest, InAMadeTemplateTheFirstPlayerCallsWhatTheFlowWaitsFor) {
    Actor::log.clear();
    auto& reveal = Await(Template::LoadAsync<Reveal>("Nowhere"))->Instantiate<Reveal>();
    // A second round has to make the same calls again; the exchange empties the log between the
    // two.
    for (int i = 0; i < 2; ++i) {
        reveal._animation->Play(reveal._showClip->Name());
        Await(Hold([&](Held) -> Task<int> {
            co_await reveal._animation->WaitUntilStopped();
            co_return 0;
        }));
        EXPECT_EQ(std::exchange(Actor::log, {}), "next bow 7 8  Good ");
    }
    reveal._director->Play();
    Await(reveal._director->Stopped().First());
    // The animation already speaks for the component, so the director plays to its end without
    // calling anything.
    EXPECT_EQ(Actor::log, "");
    EXPECT_EQ(errors, std::vector<std::string>());
}

} // namespace
