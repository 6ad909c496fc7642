#include "client/data/live/LiveStartTowerInfo.h"
#include "client/data/player/Player.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/LiveStageDirector.h"
#include "client/live/stage/audience/Audience.h"
#include "client/live/stage/audience/AudienceManager.h"
#include "client/live/stage/characters/LiveCharacterManager.h"
#include "client/live/stage/cutin/CutinManagerSwitcher.h"
#include "client/live/stage/cutin/LiveNormalCutinManager.h"
#include "client/live/stage/cutin/TowerCutinManager.h"
#include "client/live/stage/fever/FeverAnimations.h"
#include "client/live/stage/intro/GrowthStartCutinModule.h"
#include "client/live/stage/intro/LiveMusicInfoAnimation.h"
#include "client/live/stage/intro/TowerStartCutinModule.h"
#include "client/live/stage/lesson/LiveLessonManager.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Random.h"
#include "engine/core/Text.h"
#include "engine/scene/PackedFiles.h"
#include "engine/sound/SoundDevice.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/wire/Compression.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/Deck.h"
#include "tests/client/live/OwnChartTest.h"
#include "tests/engine/Allocations.h"
#include "tests/support/LoggedErrors.h"

using namespace Zav;
using namespace Zarodor::AssetManagement;
using testing::ElementsAre;
using testing::UnorderedElementsAre;
using Pose = Card::SDPose;

namespace {

/// Four characters, 1 to 4, with the cards 10 to 40, in a club with the sample game's lanterns.
class StageTest : public OwnChartTest {
  protected:
    static constexpr int LanternSpot = 31, Lanterns = 31001;

    StageTest() {
        AllowError("MultiAssetLoader"); // the stage runs without most of its pictures
        Random::Shared() = Random(1);
        RevisionManager::Create();
        AssetBundleAssetLoader::Create(std::make_shared<EncryptedAssetBundleCache>());
        Fill<CommonValueMaster>(R"([
            {"Type": 102, "Value": 1}, {"Type": 103, "Value": 1}, {"Type": 104, "Value": 1}, {"Type": 105, "Value": 1},
            {"Type": 109, "Value": 99}, {"Type": "AvailableLatestNormalUnitId", "Value": 2},
            {"Type": "RaidEventHpMode", "Value": 0}])");
        Fill<UnitMaster>(R"([{"Id": 1, "Name": "Ours"}, {"Id": 2}, {"Id": 30, "Name": "Guests"}])");
        Fill<CharacterMaster>(
            R"([{"Id": 1, "UnitId": 1}, {"Id": 2, "UnitId": 1}, {"Id": 3, "UnitId": 1}, {"Id": 4, "UnitId": 2}])");
        Fill<RarityMaster>(R"([{"Id": 0, "MaxLevels": [10]}])");
        Fill<SkillMaster>(R"([{"Id": 0, "MinRecoveryValue": 500, "MaxRecoveryValue": 500}])");
        Fill<CardMaster>(R"([{"Id": 10, "CharacterId": 1}, {"Id": 20, "CharacterId": 2},
                             {"Id": 30, "CharacterId": 3}, {"Id": 40, "CharacterId": 4}])");
        Fill<ClubItemSpotMaster>(R"([{"Id": 11}, {"Id": 22}, {"Id": 23}, {"Id": 31}])");
        Fill<ClubItemMaster>(R"([{"Id": 31001, "SpotId": 31}])");

        const auto player = std::make_shared<UserResponse>();
        player->Profile = std::make_shared<UserProfile>();
        player->UserDecks[0] = std::make_shared<Deck>(Deck{.CardIds = {10, 20, 30, 40}});
        for (int id : {10, 20, 30, 40}) {
            cards.push_back(player->Cards()[id] = std::make_shared<Card>(Card{.Id = id}));
            StoreVoices(Format("general_{0:000}", id / 10), {{0, "start"}, {1, "combo"}, {2, "perfect"}});
        }
        player->Inventory.ClubItems[Lanterns] = std::make_shared<ClubItem>(ClubItem{.Id = Lanterns});
        player->ClubDecks[0].ItemIds[LanternSpot] = Lanterns;
        Player::SetData(player);
        StoreClubItems();

