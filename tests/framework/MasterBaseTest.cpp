/*
 * Exercises lookup tables that are read from enciphered, compressed MessagePack files and queried
 * through static calls on their row types. A test writes a table's file, and the first query loads
 * it; the outcome, even that of a missing file, is kept until MasterLoader::ClearCacheAll. Writing
 * a file again therefore changes nothing for a table that is already loaded. The loader's folder,
 * cache and plain switch are static, so the fixture sets or resets them around each test.
 */
#include "engine/app/Application.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "framework/assetmanagement/MasterTable.h"
#include "tests/framework/AssetEncryption.h"

#include <gmock/gmock.h>
#include <thread>

using namespace engine;
using namespace Zarodor::AssetManagement;
using testing::ElementsAre;

namespace {

ENUM(Rarity, Normal = 1, Rare)

struct CardMaster : MasterBase<int, CardMaster> {
    int Id = 0;
    std::string Name;
    // The member hides the enum's name inside the struct, so its default has to reach the enum
    // through `::`.
    Rarity Rarity = ::Rarity::Normal;
    FIELDS(Id, Name, Rarity)
};

// The number and the rarity stand only in the table's key; the row itself holds just the level.
struct GrowthMaster : MasterBase<std::tuple<int, Rarity>, GrowthMaster> {
    int Level = 0;
    FIELDS(Level)
};

struct SeasonMaster : MasterBase<std::tuple<int, DateTime, DateTime>, SeasonMaster> {
    std::string Name;
    FIELDS(Name)
};

} // namespace

MASTER(CardMaster)
MASTER(GrowthMaster)
MASTER(SeasonMaster)

namespace {

class MasterBaseTest : public testing::Test {
  protected:
    // The cache is static and outlives a fixture, so without clearing it a test could see the rows
    // of the one before.
    MasterBaseTest() {
        MasterLoader::SetDirectoryName("Master/");
        MasterLoader::ClearCacheAll();
    }
    // One test switches to plain files, which would otherwise stay in force for the tests after
    // it.
    ~MasterBaseTest() override { MasterLoader::SetUsePlain(false); }

    static std::filesystem::path FileOf(const std::string& name) {
        return Folders::PersistentData() / "Master" / (name + ".msgpack.enc");
    }
    // The rows come as a list of pairs so that the caller decides their order in the file. A key
    // given twice keeps the later row.
    template <class TKey, class TValue> static std::string Pack(std::vector<std::pair<TKey, TValue>> rows) {
        OrderedMap<TKey, TValue> table;
        for (auto& [key, row] : rows)
            table[key] = row;
        return CompressMessage(ToMessagePack(table));
    }
    // Ids run downwards, so the order of the file differs from that of the keys. `1 + id % 2`
    // makes odd ids Rare (2) and even ones Normal (1). The empty braces that open each row
    // initialise its base class.
    static void WriteCards(int count) {
        std::vector<std::pair<int, CardMaster>> rows;
        for (int id = count; id > 0; --id)
            rows.emplace_back(id, CardMaster{{}, id, "card " + std::to_string(id), Rarity(1 + id % 2)});
        WriteFileSafely(FileOf("CardMaster"), EncryptAsset(Pack(rows)));
    }

