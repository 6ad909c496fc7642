#pragma once
#include "client/live/engine/flow/LiveMainPresenter.h"
#include "client/live/engine/flow/LiveStartInfo.h"
#include "client/live/engine/notes/NoteManager.h"
#include "client/live/engine/play/InputManager.h"
#include "client/live/engine/play/SoundManager.h"
#include "client/live/options/AssistOption.h"
#include "client/live/options/Option.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneFiles.h"
#include "client/live/stage/effects/TapEffectManager.h"
#include "framework/Config.h"
#include "shared/masters/CommonValueMaster.h"
#include "tests/shared/TableTest.h"

namespace Zav {

/// A live with charts of the test's own, played frame by frame.
class LiveTest : public TableTest {
  protected:
    static constexpr int ChartId = 11;

    explicit LiveTest(engine::Options options = {.headless = true}) : TableTest(std::move(options)) {
        auto config = std::make_shared<Zarodor::Config>(Zarodor::Config::Instance());
        config->SoundFilePath = "plain";
        Zarodor::Config::SetInstance(std::move(config));
        Fill<CommonValueMaster>(R"([
            {"Type": 102, "Value": 1}, {"Type": 103, "Value": 1}, {"Type": 104, "Value": 1}, {"Type": 105, "Value": 1},
            {"Type": 109, "Value": 99}])");
        Fill<MusicMaster>(R"([{"Id": 1001, "Name": "Song", "MusicBpm": 120}])");
        Fill<ChartMaster>(R"([{"Id": 11, "MusicPrimaryKey": 1001, "Difficulty": 4, "Level": 10}])");
    }
    ~LiveTest() override {
        Option::Discard();
        AssistOption::Discard();
        Screen::SetFrameRate(60);
        CueSheets::Remove("music/music_0001001");
        Zarodor::Config::SetInstance(nullptr);
    }

    /// Puts a chart and a silent song where downloads lie.
    void Store(const ChartData& chart, float songSeconds) {
        Store(chart, {.cue = {.id = 0, .name = "song"}, .samples = std::vector<float>(size_t(songSeconds * 96000))});
    }
    /// The same with a real song.
    void Store(const ChartData& chart, const std::filesystem::path& song) {
        Store(chart, {.cue = {.id = 0, .name = "song"}, .file = song});
    }
    void Store(const ChartData& chart, CueSource song) {
        const auto cipher =
            Zarodor::Crypto::CryptoManager::FromText(Zarodor::Config::Instance().AssetCryptoKey, {}, "");
        const auto folder = Folders::PersistentData();
        create_directories(folder / "ondemand/chart");
        create_directories(folder / "plain/music");
        WriteFileSafely(folder / "ondemand/chart/chart_00000011.enc", cipher.Encrypt(ToMessagePack(chart)));
        WriteCueSheet(folder / "plain/music/music_0001001.acb", {song});
    }

    /// Loads the live, up to the moment before its first frame.
    void Load() {
        LoadAsync().Forget();
        for (int frame = 0; frame < 100 && !isLoaded; ++frame)
            application.RunFrame();
        ASSERT_TRUE(isLoaded);
    }

    /// Plays to the end of the music.
    void Play() {
        const Task<> loop = notes->MainLoopAsync();
        while (!loop.IsDone())
            application.RunFrame();
    }

    struct Judgement {
        int noteId;
        Evaluation evaluation;
        bool operator==(const Judgement&) const = default;
    };
    /// Hears of every judgement, after all others.
    struct Recorder : Component, IEvaluated {
        std::vector<Judgement> judgements;
        void OnEvaluated(Note& note, Evaluation evaluation) override {
            judgements.push_back({note.Data->Id, evaluation});
        }
    };

    Ptr<LiveMainPresenter> presenter;
    Ptr<NoteManager> notes;
    Ptr<SoundManager> sound;
    Ptr<InputManager> input;
    Ptr<Recorder> recorder;
    std::shared_ptr<LiveStartInfo> startInfo = std::make_shared<LiveStartInfo>();
    bool isLoaded = false;

  private:
    Task<> LoadAsync() {
        return Hold([this](Held) -> Task<> {
            co_await SceneFiles::LoadAsync("LiveMain");
            presenter = Scenes::Find<LiveMainPresenter>();
            notes = Scenes::Find<NoteManager>();
            sound = Scenes::Find<SoundManager>();
            input = Scenes::Find<InputManager>();
            recorder = GameObject::Create("Recorder").AddComponent<Recorder>();
            auto chart = std::make_shared<ChartModel>(ChartMaster::Get(ChartId), nullptr, std::nullopt);
            startInfo->Charts = {chart};
            presenter->SetStartInfo(startInfo);
            presenter->AddListener(Ptr<IEvaluated>(recorder.Get(), *recorder));
            sound->Initialize();
            co_await notes->InitializeAsync({chart}, ChartSectionType::Full, startInfo);
            co_await Scenes::Find<TapEffectManager>()->InitializeAsync({}, false);
            isLoaded = true;
        });
    }
};

} // namespace Zav
