#include "framework/sound/CriUtility.h"

#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/Config.h"

namespace Zarodor::Sound {

std::shared_ptr<const CueSheet> CriUtility::GetOrAddAcb(const std::string& cueSheetName, uint64_t encryptKey) {
    if (auto sheet = CueSheets::Find(cueSheetName))
        return sheet;
    // Names come from tables.
    std::string path = Config::Instance().SoundFilePath + '/' + cueSheetName + ".acb";
    auto downloaded = PathInside(Folders::PersistentData(), path);
    auto file = std::filesystem::exists(downloaded) ? downloaded : PathInside(Folders::BuiltInAssets(), path);
    return CueSheets::Add(cueSheetName, file, encryptKey);
}

} // namespace Zarodor::Sound
