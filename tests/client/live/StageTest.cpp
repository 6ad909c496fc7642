/*
 * Plays short stretches of a live on a real stage and checks what can be seen there: the
 * characters in the club, crowd, lanterns, boss, gauges, lessons and cut-ins. A test first fills
 * the chart, options and master data, because SetUpStage reads them when it builds the stage.
 * Begin then starts the song, and Judge or HitSome pass judgements straight to the presenter, with
 * no touch and no regard to the note's time. Animations need frames before they show, so most
 * checks follow a wait. Tests of single parts drive a component by hand instead.
 */
#include "tests/client/live/StageTest.h"

#include "client/data/live/LiveStartTowerInfo.h"
#include "client/live/stage/audience/Audience.h"
#include "client/live/stage/characters/LiveCharacterManager.h"
#include "client/live/stage/cutin/TowerCutinManager.h"
#include "client/live/stage/fever/FeverAnimations.h"
#include "client/live/stage/intro/GrowthStartCutinModule.h"
#include "client/live/stage/intro/LiveMusicInfoAnimation.h"
#include "client/live/stage/intro/TowerStartCutinModule.h"
#include "client/live/stage/lesson/LiveLessonManager.h"
#include "engine/core/Text.h"
#include "tests/engine/Allocations.h"

using namespace Zav;
using testing::ElementsAre;
using Pose = Card::SDPose;

