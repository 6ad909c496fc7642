#pragma once
#include "framework/assetmanagement/MasterClass.h"
#include "tools/pack/TextTable.h"

namespace Packing {

using Zarodor::AssetManagement::MasterClass;

/// A table of the game, read from one or more text files.
class MasterFile {
  public:
    explicit MasterFile(const MasterClass& type) : _type(type) {}

    /// Appends the rows of a file. The first columns are the key; two rows with one key are a problem.
    void Read(const std::filesystem::path& file, DateTime cycleStart, Problems& problems);

    const std::vector<TextRow>& Rows() const { return _rows; }
    Fields FieldsOf(const TextRow& row) const { return _type.row->fields(row.record.get()); }

    /// The file as players download it.
    std::string Pack() const;

  private:
    const MasterClass& _type;
    std::vector<TextRow> _rows;
    std::vector<std::string> _keys;                                        ///< of the rows, as MessagePack
    std::map<std::string, std::pair<std::filesystem::path, int>> _origins; ///< file and line of each key
};

} // namespace Packing
