/*
 * Tests the database wrapper on a real file: transactions, migrations, and its behaviour towards
 * other processes. The list of SQL texts given to Database is a series of migrations, and its
 * length is the version of the file. Two tests fork a child process, one to die within a
 * transaction and one to compete for the open file.
 */
#include "localserver/store/Database.h"

#include "engine/app/Application.h"
#include "engine/storage/Folders.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace LocalServer;

namespace {

class DatabaseTest : public testing::Test {
  protected:
    static constexpr Database::Sql First = "CREATE TABLE cats(id INTEGER PRIMARY KEY, name)";
    // Holds two statements, so a migration has to run its text to the end and not stop at the
    // first semicolon.
    static constexpr Database::Sql Second = "ALTER TABLE cats ADD COLUMN age DEFAULT 1; CREATE TABLE dogs(id)";

    // Puts a space after each name, so two cats give "Mia Tom ".
    static std::string Names(Database& database) {
        std::string names;
        for (auto rows = database.Select("SELECT name FROM cats ORDER BY id"); rows.Next();)
            names += rows.Bytes(0) + ' ';
        return names;
    }
    static void Add(Database& database, std::string_view name) {
        database.Run("INSERT INTO cats(name) VALUES(?)", name);
    }

    Application application{{.headless = true}};
    std::filesystem::path file = Folders::Home() / "test.db";
};

TEST_F(DatabaseTest, AnErrorRollsBackTheWholeTransaction) {
    Database database(file, {First});
    // The name is bound as a parameter, so the SQL in it stays plain text.
    Add(database, "Mia'); DROP TABLE cats; --");
    EXPECT_THROW(database.Transact([&] {
        Add(database, "Tom");
        throw Error("no more cats");
        // Never reached, but it gives the function a result type.
        return 0;
    }),
                 Error);
    EXPECT_EQ(Names(database), "Mia'); DROP TABLE cats; -- ");
}

TEST_F(DatabaseTest, AFileIsMigratedToTheCurrentVersionAndNeverBack) {
    {
        Database database(file, {First});
        Add(database, "Mia");
    }
    {
        // Runs just the second entry: the first would fail, because the table cats exists already.
        Database database(file, {First, Second});
        auto rows = database.Select("SELECT name, age FROM cats");
        ASSERT_TRUE(rows.Next());
        EXPECT_EQ(rows.Integer(1), 1);
    }
    // The file has version 2 and this list knows one, so it is refused rather than opened with an
    // unknown layout.
    EXPECT_THROW(Database(file, {First}), Error);
}

TEST_F(DatabaseTest, WhatWasCommittedSurvivesAKilledProcess) {
    const pid_t child = fork();
    if (child == 0) {
        Database database(file, {First});
        Add(database, "Mia");
        database.Transact([&] {
            Add(database, "Tom");
            // No destructor or rollback runs after SIGKILL, so the next process to open the file
            // has to discard "Tom".
            kill(getpid(), SIGKILL);
            return 0;
        });
    }
    int status = 0;
    waitpid(child, &status, 0);
    // Shows that the child came as far as the kill and did not end earlier for another reason.
    EXPECT_EQ(WTERMSIG(status), SIGKILL);
    Database database(file, {First});
    EXPECT_EQ(Names(database), "Mia ");
}

TEST_F(DatabaseTest, OneProcessAtATime) {
    Database database(file, {First});
    const pid_t child = fork();
    if (child == 0) {
        try {
            Database(file, {First});
            _exit(0);
        } catch (const Error&) {
            // _exit skips the cleanup that the child inherited from the test program. The code 1
            // tells the parent that the file was refused.
            _exit(1);
        }
    }
    int status = 0;
    waitpid(child, &status, 0);
    EXPECT_EQ(WEXITSTATUS(status), 1);
}

} // namespace
