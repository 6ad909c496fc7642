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
    /// `make` makes records of the type. "now" in a date is the beginning of `today`.
    TextTable(const RecordType& type, std::function<std::shared_ptr<void>()> make, DateTime today)
        : _type(type), _make(std::move(make)), _today(today) {}

    template <class T> static TextTable Of(DateTime today) {
        return {Cast<RecordType>(TypeOf<T>()), [] { return std::make_shared<T>(); }, today};
    }

    std::vector<TextRow> Read(const std::filesystem::path& file, Problems& problems) const;

    /// Rows of a class that is known at compile time, with their lines.
    template <class T>
    static std::vector<std::pair<int, T>> ReadAll(const std::filesystem::path& file, DateTime today,
                                                  Problems& problems) {
        std::vector<std::pair<int, T>> all;
        for (const TextRow& row : Of<T>(today).Read(file, problems))
            all.emplace_back(row.line, *static_cast<const T*>(row.record.get()));
        return all;
    }

  private:
    const RecordType& _type;
    std::function<std::shared_ptr<void>()> _make;
    DateTime _today;
};

} // namespace Packing
