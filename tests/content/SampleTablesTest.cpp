/*
 * Checks the tables of the sample game against each other and against its stories, sounds and
 * server files, for mistakes that a single table does not show. For each test, the fixture reads
 * the files below content/tables straight from their text and keeps each row with its file and
 * line, so that a failure can name the place. The tests ask the rows for numbers by column name,
 * for the typed record, or for the notes. Paths are relative, so the working directory has to be
 * the one that holds content and tests.
 */
#include "engine/core/Fields.h"
#include "engine/core/Format.h"
#include "engine/storage/Files.h"
#include "engine/wire/Json.h"
#include "framework/assetmanagement/MasterClass.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/ExchangeMaster.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/MusicMixMaster.h"
#include "shared/player/Enums.h"
#include "tools/pack/TextTable.h"

#include <gmock/gmock.h>
#include <regex>

namespace Packing {
namespace {

using Shared::RewardCategory;
using Zarodor::AssetManagement::MasterClass;
using Ids = std::vector<int64_t>;

// Dates written as cycle are worked out from this fixed day, so the results do not depend on when
// the tests run.
const DateTime CycleStart(2026, 2, 23);

/// The whole numbers in a value or in a list.
Ids NumbersIn(const Type& type, const void* value) {
    // Enumerations are read as their numbers, and lists are gone through element by element: [3,
    // 7] gives 3 and 7. Any other kind gives an empty result, which is no error.
    if (type.kind == Kind::Int || type.kind == Kind::Enum)
        return {Cast<IntType>(type).Get(value)};
    Ids numbers;
    if (type.kind == Kind::List) {
        const auto& list = Cast<ListType>(type);
        list.Each(value, [&](const void* element) {
            std::ranges::copy(NumbersIn(list.element(), element), std::back_inserter(numbers));
        });
    }
    return numbers;
}

/// The tables of the sample game as their files say, so that a mistake is shown with its place.
class SampleTablesTest : public testing::Test {
  protected:
    struct Row {
        std::string place; ///< file and line
        std::shared_ptr<void> record;
        // Made from the address of the record, so it is of use only while that lives. The row
        // holds both for this reason.
        Fields fields;
        Notes notes;

        /// Empty if the table has no such column.
        Ids Get(std::string_view column) const {
            const Field* field = fields.table.Find(column);
            return field ? NumbersIn(*field->type, fields.Value(*field)) : Ids();
        }
        // Only the first column counts. In a table whose key has several columns, rows can
        // therefore share this number.
        int64_t Key() const { return Get(fields.begin()->name).at(0); }
        template <class T> const T& As() const { return *std::static_pointer_cast<T>(record); }
    };
    using Reward = std::pair<RewardCategory, int64_t>;

    SampleTablesTest() {
        // The problems of all files are collected and thrown together. Thrown from the
        // constructor, they fail the test before its body runs.
        Problems problems;
        for (const std::filesystem::path file : FilesBelow("content/tables")) {
            const auto& [name, type] = *MasterClass::All().find(file.stem().string());
            const TextTable reader(*type.row, type.make, CycleStart);
            for (const TextRow& row : reader.Read("content/tables" / file, problems))
                tables[name].push_back({file.string() + ':' + std::to_string(row.line), row.record,
                                        type.row->fields(row.record.get()), row.notes});
        }
        problems.ThrowIfAny();
    }

    /// The table that a column refers to, because it is named after it: "BuffCharacterId" is a row of
    /// `CharacterMaster`. Empty for any other column.
    std::string_view FindTarget(std::string_view table, std::string_view column) const {
        if (table == "QuestBlockMaster" && column == "MapId") // a tour, not a place of the town
            return "QuestMapMaster";
        // Codes of the server, and ids whose table depends on another column.
        static const std::set<std::string_view> exceptions{"ConditionId", "RewardId",    "ClothId",    "ClothIds",
                                                           "EnemyUnitId", "DropSkillId", "ClothCardId"};
        std::smatch match;
        const std::string text(column);
        // Something has to stand before Id, so a table's own Id column is no reference. StockId,
        // StockIds and StockId2 would all leave Stock.
        if (exceptions.contains(column) || !std::regex_match(text, match, std::regex("(.+)Ids?[0-9]*")))
            return {};
        std::string_view target;
        // A table fits if the column's name, without its Id, ends with the table's name without
        // Master. The longest fit wins, as it is the most exact. Tables with several key columns
        // are passed over, because one number does not identify a row there.
        for (const auto& [name, rows] : tables)
            if (match.str(1).ends_with(name.substr(0, name.size() - std::string_view("Master").size())) &&
                name.size() > target.size() && MasterClass::All().at(name).key.size() == 1)
                target = name;
        return target;
    }