        for (int bar = 0; bar < 30; ++bar)
            chart.BarLineList.push_back(float(bar));
        Screen::SetFrameRate(20);
    }
    ~StageTest() override { Player::SetData(nullptr); }

    static void StoreEncrypted(const std::filesystem::path& file, const std::string& content) {
        const auto cipher =
            Zarodor::Crypto::CryptoManager::FromText(Zarodor::Config::Instance().AssetCryptoKey, {}, "");
        WriteFileSafely(file.string() + ".enc", cipher.Encrypt(content));
    }
    static void StoreClubItems() {
        const std::filesystem::path source = "content/bundles/club";
        BundleWriter bundle;
        AssetBundleList list;
        const auto add = [&](const std::string& name, const std::filesystem::path& file) {
            bundle.Add("Assets/AssetBundles/" + name, ReadFile(file));
            list["club"].Assets.push_back(name);
        };
        for (const auto& file : std::filesystem::recursive_directory_iterator(source))
            if (file.is_regular_file())
                add(file.path().lexically_relative(source), file);
        add("club/boathouse/lights.png", "content/pictures/club/boathouse/lights.png");
        const std::string folder = Zarodor::Config::Instance().AssetBundlesPath();
        StoreEncrypted(folder + "club", bundle.Pack());
        StoreEncrypted(folder + "files.msgpack", CompressMessage(ToMessagePack(list)));
    }
    /// Each lasts half a second.
    static void StoreVoices(const std::string& name, const std::map<int, std::string>& names) {
        std::vector<CueSource> cues;
        for (const auto& [id, cue] : names)
            cues.push_back({.cue = {.id = id, .name = cue}, .samples = std::vector<float>(SampleRate)});
        const auto folder = Folders::PersistentData() / "plain/voice/ondemand/live";
        create_directories(folder);
        WriteCueSheet(folder / ("live_" + name + ".acb"), cues);
    }

    template <class T> T Run(Task<T> task) {
        while (!task.IsDone())
            application.RunFrame();
        return task.operator co_await().await_resume();
    }
    void Wait(float seconds) {
        for (const double end = Time::Now() + seconds; Time::Now() < end;)
            application.RunFrame();
    }
    void WaitUntil(float songTime) {
        while (sound->Time() < songTime)
            application.RunFrame();
    }

    /// A song of half a minute, whose notes come at its end unless a test has others.
    void SetUpStage(std::vector<float> skillTimes = {25}) {
        for (int i = 0; i < 30; ++i)
            AddNote(27 + 0.05f * float(i), 1 + i % 5, NoteType::Tap1);
        Store(chart, 30);
        StoreEncrypted(Folders::PersistentData() / "ondemand/chart/chart_00000010", ToMessagePack(chart.CommonData));
        Load();
        const auto members = LiveSkillModel::CreateLiveSkillModel(cards);
        presenter->LiveModel =
            std::make_shared<LiveModel>(*startInfo, members, 100000, std::make_shared<PassiveSkillData>());
        Scenes::Find<SkillManager>()->Initialize(0, 30, std::move(skillTimes));
        club = Run(ClubBackgroundModule::GetInstanceAsync());
        stage = Scenes::Find<LiveStageDirector>();
        Run(stage->InitializeAsync(members, {}));
        cutins = stage->GetComponentInChildren<CutinManagerSwitcher>()->Current();
        audience = stage->GetComponentInChildren<AudienceManager>(true);
        all = notes->GetAllNotes();
    }
    /// A boss comes into the live that is set up next.
    void FaceABoss() {
        Fill<RaidBossMaster>(R"([{"Id": 41, "Hp": 1000}])");
        startInfo->RaidBossMaster = RaidBossMaster::Get(41);
    }
    void Begin() {
        Run(stage->BeginAsync());
        notes->MainLoopAsync().Forget();
        WaitUntil(0.1f);
    }
    void Retry() {
        stage->Reset();
        presenter->LiveModel->Reset();
        Run(notes->ResetAsync(0, true));
    }
    void Judge(size_t note, Evaluation evaluation = Evaluation::Perfect) {
        presenter->EvaluateNote(*all.at(note), evaluation);
    }
    void HitSome(int count) {
        for (int i = 0; i < count; ++i)
            Judge(all.size() - 1);
    }

    /// How many speakers of the present cut-in have come so far.
    size_t CountSpeakers() const { return stage->GetComponentsInChildren<CutinObject>().size(); }
    bool IsCutinSeen() const {
        return std::ranges::any_of(stage->GetComponentsInChildren<CutinObject>(),
                                   [](const auto& object) { return CanvasGroup::On(object->gameObject()).alpha > 0; });
    }
    /// By their positions in the room's list.
    std::vector<int> WhoPlays(std::string_view clip) const {
        std::vector<int> found;
        for (size_t i = 0; i < club->Characters().size(); ++i)
            if (club->Characters()[i]->GetComponent<Animation>()->GetState(clip)->IsPlaying())
                found.push_back(int(i));
        return found;
    }
    Pose CurrentPose() const { return club->Characters().front()->CurrentPose(); }
    bool AreLanternsLit() const { return club->Objects().at(0)->transform().Find("Lights")->gameObject().IsActive(); }

    LiveCutinManagerBase::Cards cards;
    std::vector<Ptr<Note>> all;
    Ptr<LiveStageDirector> stage;
    Ptr<LiveCutinManagerBase> cutins;
    Ptr<AudienceManager> audience;
    Ptr<ClubBackgroundModule> club;
};

