/*
 * Sets up a live from nothing: master tables in memory, an encrypted chart and a song written to
 * the download folders, then the LiveMain scene wired to them. The constructor has to run first,
 * because Store takes the cipher key and the music and chart ids from what it fills. Call Store
 * for one to three charts, adjust startInfo, section and skills, then await LoadAsync; the scene
 * pointers are empty until then. Store and LoadAsync share the note counts by chart id, which
 * decide the charts that the live gets.
 */
#pragma once
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/PassiveSkillData.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/notes/NoteManager.h"
#include "client/live/play/InputManager.h"
#include "client/live/play/SoundManager.h"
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

/// A live with custom charts in its own scene, without the screens around it.
class LiveStage {
  public:
    // The settings come before the tables and files: Store reads the key back from the config, and
    // its plain/music folder has to match SoundFilePath here.
    LiveStage() {
        auto config = std::make_shared<Zarodor::Config>();
        config->AssetCryptoKey = ToBase64("sixteen letters!");
        config->SoundFilePath = "plain";
        Zarodor::Config::SetInstance(std::move(config));
        Tables::Fill<CommonValueMaster>(R"([
            {"Type": 102, "Value": 1}, {"Type": 103, "Value": 1}, {"Type": 104, "Value": 1}, {"Type": 105, "Value": 1},
            {"Type": 109, "Value": 99}])");
        Tables::Fill<MusicMaster>(R"([{"Id": 1001, "Name": "Song", "MusicBpm": 120}, {"Id": 1002}, {"Id": 1003}])");
        // These ids follow the numbering in Store: place 2 gives chart 11 + 20 = 31 and music 1001
        // + 2 = 1003. A fourth place would have no rows here.
        Tables::Fill<ChartMaster>(R"([{"Id": 11, "MusicPrimaryKey": 1001, "Difficulty": 4, "Level": 5},
                                      {"Id": 21, "MusicPrimaryKey": 1002, "Difficulty": 4, "Level": 5},
                                      {"Id": 31, "MusicPrimaryKey": 1003, "Difficulty": 4, "Level": 5}])");
    }
    LiveStage(const LiveStage&) = delete;
    LiveStage& operator=(const LiveStage&) = delete;
    // Undoes what would outlive the stage: the frame rate, the first song's cue sheet and the
    // global config.
    ~LiveStage() {
        Screen::SetFrameRate(60);
        CueSheets::Remove("music/music_0001001");
        Zarodor::Config::SetInstance(nullptr);
    }

    /// Stores the chart and its song among the downloads. Up to three make a medley, numbered by `place` from 0.
    void Store(const ChartData& chart, CueSource song, int place = 0) {
        const int id = 11 + 10 * place;
        // The counts are kept between calls, so storing a second chart writes the rows of the
        // first one again as well.
        _noteCounts[id] = chart.NoteDataList.size();
        const auto cipher =
            Zarodor::Crypto::CryptoManager::FromText(Zarodor::Config::Instance().AssetCryptoKey, {}, "");
        const auto folder = Folders::PersistentData();
        create_directories(folder / "ondemand/chart");
        create_directories(folder / "plain/music");
        WriteFileSafely(folder / Format("ondemand/chart/chart_{0:D8}.enc", id), cipher.Encrypt(ToMessagePack(chart)));
        song.cue.name = "song";
        WriteCueSheet(folder / Format("plain/music/music_{0:D7}.acb", 1001 + place), {song});
        // Every row starts with a comma, and substr(1) drops the first one. There is always a row,
        // as this chart has just been counted. Each of the four sections gets the count of the
        // whole chart.
        std::string rows;
        for (auto [chartId, count] : _noteCounts)
            for (int part = 0; part < 4; ++part)
                rows += Format(R"(,{{"ChartId": {0}, "Section": {1}, "ManualNoteCount": {2}}})", chartId, part, count);
        Tables::Fill<ChartNoteCountMaster>('[' + rows.substr(1) + ']');
    }
    /// Like the above, with a silent song.
    void Store(const ChartData& chart, float songSeconds) {
        // Two channels are interleaved, hence two values for each moment of the song.
        Store(chart, CueSource{.samples = std::vector<float>(2 * size_t(songSeconds * SampleRate))});
    }

    /// Loads the live up to the moment before its first frame.
    Task<> LoadAsync() {
        return Hold([this](Held) -> Task<> {
            co_await SceneFiles::LoadAsync("LiveMain");
            presenter = Scenes::Find<LiveMainPresenter>();
            notes = Scenes::Find<NoteManager>();
            sound = Scenes::Find<SoundManager>();
            input = Scenes::Find<InputManager>();
            // The charts come from the map in the order of their ids, which is that of their
            // places, whatever the order of the Store calls. Anything a test put into Charts
            // before is lost.
            startInfo->Charts.clear();
            for (auto [id, count] : _noteCounts)
                startInfo->Charts.push_back(std::make_shared<ChartModel>(ChartMaster::Get(id), nullptr, std::nullopt));
            presenter->SetStartInfo(startInfo);
            constexpr int DeckPower = 100000;
            // The skills are handed over here, so a test has to add them before loading.
            presenter->LiveModel =
                std::make_shared<LiveModel>(*startInfo, skills, DeckPower, std::make_shared<PassiveSkillData>());
            Scenes::Find<ScoreView>()->Initialize(*startInfo, false);
            sound->Initialize();
            co_await notes->InitializeAsync(startInfo->Charts, section, startInfo);
            co_await Scenes::Find<TapEffectManager>()->InitializeAsync({}, false);
        });
    }

    std::shared_ptr<LiveStartInfo> startInfo = std::make_shared<LiveStartInfo>();
    ChartSectionType section = ChartSectionType::Full;
    Ptr<LiveMainPresenter> presenter;
    Ptr<NoteManager> notes;
    Ptr<SoundManager> sound;
    Ptr<InputManager> input;
    LiveSkillModel::List skills;

  private:
    std::map<int, size_t> _noteCounts; ///< by chart
};

} // namespace Zav
