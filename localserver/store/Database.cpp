/*
 * Runs SQL on one SQLite connection and turns its error codes into exceptions through `Fail`. The
 * constructor opens the file, then migrates its tables in one transaction. `Select` gets a
 * compiled statement from `Prepare`, binds the values and hands it to `Rows`, whose destructor
 * readies the statement for its next run. A `Transaction` rolls back unless its `Commit`
 * succeeded.
 */
#include "localserver/store/Database.h"

#include "engine/storage/Files.h"

#include <sqlite3.h>

namespace LocalServer {
namespace {

[[noreturn]] void Fail(sqlite3* file) {
    const char* path = sqlite3_db_filename(file, nullptr);
    const std::string text = std::string(path ? path : "the database") + ": " + sqlite3_errmsg(file);
    if (sqlite3_errcode(file) == SQLITE_BUSY)
        throw DatabaseInUse(text);
    throw Error(text);
}

void Execute(sqlite3* file, const char* text) {
    if (sqlite3_exec(file, text, nullptr, nullptr, nullptr) != SQLITE_OK)
        Fail(file);
}

} // namespace

Database::Database(const std::filesystem::path& file, std::initializer_list<Sql> versions) {
    try {
        MoveFolderAside(file);
        if (sqlite3_open(file.c_str(), &_file) != SQLITE_OK)
            Fail(_file);
        // Commits do not wait for the disk, so a power failure may lose the latest ones: see `KeepOnDisk`.
        Execute(_file, "PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
        Update(versions);
    } catch (...) {
        // The destructor does not run for an object whose constructor throws.
        Close();
        throw;
    }
}

void Database::Update(std::initializer_list<Sql> versions) {
    Transaction transaction(*this);
    size_t version = 0;
    if (Rows rows = Select("PRAGMA user_version"); rows.Next()) // an open query would keep a table from being dropped
        version = size_t(rows.Integer(0));
    if (version > versions.size())
        throw Error(std::string(sqlite3_db_filename(_file, nullptr)) + " was written by a newer program");
    // A new file has version 0 and runs them all; a file at version 1 of 3 starts with the second.
    // A prepared statement would cover only the first of the several in a text, hence `Execute`.
    for (const Sql* next = versions.begin() + version; next != versions.end(); ++next)
        Execute(_file, next->text);
    // In the same transaction, so that the tables and their version change together or not at all.
    Execute(_file, ("PRAGMA user_version = " + std::to_string(versions.size())).c_str());
    transaction.Commit();
}

Database::~Database() { Close(); }

void Database::Close() {
    // SQLite refuses to close a connection that still has statements.
    for (auto& [text, statement] : _statements)
        sqlite3_finalize(statement);
    sqlite3_close(_file);
}

sqlite3_stmt* Database::Prepare(Sql sql) {
    // The key is the literal's address, not its characters. A failed compilation leaves a null
    // entry, so the next call tries again.
    sqlite3_stmt*& statement = _statements[sql.text];
    if (!statement && sqlite3_prepare_v3(_file, sql.text, -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr))
        Fail(_file);
    return statement;
}

void Database::Bind(sqlite3_stmt* statement, int place, int64_t value) {
    if (sqlite3_bind_int64(statement, place, value))
        Fail(sqlite3_db_handle(statement));
}

void Database::Bind(sqlite3_stmt* statement, int place, std::string_view bytes) {
    // SQLite copies the bytes, since a temporary such as the hash in `PlayerStore::FindAnswer` is
    // gone before `Next` runs.
    if (sqlite3_bind_blob64(statement, place, bytes.data(), bytes.size(), SQLITE_TRANSIENT))
        Fail(sqlite3_db_handle(statement));
}

// ---- rows

bool Database::Rows::Next() {
    const int result = sqlite3_step(_statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE)
        Fail(sqlite3_db_handle(_statement));
    return result == SQLITE_ROW;
}

int64_t Database::Rows::Integer(int column) const { return sqlite3_column_int64(_statement, column); }

std::string Database::Rows::Bytes(int column) const {
    const void* bytes = sqlite3_column_blob(_statement, column); // before the size
    return {static_cast<const char*>(bytes), size_t(sqlite3_column_bytes(_statement, column))};
}

Database::Rows::~Rows() {
    sqlite3_reset(_statement);
    sqlite3_clear_bindings(_statement);
}

// ---- transactions

void Database::Transaction::Commit() {
    _database.Run("COMMIT");
    _isOpen = false;
    // The checkpoint syncs the log, which a commit alone does not. Clearing the flag keeps later
    // commits fast.
    if (std::exchange(_database._isKeptOnDisk, false)) // if it fails, the commit is still valid
        sqlite3_wal_checkpoint_v2(_database._file, nullptr, SQLITE_CHECKPOINT_PASSIVE, nullptr, nullptr);
}

Database::Transaction::~Transaction() {
    // Not `Run`, whose exception would end the process when thrown from a destructor.
    if (_isOpen)
        sqlite3_exec(_database._file, "ROLLBACK", nullptr, nullptr, nullptr);
}

} // namespace LocalServer
