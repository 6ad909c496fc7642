/*
 * Turns a text file of rows into records, using the type's field table to place each value. The
 * text is first split into logical lines. The first of them gives the columns and fills a common
 * record with defaults, and each later one becomes a copy of that record with its own values on
 * top. Errors in single lines or values go to the problem list with file and line, and reading
 * goes on. Dates pass through a reader that also knows dates relative to the cycle start.
 */
#include "tools/pack/TextTable.h"

#include "engine/scene/ValueReader.h"
#include "engine/storage/Files.h"
#include "shared/DateTimeExtensions.h"

#include <charconv>

namespace Packing {
namespace {

/// Reads "3d", "1d12h" and "30m".
std::optional<TimeSpan> ParseDistance(std::string_view text) {
    TimeSpan distance;
    do {
        int count = 0;
        auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), count);
        text.remove_prefix(size_t(end - text.data()));
        // A number without a unit, an empty text and a number too large for an int all end here.
        // The sign is checked because from_chars accepts "-3".
        if (error != std::errc() || text.empty() || count < 0)
            return std::nullopt;
        if (text.front() == 'd')
            distance += TimeSpan::FromDays(count);
        else if (text.front() == 'h')
            distance += TimeSpan::FromHours(count);
        else if (text.front() == 'm')
            distance += TimeSpan::FromMinutes(count);
        else
            return std::nullopt;
        text.remove_prefix(1);
    } while (!text.empty());
    return distance;
}

/// Reads "cycle", "cycle-1d12h", "04-12" and "04-12+7d" besides plain dates.
class RowValueReader final : public ValueReader {
  public:
    explicit RowValueReader(DateTime cycleStart) : _cycleStart(cycleStart) {}

  private:
    std::optional<DateTime> FindDate(const std::string& text) override {
        constexpr std::string_view Cycle = "cycle";
        if (const auto date = DateTime::Parse(text))
            return date;
        const bool isInCycle = text.starts_with(Cycle);
        // After "cycle" the sign must follow at once. Otherwise only '+' is searched for, because
        // '-' is already part of "04-12". Without a sign the position is the end of the text, and
        // the origin alone is the result.
        const size_t sign = isInCycle ? Cycle.size() : std::min(text.find('+'), text.size());
        const auto origin = isInCycle ? _cycleStart : Shared::ParseYearlyDate(text.substr(0, sign), _cycleStart);
        if (!origin || sign == text.size())
            return origin;
        const auto distance = ParseDistance(std::string_view(text).substr(sign + 1));
        // Rejects texts such as "cyclex3d", where something other than a sign follows the word.
        // "cycle-1d12h" gives 36 hours before the cycle start.
        if (!distance || (text[sign] != '+' && text[sign] != '-'))
            return std::nullopt;
        return text[sign] == '+' ? *origin + *distance : *origin - *distance;
    }

    DateTime _cycleStart;
};

// Only a dash in the form of a word leaves a column out. A dash in another form is an ordinary
// value.
bool IsLeftOut(const TextValue& value) { return value.form == TextValue::Form::Word && value.text == "-"; }

/// Goes through one file.
class FileReader {
  public:
    FileReader(const std::filesystem::path& file, const RecordType& type, DateTime cycleStart, Problems& problems)
        : _file(file.lexically_normal()), _type(type), _reader(cycleStart), _problems(problems) {}

    std::vector<TextRow> Read(const std::function<std::shared_ptr<void>()>& make) {
        SplitLines(ReadFile(_file));
        if (_lines.empty())
            return {};
        // Holds the defaults from the header. It must be complete before the first row, since each
        // row starts as a copy of its record and notes.
        TextRow common{.record = make()};
        ReadHeader(common);
        std::vector<TextRow> rows;
        for (size_t i = 1; i < _lines.size(); ++i) {
            TextRow& row = rows.emplace_back(_lines[i].front().value.line, make(), common.notes);
            _type.copy(row.record.get(), common.record.get());
            ReadRow(_lines[i], row);
        }
        return rows;
    }