/// Records who says what instead of showing it.
class Script : public LiveNormalCutinManagerBase {
  public:
    /// Characters and their motions.
    using Lines = std::vector<std::pair<int, std::string>>;

    using LiveNormalCutinManagerBase::LoadEnemyVoicesAsync;

    Lines Draw(int cardId, bool isEnemy = false) {
        Reset();
        Play(cardId, isEnemy);
        Lines lines;
        if (_hideCompleteTime > 0)
            for (const Turn& turn : Turns())
                lines.emplace_back(GetCharacterId(turn.Member), turn.Line.Motion);
        return lines;
    }

  protected:
    void PlayAnimation(size_t) override {}
    void PlayHideAnimation() override {}
};

class CutinLinesTest : public StageTest {
  protected:
    void Prepare(std::vector<int> mainCardIds = {10, 20, 30, 40}) {
        script = GameObject::Create("Script").AddComponent<Script>();
        Run(script->InitializeAsync(cards, {}, std::move(mainCardIds)));
    }
    std::map<Script::Lines, int> DrawMany(int cardId) {
        std::map<Script::Lines, int> counts;
        for (int i = 0; i < 600; ++i)
            ++counts[script->Draw(cardId)];
        return counts;
    }

    Ptr<Script> script;
};

} // namespace

// ---- who says what

TEST_F(CutinLinesTest, TwoOthersSpeakAndThenTheOwnerOfTheSkill) {
    Prepare();
    const auto skills = DrawMany(20);
    EXPECT_EQ(skills.size(), 6u) << "every ordered pair of the other three";
    for (const auto& [lines, count] : skills) {
        ASSERT_EQ(lines.size(), 3u);
        EXPECT_EQ(lines[2].first, 2);
        EXPECT_EQ(std::set({lines[0].first, lines[1].first, 2}).size(), 3u);
    }
    EXPECT_EQ(DrawMany(Script::NoCard).size(), 12u);
    EXPECT_EQ(script->Draw(99).size(), 2u) << "a card that is not in the deck";
}

TEST_F(CutinLinesTest, ThoseWhoHaveATalkSayItInItsOrder) {
    Fill<LiveCutinMaster>(R"([
        {"Id": 1, "VoiceType": "CutInPair", "CharacterId2": 3, "CharacterId3": 1, "Motion2": "ask", "Motion3": "answer",
         "EndDate": 3155378975999999999},
        {"Id": 2, "VoiceType": "CutInPair", "CharacterId2": 2, "CharacterId3": 1, "Motion2": "over", "EndDate": 1},
        {"Id": 3, "VoiceType": "CutInPair", "CharacterId1": 4, "CharacterId2": 9, "Motion1": "absent",
         "EndDate": 3155378975999999999}])");
    for (const char* id : {"00000001", "00000002", "00000003"})
        StoreVoices(std::string("chat_") + id, {{0, "a"}, {1, "b"}, {2, "c"}});
    Prepare();
    auto talks = [&](int cardId) {
        std::vector<Script::Lines> found;
        for (const auto& [lines, count] : DrawMany(cardId))
            if (std::ranges::any_of(lines, [](const auto& line) { return !line.second.empty(); }))
                found.push_back(lines);
        return found;
    };
    using Lines = Script::Lines;
    EXPECT_THAT(talks(Script::NoCard), ElementsAre(Lines{{3, "ask"}, {1, "answer"}}));
    EXPECT_THAT(talks(10), UnorderedElementsAre(Lines{{2, ""}, {3, "ask"}, {1, "answer"}},
                                                Lines{{4, ""}, {3, "ask"}, {1, "answer"}}));
    EXPECT_THAT(talks(20), ElementsAre());
}

