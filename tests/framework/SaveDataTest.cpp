/*
 * Checks that a saved record survives the whole way from a struct to an encrypted text in
 * Preferences and back. The fixture starts a headless application and sets the cipher and
 * serializer shared by all records, so a test can call the static Load, Save, Delete and IsExist
 * of a record class at once. Some tests read or plant the raw stored text beside that interface,
 * to pin down its format and to bring in old or damaged records. Others change the current owner
 * and check which records follow it.
 */
#include "framework/savedata/SaveData.h"

#include "engine/app/Application.h"
#include "engine/storage/Folders.h"
#include "engine/storage/Preferences.h"
#include "framework/savedata/SaveDataOwner.h"
#include "framework/savedata/SaveDataSerializeException.h"
#include "framework/savedata/ShowOncePopupSaveData.h"
#include "framework/serializers/JsonUtilitySerializer.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace Zarodor::SaveData;

namespace {

struct FilterSaveData : SaveData<FilterSaveData> {
    std::vector<int> Ids;
    std::string Word = "any";
    bool IsOpen = true;
    std::map<int, int> counts; ///< kept as two lists

    // Rebuilds both lists from the map, so {1: 10, 2: 20} becomes keys [1,2] and values [10,20].
    // Clearing first matters because the same object may be saved repeatedly, and each save would
    // otherwise append its pairs again. The lists are mutable since saving works on a const
    // object.
    void OnBeforeSerialize() const {
        _keys.clear(), _values.clear();
        for (auto& [key, value] : counts)
            _keys.push_back(key), _values.push_back(value);
    }
    // Pairs the lists by index. A value list shorter than the key list makes at() throw instead of
    // reading past the end, and of duplicate keys the last one wins.
    void OnAfterDeserialize() {
        counts.clear();
        for (size_t i = 0; i < _keys.size(); ++i)
            counts[_keys[i]] = _values.at(i);
    }

    // The order here is the order in the stored JSON, which a test compares literally. The map
    // itself is not listed and reaches the record only through the two lists.
    FIELDS(Ids, Word, IsOpen, _keys, _values)

  private:
    mutable std::vector<int> _keys, _values;
};

struct TipsSaveData : ShowOncePopupSaveData<TipsSaveData> {};

} // namespace

namespace Game {
struct OptionSaveData : SaveData<OptionSaveData> {
    int Volume = 5;
    FIELDS(Volume)
};
} // namespace Game

TYPE_NAME(FilterSaveData)
TYPE_NAME(Game::OptionSaveData)
TYPE_NAME(TipsSaveData)

namespace {

class SaveDataTest : public testing::Test {
  protected:
    SaveDataTest() {
        SaveDataManager::SetCipher(ToBase64("sixteen letters!"), {});
        SaveDataManager::SetSerializer<Zarodor::Serializers::JsonUtilitySerializer>();
    }

    static std::string Stored() { return Preferences::GetText(FilterSaveData::SaveDataKey()); }
    /// Stores a text as a saved record.
    static void Store(std::string_view json) {
        // Encrypts first and encodes second, the reverse of how a stored text is read. Going round
        // Save lets a test store JSON that the struct itself would not produce.
        Preferences::SetText(FilterSaveData::SaveDataKey(), ToBase64(SaveDataManager::Cipher()->Encrypt(json)));
    }

