/*
 * Checks the helpers for transforms, hierarchies, playback and textures on a small tree of objects
 * in a headless application. Time passes only when a test runs frames, and the expected numbers
 * count a frame as 1/60 second. Tasks that are awaited elsewhere are watched here through IsDone
 * between frames.
 */
#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "framework/DontDestroySetter.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "framework/extensions/TransformExtensions.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace Zarodor::Extensions;
using Zarodor::Helpers::UniTaskHelper;

namespace {

/// An object with a child A, which has the child A1, and a child B.
class ObjectExtensionsTest : public testing::Test {
  protected:
    void Frames(int count) {
        for (int i = 0; i < count; ++i)
            application.RunFrame();
    }

    // Members are initialised in this order: the application has to exist before the objects, and
    // each parent before its children.
    Application application{{.headless = true}};
    GameObject& object = GameObject::CreateRect("Root");
    GameObject& a = GameObject::Create("A", &object.transform());
    GameObject& a1 = GameObject::Create("A1", &a.transform());
    GameObject& b = GameObject::Create("B", &object.transform());
};

TEST_F(ObjectExtensionsTest, SettersKeepTheOtherAxes) {
    Transform& transform = a.transform();
    transform.SetPosition({1, 2, 4});
    SetPositionX(transform, 3);
    // Position goes from (1, 2, 4) to (3, 2, 4) and then to (3, 12, 24). The scale below starts at
    // 1 on each axis, so adding 1 and 2 gives (2, 3, 1).
    AddPositionYZ(transform, 10, 20);
    EXPECT_EQ(transform.Position(), Vector3(3, 12, 24));
    AddLocalScaleXY(transform, 1, 2);
    EXPECT_EQ(transform.LocalScale(), Vector3(2, 3, 1));
    SetAnchoredPositionY(object.rect(), 5);
    AddAnchoredPositionX(object.rect(), 7);
    EXPECT_EQ(object.rect().AnchoredPosition(), Vector2(7, 5));
}

TEST_F(ObjectExtensionsTest, DescendantsComeInTheirOrder) {
    a.SetActive(false);
    // Each child is followed by its own descendants before its next sibling, and inactive objects
    // are included. The starting transform itself is listed only when the second argument is true.
    EXPECT_EQ(GetChildren(object.transform()), (std::vector{&a.transform(), &a1.transform(), &b.transform()}));
    EXPECT_EQ(GetChildren(a.transform(), true), (std::vector{&a.transform(), &a1.transform()}));
    SetLayerRecursively(a, "Front");
    EXPECT_EQ(a1.Layer(), LayerNamed("Front"));
    EXPECT_EQ(b.Layer(), LayerNamed("Default"));
}

TEST_F(ObjectExtensionsTest, AnObjectSurvivesItsScene) {
    Scene& scene = Scenes::Add();
    object.MoveToScene(scene);
    object.AddComponent<Zarodor::DontDestroySetter>();
    // A Ptr can be tested after the scene has gone, which the plain reference `object` could not.
    // The object must survive, while the component that saved it does not stay on it.
    const Ptr<GameObject> kept = object;
    Scenes::Unload(scene);
    ASSERT_TRUE(kept);
    EXPECT_FALSE(kept->GetComponent<Zarodor::DontDestroySetter>());
}

TEST_F(ObjectExtensionsTest, AnIntervalReportsEveryFrameAndEndsWithOne) {
    std::vector<float> progress;
    const auto note = [&](float value) { progress.push_back(value); };
    // An interval without length makes its single call, with 1, before the task is first
    // suspended; no frame is run here. The exchange empties the list for the next round.
    for (float none : {0.f, -1.f}) {
        UniTaskHelper::SetIntervalAsync(none, note).Forget();
        EXPECT_EQ(std::exchange(progress, {}), std::vector{1.f});
    }

    const Task<> interval = UniTaskHelper::SetIntervalAsync(0.5f, note);
    EXPECT_EQ(progress, std::vector{0.f}) << "the first call comes at once";
    Frames(20);
    EXPECT_NEAR(progress.back(), 20 / 60.f / 0.5f, 1e-4f);
    // Forty frames are 0.67 seconds, longer than the interval, so the last value is exactly 1 and
    // not 1.33.
    Frames(20);
    EXPECT_TRUE(interval.IsDone());
    EXPECT_TRUE(std::ranges::is_sorted(progress));
    EXPECT_EQ(progress.back(), 1);

    const CancellationSource source;
    const Task<> canceled = UniTaskHelper::SetIntervalAsync(0.5f, note, source.Token());
    Frames(5);
    source.Cancel();
    Frames(5);
    EXPECT_TRUE(canceled.IsDone());
    // Five frames give 5 / 60 / 0.5 = 0.17. Had the five frames after the cancellation counted, it
    // would be 0.33.
    EXPECT_LT(progress.back(), 0.2f);
}

TEST_F(ObjectExtensionsTest, AnimationsPlayBothWays) {
    auto clip = std::make_shared<Clip>();
    // The curve moves x from 0 to 60 in half a second, which is 2 per frame.
    clip->Move({"", "", "anchoredPosition.x", {Curve{{0, 0, CurveShape::Linear}, {0.5f, 60}}}});
    auto& animation = object.AddComponent<Animation>();
    animation.SetClip(clip);
    const auto x = [&] { return object.rect().AnchoredPosition().x; };

    // Playing has to work from an inactive object too. Skip then jumps to the end of the clip, and
    // the waiting task ends with it.
    object.SetActive(false);
    Task<> playing = PlayAndWaitFinishedAsync(animation);
    Frames(10);
    EXPECT_FALSE(playing.IsDone());
    Skip(animation);
    Frames(3);
    EXPECT_TRUE(playing.IsDone());
    EXPECT_EQ(x(), 60);

    PlayReverse(animation);
    // The first frame after a start does not advance the clip, so eleven frames make ten steps: 60
    // - 10 * 2 = 40.
    Frames(11);
    EXPECT_NEAR(x(), 40, 0.01f);
    Frames(25);
    EXPECT_FALSE(animation.IsPlaying());
    EXPECT_EQ(x(), 0);
    // After Reset the clip runs forward again, and ten steps from 0 give 20.
    Reset(animation);
    animation.Play();
    Frames(11);
    EXPECT_NEAR(x(), 20, 0.01f);
}

TEST_F(ObjectExtensionsTest, ATimelineIsAwaitedUntilItsNextStop) {
    auto& director = object.AddComponent<TimelineDirector>();
    // This stop comes before anyone waits and must not end the tasks below, which look for the
    // next one.
    director.Play();
    director.Stop();
    const CancellationSource source;
    const Task<> late = WaitFinishedAsync(director, source.Token()), waiting = WaitFinishedAsync(director);
    Frames(10);
    EXPECT_FALSE(waiting.IsDone());
    // Cancelling ends only the wait that was given this token; the other goes on until the
    // director stops.
    source.Cancel();
    Frames(1);
    EXPECT_TRUE(late.IsDone());
    director.Play();
    Skip(director);
    Frames(5);
    EXPECT_TRUE(waiting.IsDone());
}

TEST_F(ObjectExtensionsTest, TexturesAreScaledWithoutJumps) {
    Bitmap ramp(4, 4);
    // Neighbouring pixels differ by 40, red along x and green along y, so a blended colour shows
    // where it was sampled.
    for (int y = 0; y < 4; ++y)
        for (int x = 0; x < 4; ++x)
            ramp.At(x, y) = {uint8_t(40 * x), uint8_t(40 * y), 0, 255};
    Texture texture(ramp);
    Resize(texture, 2);
    const Bitmap larger = texture.Read();
    ASSERT_EQ(larger.Width(), 8);
    ASSERT_EQ(larger.Height(), 8);
    EXPECT_EQ(larger.At(0, 0), ramp.At(0, 0));
    // A target pixel advances 3/8 of a source pixel: x = 4 samples at 1.5, giving red 60, and y =
    // 2 at 0.75, giving green 30.
    EXPECT_EQ(larger.At(4, 2), (Color32{60, 30, 0, 255}));
    // The factor applies to the present size, so 8 becomes 2. A tenth of 2 leaves no pixel, which
    // is an error.
    Resize(texture, 0.25f);
    EXPECT_EQ(texture.Width(), 2);
    EXPECT_THROW(Resize(texture, 0.1f), Error);
}

} // namespace