    Application application{{.headless = true}};
};

TEST_F(MasterBaseTest, FindsAndListsRowsInTheOrderOfTheFile) {
    WriteCards(5);
    auto id = [](auto& card) { return card->Id; };
    auto isRare = [](auto& card) { return card->Rarity == Rarity::Rare; };
    EXPECT_EQ(CardMaster::Get(5)->Name, "card 5");
    EXPECT_THAT(CardMaster::Select(id).ToList(), ElementsAre(5, 4, 3, 2, 1));
    EXPECT_EQ(CardMaster::GetList().ToList().front(), CardMaster::Get(5)) << "the very same row";
    std::vector<int> rare;
    for (auto& card : CardMaster::Where(isRare))
        rare.push_back(card->Id);
    EXPECT_THAT(rare, ElementsAre(5, 3, 1));
    EXPECT_EQ(CardMaster::First()->Id, 5);
    // The search follows the file, 5, 4, 3, so the first id below 4 is 3 and not 1.
    EXPECT_EQ(CardMaster::First([](auto& card) { return card->Id < 4; })->Id, 3);
    EXPECT_EQ(CardMaster::FirstOrDefault([](auto& card) { return card->Id > 5; }), nullptr);
    EXPECT_THROW(CardMaster::First([](auto& card) { return card->Id > 5; }), Error);
    EXPECT_TRUE(CardMaster::Any());
    EXPECT_TRUE(CardMaster::Any(isRare));
    EXPECT_FALSE(CardMaster::All(isRare));
    EXPECT_TRUE(CardMaster::All([](auto& card) { return card->Id > 0; }));
    EXPECT_EQ(CardMaster::GetOrDefault(6), nullptr);
    EXPECT_EQ(CardMaster::GetOrDefault(6, CardMaster::Get(1))->Id, 1);
}

// Returns the message so that tests can compare the whole text. "no error" makes a call that
// unexpectedly succeeds fail the comparison.
template <class F> std::string ErrorOf(F call) {
    try {
        call();
    } catch (const Error& error) {
        return error.what();
    }
    return "no error";
}

TEST_F(MasterBaseTest, KeysAreNumbersTextsDatesAndGroupsOfThem) {
    const DateTime first(2026, 4, 1), last(2026, 5, 1);
    WriteFileSafely(FileOf("GrowthMaster"),
                    EncryptAsset(Pack<std::tuple<int, Rarity>, GrowthMaster>({{{1, Rarity::Rare}, {{}, 7}}})));
    WriteFileSafely(FileOf("SeasonMaster"), EncryptAsset(Pack<std::tuple<int, DateTime, DateTime>, SeasonMaster>(
                                                {{{1, first, last}, {{}, "spring"}}})));
    EXPECT_EQ(GrowthMaster::Get({1, Rarity::Rare})->Level, 7);
    EXPECT_EQ(SeasonMaster::Get({1, first, last})->Name, "spring");
    // The number and the end match but the first date does not: a key is found only when its parts
    // all agree.
    EXPECT_EQ(SeasonMaster::GetOrDefault({1, last, last}), nullptr);
    EXPECT_EQ(ErrorOf([] { GrowthMaster::Get({2, Rarity::Rare}); }), "Type: GrowthMaster Key: (2, Rare)");
    // No file of cards was written here, so a missing table reports a missing key just as a loaded
    // one does.
    EXPECT_EQ(ErrorOf([] { CardMaster::Get(5); }), "Type: CardMaster Key: 5");
    EXPECT_THROW(CardMaster::Get(5), Zarodor::KeyNotFoundException);
}

TEST_F(MasterBaseTest, RowsAndListsOutliveTheirTable) {
    WriteCards(2);
    // The row and the list are held across the clearing below and must keep the old data, while
    // new queries see the new file.
    auto card = CardMaster::Get(2);
    auto all = CardMaster::GetList();
    WriteCards(3);
    MasterLoader::ClearCacheAll();
    EXPECT_EQ(CardMaster::First()->Id, 3);
    EXPECT_EQ(card->Name, "card 2");
    EXPECT_EQ(all.ToList().size(), 2u);
}

TEST_F(MasterBaseTest, AMissingTableIsEmptyUntilTablesAreCleared) {
    EXPECT_FALSE(CardMaster::Any());
    // With no rows there is nothing to contradict the condition, so even one that is never met
    // holds.
    EXPECT_TRUE(CardMaster::All([](auto&) { return false; }));
    WriteCards(1);
    // The file exists now, but the table was already found missing, and that result is kept until
    // the next clearing.
    EXPECT_FALSE(CardMaster::Any());
    MasterLoader::SetUsePlain(true);
    MasterLoader::ClearCacheAll();
    EXPECT_FALSE(CardMaster::Any()) << "only an enciphered file is there";
    // Dropping the last extension turns "CardMaster.msgpack.enc" into "CardMaster.msgpack", the
    // name looked for in plain mode. The content is still compressed, only not enciphered.
    WriteFileSafely(FileOf("CardMaster").replace_extension(), Pack<int, CardMaster>({{9, {}}}));
    MasterLoader::ClearCacheAll();
    EXPECT_TRUE(CardMaster::GetOrDefault(9));
}

TEST_F(MasterBaseTest, ADamagedTableIsAnErrorUntilItIsWhole) {
    WriteCards(100);
    const std::string whole = ReadFile(FileOf("CardMaster"));
    // In turn: an empty file, one cut early, one that lacks its last 16 bytes, one that deciphers
    // to something other than a message, and a valid empty table with bytes after its end.
    for (const std::string& damaged : {std::string(), whole.substr(0, 100), whole.substr(0, whole.size() - 16),
                                       EncryptAsset("nonsense"), EncryptAsset(Pack<int, CardMaster>({}) + "more")}) {
        WriteFileSafely(FileOf("CardMaster"), damaged);
        // Both queries throw, so a failed load is not kept: each call reads the file again. That
        // is also why the whole file below loads without a clearing.
        EXPECT_THROW(CardMaster::Any(), Error);
        EXPECT_THROW(CardMaster::GetOrDefault(1), Error);
    }
    WriteFileSafely(FileOf("CardMaster"), whole);
    EXPECT_EQ(CardMaster::GetList().ToList().size(), 100u);
}

TEST_F(MasterBaseTest, WorkersReadTablesWhileTheyAreCleared) {
    WriteCards(50);
    std::atomic<int> wrong = 0;
    std::vector<std::thread> workers;
    for (int i = 0; i < 4; ++i)
        workers.emplace_back([&] {
            // Each round may meet a table that is just being dropped and loaded again; a reader
            // must still get the complete 50 rows.
            for (int round = 0; round < 50; ++round)
                wrong += CardMaster::Get(7)->Name != "card 7" || CardMaster::GetList().ToList().size() != 50;
        });
    for (int round = 0; round < 50; ++round)
        MasterLoader::ClearCacheAll();
    // The workers hold references to locals of this test, so they have to end before it returns.
    for (auto& worker : workers)
        worker.join();
    EXPECT_EQ(wrong, 0);
}

} // namespace
