#pragma once
#include "framework/adv/script/IADVExportDataConverter.h"

#include <filesystem>
#include <memory>
#include <string>

namespace Zarodor::ADV {

/// Writes a script in another format, for review or translation outside the game.
struct ADVDataExporter {
    /// Writes `exportRootDir/resourceName.FileExt`. Included files are not read.
    static Task<> ExportAsync(std::string resourceName, std::filesystem::path exportRootDir,
                              Ptr<ADVFunctionProvider> provider, std::shared_ptr<IADVExportDataConverter> converter);
};

} // namespace Zarodor::ADV
