/*
 * Gives each test its own view of the shared packed content. Downloads are linked into the test's
 * home, and tables are read through a symbolic link that turns into a private folder at the first
 * change. To change a table, its rows are unpacked into a map of encoded keys and rows, JSON
 * objects are merged in, and the whole table is encrypted and written again. The loader's cache is
 * cleared after each switch or write, or old rows would stay visible.
 */
#include "tests/support/SampleContent.h"

#include "client/Namespace.h"
#include "engine/core/Text.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/Compression.h"
#include "engine/wire/Json.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/LocalResourceList.h"
#include "framework/assetmanagement/MasterClass.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "framework/assetmanagement/ResourceList.h"
#include "tests/framework/AssetEncryption.h"
#include "tests/support/InstallDownloads.h"

namespace Zav {
namespace {

namespace fs = std::filesystem;
using namespace Zarodor::AssetManagement;

/// A table as its file holds it: packed rows by their packed keys.
using PackedRows = OrderedMap<std::string, std::string>;

fs::path Files() { return SampleContent::Folder() / "files"; }

/// A link to the packed tables, until the test changes one.
fs::path TablesFolder() { return Folders::Home() / "tables"; }

// Swaps the symbolic link for a real folder of hard links; removing the link leaves its target
// alone. The files still share their bytes with the pack, so a table must be replaced by a new
// file and never written in place. A second call finds a real folder and does nothing.
void MakeTablesWritable() {
    if (!is_symlink(TablesFolder()))
        return;
    remove(TablesFolder());
    fs::copy(Files() / "Master", TablesFolder(), fs::copy_options::recursive | fs::copy_options::create_hard_links);
}

// Cuts the table into encoded keys and rows without decoding them, so untouched rows are written
// back byte for byte. A table that cannot be loaded counts as empty.
PackedRows ReadRows(std::string_view table) {
    PackedRows rows;
    const auto bytes = MasterLoader::LoadBytes(table);
    if (!bytes)
        return rows;
    const std::string message = DecompressMessage(*bytes);
    MessagePackReader reader(message);
    auto next = [&] {
        const size_t start = reader.Offset();
        reader.Skip();
        return message.substr(start, reader.Offset() - start);
    };
    for (uint32_t count = reader.ReadMap(); count > 0; --count) {
        // The key needs its own statement: in rows[next()] = next() the right side runs first and
        // would take the key for the row.
        const std::string key = next();
        rows[key] = next();
    }
    return rows;
}

// Encodes the key as the table's file does, or a merge would add a second row instead of finding
// the first. A single key is written bare, as 7, and a compound one as an array, as [7, 3]. The
// key fields must be the first fields of the row, in key order.
std::string PackKey(const MasterClass& type, const Fields& row) {
    MessagePackWriter message;
    if (type.key.size() > 1)
        message.WriteArray(type.key.size());
    for (size_t i = 0; i < type.key.size(); ++i)
        WriteMessagePack(message, *row.table.fields[i].type, row.Value(row.table.fields[i]));
    return message.Take();
}

/// Reads one JSON object over the row that has its key, or over a new row.
void MergeRow(const MasterClass& type, std::string_view json, PackedRows& rows) {
    auto row = type.make();
    ReadJson(json, *type.row, row.get());
    // The first reading of the JSON only serves to learn the key. A new key gets an empty string
    // here, which no packed row can be, so empty means that there is nothing to merge with.
    std::string& packed = rows[PackKey(type, type.row->fields(row.get()))];
    if (!packed.empty()) {
        row = type.make();
        ReadMessagePack(packed, *type.row, row.get());
        // Read again over the stored row, so that fields the JSON does not name keep their stored
        // values.
        ReadJson(json, *type.row, row.get());
    }
    MessagePackWriter message;
    WriteMessagePack(message, *type.row, row.get());
    packed = message.Take();
}

/// The outermost objects of a JSON text.
std::vector<std::string_view> SplitObjects(std::string_view json) {
    // Tracks the nesting depth: {"a":{"b":1}} {"c":2} gives two objects, as the inner braces only
    // move the depth between 1 and 2. Whatever stands between objects is ignored, and an empty
    // text gives none.
    std::vector<std::string_view> objects;
    size_t start = 0;
    int depth = 0;
    bool isInText = false;
    for (size_t i = 0; i < json.size(); ++i) {
        // Skips the escaped character, so that \" does not end a string.
        if (json[i] == '\\')
            ++i;
        else if (json[i] == '"')
            isInText = !isInText;
        else if (!isInText && json[i] == '{' && depth++ == 0)
            start = i;
        else if (!isInText && json[i] == '}' && --depth == 0)
            objects.push_back(json.substr(start, i + 1 - start));
    }
    if (depth != 0)
        throw Error("unbalanced braces in " + std::string(json));
    return objects;
}

} // namespace

fs::path SampleContent::Folder() { return Folders::BuiltInAssets().parent_path() / "build/content"; }

const ResourceList& SampleContent::ServerFiles() {
    // Read once per process. If it throws, the list stays unset and the next call tries again.
    static const ResourceList list = [] {
        const auto file = Files() / ToEncryptedPath(ResourceListPath());
        if (!exists(file))
            throw Error("the sample content is not packed: build the test program with tools/build");
        return ReadResourceList(file);
    }();
    return list;
}

void SampleContent::InstallDownloads() { Zav::InstallDownloads(ServerFiles(), Files(), Folders::PersistentData()); }

void SampleContent::UseTables() {
    if (!exists(TablesFolder()))
        create_directory_symlink(Files() / "Master", TablesFolder());
    // The loader takes a folder relative to the persistent data. The path is worked out from the
    // names alone, so the symbolic link is not followed into the pack.
    MasterLoader::SetDirectoryName(TablesFolder().lexically_relative(Folders::PersistentData()).string() + '/');
    MasterLoader::ClearCacheAll();
}

void SampleContent::WriteRows(std::string_view table, std::string_view jsonRows, bool replaceAll) {
    const auto type = MasterClass::All().find(table);
    if (type == MasterClass::All().end())
        throw Error("there is no table " + std::string(table));
    // With replaceAll and no objects this leaves a table without rows.
    PackedRows rows = replaceAll ? PackedRows() : ReadRows(table);
    for (std::string_view json : SplitObjects(jsonRows))
        MergeRow(type->second, json, rows);

    MessagePackWriter message;
    message.WriteMap(rows.size());
    for (const auto& [key, row] : rows) {
        // Keys and rows are already MessagePack, so they are copied in as they are.
        message.WriteEncoded(key);
        message.WriteEncoded(row);
    }
    MakeTablesWritable();
    WriteFileSafely(TablesFolder() / (std::string(table) + ".msgpack.enc"), EncryptAsset(message.Message()),
                    AtomicFile::Flush::Later);
    MasterLoader::ClearCacheAll();
}

} // namespace Zav
