#pragma once
#include "engine/core/Fields.h"
#include "tools/pack/Problems.h"

#include <filesystem>
#include <functional>

namespace Packing {

/// Whether a column is a note for the packer, which is not published. Its name begins with a lower-case letter.
inline bool IsNote(std::string_view column) { return !column.empty() && column[0] >= 'a' && column[0] <= 'z'; }

using Notes = std::map<std::string, std::string, std::less<>>;

/// The paths of all files below a folder, relative to it and sorted. Empty when the folder does not exist.
std::set<std::string> FilesBelow(const std::filesystem::path& folder);

/// A row of a text file, read into a record.
struct TextRow {
    int line = 0;
    std::shared_ptr<void> record;
    Notes notes; ///< see `IsNote`
};

/// Reads files of rows; content/README.md describes the format.
class TextTable {
  public:
    /// `make` makes records of the type. "cycle" in a date is `cycleStart`.
    TextTable(const RecordType& type, std::function<std::shared_ptr<void>()> make, DateTime cycleStart)
        : _type(type), _make(std::move(make)), _cycleStart(cycleStart) {}

    template <class T> static TextTable Of(DateTime cycleStart) {
        return {Cast<RecordType>(TypeOf<T>()), [] { return std::make_shared<T>(); }, cycleStart};
    }

    std::vector<TextRow> Read(const std::filesystem::path& file, Problems& problems) const;

    /// Rows of a class that is known at compile time, with their lines.
    template <class T>
    static std::vector<std::pair<int, T>> ReadAll(const std::filesystem::path& file, DateTime cycleStart,
                                                  Problems& problems) {
        std::vector<std::pair<int, T>> all;
        for (const TextRow& row : Of<T>(cycleStart).Read(file, problems))
            all.emplace_back(row.line, *static_cast<const T*>(row.record.get()));
        return all;
    }

  private:
    const RecordType& _type;
    std::function<std::shared_ptr<void>()> _make;
    DateTime _cycleStart;
};

} // namespace Packing