TEST_F(CutinLinesTest, AnOpponentPrefersItsOwnTalk) {
    Fill<LiveCutinMaster>(R"([
        {"Id": 1, "VoiceType": "CutInPair", "CharacterId2": 3, "CharacterId3": 1, "Motion3": "player",
         "EndDate": 3155378975999999999},
        {"Id": 2, "VoiceType": "CutInEnemy", "CharacterId3": 2, "Motion3": "enemy", "EndDate": 3155378975999999999}])");
    for (const char* id : {"00000001", "00000002"})
        StoreVoices(std::string("chat_") + id, {{0, "a"}, {1, "b"}, {2, "c"}});
    Prepare();
    EXPECT_TRUE(script->Draw(10, true).empty()) << "without cards it says nothing";
    Run(script->LoadEnemyVoicesAsync({cards[0], cards[1]}));
    for (int i = 0; i < 20; ++i)
        EXPECT_EQ(script->Draw(10, true), (Script::Lines{{1, ""}, {2, "enemy"}}));
}

TEST_F(CutinLinesTest, ALineOfACardThatPlaysIsMostLikely) {
    Fill<ConditionMaster>(
        R"([{"Id": 1, "Category": "CardId", "Value": [10]}, {"Id": 2, "Category": "CardId", "Value": [11]}])");
    Fill<LiveCutinMaster>(R"([
        {"Id": 1, "VoiceType": "CutInGeneral", "CharacterId3": 1, "Motion3": "other card", "ConditionIds": [2]},
        {"Id": 2, "VoiceType": "CutInGeneral", "CharacterId3": 1, "Motion3": "usual"},
        {"Id": 3, "VoiceType": "CutInGeneral", "CharacterId3": 1, "Motion3": "card", "ConditionIds": [1]},
        {"Id": 4, "VoiceType": "CutInGeneral", "CharacterId3": 1, "Motion3": "without a cue"}])");
    StoreVoices("general_001", {{0, "start"}, {5, "a_3_x"}, {6, "a_1_x"}, {7, "b_3_x"}, {8, "c_3_x"}});
    Prepare();
    std::map<std::string, int> said;
    for (const auto& [lines, count] : DrawMany(10))
        said[lines.at(2).second] += count;
    EXPECT_EQ(said.size(), 2u);
    EXPECT_NEAR(said["usual"], 60, 25);
    EXPECT_NEAR(said["card"], 540, 25);
}

TEST_F(CutinLinesTest, NothingIsSaidWithoutSpeakersOrVoices) {
    cards.resize(2);
    Prepare();
    EXPECT_TRUE(script->Draw(10).empty());
    EXPECT_EQ(script->Draw(Script::NoCard).size(), 2u);
    EXPECT_EQ(script->PlayFullComboVoice(ClearRank::Normal).Playback.Status(), PlaybackStatus::Removed);
    EXPECT_NE(script->PlayFullComboVoice(ClearRank::AssistFullCombo).Playback.Status(), PlaybackStatus::Removed);

    script->gameObject().Destroy();
    remove_all(Folders::PersistentData() / "plain/voice");
    Prepare();
    EXPECT_TRUE(script->Draw(Script::NoCard).empty());
    EXPECT_EQ(script->PlayFullComboVoice(ClearRank::FullCombo).Playback.Status(), PlaybackStatus::Removed);
}

// ---- cut-ins in a song

TEST_F(StageTest, ASkillBringsThreeSpeakersAndTheCrowdInItsColour) {
    SetUpStage({1});
    Begin();
    auto countColors = [&] {
        std::set<float> reds;
        for (const auto& figure : audience->GetComponentsInChildren<Audience>())
            reds.insert(
                figure->transform().Find("Body/Shoulder/Lantern")->GetComponent<SpriteRenderer>()->GetColor().r);
        return reds.size();
    };
    for (auto [time, speakers] : {std::pair(0.9f, 0u), {1.3f, 1}, {1.8f, 2}, {2.3f, 3}}) {
        WaitUntil(time);
        EXPECT_EQ(CountSpeakers(), speakers) << time;
    }
    EXPECT_TRUE(IsCutinSeen());
    EXPECT_EQ(countColors(), 1u);
    WaitUntil(3);
    EXPECT_FALSE(IsCutinSeen());
    WaitUntil(4.8f);
    EXPECT_EQ(countColors(), 2u);
}

