/*
 * Checks what a reader sees and hears at chosen moments of a story. Each test plays a short script
 * on the story template, runs frames at 60 per second, and samples images, positions or playback
 * just before and after a change is due. The times passed to `Seconds` add up within a test, so
 * altering one moves all later checks. `SoundTest` writes its own cue sheets to disk first,
 * because the sounds don't come from the in-memory loader.
 */
#include "engine/storage/Folders.h"
#include "framework/Config.h"
#include "framework/adv/characters/ADVViewCharacter.h"
#include "framework/adv/sound/ADVSoundManager.h"
#include "framework/adv/stage/ADVBackgroundImageManager.h"
#include "tests/framework/adv/StoryTest.h"

namespace Zarodor::ADV {
namespace {

class StageTest : public StoryTest {
  protected:
    StageTest() {
        SetTable("background_transition_name_table", "dissolve:1\nblack:2\nルール画像:4");
        SetTable("background_tint_table", "night:#0000FF\nセピア:#FFFFFF");
        SetTable("character_id_table", "Ilka:1\nBas:4");
        SetTable("face_id_table", "通常:1\nsmile:3");
        SetTable("position_table", "left:-300:77");
    }

    // Looks the image up in the current story on each call, so it stays usable after a test has
    // replaced its story. The reference must not be kept beyond that.
    static Image& Main() { return *Part("Backgrounds/Background/Body/Main").GetComponent<Image>(); }
    static Image& Sub() { return *Part("Backgrounds/Background/Body/Sub").GetComponent<Image>(); }
    // `StoryFiles` names a sprite by its path, so `adv/ondemand/background/bg_1.jpg` gives "bg_1".
    // Without a sprite the result is empty.
    static std::string Picture(const Image& image) {
        return image.Sprite() ? std::filesystem::path(image.Sprite()->Name()).stem() : "";
    }
    static Image& ImageOf(const char* character, const char* path) {
        return *Named(character)->transform().Find(path)->GetComponent<Image>();
    }
};

TEST_F(StageTest, AFadeThroughBlackChangesThePictureAtItsMidpoint) {
    // The time counts for each half: one second to black, then one second back. The picture
    // changes at 1 s, between the checks at 0.9 and 1.1, and the message waits until both halves
    // are over.
    Play("［背景：old］\n［背景：new、演出：black、時間：1］\nsaid");
    Seconds(0.9);
    EXPECT_EQ(Picture(Main()), "old");
    EXPECT_GT(Sub().Alpha(), 0.9f);
    Seconds(0.2);
    EXPECT_EQ(Picture(Main()), "new");
    EXPECT_EQ(Message(), "");
    Seconds(1);
    EXPECT_EQ(Message(), "said");
    EXPECT_FALSE(Sub().gameObject().IsActive());
}

TEST_F(StageTest, TheNewestBackgroundWins) {
    files->delays["slow.jpg"] = 5;
    Play("said");
    const auto backgrounds = Get<ADVBackgroundImageManager>();
    // After one frame the slow picture is still loading, while the fast one may already be in its
    // transition. Each is overtaken in that state, with each kind of transition.
    for (const char* older : {"fast.jpg", "slow.jpg"})
        for (const char* transition : {"", "dissolve", "black", "ルール画像=wipe"}) {
            const Task<> replaced = backgrounds->ShowImageAsync(older, 0.2f, transition);
            Frames(1);
            backgrounds->ShowImageAsync("newest.jpg", 0, "").Forget();
            Seconds(0.5);
            // The overtaken task must finish too, or a script that awaits it would hang.
            EXPECT_TRUE(replaced.IsDone());
            EXPECT_EQ(Picture(Main()), "newest") << older << " " << transition;
            EXPECT_FALSE(Sub().gameObject().IsActive());
        }
}

TEST_F(StageTest, TheStageNeverFlashesWhite) {
    // The colour fades in during the first second and the picture dissolves over it during the
    // next. The checks at 0.5, 1.5 and 2.5 s fall inside these steps and after them. The missing
    // picture then leaves the last one in place.
    Play("［色背景：blue、時間：1］\n［背景：a、演出：dissolve、時間：1］\n［背景：missing］\nsaid");
    Seconds(0.5);
    EXPECT_FALSE(Main().IsEnabled());
    Seconds(1);
    EXPECT_EQ(Main().Color(), (Color{0, 0, 1, 1}));
    Seconds(1);
    EXPECT_EQ(Picture(Main()), "a");
    EXPECT_EQ(Main().Color(), Color::White);
    EXPECT_THAT(TakeErrors(), HasSubstr("指定された背景を取得できませんでした"));

    for (const std::string film : {"セピア", "night"}) {
        Await(ADVInstanceManager::Current()->DestroyAsync());
        Frames(1);
        Play("［色背景：black］\n［背景フィルム：" + film + "］\nsaid");
        Seconds(0.3);
        // A film must not recolour a plain black stage.
        EXPECT_EQ(Main().Color(), Color::Black) << film;
    }
}

TEST_F(StageTest, AHiddenBackgroundMakesRoomForTheNext) {
    Play("［背景：a］\n［消：a、フェード：1］\none\n\n［背景：b］\ntwo");
    Seconds(0.5);
    // The fade is already over, and both the image and the name are free for the next background.
    EXPECT_FALSE(Main().IsEnabled());
    EXPECT_FALSE(Named("a"));
    TurnPage();
    EXPECT_EQ(Picture(Main()), "b");
    // The fade-out must not leave the next picture transparent.
    EXPECT_EQ(Part("Backgrounds/Background").GetComponent<CanvasGroup>()->Alpha(), 1);
}

TEST_F(StageTest, SepiaOutlastsAPictureAndATintReplacesIt) {
    Play("［背景：a］\n［背景フィルム：セピア、明度：暗い］\n［背景：b］\none\n\n［背景フィルム：night］\ntwo");
    Seconds(0.3);
    EXPECT_TRUE(Main().Material()->IsEnabled("_USE_SEPIA"));
    // The darkness comes from 暗い, and the film still applies though the picture has changed to b
    // since.
    EXPECT_FLOAT_EQ(Main().Material()->GetNumber("_SepiaDarkness"), 0.2f);
    TurnPage();
    Seconds(0.3);
    // A weight of 0 switches sepia off, so that only the tint's colour is left.
    EXPECT_EQ(Main().Material()->GetNumber("_Weight"), 0);
    EXPECT_EQ(Main().Color(), (Color{0, 0, 1, 1}));
}

TEST_F(StageTest, CharactersLoadTheirImagesAndTheSpeakerIsHighlighted) {
    Play("［キャラ作成：a］\n［キャラ表情：a、キャラ名：Ilka］\n［表示：a、位置：left］\n［キャラ作成：b］\n［キャラ表"
         "情：b、キャラ名：Bas、体：2、顔：smile］\n［表示：b］\n［話：Ilka］\none\n\n［キャラ表情：a、キャラ名：Ilka、"
         "顔：unknown］\n［消：a＆b、フェード：1］\ntwo");
    Seconds(0.3);
    // Without a body or face in the script, both numbers default to 1. The name is built from
    // character, body and face, so b becomes 004, 02 and 03.
    EXPECT_EQ(Picture(ImageOf("a", "Body/Face")), "adv_chara_001_01_01");
    EXPECT_EQ(Picture(ImageOf("b", "Body/Figure")), "adv_chara_004_02");
    EXPECT_EQ(Picture(ImageOf("b", "Body/Face")), "adv_chara_004_02_03");
    EXPECT_EQ(ImageOf("a", "Body/Face").Color().r, 1);
    EXPECT_EQ(ImageOf("b", "Body/Face").Color().r, 0.5f);
    // The speaker comes later among the siblings and is thus drawn over the others.
    EXPECT_GT(Named("a")->transform().SiblingIndex(), Named("b")->transform().SiblingIndex());
    // Only the -300 of the table entry is used; the height is the same as for a character without
    // a position.
    EXPECT_EQ(Named("a")->rect().AnchoredPosition(), (Vector2{-300, Named("b")->rect().AnchoredPosition().y}));

    // These pointers become null when their objects are destroyed, which shows that the fade keeps
    // both alive at first and removes them within 0.4 s. The 1 in フェード：1 is thus no length in
    // seconds.
    const auto a = Named("a"), b = Named("b");
    TurnPage();
    EXPECT_THAT(TakeErrors(), HasSubstr("the face table has no unknown"));
    EXPECT_TRUE(a && b);
    Seconds(0.4);
    EXPECT_FALSE(a || b);
}

TEST_F(StageTest, OverlappingEffectsEndAtRest) {
    // The looping shake is still running when the parallel block starts at 1.1 s. The shorter
    // shake has to take over from it and bring the body back to rest.
    Play("［キャラ作成：a］\n［表示：a］\none\n\n［シェイク：a、大きさ：20、時間：0.4、ループ：1］\n［待：1.1］\n［@"
         "Parallel：］\n［シェイク：a、大きさ：5、時間：0."
         "2］\n［ジャンプ：a、ジャンプ力：50、回数：1、時間：1］\n［移動：a、From：100、To：300、時間：1、Ease：1］\n［"
         "注目：a、倍率：2、時間：0.5］\n［@End：］\ntwo");
    const auto a = Named("a");
    const float ground = a->rect().AnchoredPosition().y;
    const Vector3 rest = a->Body().LocalPosition();
    TurnPage();
    Seconds(0.9);
    EXPECT_NE(a->Body().LocalPosition(), rest);
    // Now 1.6 s have passed, which is half a second into the block: the move is halfway from 100
    // to 300, the jump is at its peak of 50, and the zoom has reached 2.
    Seconds(0.7);
    EXPECT_NEAR(a->rect().AnchoredPosition().x, 200, 10);
    EXPECT_NEAR(a->rect().AnchoredPosition().y, ground + 50, 1);
    EXPECT_NEAR(a->Body().LocalScale().x, 2, 0.1);
    Seconds(0.6);
    EXPECT_EQ(Message(), "two");
    // Moves and jumps act on the character's own rectangle, shakes and zooms on its body. That
    // lets them overlap without overwriting each other.
    EXPECT_EQ(a->rect().AnchoredPosition(), (Vector2{300, ground}));
    EXPECT_EQ(a->Body().LocalPosition(), rest);
    EXPECT_EQ(a->Body().LocalScale().x, 1);
}

/// Sheets with the cues "short" (id 0, half a second) and "long" (id 1, four seconds).
class SoundTest : public StoryTest {
  protected:
    SoundTest() {
        for (const char* name : Sheets) {
            const auto file =
                Folders::PersistentData() / Config::Instance().SoundFilePath / (std::string(name) + ".acb");
            std::filesystem::create_directories(file.parent_path());
            // 48000 values last half a second, so 8 × 48000 last four.
            WriteCueSheet(file, {{.cue = {.id = 0, .name = "short"}, .samples = std::vector(48000, 0.1f)},
                                 {.cue = {.id = 1, .name = "long"}, .samples = std::vector(8 * 48000, 0.1f)}});
        }
        // The fixture owns the player, so music can go on after the story has been destroyed.
        ADVPlayParams::Instance().BgmPlayer = music;
    }
    ~SoundTest() override {
        // Loaded sheets are shared beyond one test, so their names are released here.
        for (const char* name : Sheets)
            CueSheets::Remove(name);
    }

