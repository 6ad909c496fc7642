/*
 * Builds a small but complete live for stage tests: a player with four cards, a club with
 * lanterns, voices, a chart and the master data they refer to. The constructor stores the data and
 * files. SetUpStage then writes the chart, loads the live and fills the pointers that the other
 * helpers use, so it must come before Begin, Judge, Retry and the queries. Time passes when a
 * helper runs frames, which makes a test step through the song at its own pace.
 */
#pragma once
#include "client/data/player/Player.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/LiveStageDirector.h"
#include "client/live/stage/audience/AudienceManager.h"
#include "client/live/stage/cutin/CutinManagerSwitcher.h"
#include "client/live/stage/cutin/LiveNormalCutinManager.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Random.h"
#include "engine/scene/PackedFiles.h"
#include "engine/sound/SoundDevice.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/wire/Compression.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/assetmanagement/bundles/AssetBundleAssetLoader.h"
#include "shared/masters/ClubItemMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/SkillMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/Deck.h"
#include "tests/client/live/OwnChartTest.h"
#include "tests/support/LoggedErrors.h"

namespace Zav {

/// Four characters, 1 to 4, with the cards 10 to 40, in a club with the sample game's lanterns.
class StageTest : public OwnChartTest {
  protected:
    static constexpr int LanternSpot = 31, Lanterns = 31001;

    StageTest() {
        AllowError("MultiAssetLoader"); // the stage runs without most of its pictures
        // A fixed seed gives each test the same random choices on every run.
        Random::Shared() = Random(1);
        Zarodor::AssetManagement::RevisionManager::Create();
        Zarodor::AssetManagement::AssetBundleAssetLoader::Create(
            std::make_shared<Zarodor::AssetManagement::EncryptedAssetBundleCache>());
        Fill<CommonValueMaster>(R"([
            {"Type": 102, "Value": 1}, {"Type": 103, "Value": 1}, {"Type": 104, "Value": 1}, {"Type": 105, "Value": 1},
            {"Type": 109, "Value": 99}, {"Type": "AvailableLatestNormalUnitId", "Value": 2},
            {"Type": "RaidEventHpMode", "Value": 0}])");
        Fill<UnitMaster>(R"([{"Id": 1, "Name": "Ours"}, {"Id": 2}, {"Id": 30, "Name": "Guests"}])");
        Fill<CharacterMaster>(
            R"([{"Id": 1, "UnitId": 1}, {"Id": 2, "UnitId": 1}, {"Id": 3, "UnitId": 1}, {"Id": 4, "UnitId": 2}])");
        Fill<RarityMaster>(R"([{"Id": 0, "MaxLevels": [10]}])");
        // Equal least and greatest values leave one possible amount, so tests can reckon with 500.
        Fill<SkillMaster>(R"([{"Id": 0, "MinRecoveryValue": 500, "MaxRecoveryValue": 500}])");
        Fill<CardMaster>(R"([{"Id": 10, "CharacterId": 1}, {"Id": 20, "CharacterId": 2},
                             {"Id": 30, "CharacterId": 3}, {"Id": 40, "CharacterId": 4}])");
        Fill<ClubItemSpotMaster>(R"([{"Id": 11}, {"Id": 22}, {"Id": 23}, {"Id": 31}])");
        Fill<ClubItemMaster>(R"([{"Id": 31001, "SpotId": 31}])");

        const auto player = std::make_shared<UserResponse>();
        player->Profile = std::make_shared<UserProfile>();
        player->UserDecks[0] = std::make_shared<Deck>(Deck{.CardIds = {10, 20, 30, 40}});
        for (int id : {10, 20, 30, 40}) {
            // The player's data and the cards list share the same objects, so a change to one card
            // shows in both.
            cards.push_back(player->Cards()[id] = std::make_shared<Card>(Card{.Id = id}));
            // The cue sheet is numbered by the card id divided by ten, with three digits: card 10
            // speaks from live_general_001.acb.
            StoreVoices(Format("general_{0:000}", id / 10), {{0, "start"}, {1, "combo"}, {2, "perfect"}});
        }
        player->Inventory.ClubItems[Lanterns] = std::make_shared<ClubItem>(ClubItem{.Id = Lanterns});
        player->ClubDecks[0].ItemIds[LanternSpot] = Lanterns;
        Player::SetData(player);
        StoreClubItems();