    Application application{{.headless = true}};
};

TEST_F(SaveDataTest, ARecordIsStoredEncryptedUnderItsClassName) {
    EXPECT_FALSE(FilterSaveData::IsExist());
    FilterSaveData data = FilterSaveData::Load();
    EXPECT_EQ(data.Word, "any");
    // Loading a missing record gives the defaults but must not create the record.
    EXPECT_FALSE(FilterSaveData::IsExist());

    data.Ids = {3, 1};
    data.Word = "曲";
    data.counts = {{1, 10}, {2, 20}};
    data.Save();
    EXPECT_EQ(FilterSaveData::SaveDataKey(), ToBase64("FilterSaveData"));
    const std::string first = Stored();
    EXPECT_EQ(SaveDataManager::Cipher()->Decrypt(*FromBase64(first)),
              R"({"Ids":[3,1],"Word":"曲","IsOpen":true,"_keys":[1,2],"_values":[10,20]})");
    // Saving unchanged data must still give a different text, which is why the check above
    // compares the decrypted JSON and not the stored text.
    data.Save();
    EXPECT_NE(Stored(), first) << "a text of its own each time";

    // Closing the preferences makes the next load depend on what was written to disk.
    Preferences::Close();
    FilterSaveData loaded = FilterSaveData::Load();
    EXPECT_EQ(loaded.Ids, data.Ids);
    EXPECT_EQ(loaded.Word, data.Word);
    EXPECT_EQ(loaded.counts, data.counts);

    FilterSaveData::Delete();
    EXPECT_FALSE(FilterSaveData::IsExist());
}

TEST_F(SaveDataTest, ARecordStoredWithItsNamespaceIsFoundAndReplaced) {
    using Game::OptionSaveData;
    EXPECT_EQ(OptionSaveData::SaveDataKey(), ToBase64("OptionSaveData"));
    // The former key includes the namespace, joined with a dot, while the present key holds the
    // bare class name.
    const std::string former = ToBase64("Game.OptionSaveData");
    const auto storeFormer = [&] {
        Preferences::SetText(former, ToBase64(SaveDataManager::Cipher()->Encrypt(R"({"Volume":7})")));
    };
    storeFormer();
    EXPECT_TRUE(OptionSaveData::IsExist());
    OptionSaveData data = OptionSaveData::Load();
    EXPECT_EQ(data.Volume, 7);

    data.Volume = 8;
    data.Save();
    // Saving moves the record: the new key is written and the former one removed, so the old 7
    // cannot come back.
    EXPECT_FALSE(Preferences::Has(former));
    EXPECT_EQ(OptionSaveData::Load().Volume, 8);

    // Now both keys hold a record, 8 under the present one and 7 under the former. Delete has to
    // remove both, since IsExist also finds the former.
    storeFormer();
    OptionSaveData::Delete();
    EXPECT_FALSE(OptionSaveData::IsExist());
}

TEST_F(SaveDataTest, WhatAnOlderRecordLacksKeepsItsDefault) {
    // The record has an unknown field and lacks all but Ids. The unknown one is skipped, and
    // absent ones keep their initial values.
    Store(R"({"Ids":[7],"Gone":{"x":1}})");
    FilterSaveData data = FilterSaveData::Load();
    EXPECT_EQ(data.Ids, std::vector{7});
    EXPECT_EQ(data.Word, "any");
    EXPECT_TRUE(data.IsOpen);
}

TEST_F(SaveDataTest, WhatCannotBeReadIsAnErrorAndStays) {
    FilterSaveData().Save();
    const std::string good = Stored();
    // Well encrypted but cut off JSON, so that decryption succeeds and only parsing fails. The
    // list below picks it up through Stored() before the loop overwrites it.
    Store("{\"Ids\":");
    for (const std::string& bad :
         {std::string("no base 64!"), good.substr(0, good.size() - 24), ToBase64("short"), Stored()}) {
        // Each text breaks at another point. Cutting 24 characters, for one, leaves valid base 64
        // because that is a multiple of four, but the encrypted data is 18 bytes or so short.
        Preferences::SetText(FilterSaveData::SaveDataKey(), bad);
        try {
            FilterSaveData::Load();
            ADD_FAILURE() << bad;
        } catch (const SaveDataSerializeException& error) {
            EXPECT_EQ(error.SaveDataKey(), FilterSaveData::SaveDataKey());
            EXPECT_EQ(error.what(), Describe(error.InnerException()));
        }
        // A failed load leaves the stored text alone, so the data is not replaced by defaults.
        EXPECT_EQ(Stored(), bad);
    }
    Preferences::SetText(FilterSaveData::SaveDataKey(), "");
    EXPECT_EQ(FilterSaveData::Load().Word, "any");
}

TEST_F(SaveDataTest, WhatTheDiskCannotTakeIsSavedLater) {
    FilterSaveData data;
    data.Save();
    const auto obstacle = Folders::Home() / "preferences.former";
    std::filesystem::remove(obstacle);
    // A directory in place of this file makes writing to disk fail. The new value is then served
    // from memory, and is written once the obstacle is gone.
    create_directory(obstacle);
    data.Word = "new";
    EXPECT_NO_THROW(data.Save());
    EXPECT_EQ(FilterSaveData::Load().Word, "new");
    std::filesystem::remove(obstacle);
    Preferences::Close();
    EXPECT_EQ(FilterSaveData::Load().Word, "new");
}

TEST_F(SaveDataTest, EachOwnerHasItsOwnRecordsAndTheCommonOnes) {
    using Game::OptionSaveData;
    SaveDataOwner::SetCommon<OptionSaveData>();
    const auto save = [](const char* word) {
        FilterSaveData data;
        data.Word = word;
        data.Save();
    };
    save("first");
    OptionSaveData options;
    options.Volume = 7;
    options.Save();
    // Gives the records saved so far to owner A, so that they can be found again after a change to
    // B and back.
    SaveDataOwner::Rename("A");

    SaveDataOwner::Change("B");
    EXPECT_FALSE(FilterSaveData::IsExist());
    EXPECT_EQ(OptionSaveData::Load().Volume, 7);
    save("second");
    SaveDataOwner::Change("A");
    EXPECT_EQ(FilterSaveData::Load().Word, "first");
    Preferences::Close();

    SaveDataOwner::DeleteRecords();
    EXPECT_FALSE(FilterSaveData::IsExist());
    EXPECT_EQ(OptionSaveData::Load().Volume, 7);
    SaveDataOwner::Change("B");
    EXPECT_EQ(FilterSaveData::Load().Word, "second");

    // Copy also makes C the current owner: "third" goes to C, while B keeps "second".
    SaveDataOwner::Copy("C");
    save("third");
    SaveDataOwner::Change("B");
    EXPECT_EQ(FilterSaveData::Load().Word, "second");
    SaveDataOwner::DeleteRecords();
    SaveDataOwner::Change("C");
    EXPECT_EQ(FilterSaveData::Load().Word, "third");
    // C is the last owner, so its deletion takes the common record too. Deleting A and B left that
    // record in place.
    SaveDataOwner::DeleteRecords();
    EXPECT_FALSE(OptionSaveData::IsExist()) << "nobody is left who has set them";
}

TEST_F(SaveDataTest, APopupIsShownOnce) {
    EXPECT_FALSE(TipsSaveData::Load().ShowedTips());
    // The update has to save by itself, because the loaded object is a temporary and the next line
    // loads another one.
    TipsSaveData::Load().UpdateShowedTips(true);
    EXPECT_TRUE(TipsSaveData::Load().ShowedTips());
    SaveDataManager::DeleteAll();
    EXPECT_FALSE(TipsSaveData::IsExist());
}

} // namespace