namespace {

// ---- the people of the club

TEST_F(StageTest, TheyTakeTurnsAtChordsAndLongNotes) {
    // Judge refers to notes by index, so the order matters: 0 and 1 are the chord at 20, 2 and 3
    // the chord at 21, 4 to 6 the long note, and 7 the scratch.
    for (float time : {20.f, 21.f})
        for (int lane : {1, 5})
            AddNote(time, lane, NoteType::Tap1);
    for (auto [time, type] :
         {std::pair(22.f, NoteType::LongStart), {23, NoteType::LongMiddle}, {24, NoteType::LongEnd}})
        AddNote(time, 3, type);
    Chain(3);
    AddNote(25, 0, NoteType::ScratchLeft);
    SetUpStage();
    Judge(0), Judge(1);
    // Two notes of one chord make one character jump, not two. The next chord and the scratch each
    // bring in another, which makes three.
    EXPECT_THAT(WhoPlays("Jump"), ElementsAre(1));
    Judge(2), Judge(3), Judge(7);
    EXPECT_THAT(WhoPlays("Jump"), ElementsAre(0, 1, 2));

    // A bad start must not begin a hold. The same note is judged again below, which works because
    // Judge keeps no record of what was judged.
    Judge(4, Evaluation::Bad);
    EXPECT_THAT(WhoPlays("Long_s"), ElementsAre());
    Judge(4), Judge(5);
    Wait(0.5f);
    EXPECT_THAT(WhoPlays("Long_m"), ElementsAre(3));
    Judge(6);
    EXPECT_THAT(WhoPlays("Long_e"), ElementsAre(3));
    // The second hold falls to position 1, not 3 again, and a miss in its middle breaks it off.
    // The wait below makes sure that the loop does not come back after the break.
    Judge(4), Judge(5, Evaluation::Miss);
    EXPECT_THAT(WhoPlays("Long_b"), ElementsAre(1));
    Wait(0.5f);
    EXPECT_THAT(WhoPlays("Long_m"), ElementsAre());
}

TEST_F(StageTest, AFlickRunsAcrossTheStage) {
    AddNote(20, 3, NoteType::Slide, -2);
    SetUpStage();
    // The fixture's 20 frames a second are 0.05 seconds apart, too coarse for a look at 0.06. At
    // 60 a frame lasts about 0.017 seconds.
    Screen::SetFrameRate(60);
    Judge(0);
    Wait(0.06f);
    EXPECT_THAT(WhoPlays("Spin"), ElementsAre(2, 3));
}

TEST_F(StageTest, CharactersReactToTheJudgements) {
    // The skill is due at 3. Begin and the two waits of a second take the song to a little over 2,
    // so it cannot heal before the bad pose has been checked.
    SetUpStage({3});
    Begin();
    HitSome(10);
    Wait(1);
    EXPECT_EQ(CurrentPose(), Pose::Good);
    EXPECT_EQ(WhoPlays("Good").size(), 4u);
    Judge(0, Evaluation::Miss);
    HitSome(10);
    // The first miss ends the good pose and ten hits call for it again. This miss comes before the
    // turn is over, and the last request has to win.
    Judge(0, Evaluation::Miss); // while they turn round
    Wait(1);
    EXPECT_EQ(CurrentPose(), Pose::Normal);
    EXPECT_THAT(WhoPlays("Good"), ElementsAre());

    // This leaves 300 HP, whatever the full amount is, and the miss then shows the bad pose. The
    // fixture's skill restores 500.
    presenter->LiveModel->SubtractHP(presenter->LiveModel->HP() - 300);
    Judge(0, Evaluation::Miss);
    EXPECT_EQ(CurrentPose(), Pose::Bad);
    WaitUntil(3.2f);
    EXPECT_EQ(CurrentPose(), Pose::Normal) << "a skill has healed";
}

TEST_F(StageTest, ARetryResetsTheStage) {
    // Rhythm, lanterns, crowd and lesson all start at second 1, since a bar lasts one second. One
    // look at 0.5 and one at 1.6 therefore cover them together. The second lantern trigger, at 20,
    // lies beyond the 5 seconds of a round.
    chart.CommonData.SDRhythmTimes = {1, 2};
    chart.CommonData.ClubItemTriggers = {1, 20};
    chart.CommonData.AudienceData = {{1, 21}};
    for (int lane = 1; lane <= 3; ++lane) {
        AddNote(20 + float(lane), lane, NoteType::LongStart);
        AddNote(20.5f + float(lane), lane, NoteType::LongEnd);
        Chain(2);
    }
    Fill<ChartLessonMaster>(R"([{"ChartId": 11, "MeasureIndex": 1, "Text": "Tap!"}])");
    SetUpStage();
    const auto lesson = stage->GetComponentInChildren<LiveLessonManager>(true);
    const auto waving = audience->GetComponentInChildren<Audience>()->GetComponent<Animation>()->GetState("Wave");
    Begin();
    // The second round is the real test: its checks at 0.5 fail if Retry leaves a pose, a hold, a
    // light or the lesson from the first. The song must also go back to its start, or WaitUntil
    // would return at once.
    for (int round = 0; round < 2; ++round) {
        SCOPED_TRACE(round);
        // Fetched anew each round, so that the judgements go to the notes the live has after
        // ResetAsync.
        all = notes->GetAllNotes();
        WaitUntil(0.5f);
        EXPECT_EQ(CurrentPose(), Pose::Normal);
        EXPECT_THAT(WhoPlays("Long_m"), ElementsAre());
        EXPECT_FALSE(AreLanternsLit() || waving->IsPlaying() || lesson->gameObject().IsActive());
        HitSome(10);
        // Even indices are the starts of the three long notes, odd ones their ends. No end is
        // judged, so three characters are still holding when Retry comes.
        Judge(0), Judge(2), Judge(4);
        WaitUntil(1.1f);
        EXPECT_EQ(WhoPlays("Rhythm").size(), 4u);
        EXPECT_EQ(WhoPlays("Long_m").size(), 3u);
        WaitUntil(1.6f);
        EXPECT_EQ(WhoPlays("Good").size(), 4u);
        EXPECT_TRUE(AreLanternsLit() && waving->IsPlaying() && lesson->gameObject().IsActive());
        WaitUntil(5);
        EXPECT_THAT(WhoPlays("Good"), ElementsAre()) << "the dance ends with the rhythm";
        Retry();
    }
}

TEST_F(StageTest, NothingIsAllocatedWhileTheyDance) {
    // The last beat is at 19.5, well past the two dances of 3.5 seconds each, so the rhythm does
    // not stop while allocations are counted.
    for (float beat = 0.5f; beat < 20; beat += 0.5f)
        chart.CommonData.SDRhythmTimes.push_back(beat);
    chart.CommonData.ClubItemTriggers = {0.2f};
    chart.CommonData.AudienceData = {{0.2f, 21}};
    // At 26 it comes before the filler notes, which start at 27, and so it is all[0], the flick
    // that each dance judges.
    AddNote(26, 3, NoteType::Slide, 2);
    Option::Current().ShowComboCutin = false;
    FaceABoss();
    SetUpStage();
    Begin();
    HitSome(10);
    const auto characters = stage->GetComponentInChildren<LiveCharacterManager>();
    // The steps of a frame in which the stage works.
    auto dance = [&] {
        constexpr double Length = 0.05;
        int allocations = CountAllocations([&] {
            characters->OnEvaluated(*all[0], Evaluation::Perfect);
            audience->Cheer(1);
        });
        // Time and sound advance outside the count, and the three updates are called directly
        // instead of RunFrame. The sum thus holds the stage's own work and nothing else a frame
        // does. 70 frames of 0.05 make 3.5 seconds.
        for (int frame = 0; frame < 70; ++frame) {
            Time::Advance(Length);
            SoundDevice::Update(Length);
            allocations += CountAllocations([&] {
                Component::UpdateAll();
                stage->UpdateClubItems();
                AnimationPlayer::UpdateAll();
            });
        }
        return allocations;
    };
    dance(); // clips find what they move when they first play
    EXPECT_EQ(dance(), 0);
    // Guards against a hollow zero: the song has to have run through both dances, with four
    // characters still dancing at the end.
    EXPECT_GT(sound->Time(), 7);
    EXPECT_EQ(WhoPlays("Good").size(), 4u);
}

// ---- opponents

TEST_F(StageTest, ABossFlinchesWhenAShotArrives) {
    FaceABoss();
    SetUpStage();
    Begin();
    const auto boss = stage->GetComponentInChildren<RaidBossCharacter>();
    const auto flinch = boss->GetComponentInChildren<Animation>()->GetState("Flinch");
    const auto countShots = [&] { return boss->GetComponentsInChildren<RaidBossAttackEffect>().size(); };
    Judge(0, Evaluation::Miss);
    EXPECT_EQ(countShots(), 0u);
    // HitSome judges the last note three times, so the three hits share one time and count as one
    // shot.
    HitSome(3);
    EXPECT_EQ(countShots(), 1u) << "notes at the same time are one shot";
    // The shot is still on its way after 0.6 seconds and has arrived by 0.8. The effect must then
    // remove itself, which the count after another second shows.
    Wait(0.6f);
    EXPECT_FALSE(flinch->IsPlaying());
    Wait(0.2f);
    EXPECT_TRUE(flinch->IsPlaying());
    Wait(1);
    EXPECT_EQ(countShots(), 0u);

    // A shot is in the air when the live ends. The wait is as long as the 0.6 and 0.2 above, by
    // which time the boss would have flinched.
    HitSome(1);
    stage->End();
    Wait(0.8f);
    EXPECT_FALSE(flinch->IsPlaying()) << "it has left";
}

// ---- options

TEST_F(StageTest, APictureReplacesClubAndCrowd) {
    Option::Current().LiveBackgroundFixedDisplayIndex = int(LiveBackgroundFixedDisplayMode::MusicJacket);
    Option::Current().LiveBackgroundBrightnesses[2] = 0.25f;
    SetUpStage();
    Begin();
    EXPECT_FALSE(club->gameObject().IsActive() || audience->gameObject().IsActive());
    const auto cover = presenter->transform().Find("Camera/Background/Picture/BrightnessCover")->GetComponent<Image>();
    EXPECT_TRUE(cover->IsActiveAndEnabled());
    // The cover darkens by what the brightness leaves over: 1 - 0.25.
    EXPECT_FLOAT_EQ(cover->Alpha(), 0.75f);
}

TEST_F(StageTest, AClubWithoutMotionIsOnePicture) {
    Option::Current().ShowClubMotion = false;
    SetUpStage();
    Begin();
    HitSome(10);
    EXPECT_TRUE(club->Objects().empty());
    EXPECT_TRUE(club->GetComponentsInChildren<ClubCharacter>().empty());
    const auto picture = club->transform().Find("StaticBackgroundSprite")->GetComponent<SpriteRenderer>();
    ASSERT_TRUE(picture->IsActiveAndEnabled());
    const Rect bounds = picture->GetSprite()->Bounds();
    // The sprite's lower corner goes from its own space to the world and on to the screen, where
    // it has to lie within one pixel of the origin.
    const Vector3 corner = picture->transform().LocalToWorld().Point({bounds.x, bounds.y, 0});
    EXPECT_LT(Camera::Main()->WorldToScreen(corner).XY().SquareLength(), 1) << "it fills the screen";

    auto isRoomShown = [&] {
        return !picture->IsActiveAndEnabled() && club->GetComponentsInChildren<ClubCharacter>().size() == 4 &&
               !club->Objects().empty();
    };
    stage->End();
    Wait(0.2f);
    EXPECT_TRUE(isRoomShown()) << "the band celebrates in it";

    // Puts the club back into the state of a single picture by hand, as if End had not run.
    // SetAsync alone must then bring back the room.
    club->ActivateStaticBackground(Camera::Main());
    club->SetActiveCharacters(false);
    Run(club->SetAsync({}, nullptr));
    EXPECT_TRUE(isRoomShown()) << "another screen shows a club after a live that was left";
}

TEST_F(StageTest, ARehearsalHasNoCrowdAndEffectsCanBeOff) {
    startInfo->IsRehearsal = true;
    Option::Current().ShowClubEffect = false;
    chart.CommonData.ClubItemTriggers = {0.2f};
    SetUpStage();
    Begin();
    // The trigger at 0.2 has passed by now, so dark lanterns are due to the option and not to the
    // time.
    WaitUntil(0.5f);
    EXPECT_FALSE(audience->gameObject().IsActive());
    EXPECT_FALSE(AreLanternsLit());
}

// ---- single parts

TEST_F(StageTest, LoopsKeepInStepWithTheMeasure) {
    SetUpStage();
    const auto figure = audience->GetComponentInChildren<Audience>();
    const auto state = figure->GetComponent<Animation>()->GetState();
    // Each call covers a fifth of the way, by the shorter side of the loop. From 0.4 to 0.5 that
    // is 0.02. From 0.9 to 0.1 the way leads over the end, 0.2 long, so 0.04 is added to 0.9 - 1
    // and gives -0.06.
    for (auto [from, towards, expected] : {std::array{0.4f, 0.5f, 0.42f}, {0.9f, 0.1f, -0.06f}}) {
        state->SetNormalizedTime(from);
        figure->SetAnimationTime(towards);
        EXPECT_NEAR(state->NormalizedTime(), expected, 1e-4);
    }

    const auto lanterns = club->Objects().at(0);
    const auto glow = lanterns->GetComponentInChildren<Animation>(true)->GetState(); // of two seconds
    // The values fit time times measure length, divided by the clip's two seconds, without the
    // whole loops: 5.25 * 2 / 2 leaves 0.25, 5.25 * 1 / 2 leaves 0.625, and 5.25 * 4 / 2 leaves
    // 0.5.
    for (auto [measureLength, expected] : {std::array{2.f, 0.25f}, {1.f, 0.625f}, {4.f, 0.5f}}) {
        lanterns->SetTime(5.25f, measureLength);
        EXPECT_NEAR(glow->NormalizedTime(), expected, 1e-4) << measureLength;
    }
}

TEST_F(StageTest, AFeverGaugeFillsGraduallyAndEndsOnce) {
    SetUpStage();
    const auto gauge = presenter->GetComponentInChildren<FeverGauge>(true);
    const auto animation = gauge->GetComponent<Animation>();
    gauge->Finish();
    EXPECT_FALSE(gauge->gameObject().IsActive()) << "it was not shown";

    for (int round = 0; round < 2; ++round) {
        gauge->Show();
        gauge->SetProgress(1);
        application.RunFrame();
        const auto progress = animation->GetState("Gauge_Fill");
        const float before = progress->NormalizedTime();
        application.RunFrame();
        // A frame closes a tenth of the gap that is left, so the steps shrink as the gauge nears
        // its goal: from 0.1 it would go to 0.19.
        EXPECT_NEAR(progress->NormalizedTime(), before + 0.1f * (1 - before), 1e-4);
        EXPECT_GT(gauge->transform().Find("Fill")->LocalScale().y, 0);

        Wait(1);
        gauge->Finish();
        const auto end = animation->GetState("Gauge_Hide");
        EXPECT_TRUE(end->IsPlaying());
        Wait(1);
        // Failing after finishing must not start the closing clip a second time. HideImmediate
        // then clears the gauge for the next round.
        gauge->Fail();
        EXPECT_FALSE(end->IsPlaying()) << "it has ended before";
        gauge->HideImmediate();
    }
}

TEST_F(StageTest, ALessonShowsOneExplanationAtATime) {
    Fill<ChartLessonMaster>(R"([{"ChartId": 11, "MeasureIndex": 0, "Text": "Tap\nthe bars", "ImagePaths": [""]},
                                {"ChartId": 12, "MeasureIndex": 1, "Text": "Of another chart"},
                                {"ChartId": 11, "MeasureIndex": 2, "Text": "Hold"},
                                {"ChartId": 11, "MeasureIndex": 3, "Text": ""}])");
    SetUpStage();
    const auto lesson = stage->GetComponentInChildren<LiveLessonManager>(true);
    const auto text = lesson->GetComponentInChildren<Label>(true);
    // Measure 5 is passed twice because one call moves on by one row at most: both later rows are
    // due by then, and the first call still has to show "Hold". The row of chart 12 must not
    // appear at measure 1.
    for (auto [measure, shown] : {std::pair(0, "Tap\nthe bars"), {1, "Tap\nthe bars"}, {5, "Hold"}, {5, ""}, {6, ""}}) {
        lesson->UpdateView(measure);
        EXPECT_EQ(text->IsActiveAndEnabled() ? text->Text() : "", shown);
        EXPECT_TRUE(lesson->GetComponentsInChildren<RawImage>().empty());
        EXPECT_NEAR(text->transform().Parent()->gameObject().rect().Size().y, text->PreferredHeight() + 70, 0.01);
    }
}