  private:
    using Values = std::vector<TextEntry>;

    /// An indented line continues the previous one.
    void SplitLines(std::string_view text) {
        for (int number = 1; !text.empty(); ++number) {
            std::string_view line = text.substr(0, text.find('\n'));
            text.remove_prefix(std::min(line.size() + 1, text.size()));
            if (line.ends_with('\r'))
                line.remove_suffix(1);
            try {
                Values values = ParseTextValues(line, number);
                if (values.empty())
                    continue;
                // Only a space counts as indentation. The first line with values opens an entry
                // even when indented, so that back() below has something to return.
                if (!line.starts_with(' ') || _lines.empty())
                    _lines.emplace_back();
                std::ranges::move(values, std::back_inserter(_lines.back()));
            } catch (const Error& error) {
                // Only this line is dropped, so one run can report problems in several lines.
                _problems.Add(_file, number, error.what());
            }
        }
    }

    /// Reads the names of the columns. A name with a value sets the column's default.
    void ReadHeader(TextRow& common) {
        const FieldTable& table = _type.fields(common.record.get()).table;
        for (const TextEntry& entry : _lines.front()) {
            // A name with a value takes no place among the columns, so the values in the rows
            // don't count it.
            if (!entry.name.empty())
                SetColumn(common, entry.name, entry.value);
            else if (IsNote(entry.value.text) || table.Find(entry.value.text))
                _columns.push_back(entry.value.text);
            else {
                _problems.Add(_file, entry.value.line, "there is no column " + entry.value.ToText());
                // Keeps the place of the unknown column, so that the values after it still meet
                // their own columns. ReadRow skips the values under it.
                _columns.push_back("-");
            }
        }
    }

    void ReadRow(const Values& values, TextRow& row) {
        // Counts only values without a name. With the header "Id Name Price=5", the row "7 -
        // Price=9" sets Id to 7, keeps the default of Name and sets Price to 9. Columns without a
        // value at the end of a row keep their defaults too.
        size_t next = 0;
        for (const TextEntry& entry : values) {
            if (!entry.name.empty())
                SetColumn(row, entry.name, entry.value);
            else if (next == _columns.size()) {
                _problems.Add(_file, entry.value.line, entry.value.ToText() + " stands behind the last column");
                // Gives up the rest of the row, named values included, but keeps what has been set
                // so far.
                return;
            } else if (const std::string& column = _columns[next++]; column != "-" && !IsLeftOut(entry.value))
                SetColumn(row, column, entry.value);
        }
    }

    void SetColumn(TextRow& row, const std::string& column, const TextValue& value) {
        try {
            if (IsNote(column)) {
                // Notes are stored as plain text without a look at the field table, so a row can
                // name one that the header lacks.
                row.notes[column] = value.text;
                return;
            }
            const Fields fields = _type.fields(row.record.get());
            const Field* field = fields.table.Find(column);
            if (!field)
                throw Error("there is no such column");
            _reader.Read(value, *field->type, fields.MutableValue(*field));
        } catch (const Error& error) {
            // Catches errors for each value separately, so the other columns of the row are still
            // read.
            _problems.Add(_file, value.line, column + ": " + error.what());
        }
    }

    std::string _file;
    const RecordType& _type;
    RowValueReader _reader;
    Problems& _problems;
    std::vector<Values> _lines;
    std::vector<std::string> _columns;
};

} // namespace

std::set<std::string> FilesBelow(const std::filesystem::path& folder) {
    // The directory iterator has no fixed order, so the set is what sorts the paths.
    std::set<std::string> files;
    if (exists(folder))
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.is_regular_file())
                files.insert(entry.path().lexically_relative(folder));
    return files;
}

std::vector<TextRow> TextTable::Read(const std::filesystem::path& file, Problems& problems) const {
    // A new reader for each call keeps the columns and lines of one file out of the next.
    return FileReader(file, _type, _cycleStart, problems).Read(_make);
}

} // namespace Packing
