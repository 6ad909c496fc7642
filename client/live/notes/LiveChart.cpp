/*
 * Downloads, reads and unloads the chart of a live together with its song. Loading reads the
 * chart, then the data its song's difficulties share, then the cue sheet, whose length completes
 * the shared data. Files are decrypted and parsed in the background, and damage is reported as an
 * error that the retry around it can handle.
 */
#include "client/live/notes/LiveChart.h"

#include "client/app/sound/SoundPlayer.h"
#include "engine/core/Background.h"
#include "engine/core/Format.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/MessagePack.h"
#include "framework/Config.h"
#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/assetmanagement/DamagedFiles.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/sound/CriUtility.h"

namespace Zav {
namespace {

using namespace Zarodor::AssetManagement;

// Chart 1234 becomes "ondemand/chart/chart_00001234". Its common file is number 1230, as CommonOf
// replaces the last digit with 0.
std::string PathOf(int chartId) { return Format("ondemand/chart/chart_{0:D8}", chartId); }
/// The number of the file that all difficulties of a song share.
int CommonOf(int chartId) { return chartId / 10 * 10; }

std::filesystem::path FileOf(const std::string& path) { return PathInside(Folders::PersistentData(), path + ".enc"); }

template <class T> Task<T> ReadAsync(const std::filesystem::path& file) {
    // Both lambdas copy the path, because the reading goes on after this function has returned.
    return RetryIfDamagedAsync([file] {
        return Background::Run("chart " + file.string(), [file] {
            return ReadOrReportDamage(file,
                                      [&] { return FromMessagePack<T>(AssetDecrypter::Decrypt(ReadFile(file))); });
        });
    });
}

Task<std::shared_ptr<const CueSheet>> LoadSongAsync(std::string song) {
    CueSheets::Remove(song); // a preview may have loaded another version
    auto sheet = Zarodor::Sound::CriUtility::GetOrAddAcb(song, 0);
    // A sheet without a cue at index 0 is as useless as none, so both count as a damaged file.
    if (sheet && sheet->Find(0))
        co_return sheet;
    const auto file =
        PathInside(Folders::PersistentData(), Zarodor::Config::Instance().SoundFilePath + '/' + song + ".acb");
    throw DamagedFileError(file, "there is no song " + song);
}

} // namespace

// The cue's length is in milliseconds: 125000 gives 125 seconds.
float LiveChart::SongLength() const { return float(Acb->Find(0)->Length()) * 0.001f; }

void LiveChart::Dispose() const {
    const auto& music = SoundPlayer::BGM();
    const bool isPlayed = music.CurrentCue().SheetName == AcbName && music.GetStatus() == PlayerStatus::Playing;
    if (!isPlayed && CueSheets::Find(AcbName) == Acb) // the next live may have loaded the sheet again
        CueSheets::Remove(AcbName);
}

Task<> LiveChart::DownloadAsync(std::vector<int> chartIds) {
    std::vector<Task<>> downloads;
    auto download = [&](int id) {
        downloads.push_back(
            Hold([id](Held) -> Task<> { co_await RevisionManager::Instance().DownloadAsync(PathOf(id)); }));
    };
    for (int id : chartIds) {
        download(id);
        download(CommonOf(id));
    }
    return WhenAll(std::move(downloads));
}

Task<std::shared_ptr<LiveChart>> LiveChart::LoadAsync(ChartMaster::Row master) {
    const std::string path = PathOf(master->Id), commonPath = PathOf(CommonOf(master->Id));
    auto chart = std::make_shared<LiveChart>();
    // This replaces the whole ChartData part, so it has to come before CommonData is filled.
    static_cast<ChartData&>(*chart) = co_await ReadAsync<ChartData>(FileOf(path));
    // The common file may be absent; the chart then relies on FillEmptyCommonData below.
    if (exists(FileOf(commonPath)))
        chart->CommonData = co_await ReadAsync<ChartCommonData>(FileOf(commonPath));
    chart->AcbName = master->Music()->MusicFileName();
    auto loadSong = [song = chart->AcbName] { return LoadSongAsync(song); };
    chart->Acb = co_await RetryIfDamagedAsync(loadSong);
    // Needs the song, because SongLength reads the cue from Acb.
    chart->FillEmptyCommonData(chart->SongLength());
    co_return chart;
}

} // namespace Zav
