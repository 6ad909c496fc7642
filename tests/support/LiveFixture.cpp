/*
 * Builds a small playable song in the master tables and downloads, then opens the home screen with
 * start information that points at it. The constructor prepares content, SetUp prepares the player
 * and options, and tests then load a live through the header's templates. Waiting goes by the
 * sound's clock, and results are read back from the server.
 */
#include "tests/support/LiveFixture.h"

#include "client/data/live/LiveStartInfo.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/Player.h"
#include "client/live/play/SoundManager.h"
#include "client/live/prelive/PreLiveTips.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/sound/CueSheet.h"
#include "engine/storage/Folders.h"
#include "engine/wire/MessagePack.h"
#include "localserver/features/fanactivity/Attempts.h"
#include "localserver/game/Economy.h"
#include "localserver/game/Player.h"
#include "shared/live/ChartData.h"
#include "shared/masters/ChartNoteCountMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/StaminaMaster.h"

namespace Zav {
namespace {

std::vector<Reward> Coins(int amount) {
    return {{.Category = RewardCategory::Stock, .Id = StockMaster::CoinId, .Num = amount}};
}

} // namespace

LiveFixture::LiveFixture() {
    // Doubled braces come out as literal ones, so only {0} and {1} are filled in.
    OverrideRows<MusicMaster>(
        Format(R"({{"Id": {0}, "Name": "Song", "UnitId": 1, "MusicBpm": 120, {1}}})", Song, Always));
    for (const auto& [id, difficulty] : {std::pair(Chart, "Expert"), {VanticChart, "Vantic"}}) {
        OverrideRows<ChartMaster>(
            Format(R"({{"Id": {0}, "MusicPrimaryKey": {1}, "Difficulty": "{2}", "Level": 10}})", id, Song, difficulty));
        OverrideRows<ChartNoteCountMaster>(Format(R"({{"ChartId": {0}, "ManualNoteCount": {1}}})", id, NoteCount));
    }
    // One point takes 864000 seconds, ten days, to recover, so the stamina a test reads changes
    // only through what it does.
    OverrideRows<StaminaMaster>(
        R"({"Category": "Voltage", "MaxCount": 10, "RecoverySeconds": 864000, "MaxAllowCount": 30})");
    ReplaceTable<StampCardMaster>(""); // home would show them after a live
    ReplaceTable<EventMaster>("");     // a live would have one more result
    // D7 pads with zeros to seven digits: 990001 becomes music_jacket_0990001.jpg.
    AddPicture(Format("music_jacket/music_jacket_{0:D7}.jpg", Song));
    StoreSong();
}

void LiveFixture::SetUp() {
    GameFixture::SetUp();
    EditPlayer([](LocalServer::Player& player) {
        using LocalServer::Economy;
        player.world.loadedSettings[Economy::Key] =
            Economy{.Live = Coins(CoinsPerVoltage), .UserExp = 0, .RepeatedWithoutVoltage = Coins(CoinsWithoutVoltage)};
        player.world.loadedSettings[LocalServer::FanActivitySettings::Key] = LocalServer::FanActivitySettings();
        player.SetStamina(StaminaCategory::Voltage, 10);
    });
    startInfo = LiveStartInfo::CreateMock();
    startInfo->WayBack.BackSceneType = &ClassOf<HomePresenter>();
    // Choose writes into startInfo, so the mock must exist by now.
    Choose(Chart);
    AssistOption::Current().IsFullAuto = true;
    // The code is taken after full auto is switched on, so that the live receives that setting.
    startInfo->AssistStatus = AssistOption::Current().StatusCode();
    AutoLoopTipsSaveData::Load().UpdateShowedTips(true);
    AutoRecoveryTipsSaveData::Load().UpdateShowedTips(true);
    Open<HomePresenter>();
}

// Spreads the notes over time and lanes: note 0 is at 0.5 s in lane 1, note 4 at 1.5 s in lane 5,
// and note 5 at 1.75 s in lane 1 again. Notes 0 to 2 get the given type and the rest are Tap1.
void LiveFixture::StoreSong(NoteType firstHalf) {
    ChartData chart{.BarLineList = {0, 2}};
    for (int i = 0; i < NoteCount; ++i) {
        NoteData& note = *chart.NoteDataList.emplace_back(std::make_shared<NoteData>());
        note.Time = 0.5f + 0.25f * float(i);
        note.LaneId = 1 + i % 5;
        note.Type = i < NoteCount / 2 ? firstHalf : NoteType::Tap1;
    }
    StoreChart(chart);

    constexpr int Seconds = 3;
    const auto song = Folders::PersistentData() / "plain" / (MusicMaster::Get(Song)->MusicFileName() + ".acb");
    create_directories(song.parent_path());
    // The sound is silent and does not depend on the notes, so a second call replaces the charts
    // and keeps this file. Its length in seconds must stay above the last note's time.
    if (!exists(song))
        WriteCueSheet(song, {{.cue = {.id = 0, .name = "song"},
                              .samples = std::vector<float>(size_t(SampleRate * 2 * Seconds))}});
}

// Both charts share the same notes, so a test may switch between them with Choose and keep its
// timing.
void LiveFixture::StoreChart(const ChartData& chart) {
    for (int id : {Chart, VanticChart})
        AddDownload(Format("ondemand/chart/chart_{0:D8}", id), ToMessagePack(chart));
}

void LiveFixture::Choose(int chartId) { startInfo->Charts = {ChartModel::Create(ChartMaster::Get(chartId))}; }

void LiveFixture::Repeat(int count) {
    AutoLoopLiveStatus::Instance().SetLoopEnabled(true);
    AutoLoopLiveStatus::Instance().SetLoopCount(count);
}

// The sound manager is missing until the live's scene has loaded, and that counts as not there
// yet, so this may be called right after Load.
void LiveFixture::PlayTo(float seconds, Location at) {
    RunUntil(
        [&] {
            const auto sound = Scenes::Find<SoundManager>();
            return sound && sound->Time() > seconds;
        },
        DefaultFrames, at);
}

// Asks the server anew at each call, so a record fetched before a live does not show its result. A
// play of VanticChart is not found here.
std::shared_ptr<ClearInfo> LiveFixture::GetRecord() {
    const auto records = AskServer().ChartClearInfos;
    const auto found = records.find(Chart);
    return found == records.end() ? nullptr : found->second;
}

} // namespace Zav
