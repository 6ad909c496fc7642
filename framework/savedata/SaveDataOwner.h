#pragma once
#include "engine/core/ComponentClass.h"
#include "framework/Namespace.h"

#include <set>

namespace Zarodor::SaveData {

/// Whose saved records are in use: an account belongs to one server, so each server has its own records on a device.
///
/// The preferences hold the records in use under their usual keys, and those of any other owner under "OWNER:KEY". The
/// preference "save data owner" names the present one. It is empty for records whose server is not known yet.
///
/// Changes are written with the next save.
class SaveDataOwner {
  public:
    /// Sets which records belong to the device, and are in use for every owner.
    template <class... Records> static void SetCommon() { SetCommon({std::string(ShortTypeName<Records>())...}); }

    static std::string Current();
    /// Whether this is the present owner, or has records that were put aside.
    static bool IsKnown(const std::string& owner);
    /// Puts the records in use aside, and takes up those of another owner, who may have none yet.
    static void Change(const std::string& owner);
    /// Gives the records in use to a new owner.
    static void Rename(const std::string& owner);
    /// The same, but the former owner keeps a copy.
    static void Copy(const std::string& owner);
    /// Deletes the records in use. Those that are common go with the last owner's.
    static void DeleteRecords();

  private:
    static void SetCommon(std::set<std::string> names);
};

} // namespace Zarodor::SaveData
