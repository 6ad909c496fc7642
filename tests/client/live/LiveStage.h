#pragma once
#include "client/live/engine/flow/LiveMainPresenter.h"
#include "client/live/engine/flow/LiveStartInfo.h"
#include "client/live/engine/notes/NoteManager.h"
#include "client/live/engine/play/InputManager.h"
#include "client/live/engine/play/SoundManager.h"
#include "client/live/engine/score/PassiveSkillData.h"
#include "client/live/options/AssistOption.h"
#include "client/live/options/Option.h"
#include "client/live/stage/effects/TapEffectManager.h"
#include "client/live/stage/views/ScoreView.h"
#include "engine/core/Base64.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneFiles.h"
#include "framework/Config.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "tests/shared/Tables.h"

namespace Zav {

/// A live with one chart of one's own, in its scene, without the screens around it.
class LiveStage {
  public:
    LiveStage() {
        auto config = std::make_shared<Zarodor::Config>();
        config->AssetCryptoKey = ToBase64("sixteen letters!");
        config->SoundFilePath = "plain";
        Zarodor::Config::SetInstance(std::move(config));
        Tables::Fill<CommonValueMaster>(R"([
            {"Type": 102, "Value": 1}, {"Type": 103, "Value": 1}, {"Type": 104, "Value": 1}, {"Type": 105, "Value": 1},
            {"Type": 109, "Value": 99}])");
        Tables::Fill<MusicMaster>(R"([{"Id": 1001, "Name": "Song", "MusicBpm": 120}])");
        Tables::Fill<ChartMaster>(R"([{"Id": 11, "MusicPrimaryKey": 1001, "Difficulty": 4, "Level": 5}])");
    }
    LiveStage(const LiveStage&) = delete;
    LiveStage& operator=(const LiveStage&) = delete;
    ~LiveStage() {
        Option::Discard();
        AssistOption::Discard();
        Screen::SetFrameRate(60);
        CueSheets::Remove("music/music_0001001");
        Zarodor::Config::SetInstance(nullptr);
    }

    /// Puts the chart and its song where downloads lie.
    void Store(const ChartData& chart, CueSource song) {
        const auto cipher =
            Zarodor::Crypto::CryptoManager::FromText(Zarodor::Config::Instance().AssetCryptoKey, {}, "");
        const auto folder = Folders::PersistentData();
        create_directories(folder / "ondemand/chart");
        create_directories(folder / "plain/music");
        WriteFileSafely(folder / "ondemand/chart/chart_00000011.enc", cipher.Encrypt(ToMessagePack(chart)));
        song.cue.name = "song";
        WriteCueSheet(folder / "plain/music/music_0001001.acb", {song});
        Tables::Fill<ChartNoteCountMaster>(
            Format(R"([{{"ChartId": 11, "Section": 0, "ManualNoteCount": {0}}}])", chart.NoteDataList.size()));
    }
    /// With a silent song.
    void Store(const ChartData& chart, float songSeconds) {
        Store(chart, CueSource{.samples = std::vector<float>(size_t(songSeconds * 96000))});
    }

    /// Up to the moment before its first frame.
    Task<> LoadAsync() {
        return Hold([this](Held) -> Task<> {
            co_await SceneFiles::LoadAsync("LiveMain");
            presenter = Scenes::Find<LiveMainPresenter>();
            notes = Scenes::Find<NoteManager>();
            sound = Scenes::Find<SoundManager>();
            input = Scenes::Find<InputManager>();
            auto chart = std::make_shared<ChartModel>(ChartMaster::Get(11), nullptr, std::nullopt);
            startInfo->Charts = {chart};
            presenter->SetStartInfo(startInfo);
            constexpr int DeckPower = 100000;
            presenter->LiveModel = std::make_shared<LiveModel>(*startInfo, LiveSkillModel::List(), DeckPower,
                                                               std::make_shared<PassiveSkillData>());
            Scenes::Find<ScoreView>()->Initialize(*startInfo, false);
            sound->Initialize();
            co_await notes->InitializeAsync({chart}, section, startInfo);
            co_await Scenes::Find<TapEffectManager>()->InitializeAsync({}, false);
        });
    }

    std::shared_ptr<LiveStartInfo> startInfo = std::make_shared<LiveStartInfo>();
    ChartSectionType section = ChartSectionType::Full;
    Ptr<LiveMainPresenter> presenter;
    Ptr<NoteManager> notes;
    Ptr<SoundManager> sound;
    Ptr<InputManager> input;
};

} // namespace Zav
