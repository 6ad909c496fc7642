#pragma once
#include "framework/assetmanagement/MasterClass.h"
#include "tools/pack/TextTable.h"

namespace Packing {

using Zarodor::AssetManagement::MasterClass;

/// A table of the game, read from its text file.
class MasterFile {
  public:
    /// Its first columns are the key of a row. Two rows with one key are a problem.
    MasterFile(const std::filesystem::path& file, const MasterClass& type, DateTime today, Problems& problems);

    const std::vector<TextRow>& Rows() const { return _rows; }
    Fields FieldsOf(const TextRow& row) const { return _type.row->fields(row.record.get()); }

    /// The file as players download it.
    std::string Pack() const;

  private:
    const MasterClass& _type;
    std::vector<TextRow> _rows;
    std::vector<std::string> _keys; ///< of the rows, as MessagePack
};

} // namespace Packing