    std::set<int64_t> IdsOf(std::string_view table) const {
        std::set<int64_t> ids;
        for (const Row& row : tables.at(table))
            ids.insert(row.Key());
        return ids;
    }

    /// What a row gives, if its columns say so.
    static std::optional<Reward> FindReward(const Row& row) {
        // The first column of the type RewardCategory is paired with the first number of RewardId.
        // Rows that name what they give in another way yield nothing, and the caller has to add
        // them.
        for (const Field& field : row.fields)
            if (field.type->id == typeid(RewardCategory) && !row.Get("RewardId").empty())
                return Reward(RewardCategory(row.Get(field.name).at(0)), row.Get("RewardId").at(0));
        return {};
    }

    std::map<std::string_view, std::vector<Row>> tables;
};

TEST_F(SampleTablesTest, EveryReferenceLeadsToARow) {
    int count = 0;
    for (const auto& [name, rows] : tables)
        for (const Field& field : rows.front().fields)
            if (const auto target = FindTarget(name, field.name); !target.empty()) {
                const auto ids = IdsOf(target);
                // Zero and below mean no reference. The increment in the condition is always true
                // here and only counts.
                for (const Row& row : rows)
                    for (const int64_t id : row.Get(field.name))
                        if (id > 0 && ++count)
                            EXPECT_TRUE(ids.contains(id)) << row.place << ": " << field.name << ' ' << id;
            }
    // Guards against a silent pass: if no column were recognised as a reference, nothing above
    // could fail either.
    EXPECT_GT(count, 2000);
}

TEST_F(SampleTablesTest, EachColumnIsUsedOrHasAReason) {
    std::set<std::string> exceptions;
    std::istringstream lines(ReadFile("tests/content/UnusedColumns.txt"));
    // An indented line holds a table, a colon and then columns. The colon stays part of the first
    // word, so the entries look just like the names that Format builds below, as in "StockMaster:
    // Rarity".
    for (std::string line; std::getline(lines, line);)
        if (line.starts_with("    ")) { // the others are the reasons
            std::istringstream words(line);
            std::string table, column;
            for (words >> table; words >> column;)
                exceptions.insert(table + ' ' + column);
        }

    const auto write = [](const Fields& fields, const Field& field) {
        JsonWriter text;
        WriteJson(text, *field.type, fields.Value(field));
        return text.Take();
    };
    for (const auto& [name, rows] : tables) {
        const MasterClass& type = MasterClass::All().at(name);
        // A freshly made record shows the defaults, and has to outlive the fields that look into
        // it. A row that states the default itself does not count as using the column.
        const std::shared_ptr<void> record = type.make();
        const Fields defaults = type.row->fields(record.get());
        for (const Field& field : defaults) {
            const std::string column = Format("{0}: {1}", name, field.name), unused = write(defaults, field);
            // An exception is struck off when its column turns up, so what remains at the end
            // matches no column.
            const bool isException = exceptions.erase(column) > 0;
            const auto used = std::ranges::find_if(rows, [&](auto& row) { return write(row.fields, field) != unused; });
            if (used == rows.end())
                EXPECT_TRUE(isException) << column << " has its default in every row. Use it, or say in "
                                         << "UnusedColumns.txt why not.";
            else
                EXPECT_FALSE(isException) << used->place << " uses it: remove it from UnusedColumns.txt: " << column;
        }
    }
    EXPECT_THAT(exceptions, testing::IsEmpty()) << "UnusedColumns.txt names columns that do not exist";
}

TEST_F(SampleTablesTest, ThingsThatPlayersOwnHavePicturesOfTheirOwn) {
    for (const std::string_view table : {"StockMaster", "StampMaster", "MapBirthdayFlowerMaster"}) {
        std::map<std::string, std::string> places;
        for (const Row& row : tables.at(table)) {
            // These are notes beside the row and not fields of its record. A row without the note
            // makes at() throw.
            const auto& picture = row.notes.at(table == "StampMaster" ? "picture" : "icon");
            const auto [other, isNew] = places.emplace(picture, row.place);
            EXPECT_TRUE(isNew) << row.place << " has the picture of " << other->second;
        }
    }
}

/// The list of songs leaves out those without charts or a middle part.
TEST_F(SampleTablesTest, EverySongCanBeChosen) {
    std::set<int64_t> charted, mixed;
    for (const Row& chart : tables.at("ChartMaster"))
        charted.insert(chart.As<Shared::ChartMaster>().MusicPrimaryKey);
    for (const Row& part : tables.at("MusicMixMaster"))
        if (part.As<Shared::MusicMixMaster>().Section == Shared::ChartSectionType::Middle)
            mixed.insert(part.Key());
    for (const Row& song : tables.at("MusicMaster")) {
        const auto& master = song.As<Shared::MusicMaster>();
        EXPECT_TRUE(charted.contains(master.Id)) << song.place << " has no charts";
        // Lessons and hidden songs need charts, but no middle part.
        if (!master.IsLesson() && !master.IsHidden)
            EXPECT_TRUE(mixed.contains(master.Id)) << song.place << " has no middle part in MusicMixMaster";
    }
}

/// Players may need years for some things. None may be out of reach.
TEST_F(SampleTablesTest, EverythingCanBeEarned) {
    // Gathers what is given from three sources: rows with a category and a RewardId, the random
    // stocks, whose StockId has no category beside it, and the entries in the server's files.
    std::set<Reward> rewards;
    for (const auto& [name, rows] : tables)
        for (const Row& row : rows)
            if (const auto reward = FindReward(row))
                rewards.insert(*reward);
    for (const Row& row : tables.at("RandomStockMaster"))
        rewards.emplace(RewardCategory::Stock, row.Get("StockId").at(0));
    // Matches the text and not the JSON structure, so an entry counts only if Id follows Category
    // directly, spaced just like this.
    const std::regex entry(R"re("Category": "(\w+)", "Id": (\d+))re");
    for (const std::filesystem::path file : FilesBelow("content/server")) {
        const std::string text = ReadFile("content/server" / file);
        for (std::sregex_iterator match(text.begin(), text.end(), entry), end; match != end; ++match)
            for (const auto category : ValuesOf<RewardCategory>())
                if (ToText(category) == (*match)[1])
                    rewards.emplace(category, std::stoll((*match)[2]));
    }

    // Pairs each table with the category under which its rows are given, and with the ids that the
    // search above cannot find. A new row in one of these tables needs a source or a place in this
    // list.
    const std::map<std::string_view, std::pair<RewardCategory, std::set<int64_t>>> given{
        // Given by the rules: for spare cards, in a raid, as a bonus of draws. One has ended, and no song takes 9903.
        {"StockMaster", {RewardCategory::Stock, {803, 4101, 980103, 9903, 2110102}}},
        {"StampMaster", {RewardCategory::Stamp, {}}},
        {"HonorMaster", {RewardCategory::Honor, {1, 24001}}}, // for newcomers, and for the championship
        {"AudioDramaMaster", {RewardCategory::AudioDrama, {}}},
        {"MapBirthdayFlowerMaster", {RewardCategory::BirthdayFlower, {}}},
        {"ClothMaster", {RewardCategory::Cloth, {}}},
        {"ClubItemMaster", {RewardCategory::ClubItem, {}}},
        {"JukeboxMaster", {RewardCategory::Bgm, {1, 2, 3, 4, 5, 6}}}, // everybody's
        {"LiveSEPackMaster", {RewardCategory::LiveSEPack, {1, 3}}},   // the first one, and one with a price of its own
    };
    for (const auto& [name, exceptions] : given)
        for (const Row& row : tables.at(name))
            EXPECT_TRUE(rewards.contains({exceptions.first, row.Key()}) || exceptions.second.contains(row.Key()))
                << row.place << ": nothing gives " << row.Key();
}

TEST_F(SampleTablesTest, DeliveriesComeAfterTheirOffersHaveEnded) {
    const DateTime cycleEnd = CycleStart.AddDays(49);
    for (const Row& shop : tables.at("ExchangeMaster"))
        for (const Row& offer : tables.at("ExchangeItemMaster"))
            if (const auto& master = shop.As<Shared::ExchangeMaster>();
                master.DeliveryEffectId > 0 && offer.Get("ExchangeId").at(0) == master.Id) {
                const auto& item = offer.As<Shared::ExchangeItemMaster>();
                // An offer that runs beyond the cycle is taken to end with it, on 13 April 2026.
                // The comparison is strict, so a delivery at the very moment the offer ends fails.
                EXPECT_GT(master.DeliveryDate, std::min(item.EndDate, cycleEnd)) << offer.place;
            }
}

/// The stories can be filtered by character, and count for the missions of those who appear in them.
TEST_F(SampleTablesTest, StoriesListWhoSpeaksInThem) {
    std::map<std::string, int64_t> characters;
    for (const Row& row : tables.at("CharacterMaster"))
        characters[row.As<Shared::CharacterMaster>().FirstName] = row.Key();
    std::map<int64_t, std::set<int64_t>> eventStories, events;
    // Takes the name from the tag that opens a message. The narrator's tag has none and does not
    // match, as at least one letter is needed.
    const std::regex speech("［話：([A-Za-z]+)");
    for (const Row& row : tables.at("EpisodeMaster")) {
        const int64_t category = row.Get("Category").at(0), id = row.Get("Id").at(0);
        const Ids listed = row.Get("EpisodeCharacters");
        if (category == int64_t(Shared::EpisodeCategory::Tutorial))
            continue;
        // The number of the category is followed by the id, filled up to nine digits: category 2
        // and id 1001 would lead to sce_2000001001.txt.
        const std::string script = ReadFile(Format("content/stories/sce_{0}{1:000000000}.txt", category, id));
        std::set<int64_t> speakers;
        for (std::sregex_iterator match(script.begin(), script.end(), speech), end; match != end; ++match)
            if (const auto speaker = characters.find((*match)[1]); speaker != characters.end())
                speakers.insert(speaker->second);
        // Compared both ways: a character who speaks but is not listed fails, and so does one who
        // is listed without speaking, or listed twice.
        EXPECT_THAT(listed, testing::UnorderedElementsAreArray(speakers)) << row.place;
        if (category == int64_t(Shared::EpisodeCategory::Event))
            eventStories[id] = std::move(speakers);
    }
    // merge takes elements out of its source, so it gets a copy and eventStories stays whole. An
    // episode that is no event story makes at() throw.
    for (const Row& row : tables.at("EventEpisodeMaster"))
        events[row.Get("EventId").at(0)].merge(std::set(eventStories.at(row.Key())));
    // An event without stories gets an empty set here, and may then list nobody.
    for (const Row& row : tables.at("EventMaster"))
        EXPECT_THAT(row.Get("EpisodeCharacters"), testing::UnorderedElementsAreArray(events[row.Key()])) << row.place;
}

/// Music begins anew with each sheet, so the way into a story or a song and back would repeat its first bars.
TEST_F(SampleTablesTest, TheMusicOfTheScreensIsInNoOtherSheet) {
    for (const Row& row : tables.at("JukeboxMaster"))
        if (!row.As<Shared::JukeboxMaster>().DefaultBGM.empty()) {
            const std::string& music = row.notes.at("music");
            std::vector<std::string> sheets;
            const auto search = [&](const std::string& folder, const std::string& word) {
                for (const std::string& file : FilesBelow(folder))
                    if (file.ends_with(".txt") && ReadFile(folder + file).find(word) != std::string::npos)
                        sheets.push_back(file);
            };
            search("content/sounds/", music + ".ogg");
            search("content/downloads/", "sounds/" + music + ".txt");
            // The only hit has to be the sheet of the same name. Another sheet with the recording,
            // or a file of rules that names this sheet, would add an entry.
            EXPECT_THAT(sheets, testing::ElementsAre(music + ".txt")) << row.place;
        }
}

/// The button at the top of an event opens the first tab.
TEST_F(SampleTablesTest, MissionsOfTheRunningEventComeFirst) {
    std::map<int64_t, const Shared::MissionGroupMaster*> groups;
    for (const Row& row : tables.at("MissionGroupMaster"))
        groups[row.Key()] = &row.As<Shared::MissionGroupMaster>();
    for (const Row& row : tables.at("EventMaster")) {
        const auto& event = row.As<Shared::EventMaster>();
        if (!event.ShowMissionButton)
            continue;
        // Judged at the moment the event starts: a group that begins then is shown, one that ends
        // then is not.
        const auto isShown = [&](const Row& panel) {
            const auto* group = groups.at(panel.Get("GroupId").at(0));
            return group->Category == Shared::MissionCategory::Event && group->StartDate <= event.StartDate &&
                   event.StartDate < group->EndDate;
        };
        const auto& panels = tables.at("MissionPanelMaster");
        const auto first = std::ranges::find_if(panels, isShown);
        // Has to end the test when there is no such panel, because first is followed below.
        ASSERT_NE(first, panels.end()) << row.place << " has a button for missions, and none";
        EXPECT_EQ(groups.at(first->Get("GroupId").at(0))->Name, event.Name) << first->place;
    }
}

/// Screens promise these things for every row of the table.
TEST_F(SampleTablesTest, NoRowLacksWhatItsSistersHave) {
    for (const Row& hall : tables.at("MapBirthdayHallMaster"))
        EXPECT_GT(hall.Get("TowerId").at(0), 0) << hall.place;

    std::map<int64_t, Shared::MissionCategory> categories;
    for (const Row& group : tables.at("MissionGroupMaster"))
        categories[group.Key()] = group.As<Shared::MissionGroupMaster>().Category;
    for (const Row& panel : tables.at("MissionPanelMaster"))
        if (const auto category = categories.at(panel.Get("GroupId").at(0));
            category != Shared::MissionCategory::Tutorial && category != Shared::MissionCategory::Chart)
            EXPECT_FALSE(panel.Get("AllCompleteRewardIds").empty()) << panel.place;

    for (const Row& boss : tables.at("RaidBossMaster")) {
        // The count serves as a yes or no, so a group that lists the boss twice is still one
        // group.
        const auto rewards = [&](const Row& group) { return std::ranges::count(group.Get("BossIds"), boss.Key()); };
        if (boss.Get("RoomId").at(0) != 0) // an ordinary boss has rewards of its own, and shares in those for all
            EXPECT_EQ(std::ranges::count_if(tables.at("RaidBossLocalPointGroupMaster"), rewards), 2) << boss.place;
    }
}

/// Nobody would buy there. Offers with two prices at once are not compared.
TEST_F(SampleTablesTest, NothingCostsMoreThanWhereItIsSoldWithoutLimit) {
    for (const Row& row : tables.at("ExchangeItemMaster"))
        for (const Row& otherRow : tables.at("ExchangeItemMaster")) {
            const auto& offer = row.As<Shared::ExchangeItemMaster>();
            const auto& other = otherRow.As<Shared::ExchangeItemMaster>();
            const auto price = offer.GetRequiredStocks(), otherPrice = other.GetRequiredStocks();
            // Here offer is the one without limit, and both have to give the same thing for the
            // same stock. Prices per piece are compared by multiplying crosswise, which avoids
            // rounding: against 1 piece for 10, a price of 30 for 2 fails, since 30 * 1 is more
            // than 10 * 2.
            if (offer.ExchangeCount == 0 && FindReward(row) == FindReward(otherRow) && price.size() == 1 &&
                otherPrice.size() == 1 && price[0].first == otherPrice[0].first)
                EXPECT_LE(otherPrice[0].second * offer.RewardAmount, price[0].second * other.RewardAmount)
                    << otherRow.place << " costs more than " << row.place;
        }
}

} // namespace
} // namespace Packing