TEST_F(StageTest, ATitleIsShownAsItWasWritten) {
    // The closing tag would end a noparse block around the title, and the tags after it would take
    // effect. The character count below shows that they are printed as plain text.
    const std::string title = "夜<b></noparse><size=9>!";
    Fill<MusicMaster>(Format(R"([{{"Id": 1001, "Name": "{0}", "MusicBpm": 120, "UnitId": 30,
                                   "SpecialUnitName": "Duo"}}])",
                             title));
    SetUpStage();
    const auto band = Scenes::Find<LiveMusicInfoAnimation>();
    // The task is kept and not run yet, because the labels have to be read while the animation is
    // on. Run finishes it later, and by then the object is gone.
    Task<> play = band->PlayAsync(startInfo, "");
    const auto labels = band->GetComponentsInChildren<Label>();
    ASSERT_GE(labels.size(), 2u);
    // Unit 30 is called "Guests" in the fixture, but the song's special name goes first.
    EXPECT_EQ(labels[0]->Text(), "Duo");
    EXPECT_EQ(labels[1]->Name(), "WideName");
    EXPECT_TRUE(labels[1]->Text().starts_with("夜<color=white>"));
    EXPECT_EQ(size_t(labels[1]->CharacterCount()), CountCharacters(title));
    Run(std::move(play));
    EXPECT_FALSE(band);
}

