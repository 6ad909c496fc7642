#pragma once
#include "framework/adv/script/ADVCommandBase.h"

#include <string>

namespace Zarodor::ADV {

enum class TextEncoding { Utf8, Utf8WithBom, Utf16 };

/// Turns parsed commands into text of another format, one scene at a time.
class IADVExportDataConverter {
  public:
    virtual ~IADVExportDataConverter() = default;

    virtual TextEncoding ExportEncoding() const = 0;
    /// Without the dot.
    virtual std::string FileExt() const = 0;
    /// Begins a scene.
    virtual void Initialize() = 0;
    virtual void ReadCommand(ADVCommandBase& command) = 0;
    /// The output for the commands read since `Initialize`, in UTF-8.
    virtual std::string GetExportData() = 0;
};

} // namespace Zarodor::ADV