    static constexpr std::array Sheets{"adv/se/AdvSE", "adv/ondemand/voice/test", "songs/one"};
    std::shared_ptr<Sound::BGMPlayer> music = std::make_shared<Sound::BGMPlayer>();
};

TEST_F(SoundTest, MusicOutlastsTheStoryAndAnEffectCanHoldIt) {
    // The number in brackets selects the cue by its id, here "long". The effect below names its
    // cue directly.
    SetTable("sound_bgm_table", "song:songs/one(1)");
    SetTable("sound_se_table", "bell:short");
    Play("［音BGM：song、時間：0.25］\n［音SE：bell、終了待ち：1］");
    EXPECT_EQ(music->CurrentCue().Id, 1);
    EXPECT_EQ(music->FadeTime(), 250);
    // The effect lasts half a second and holds the story, so it is still running at 0.4 s and has
    // ended by 0.8 s.
    Seconds(0.4);
    EXPECT_FALSE(hasEnded);
    Seconds(0.4);
    EXPECT_TRUE(hasEnded);
    EXPECT_EQ(music->GetStatus(), PlayerStatus::Playing);
}

TEST_F(SoundTest, AStoryWithoutVoiceIsSilentThoughItsVoicesAreThere) {
    Play("one\n\n［音Voice：long］\ntwo");
    // Set while the first page is showing, so the flag must be read when the voice command runs,
    // not when the story starts.
    ADVPlayParams::Instance().PlayWithoutVoice = true;
    TurnPage();
    EXPECT_EQ(Message(), "two");
    EXPECT_FALSE(Get<ADVBacklogManager>()->GetCurrentVoiceAction());
}

TEST_F(SoundTest, AutoModeWaitsForTheVoiceWhichOnlyItsMessageReplays) {
    Play("［音Voice：long］\none\n\ntwo");
    Get<ADVMessageManager>()->SetIsAutoOn(true);
    EXPECT_TRUE(Get<ADVBacklogManager>()->GetCurrentVoiceAction());
    // The voice takes four seconds, and auto mode pauses a little longer before it turns the page
    // between 4.8 and 5.3 s.
    Seconds(4.8);
    EXPECT_EQ(Message(), "one");
    Seconds(0.5);
    EXPECT_EQ(Message(), "two");
    // The second message has no voice, so it must not inherit the first one's replay.
    EXPECT_FALSE(Get<ADVBacklogManager>()->GetCurrentVoiceAction());
}

TEST_F(SoundTest, AVoiceReplayedInTheLogIsHeardAlone) {
    Play("［音Voice：long］\none");
    const Playback spoken = Get<ADVSoundManager>()->PlayVoice("long");
    Get<ADVBacklogManager>()->Open();
    Seconds(0.5);
    // Opening the log leaves the voice playing. It has seconds left, so its end after the click
    // can only come from the replay.
    EXPECT_FALSE(Sound::CriUtility::IsFinished(spoken));
    Part("Backlog/View/List/Rows").GetComponentInChildren<Button>()->Click();
    Seconds(0.1);
    EXPECT_TRUE(Sound::CriUtility::IsFinished(spoken));
}

} // namespace
} // namespace Zarodor::ADV