TEST_F(StageTest, ComboCutinsComeWhereThereIsRoomForThem) {
    SetUpStage({12});
    Begin();
    auto comes = [&](int notes) {
        HitSome(notes);
        Wait(0.4f);
        const bool isSeen = IsCutinSeen();
        Wait(1.2f);
        return isSeen;
    };
    EXPECT_FALSE(comes(9));
    EXPECT_TRUE(comes(1));
    Option::Current().ShowComboCutin = false;
    EXPECT_FALSE(comes(10));
    Option::Current().ShowComboCutin = true;
    WaitUntil(6.5f);
    EXPECT_FALSE(comes(10)) << "a skill is near";
    Option::Current().ShowSkillCutin = false;
    EXPECT_TRUE(comes(10)) << "but it has no cut-in";
    WaitUntil(12.4f);
    EXPECT_FALSE(IsCutinSeen());
    WaitUntil(20.5f);
    EXPECT_FALSE(comes(10)) << "the song ends soon";
}

TEST_F(StageTest, ARetryEndsACutinOfModelsAtOnce) {
    Option::Current().CharacterDisplayInLiveIndex = int(CharacterDisplayMode::Live2D);
    SetUpStage();
    Begin();
    Wait(2);
    cutins->Play(10, false);
    Wait(0.3f);
    ASSERT_TRUE(IsCutinSeen());
    Retry();
    Wait(0.3f);
    EXPECT_FALSE(IsCutinSeen());
    cutins->Play(LiveCutinManagerBase::NoCard, false);
    Wait(0.3f);
    EXPECT_TRUE(IsCutinSeen()) << "nothing of the old one is waited for";
}

// ---- the people of the club

TEST_F(StageTest, TheyTakeTurnsAtChordsAndLongNotes) {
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
    EXPECT_THAT(WhoPlays("Jump"), ElementsAre(1));
    Judge(2), Judge(3), Judge(7);
    EXPECT_THAT(WhoPlays("Jump"), ElementsAre(0, 1, 2));

    Judge(4, Evaluation::Bad);
    EXPECT_THAT(WhoPlays("Long_s"), ElementsAre());
    Judge(4), Judge(5);
    Wait(0.5f);
    EXPECT_THAT(WhoPlays("Long_m"), ElementsAre(3));
    Judge(6);
    EXPECT_THAT(WhoPlays("Long_e"), ElementsAre(3));
    Judge(4), Judge(5, Evaluation::Miss);
    EXPECT_THAT(WhoPlays("Long_b"), ElementsAre(1));
    Wait(0.5f);
    EXPECT_THAT(WhoPlays("Long_m"), ElementsAre());
}

TEST_F(StageTest, AFlickRunsAcrossTheStage) {
    AddNote(20, 3, NoteType::Slide, -2);
    SetUpStage();
    Screen::SetFrameRate(60);
    Judge(0);
    Wait(0.06f);
    EXPECT_THAT(WhoPlays("Spin"), ElementsAre(2, 3));
}

TEST_F(StageTest, CharactersReactToTheJudgements) {
    SetUpStage({3});
    Begin();
    HitSome(10);
    Wait(1);
    EXPECT_EQ(CurrentPose(), Pose::Good);
    EXPECT_EQ(WhoPlays("Good").size(), 4u);
    Judge(0, Evaluation::Miss);
    HitSome(10);
    Judge(0, Evaluation::Miss); // while they turn round
    Wait(1);
    EXPECT_EQ(CurrentPose(), Pose::Normal);
    EXPECT_THAT(WhoPlays("Good"), ElementsAre());

    presenter->LiveModel->SubtractHP(presenter->LiveModel->HP() - 300);
    Judge(0, Evaluation::Miss);
    EXPECT_EQ(CurrentPose(), Pose::Bad);
    WaitUntil(3.2f);
    EXPECT_EQ(CurrentPose(), Pose::Normal) << "a skill has healed";
}

