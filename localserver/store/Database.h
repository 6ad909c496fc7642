#pragma once
#include "engine/core/Error.h"
#include "localserver/Namespace.h"

#include <filesystem>
#include <map>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

namespace LocalServer {

/// Another process has the file open.
class DatabaseInUse : public Error {
    using Error::Error;
};

/// An SQLite file that this process has open exclusively. Commits survive a crash of the process. Not thread-safe.
class Database {
  public:
    /// SQL text, which must be a literal. Values are bound to its question marks.
    struct Sql {
        consteval Sql(const char* text) : text(text) {}
        const char* text;
    };

    /// One run of a statement: `while (rows.Next()) use(rows.Integer(0));`. Only one run of a statement at a time.
    class Rows {
      public:
        explicit Rows(sqlite3_stmt* statement) : _statement(statement) {}
        Rows(const Rows&) = delete;
        Rows& operator=(const Rows&) = delete;
        ~Rows();

        bool Next();
        int64_t Integer(int column) const;
        std::string Bytes(int column) const;

      private:
        sqlite3_stmt* _statement;
    };

    /// Throws `DatabaseInUse` when another process was first.
    /// Each element of `versions` migrates the file to the next version. Never change one that was released.
    Database(const std::filesystem::path& file, std::initializer_list<Sql> versions);
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;
    ~Database();

    /// Runs a query. Values are integers and bytes.
    template <class... Values> Rows Select(Sql sql, const Values&... values) {
        sqlite3_stmt* statement = Prepare(sql);
        int place = 0;
        (Bind(statement, ++place, values), ...);
        return Rows(statement);
    }
    /// Runs a statement that returns no rows.
    template <class... Values> void Run(Sql sql, const Values&... values) { Select(sql, values...).Next(); }

    /// Runs `work` in a transaction, which is rolled back if it throws.
    template <class F> auto Transact(F work) {
        Transaction transaction(*this);
        auto result = work();
        transaction.Commit();
        return result;
    }

    /// Lets the present transaction wait for the disk when it commits. A power failure may undo others.
    void KeepOnDisk() { _isKeptOnDisk = true; }

  private:
    class Transaction {
      public:
        explicit Transaction(Database& database) : _database(database) { database.Run("BEGIN IMMEDIATE"); }
        ~Transaction();
        void Commit();

      private:
        Database& _database;
        bool _isOpen = true;
    };

    void Update(std::initializer_list<Sql> versions);
    void Close();

    sqlite3_stmt* Prepare(Sql sql);
    static void Bind(sqlite3_stmt* statement, int place, int64_t value);
    static void Bind(sqlite3_stmt* statement, int place, std::string_view bytes);

    sqlite3* _file = nullptr;
    bool _isKeptOnDisk = false;
    std::map<const char*, sqlite3_stmt*> _statements; ///< by their texts, prepared once
};

} // namespace LocalServer
