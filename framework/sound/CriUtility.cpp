/*
 * Finds a cue sheet by name: an already registered one first, then a downloaded file, then a
 * built-in one.
 */
#include "framework/sound/CriUtility.h"

#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/Config.h"
#include "framework/assetmanagement/DamagedFiles.h"

namespace Zarodor::Sound {

std::shared_ptr<const CueSheet> CriUtility::GetOrAddAcb(const std::string& cueSheetName, uint64_t encryptKey) {
    if (auto sheet = CueSheets::Find(cueSheetName))
        return sheet;
    // `PathInside` checks the name, which comes from downloaded tables.
    std::string path = Config::Instance().SoundFilePath + '/' + cueSheetName + ".acb";
    auto downloaded = PathInside(Folders::PersistentData(), path);
    // The built-in file is used only if no downloaded one exists.
    if (!std::filesystem::exists(downloaded))
        return CueSheets::Add(cueSheetName, PathInside(Folders::BuiltInAssets(), path), encryptKey);
    auto sheet = CueSheets::Add(cueSheetName, downloaded, encryptKey);
    // A downloaded file that does not load is reported, and the result is null.
    if (!sheet)
        AssetManagement::ReportDamagedFile(downloaded);
    return sheet;
}

} // namespace Zarodor::Sound