TEST_F(StageTest, TheStartCutinShowsAsManyAsPlayAndCanBeTakenBack) {
    EXPECT_THROW(Run(LiveStartCutinModule::ShowAsync({}, nullptr)), Error);
    // The empty place between the cards is skipped and not counted, whereas a list with no cards
    // throws, as above.
    Run(LiveStartCutinModule::ShowAsync({CardMaster::Get(10), nullptr, CardMaster::Get(30)}, nullptr));
    const auto cutin = Scenes::Find<LiveStartCutinModule>();
    EXPECT_EQ(cutin->GetComponentsInChildren<RawImage>().size(), 4u) << "two portraits, two names";
    Run(LiveStartCutinModule::CancelAsync());
    EXPECT_FALSE(cutin);
}

TEST_F(StageTest, BattlesAndAllStarDecksHaveTheirOwnStartCutins) {
    const auto countPictures = [] {
        return Scenes::Find<LiveStartCutinModuleBase>()->GetComponentsInChildren<RawImage>().size();
    };
    Fill<SugorokuEnemyUnitMaster>(R"([{"Id": 1}])");
    Fill<SugorokuEnemyMaster>(R"([{"Id": 1, "EnemyUnitId": 1}])");
    Fill<SugorokuMapMaster>(R"([{"Id": 1}])");
    Run(GrowthStartCutinModule::ShowAsync({CardMaster::Get(10), CardMaster::Get(30)}, SugorokuEnemyMaster::Get(1),
                                          SugorokuMapMaster::Get(1), nullptr));
    EXPECT_EQ(countPictures(), 4u) << "two members, an opponent and its background";
    Run(LiveStartCutinModuleBase::CancelAsync());

    Run(TowerStartCutinModule::ShowAsync(cards, nullptr));
    EXPECT_EQ(countPictures(), cards.size());
    Run(LiveStartCutinModuleBase::CancelAsync());
    EXPECT_THROW(Run(TowerStartCutinModule::ShowAsync({}, nullptr)), Error);
}

