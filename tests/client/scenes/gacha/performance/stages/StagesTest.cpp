/*
 * Plays whole stages of the performance with real card data and checks how long they take, what
 * they show, what is heard and what a skip leaves behind. A stage is made with Make, given a model
 * from Load through SetData where it needs one, and then started with PlayAsync. Measure runs such
 * a task to its end in game time, while RunFrames stops in the middle to look at the state or to
 * cancel. Timelines can be swapped for Silent ones, which last a while but do nothing.
 */
#include "client/scenes/gacha/performance/GachaAnimationModel.h"
#include "client/scenes/gacha/performance/GachaAnimationPostEffect.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationAnniversarySilhouette.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationNavigationClockAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationUnitFlavorAnimation.h"
#include "client/scenes/gacha/performance/stages/GachaAnimationWhoAreYouAnimation.h"
#include "engine/animation/Tracks.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Template.h"
#include "tests/support/GameFixture.h"

using namespace Zav;

namespace {

constexpr int ThirdRarity = 70001, Navigation = 10004, Anniversary = 20002; // cards, by what is played before them

class StagesTest : public GameFixture {
  protected:
    template <class T> T& Make(const char* name) {
        // The camera stands in the scene before the stage is loaded, so a stage that looks for the
        // main camera finds one.
        GameObject& eye = GameObject::Create("eye");
        eye.SetTag("MainCamera");
        eye.AddComponent<Camera>();
        return Run(Template::LoadAsync<T>(std::string("scenes/gacha/performance/stages/") + name))
            ->template Instantiate<T>();
    }
    std::shared_ptr<GachaAnimationModel> Load(int cardId) {
        auto model = std::make_shared<GachaAnimationModel>(cardId, true, false);
        Run(model->LoadAsync());
        return model;
    }
    /// Game time until the task is done.
    double Measure(Task<> task) {
        // For a task that is already under way this is just the time it still takes, which is how
        // the tests check that a skip ends a stage quickly.
        const double start = Time::Now();
        Run(std::move(task));
        return Time::Now() - start;
    }
    static std::shared_ptr<Timeline> Silent(float seconds) {
        // Without tracks the timeline sends no signal; it has nothing but its length.
        auto timeline = std::make_shared<Timeline>();
        timeline->SetDuration(seconds);
        return timeline;
    }
    float LoudestOf(int frames) {
        float level = 0;
        // The level is read after every single frame, so that a short tick between two readings is
        // not missed.
        for (int i = 0; i < frames; ++i) {
            RunFrames(1);
            level = std::max(level, Mixer::Main().Level(Mixer::Output));
        }
        return level;
    }
};

TEST_F(StagesTest, TheLogoIsFollowedByTheMessageOrByTheClock) {
    auto& stage = Make<GachaAnimationUnitFlavorAnimation>("UnitFlavor");
    stage.SetData(Load(ThirdRarity));
    // The logo takes 2.35 seconds and the message 3 more. The navigation card below has no message
    // here and is done after about 2.9, when the clock would take over.
    EXPECT_GT(Measure(stage.PlayAsync({})), 2.35 + 3) << "the message takes three seconds";
    EXPECT_FALSE(stage.gameObject().IsActive());
    stage.SetData(Load(Navigation));
    EXPECT_NEAR(Measure(stage.PlayAsync({})), 2.9, 0.1);
}

TEST_F(StagesTest, TheNextNavigationCardBeginsWithAClearLogo) {
    auto& stage = Make<GachaAnimationUnitFlavorAnimation>("UnitFlavor");
    // Both rounds use the same stage, so distortion or colours left over from the end of the first
    // would show in the second.
    for (int card = 0; card < 2; ++card) {
        stage.SetData(Load(Navigation));
        Task<> play = stage.PlayAsync({});
        RunFrames(30);
        // Brings the material up to date with the effect's current values before they are read.
        stage.PostEffect()->UpdateMaterial();
        EXPECT_EQ(stage.PostEffect()->EffectMaterial()->GetNumber("_DistortionX"), 0);
        EXPECT_EQ(stage.PostEffect()->EffectMaterial()->GetNumber("_UseColorMap"), 0);
        Run(std::move(play));
    }
}

TEST_F(StagesTest, AStageEndsWithItsTimelineWhenNoSignalComes) {
    // A stage that waited for a signal alone would hang with this timeline. The limit of 0.6
    // leaves a few frames beyond the 0.5 seconds.
    const auto replace = [](Ptr<TimelineDirector> director) { director->SetTimeline(Silent(0.5f)); };
    auto& logo = Make<GachaAnimationUnitFlavorAnimation>("UnitFlavor");
    replace(logo.GetComponent<TimelineDirector>());
    logo.SetData(Load(ThirdRarity));
    EXPECT_LT(Measure(logo.PlayAsync({})), 0.6);

    auto& clock = Make<GachaAnimationNavigationClockAnimation>("NavigationClock");
    // The clock has several directors and all those found get the short timeline, hence its higher
    // limit of 1.7.
    for (auto& director : clock.GetComponentsInChildren<TimelineDirector>(true))
        replace(director);
    clock.SetData(Load(Navigation), nullptr);
    EXPECT_LT(Measure(clock.PlayAsync({})), 1.7);

    auto& anniversary = Make<GachaAnimationAnniversarySilhouette>("AnniversarySilhouette");
    replace(anniversary.GetComponent<TimelineDirector>());
    anniversary.SetData(Load(Anniversary));
    EXPECT_LT(Measure(anniversary.PlayAsync({})), 0.6);
}

TEST_F(StagesTest, NothingTicksAfterASkip) {
    auto& clock = Make<GachaAnimationNavigationClockAnimation>("NavigationClock");
    clock.SetData(Load(Navigation), nullptr);
    const CancellationSource skip;
    Task<> play = clock.PlayAsync(skip.Token());
    RunFrames(60 * 3); // the clock runs, and the voice has not begun
    skip.Cancel();
    EXPECT_LT(Measure(std::move(play)), 0.1);
    RunFrames(60 * 6); // the last sound fades
    EXPECT_LT(LoudestOf(60 * 2), 0.001f);
}

TEST_F(StagesTest, TheMusicIsAsLoudAsBeforeWhenTheClockIsLeft) {
    auto& clock = Make<GachaAnimationNavigationClockAnimation>("NavigationClock");
    clock.SetData(Load(Navigation), nullptr);
    SoundPlayer::BGM().Play("bgm_gacha", 0, 0, 0);
    // Sound effects are stopped first, so that the music alone is measured. The loudest frame of
    // four seconds counts, which keeps a quiet passage from lowering the result.
    const auto loudness = [this] {
        SoundPlayer::SE().Stop();
        return LoudestOf(60 * 4);
    };
    const float before = loudness();
    const CancellationSource skip;
    clock.PlayAsync(skip.Token()).Forget();
    RunFrames(60 * 2);
    skip.Cancel();
    RunFrames(6); // the music has only begun to return
    // Destroyed while the music is still rising again. If the clock alone brought the volume back,
    // it would stay low from here on.
    clock.gameObject().Destroy();
    // Half is enough, because the two measurements hear different passages of the music.
    EXPECT_GT(loudness(), before / 2);
}

TEST_F(StagesTest, AnAnniversaryIsShownInItsColours) {
    auto& stage = Make<GachaAnimationAnniversarySilhouette>("AnniversarySilhouette");
    const auto model = Load(Anniversary);
    stage.SetData(model);
    const auto find = [&](const char* path) {
        return stage.transform().Find(path)->gameObject().GetComponent<RawImage>();
    };
    EXPECT_EQ(find("Stage/Back/Field")->Color(), model->AnniversaryColorData()->MainColor());
    EXPECT_EQ(find("Stage/Front/Character")->OwnMaterial().GetColor("_RGBMulColor"),
              model->AnniversaryColorData()->CharaColor());
    const Vector2 size = find("Stage/Back/Right/Picture")->rect().Size();
    EXPECT_EQ(size.x, size.y);

    const CancellationSource skip;
    Task<> play = stage.PlayAsync(skip.Token());
    // Five seconds in, the stage is still playing, so the quick end below is due to the skip.
    RunFrames(300);
    EXPECT_FALSE(play.IsDone());
    skip.Cancel();
    EXPECT_LT(Measure(std::move(play)), 0.1);
    EXPECT_FALSE(stage.transform().Find("Stage")->gameObject().IsActive());
}

TEST_F(StagesTest, ASkippedQuestionIsNotAsked) {
    auto& question = Make<GachaAnimationWhoAreYouAnimation>("WhoAreYou");
    question.PreparePlayable();
    const CancellationSource skip;
    Task<> play = question.PlayAsync(skip.Token());
    RunFrames(10);
    EXPECT_TRUE(question.transform().Find("Stage")->gameObject().IsActive());
    skip.Cancel();
    // Cancelling a question that is already being asked ends its task with an exception, and the
    // stage must be hidden on that way out as well.
    EXPECT_THROW(Run(std::move(play)), OperationCanceled);
    EXPECT_FALSE(question.transform().Find("Stage")->gameObject().IsActive());
    // The token is cancelled before the start this time: the call returns normally, without an
    // exception and with the stage hidden.
    Run(question.PlayAsync(skip.Token()));
    EXPECT_FALSE(question.transform().Find("Stage")->gameObject().IsActive());
}

} // namespace