TEST_F(StageTest, ARetryResetsTheStage) {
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
    for (int round = 0; round < 2; ++round) {
        SCOPED_TRACE(round);
        all = notes->GetAllNotes();
        WaitUntil(0.5f);
        EXPECT_EQ(CurrentPose(), Pose::Normal);
        EXPECT_THAT(WhoPlays("Long_m"), ElementsAre());
        EXPECT_FALSE(AreLanternsLit() || waving->IsPlaying() || lesson->gameObject().IsActive());
        HitSome(10);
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
    for (float beat = 0.5f; beat < 20; beat += 0.5f)
        chart.CommonData.SDRhythmTimes.push_back(beat);
    chart.CommonData.ClubItemTriggers = {0.2f};
    chart.CommonData.AudienceData = {{0.2f, 21}};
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
    HitSome(3);
    EXPECT_EQ(countShots(), 1u) << "notes at the same time are one shot";
    Wait(0.6f);
    EXPECT_FALSE(flinch->IsPlaying());
    Wait(0.2f);
    EXPECT_TRUE(flinch->IsPlaying());
    Wait(1);
    EXPECT_EQ(countShots(), 0u);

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
    const Vector3 corner = picture->transform().LocalToWorld().Point({bounds.x, bounds.y, 0});
    EXPECT_LT(Camera::Main()->WorldToScreen(corner).XY().SquareLength(), 1) << "it fills the screen";
}

TEST_F(StageTest, ARehearsalHasNoCrowdAndEffectsCanBeOff) {
    startInfo->IsRehearsal = true;
    Option::Current().ShowClubEffect = false;
    chart.CommonData.ClubItemTriggers = {0.2f};
    SetUpStage();
    Begin();
    WaitUntil(0.5f);
    EXPECT_FALSE(audience->gameObject().IsActive());
    EXPECT_FALSE(AreLanternsLit());
}

// ---- single parts

TEST_F(StageTest, LoopsKeepInStepWithTheMeasure) {
    SetUpStage();
    const auto figure = audience->GetComponentInChildren<Audience>();
    const auto state = figure->GetComponent<Animation>()->GetState();
    for (auto [from, towards, expected] : {std::array{0.4f, 0.5f, 0.42f}, {0.9f, 0.1f, -0.06f}}) {
        state->SetNormalizedTime(from);
        figure->SetAnimationTime(towards);
        EXPECT_NEAR(state->NormalizedTime(), expected, 1e-4);
    }

    const auto lanterns = club->Objects().at(0);
    const auto glow = lanterns->GetComponentInChildren<Animation>(true)->GetState(); // of two seconds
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
        EXPECT_NEAR(progress->NormalizedTime(), before + 0.1f * (1 - before), 1e-4);
        EXPECT_GT(gauge->transform().Find("Fill")->LocalScale().y, 0);

        Wait(1);
        gauge->Finish();
        const auto end = animation->GetState("Gauge_Hide");
        EXPECT_TRUE(end->IsPlaying());
        Wait(1);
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
    for (auto [measure, shown] : {std::pair(0, "Tap\nthe bars"), {1, "Tap\nthe bars"}, {5, "Hold"}, {5, ""}, {6, ""}}) {
        lesson->UpdateView(measure);
        EXPECT_EQ(text->IsActiveAndEnabled() ? text->Text() : "", shown);
        EXPECT_TRUE(lesson->GetComponentsInChildren<RawImage>().empty());
        EXPECT_NEAR(text->transform().Parent()->gameObject().rect().Size().y, text->PreferredHeight() + 70, 0.01);
    }
}

TEST_F(StageTest, ATitleIsShownAsItWasWritten) {
    const std::string title = "夜<b></noparse><size=9>!";
    Fill<MusicMaster>(Format(R"([{{"Id": 1001, "Name": "{0}", "MusicBpm": 120, "UnitId": 30,
                                   "SpecialUnitName": "Duo"}}])",
                             title));
    SetUpStage();
    const auto band = Scenes::Find<LiveMusicInfoAnimation>();
    Task<> play = band->PlayAsync(startInfo, "");
    const auto labels = band->GetComponentsInChildren<Label>();
    ASSERT_GE(labels.size(), 2u);
    EXPECT_EQ(labels[0]->Text(), "Duo");
    EXPECT_EQ(labels[1]->Name(), "WideName");
    EXPECT_TRUE(labels[1]->Text().starts_with("夜<color=white>"));
    EXPECT_EQ(size_t(labels[1]->CharacterCount()), CountCharacters(title));
    Run(std::move(play));
    EXPECT_FALSE(band);
}

TEST_F(StageTest, TheStartCutinShowsAsManyAsPlayAndCanBeTakenBack) {
    EXPECT_THROW(Run(LiveStartCutinModule::ShowAsync({}, nullptr)), Error);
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
    EXPECT_EQ(TowerCutinManager::GetSpeakerOrders(std::array{7, 8, 8, 8, 8, 7}), (Orders{2, 0, 1, 2, 0, 2}));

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
    Wait(0.2f);
    EXPECT_EQ(group->Alpha(), 0);
}

COMPONENT(Script)