TEST_F(StageTest, EverySkillOfATowerShowsTheNextCard) {
    using Orders = std::vector<size_t>;
    // The run of four 8s counts 0, 1, 2 and begins again at 0, while a 7 standing alone gets 2.
    EXPECT_EQ(TowerCutinManager::GetSpeakerOrders(std::array{7, 8, 8, 8, 8, 7}), (Orders{2, 0, 1, 2, 0, 2}));

    // The tower info has to be there before SetUpStage, which fetches the current cut-in manager
    // once and keeps it in cutins.
    startInfo->TowerInfo =
        std::make_shared<LiveStartTowerInfo>(TowerStageListData{std::make_shared<TowerStageMaster>()});
    startInfo->TowerInfo->AllCards = cards;
    SetUpStage();
    Begin();
    const auto group = cutins->GetComponentInChildren<CanvasGroup>();
    for (int i = 0; i < 5; ++i) { // one more than there are cards
        cutins->Play(0, false);
        Wait(0.4f);
        EXPECT_EQ(group->Alpha(), 1);
        Wait(0.6f); // a line lasts half a second
        EXPECT_EQ(group->Alpha(), 0);
    }
    cutins->Play(0, false);
    Wait(0.2f);
    Retry();
    // With the 0.2 seconds before Retry this makes 0.4, the moment at which the loop above found
    // the cut-in fully visible.
    Wait(0.2f);
    EXPECT_EQ(group->Alpha(), 0);
}

} // namespace
