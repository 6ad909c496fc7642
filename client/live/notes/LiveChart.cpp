#include "client/live/notes/LiveChart.h"

#include "client/app/sound/SoundPlayer.h"
#include "engine/core/Background.h"
#include "engine/core/Format.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/sound/CriUtility.h"

namespace Zav {
namespace {

std::filesystem::path FileOf(const std::string& path) { return PathInside(Folders::PersistentData(), path + ".enc"); }

template <class T> T Read(const std::filesystem::path& file) {
    return FromMessagePack<T>(Zarodor::AssetManagement::AssetDecrypter::Decrypt(ReadFile(file)));
}

} // namespace

float LiveChart::SongLength() const { return float(Acb->Find(0)->Length()) * 0.001f; }

void LiveChart::Dispose() const {
    const auto& music = SoundPlayer::BGM();
    const bool isPlayed = music.CurrentCue().SheetName == AcbName && music.GetStatus() == PlayerStatus::Playing;
    if (!isPlayed && CueSheets::Find(AcbName) == Acb) // the next live may have loaded it for itself
        CueSheets::Remove(AcbName);
}

Task<std::shared_ptr<LiveChart>> LiveChart::LoadAsync(ChartMaster::Row master) {
    const std::string path = Format("ondemand/chart/chart_{0:D8}", master->Id);
    std::string commonPath = path; // what its difficulties have in common lies beside them
    commonPath.back() = '0';
    auto chart = co_await Background::Run("chart " + path, [file = FileOf(path), commonFile = FileOf(commonPath)] {
        auto read = std::make_shared<LiveChart>();
        static_cast<ChartData&>(*read) = Read<ChartData>(file);
        if (exists(commonFile))
            read->CommonData = Read<ChartCommonData>(commonFile);
        return read;
    });
    const std::string& song = chart->AcbName = master->Music()->MusicFileName();
    CueSheets::Remove(song); // a preview may have left another one
    chart->Acb = Zarodor::Sound::CriUtility::GetOrAddAcb(song, 0);
    if (!chart->Acb || !chart->Acb->Find(0))
        throw Error("there is no song " + song);
    chart->FillEmptyCommonData(chart->SongLength());
    co_return chart;
}

} // namespace Zav
