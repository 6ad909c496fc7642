/*
 * Maps each standard folder to its path on this device, with the streaming assets as a subfolder
 * of the built-in ones.
 */
#include "framework/ApplicationPathType.h"

#include "engine/core/Error.h"
#include "engine/storage/Folders.h"

namespace Zarodor::Extensions {

std::string ToPath(ApplicationPathType type) {
    switch (type) {
    case ApplicationPathType::PersistentData:
        return Folders::PersistentData();
    case ApplicationPathType::StreamingAssets:
        return Folders::BuiltInAssets() / "Streaming";
    case ApplicationPathType::Data:
        return Folders::BuiltInAssets();
    case ApplicationPathType::TemporaryCache:
        return Folders::TemporaryCache();
    case ApplicationPathType::ConsoleLog:
        return Folders::ConsoleLog();
    }
    // Every enumerator returns above, so only a number cast to the enum gets here.
    throw Error("type is invalid");
}

} // namespace Zarodor::Extensions
