/*
 * Tests what a player database keeps when its file is copied: the server's id and a newly made
 * account. Each test copies players.db, then opens the copy as a store of its own and compares it
 * with the first.
 */
#include "localserver/store/PlayerStore.h"

#include "engine/app/Application.h"
#include "engine/storage/Folders.h"

#include <gtest/gtest.h>

using namespace LocalServer;

namespace {

class PlayerStoreTest : public testing::Test {
  protected:
    std::string AddPlayer() const {
        PlayerStore store(file);
        return store.Transact([&] { return store.MakeLoginToken(store.Add()); });
    }

    Application application{{.headless = true}};
    const std::filesystem::path file = Folders::Home() / "players.db", copy = Folders::Home() / "copy.db";
};

TEST_F(PlayerStoreTest, ABackupFromBeforeServersHadAnIdBecomesTheSameServer) {
    AddPlayer();
    {
        // Takes the file back to version 2 by removing the server table and lowering the number,
        // so the next PlayerStore has to migrate it again.
        Database older(file, {"", "", ""});
        older.Run("DROP TABLE server");
        older.Run("PRAGMA user_version = 2");
    }
    std::filesystem::copy(file, copy);
    // The copy was made before the id existed, so both files work it out separately. A random id
    // would differ between them.
    const std::string id = PlayerStore(file).ServerId();
    EXPECT_EQ(id.size(), 32);
    EXPECT_EQ(PlayerStore(copy).ServerId(), id);
}

TEST_F(PlayerStoreTest, ANewAccountSurvivesAPowerFailure) {
    PlayerStore store(file);
    const std::string token = store.Transact([&] { return store.MakeLoginToken(store.Add()); });
    // The store is still open here, so the copy shows what the main file holds at this moment.
    std::filesystem::copy(file, copy); // without the journal beside it, which is on no disk yet
    EXPECT_TRUE(PlayerStore(copy).FindByLoginToken(token));
    EXPECT_EQ(PlayerStore(copy).ServerId(), store.ServerId());
}

} // namespace