        // A bar line each second makes a measure's index equal to the second at which it begins.
        for (int bar = 0; bar < 30; ++bar)
            chart.BarLineList.push_back(float(bar));
        Screen::SetFrameRate(20);
    }
    // The player is held outside the fixture, so it is taken away here and the next test does not
    // start with it.
    ~StageTest() override { Player::SetData(nullptr); }

    // Writes the content under the given name with ".enc" added, so callers pass the plain name.
    // The key comes from the configuration.
    static void StoreEncrypted(const std::filesystem::path& file, const std::string& content) {
        const auto cipher =
            Zarodor::Crypto::CryptoManager::FromText(Zarodor::Config::Instance().AssetCryptoKey, {}, "");
        WriteFileSafely(file.string() + ".enc", cipher.Encrypt(content));
    }
    static void StoreClubItems() {
        const std::filesystem::path source = "content/bundles/club";
        BundleWriter bundle;
        Zarodor::AssetManagement::AssetBundleList list;
        // Adds a file to the bundle and its name to the list in one step, so that the two agree.
        // The bundle has the full asset path, the list the short name.
        const auto add = [&](const std::string& name, const std::filesystem::path& file) {
            bundle.Add("Assets/AssetBundles/" + name, ReadFile(file));
            list["club"].Assets.push_back(name);
        };
        for (const auto& file : std::filesystem::recursive_directory_iterator(source))
            if (file.is_regular_file())
                add(file.path().lexically_relative(source), file);
        // This picture lies outside the folder walked above and has to be added by hand.
        add("club/boathouse/lights.png", "content/pictures/club/boathouse/lights.png");
        const std::string folder = Zarodor::Config::Instance().AssetBundlesPath();
        StoreEncrypted(folder + "club", bundle.Pack());
        // Compression comes before encryption, because encrypted bytes hardly shrink.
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

    // Runs frames until the task is done and then takes its result. await_resume also throws again
    // what the task threw, which the tests that expect an Error rely on. A task that does not
    // finish keeps this loop going.
    template <class T> T Run(Task<T> task) {
        while (!task.IsDone())
            application.RunFrame();
        return task.operator co_await().await_resume();
    }
    void Wait(float seconds) {
        // Goes by the game's clock, not the song's, and works without a running song. It stops at
        // the first frame at or after the end, so it can last up to one frame longer than asked.
        for (const double end = Time::Now() + seconds; Time::Now() < end;)
            application.RunFrame();
    }
    void WaitUntil(float songTime) {
        // The song has to be playing, or this does not end. If the time has already passed, no
        // frame is run.
        while (sound->Time() < songTime)
            application.RunFrame();
    }

    /// A song of half a minute, whose notes come at its end unless a test has others.
    void SetUpStage(std::vector<float> skillTimes = {25}) {
        // One note every 0.05 seconds from 27 to 28.45, on lanes 1 to 5 in turn, so no two form a
        // chord. They follow the test's own notes, which keep the indices from 0.
        for (int i = 0; i < 30; ++i)
            AddNote(27 + 0.05f * float(i), 1 + i % 5, NoteType::Tap1);
        Store(chart, 30);
        StoreEncrypted(Folders::PersistentData() / "ondemand/chart/chart_00000010", ToMessagePack(chart.CommonData));
        Load();
        const auto members = LiveSkillModel::CreateLiveSkillModel(cards);
        // The model and the skill times are in place before the stage is initialized, and the same
        // members go to the model and to the stage.
        presenter->LiveModel =
            std::make_shared<LiveModel>(*startInfo, members, 100000, std::make_shared<PassiveSkillData>());
        Scenes::Find<SkillManager>()->Initialize(0, 30, std::move(skillTimes));
        club = Run(ClubBackgroundModule::GetInstanceAsync());
        stage = Scenes::Find<LiveStageDirector>();
        Run(stage->InitializeAsync(members, {}));
        cutins = stage->GetComponentInChildren<CutinManagerSwitcher>()->Current();
        audience = stage->GetComponentInChildren<AudienceManager>(true);
        // Taken last, when the notes have been loaded. A test that calls Retry and judges again
        // should fetch them anew.
        all = notes->GetAllNotes();
    }
    /// A boss comes into the live that is set up next.
    void FaceABoss() {
        Fill<RaidBossMaster>(R"([{"Id": 41, "Hp": 1000}])");
        // Must come before SetUpStage, which builds the live model from startInfo.
        startInfo->RaidBossMaster = RaidBossMaster::Get(41);
    }
    void Begin() {
        Run(stage->BeginAsync());
        // The main loop goes on by itself while the test runs frames. Waiting for 0.1 makes sure
        // that the song is really under way.
        notes->MainLoopAsync().Forget();
        WaitUntil(0.1f);
    }
    void Retry() {
        stage->Reset();
        presenter->LiveModel->Reset();
        // Waits until the notes are reset, so the caller finds the stage, the model and the notes
        // all back at the start.
        Run(notes->ResetAsync(0, true));
    }
    void Judge(size_t note, Evaluation evaluation = Evaluation::Perfect) {
        presenter->EvaluateNote(*all.at(note), evaluation);
    }
    void HitSome(int count) {
        // Judges the last note again and again. This raises the combo and leaves the test's own
        // notes alone, which come first in the list.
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
        // Positions count from 0, while the characters' ids count from 1. The result is in rising
        // order, so tests can compare it with a fixed list.
        std::vector<int> found;
        for (size_t i = 0; i < club->Characters().size(); ++i)
            if (club->Characters()[i]->GetComponent<Animation>()->GetState(clip)->IsPlaying())
                found.push_back(int(i));
        return found;
    }
    // The first character speaks for the whole band; tests that care about each one use WhoPlays.
    Card::SDPose CurrentPose() const { return club->Characters().front()->CurrentPose(); }
    // The lanterns are the one item in the player's club deck and so the first object. A club
    // shown as a single picture has no objects, so this cannot be asked there.
    bool AreLanternsLit() const { return club->Objects().at(0)->transform().Find("Lights")->gameObject().IsActive(); }

    LiveCutinManagerBase::Cards cards;
    // The order is what Judge's indices refer to.
    std::vector<Ptr<Note>> all;
    Ptr<LiveStageDirector> stage;
    Ptr<LiveCutinManagerBase> cutins;
    Ptr<AudienceManager> audience;
    Ptr<ClubBackgroundModule> club;
};

} // namespace Zav
