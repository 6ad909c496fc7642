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

/// An SQLite file that this process alone has open. What was committed survives the end of the process, however it
/// ends. For one thread at a time.
class Database {
  public:
    /// A statement as it stands in the program: nothing else compiles. Values are bound to its question marks.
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

    /// Raises `DatabaseInUse` when another process was first.
    /// Each element of `versions` leads the file from its version to the next, and stays as it is once it was released.
    Database(const std::filesystem::path& file, std::initializer_list<Sql> versions);
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;
    ~Database();

    /// A statement that gives rows. Values are integers and bytes.
    template <class... Values> Rows Select(Sql sql, const Values&... values) {
        sqlite3_stmt* statement = Prepare(sql);
        int place = 0;
        (Bind(statement, ++place, values), ...);
        return Rows(statement);
    }
    /// Any other statement.
    template <class... Values> void Run(Sql sql, const Values&... values) { Select(sql, values...).Next(); }

    /// All that `work` does, or nothing of it when it raises an error.
    template <class F> auto Transact(F work) {
        Transaction transaction(*this);
        auto result = work();
        transaction.Commit();
        return result;
    }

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
    std::map<const char*, sqlite3_stmt*> _statements; ///< by their texts, prepared once
};

} // namespace LocalServer
