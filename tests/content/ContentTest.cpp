/*
 * Writes small sets of tables, rules, pictures and stories, packs them, and checks the result,
 * largely through the classes with which the game reads its data. Write changes the source folder,
 * Pack turns it into the target folder and installs that as the game's data, and helpers such as
 * Read, List and CueNames look into the target. Tables have to be asked after a Pack, which also
 * empties their cache. The target stays from one Pack to the next within a test, so later runs can
 * be compared with earlier ones.
 */
#include "tools/pack/Content.h"

#include "engine/app/Application.h"
#include "engine/core/Text.h"
#include "engine/draw/Bitmap.h"
#include "engine/sound/CuePlayer.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/wire/Compression.h"
#include "engine/wire/Json.h"
#include "engine/wire/MessagePack.h"
#include "framework/assetmanagement/AssetDecrypter.h"
#include "framework/assetmanagement/MasterLoader.h"
#include "shared/live/ChartData.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/LiveSEMaster.h"
#include "shared/masters/MissionMasters.h"

#include <gmock/gmock.h>

using namespace Shared;
using testing::ElementsAre;
using testing::HasSubstr;
using Zarodor::AssetManagement::AssetDecrypter;
using Zarodor::AssetManagement::MasterLoader;

namespace {

/// Edits content, packs it, and has the game read it from there.
class ContentTest : public testing::Test {
  protected:
    using Revisions = std::map<std::string, int>;

    ContentTest() { MasterLoader::SetDirectoryName("Master/"); }

    void Write(const std::string& path, const std::string& text) { WriteFileSafely(source / path, text); }

    uint32_t Pack(const std::filesystem::path& from) {
        // A mistake in the content throws here, before the game's data is touched. The old data is
        // removed before copying, or files that are no longer packed would linger, and the cache
        // is cleared so that tables are read anew.
        const uint32_t revision = Packing::PackContent(from, target).revision;
        remove_all(Folders::PersistentData());
        copy(target / "files", Folders::PersistentData(), std::filesystem::copy_options::recursive);
        MasterLoader::ClearCacheAll();
        return revision;
    }
    uint32_t Pack() { return Pack(source); }

    // Gives "none" when packing succeeds, and in that case the new data is installed as well.
    // Exceptions other than Error pass through and fail the test.
    std::string PackingError() {
        try {
            Pack();
            return "none";
        } catch (const Error& error) {
            return error.what();
        }
    }

    // Takes the path without the ending .enc, which packed files carry. Those under plain/ are
    // stored as they are and have to be read directly.
    std::string Read(const std::string& path) {
        return AssetDecrypter::Decrypt(ReadFile(target / "files" / (path + ".enc")));
    }
    template <class T> T ReadMessage(const std::string& path) {
        return FromMessagePack<T>(DecompressMessage(Read(path)));
    }
    /// Without the asset bundles and the counted notes, which are always there.
    Revisions List() {
        Revisions revisions;
        // The first number of each pair is the revision in which the file last changed, the one
        // Pack returned then.
        for (auto& [path, item] : ReadMessage<std::map<std::string, std::pair<int, int>>>(ListName))
            if (!path.starts_with("AssetBundles") && path.find("NoteCount") == path.npos)
                revisions[path] = item.first;
        return revisions;
    }

    /// Of a second of a cue, as a share of the loudest possible.
    float Loudness(const std::string& sheet, int cue, int64_t milliseconds) {
        Mixer mixer;
        CuePlayer player(mixer);
        EXPECT_TRUE(player.SetCue(CueSheet::Load(target / "files/plain" / (sheet + ".acb")), cue));
        player.SetStartTime(milliseconds);
        player.Start();
        // Two channels are rendered, so a second takes twice SampleRate samples. The root mean
        // square runs over both: silence gives 0, a signal constantly at full level 1.
        std::vector<float> samples(SampleRate * 2);
        mixer.Render(samples.data(), SampleRate);
        double power = 0;
        for (float sample : samples)
            power += double(sample) * sample;
        return float(std::sqrt(power / double(samples.size())));
    }

    Bitmap Picture(const std::string& path) { return Bitmap::Decode(Read(path), path); }

    void WritePicture(const std::string& name, Color32 color) {
        Write("pictures/" + name, Bitmap(4, 4, color).EncodePng());
    }

    // Speakers can be found by their name, as in the stories, or by their character, as in the
    // chat rule. Character 2 is left out, which the check for a missing speaker relies on.
    void WriteVoices() {
        Write("voices.txt", "Name CharacterId Pitches Pace=12\nIlka 1 [64, 69]\nBas 4 [42, 47]\nRadio 0 [55, 57]\n");
    }

    std::vector<std::string> CueNames(const std::string& path) {
        const auto sheet = CueSheet::Load(target / "files" / path);
        std::vector<std::string> names;
        for (const Cue& cue : sheet->Cues())
            names.push_back(cue.name);
        return names;
    }

    static constexpr Color32 Red{255, 0, 0, 255}, Blue{0, 0, 255, 255};
    const std::string ListName = "AndroidResourceList.msgpack";
    Application application{{.headless = true}};
    std::filesystem::path source = Folders::TemporaryCache() / "content", target = Folders::TemporaryCache() / "packed";
};

TEST_F(ContentTest, TheGameReadsATableAsItWasWritten) {
    Write("tables/StockMaster.txt", R"(
# Things
Id  Name       Category  MaxAmount  icon  StartDate=2026-01-01 Rarity=3
7   "A \"thing\""  Exp   20         star
2   Rope       -         -          -     EndDate="2027-02-03 4:05"
    Summary="Two
    Rarity=1
)");
    EXPECT_THAT(PackingError(), HasSubstr("StockMaster.txt:6: a quotation mark is missing"));
    // A heading with = gives a default for its column, a dash leaves a value out, and an indented
    // line continues the row above. Row 7 therefore gets Rarity 3 from the heading, while Rope
    // sets its own 1 and has MaxAmount 0 because of its dash. The lower-case icon is a note beside
    // the row and no field of the record.
    Write("tables/StockMaster.txt", R"(
# Things
Id  Name       Category  MaxAmount  icon  StartDate=2026-01-01 Rarity=3
7   "A \"thing\""  Exp   20         star
2   Rope       -         -          -     EndDate="2027-02-03 4:05"
    Summary="Two\nlines" # more of the same row
    Rarity=1
)");
    Write("tables/CardMaster.txt", "Id MaxParameters IllustHeadDistances\n1 [3, 2, 1] [0.5, -1]\n");
    Write("tables/SkillExpMaster.txt", "Level RarityId TotalExp\n1 2 30\n2 2 40\n");
    Pack();

    std::vector<std::string> names;
    for (auto& row : StockMaster::GetList())
        names.push_back(row->Name);
    // The rows keep the order of the file, 7 before 2, and are not sorted by key.
    EXPECT_THAT(names, ElementsAre("A \"thing\"", "Rope"));
    auto thing = StockMaster::Get(7), rope = StockMaster::Get(2);
    EXPECT_EQ(thing->Category, StockCategory::Exp);
    EXPECT_EQ(thing->MaxAmount, 20);
    EXPECT_EQ(thing->Rarity, 3);
    EXPECT_EQ(thing->StartDate, DateTime(2026, 1, 1));
    EXPECT_EQ(rope->MaxAmount, 0);
    EXPECT_EQ(rope->Rarity, 1);
    EXPECT_EQ(rope->Summary, "Two\nlines");
    EXPECT_EQ(rope->EndDate, DateTime(2027, 2, 3, 4, 5));
    EXPECT_THAT(CardMaster::Get(1)->MaxParameters, ElementsAre(3, 2, 1));
    EXPECT_THAT(CardMaster::Get(1)->IllustHeadDistances, ElementsAre(0.5f, -1.f));
    EXPECT_EQ(SkillExpMaster::Get({2, 2})->TotalExp, 40);
}

TEST_F(ContentTest, DatesCountFromTheRunningSevenWeeks) {
    Write("tables/StockMaster.txt", "Id StartDate EndDate\n1 cycle cycle+3d\n2 cycle-1d12h cycle+90m\n");
    struct Case {
        DateTime day, start;
    };
    // A period lasts 49 days, so the one of 23 February ends with 12 April. The last case lies
    // before 5 January, where the first period begins, and has to be rounded down to an earlier
    // start.
    const Case cases[] = {{DateTime(2026, 2, 23), DateTime(2026, 2, 23)}, // the second seven weeks
                          {DateTime(2026, 4, 12, 23, 59), DateTime(2026, 2, 23)},
                          {DateTime(2026, 4, 13), DateTime(2026, 4, 13)},
                          {DateTime(2026, 1, 4, 23), DateTime(2025, 11, 17)}};
    for (const auto& [day, start] : cases) {
        // Packing turns cycle into a date, so the clock has to be set before it, and a new day
        // needs a new Pack.
        DateTime::SetUtcNow(day);
        Pack();
        EXPECT_EQ(StockMaster::Get(1)->StartDate, start);
        EXPECT_EQ(StockMaster::Get(1)->EndDate, start.AddDays(3));
        EXPECT_EQ(StockMaster::Get(2)->StartDate, start.AddHours(-36));
        EXPECT_EQ(StockMaster::Get(2)->EndDate, start.AddMinutes(90));
    }
}

TEST_F(ContentTest, ABirthdayReturnsEachYear) {
    // A date without a year takes its next occurrence, but one that is still running keeps its
    // year: on 13 April 2026 the seven days from 04-12 are not over, on 1 June they are, and 2027
    // comes next. From all three days, 02-29 has to wait for the leap year 2028.
    Write("tables/StockMaster.txt", "Id StartDate EndDate\n1 04-12 04-12+7d\n2 02-29 \"02-29 23:59\"\n");
    for (const auto& [day, year] : {std::pair(DateTime(2026, 4, 12), 2026), // the last day of the seven weeks
                                    {DateTime(2026, 4, 13), 2026},          // the next ones begin, but the week goes on
                                    {DateTime(2026, 6, 1), 2027}}) {
        DateTime::SetUtcNow(day);
        Pack();
        EXPECT_EQ(StockMaster::Get(1)->StartDate, DateTime(year, 4, 12));
        EXPECT_EQ(StockMaster::Get(1)->EndDate, DateTime(year, 4, 19));
        EXPECT_EQ(StockMaster::Get(2)->StartDate, DateTime(2028, 2, 29));
        EXPECT_EQ(StockMaster::Get(2)->EndDate, DateTime(2028, 2, 29, 23, 59));
    }
}

TEST_F(ContentTest, MistakesAreReportedWithTheirPositions) {
    struct Case {
        const char *table, *text, *expected;
    };
    const Case cases[] = {
        {"StockMaster", "Id Nmae\n1 x", "StockMaster.txt:1: there is no column Nmae"},
        {"StockMaster", "Id Name\n\n1 x\n2 y Colour=3", "StockMaster.txt:4: Colour: there is no such column"},
        {"StockMaster", "Id Rarity\n1 high", "StockMaster.txt:2: Rarity: a whole number is expected instead of high"},
        {"StockMaster", "Id Category\n1 Exq", "StockMaster.txt:2: Category: a value of StockCategory is expected"},
        {"StockMaster", "Id\n1\n   EndDate=cycle+3", "StockMaster.txt:3: EndDate: a date like"},
        {"StockMaster", "Id EndDate\n1 cycle3d", "StockMaster.txt:2: EndDate: a date like"},
        {"StockMaster", "Id Name\n1 Two words", "StockMaster.txt:2: words stands behind the last column"},
        {"StockMaster", "Id\n1\n2\n1", "StockMaster.txt:4: line 2 has the same key"},
        {"SkillExpMaster", "Level RarityId\n1 1\n1 2\n1 2", "SkillExpMaster.txt:4: line 3 has the same key"},
        {"StokMaster", "Id\n1", "StokMaster.txt: the game has no table of this name"},
    };
    for (const Case& wrong : cases) {
        const std::string file = std::string("tables/") + wrong.table + ".txt";
        Write(file, wrong.text);
        EXPECT_THAT(PackingError(), HasSubstr(wrong.expected));
        // Left in place, the file would add its mistake to the message of the next case.
        std::filesystem::remove(source / file);
    }

    Write("tables/StockMaster.txt", "Id Rarity\n1 x\n2 y");
    Write("tables/CardMaster.txt", "Id Rarity\n");
    // One run reports the mistakes of tables and rules together instead of stopping at the first.
    Write("downloads/rules.txt", "Table Path\nStockMaster \"{Amount}.png\"\nStokMaster x.png");
    EXPECT_THAT(PackingError(),
                testing::AllOf(HasSubstr("StockMaster.txt:2"), HasSubstr("StockMaster.txt:3"),
                               HasSubstr("CardMaster.txt:1"), HasSubstr("rules.txt:2: there is no column Amount"),
                               HasSubstr("rules.txt:3: the game has no table StokMaster")));
}

TEST_F(ContentTest, FilesAreBuiltFromTheAvailableSources) {
    Write("tables/StockMaster.txt", "Id Name Summary art\n1 Rope coil rope\n2 Line - line\n3 - reel\n");
    Write("pictures/rope.png", "a picture of a rope");
    Write("files/icon_3.png", "drawn for this path");
    // The first rule finds its picture through the note art: that of row 1 exists, that of row 2
    // does not, so one is made up in the size from the heading. In the second, 1..2 stands for two
    // files per row, and row 2 gets none because its Summary is empty. The last belongs to no
    // table and makes a single sheet.
    Write("downloads/rules.txt", R"(
Table Path Source Size=[8, 8]
StockMaster "icon_{Id}.png" "pictures/{art}.png"
StockMaster "{Summary}_{1..2:000}.png"
-           "plain/sheet.acb" - Kind=Sounds Cues=[3, 5]
)");
    Pack();
    EXPECT_EQ(ReadFile(target / "made-up.txt"),
              "coil_001.png\ncoil_002.png\nicon_2.png\nplain/sheet.acb\nreel_001.png\nreel_002.png\n");
    // Copied as it is: this text is no picture, and could not be decoded or scaled to the size of
    // the rule.
    EXPECT_EQ(Read("icon_1.png"), "a picture of a rope");
    // A file with this very path under files/ wins over the rule, so nothing is made up for row 3.
    EXPECT_EQ(Read("icon_3.png"), "drawn for this path");
    const auto picture = Bitmap::Decode(Read("icon_2.png"), "");
    EXPECT_EQ(std::pair(picture.Width(), picture.Height()), std::pair(8, 8));
    EXPECT_TRUE(CueSheet::Load(target / "files/plain/sheet.acb")->Find(5));
}

TEST_F(ContentTest, MonthsHaveFilesWhileTheirDaysCanBeSeen) {
    Write("pictures/rope.png", "a rope");
    Write("downloads/rules.txt", "Path Source\n\"{month}.png\" pictures/rope.png\n");
    // Steps of 15 days cross the turn of the year and a leap February. On 15 January 2028, both
    // 2712.png and 2801.png have to be there.
    for (DateTime day(2027, 11, 1); day < DateTime(2028, 4, 1); day = day.AddDays(15)) {
        DateTime::SetUtcNow(day);
        Pack();
        for (const DateTime seen : {day.AddMonths(-1), day})
            EXPECT_TRUE(List().contains(Format("{0:yyMM}.png", seen))) << Format("{0:yyyy-MM-dd}", day);
    }
}

TEST_F(ContentTest, FeaturesAddRowsAndRulesInFilesOfTheirOwn) {
    Write("tables/StockMaster.txt", "Id Name\n1 Rope\n");
    Write("tables/shop/StockMaster.txt", "Id Rarity\n2 3\n");
    Write("pictures/rope.png", "a rope");
    Write("downloads/all.txt", "Table Path\nStockMaster \"{Id}.png\"\n");
    Write("downloads/shop.txt", "Path Source\n2.png pictures/rope.png\n");
    Pack();
    EXPECT_EQ(StockMaster::Get(2)->Rarity, 3);
    EXPECT_EQ(Read("2.png"), "a rope"); // although the rule that makes it up comes first
    EXPECT_EQ(ReadFile(target / "made-up.txt"), "1.png\n");

    // The key clashes with a row of the other file, so the message has to name that file and not
    // just a line.
    Write("tables/shop/StockMaster.txt", "Id\n1\n");
    EXPECT_THAT(PackingError(), HasSubstr("tables/StockMaster.txt:2 has the same key"));
}

TEST_F(ContentTest, ATemplateIsFilledFromTheRowTheRuleAndOtherTables) {
    WritePicture("red.png", Red);
    WritePicture("blue.png", Blue);
    Write("tables/CardMaster.txt", "Id picture\n7 red\n");
    Write("tables/GachaMaster.txt", "Id PickUpCardIds ground\n1 [3, 7] lime\n2 [7] lime\n3 [3, 7]\n");
    // The braces inside the comment name nothing that exists, and must not count as a missing
    // value.
    Write("templates/ground.svg", R"(<!-- {Nothing} --><rect width="100%" height="100%" fill="{ground}"/>)");
    Write("templates/t.svg", R"(<include href="ground.svg"/><image href="{left}.png" width="8" height="8"/>)");
    // Counting from 0, PickUpCardIds.1 is the second card. Row 1 has card 7 there, whose picture
    // is red; row 2 has only one card, so the text after the bar is used, blue. The ground comes
    // from the row unless the rule sets it, which is why 3.png lacks one and is made up, but 3.jpg
    // is not.
    Write("downloads/rules.txt", R"(
Table       Path       Size    Source
GachaMaster "{Id}.png" [16, 8] templates/t.svg left="{CardMaster[{PickUpCardIds.1}].picture|blue}"
GachaMaster "{Id}.jpg" [16, 8] templates/t.svg left=red ground=blue
)");
    Pack();
    EXPECT_EQ(Picture("1.png").At(4, 4), Red);
    EXPECT_EQ(Picture("1.png").At(15, 4), (Color32{0, 255, 0, 255}));
    EXPECT_EQ(Picture("2.png").At(4, 4), Blue);
    EXPECT_TRUE(Read("1.jpg").starts_with("\xFF\xD8"));
    // JPEG loses a little, hence more than 240 instead of exactly 255.
    EXPECT_GT(Picture("1.jpg").At(12, 4).b, 240);
    EXPECT_EQ(ReadFile(target / "made-up.txt"), "3.png\n"); // it has no ground

    WritePicture("red.png", Color32::White); // neither the last run nor the cache may hide this
    Pack();
    EXPECT_EQ(Picture("1.png").At(4, 4), Color32::White);

    std::filesystem::remove(source / "pictures/blue.png");
    EXPECT_THAT(PackingError(), HasSubstr("rules.txt:3: there is no picture blue.png"));
    WritePicture("blue.png", Blue);
    Write("templates/ground.svg", "<rect");
    EXPECT_THAT(PackingError(), HasSubstr("1.png: rsvg-convert failed"));
}

TEST_F(ContentTest, ALabelShowsAnyTextInsideItsBox) {
    // The name holds an ampersand, tags, quotation marks and braces, which would break the
    // template or be filled in if they were not taken literally.
    Write("tables/StockMaster.txt", R"(Id Name
1 "Salt & <b>\"Rope\"</label> {Id} and many more words than fit on a line at this size")");
    Write("templates/t.svg", R"(<label x="25%" y="20" width="100" height="60" font-size="40">{Name}</label>)");
    Write("downloads/rules.txt", "Table Path Size Source\nStockMaster t.png [200, 100] templates/t.svg\n");
    Pack();
    const Bitmap picture = Picture("t.png");
    // The box reaches from 50 to 150 across and from 20 to 80 in height, and two more pixels are
    // allowed on each side. Ink is wanted in both halves, as from several lines of text.
    int upper = 0, lower = 0, outside = 0;
    for (int y = 0; y < 100; ++y)
        for (int x = 0; x < 200; ++x)
            if (picture.At(x, y).a > 64)
                ++(x < 48 || x > 152 || y < 18 || y > 82 ? outside : y > 50 ? upper : lower);
    EXPECT_GT(upper, 200);
    EXPECT_GT(lower, 200);
    EXPECT_EQ(outside, 0);
}

TEST_F(ContentTest, TheTextsOfRowsAreSungIntoTheSheetsOfTheirSpeakers) {
    WriteVoices();
    // The path holds only CharacterId, so rows of the same character share a sheet. Row 8 has no
    // message and gets no cue.
    Write("tables/Live2DUIChatMaster.txt", "Id CharacterId Message\n5 1 \"Ha, ha\"\n6 4 Oh\n7 1 <b>Oh</b>\n8 1 -\n");
    Write("downloads/rules.txt", R"(
Table Path Kind Speaker Text CueId CueName
Live2DUIChatMaster "plain/{CharacterId}.acb" Voice "{CharacterId}" "{Message}" "{Id}" "chat_{Id:00}"
)");
    Pack();
    EXPECT_THAT(CueNames("plain/1.acb"), ElementsAre("chat_05", "chat_07"));
    EXPECT_THAT(CueNames("plain/4.acb"), ElementsAre("chat_06"));
    const auto ilka = CueSheet::Load(target / "files/plain/1.acb");
    EXPECT_EQ(ilka->Find(7)->frames, CueSheet::Load(target / "files/plain/4.acb")->Find(6)->frames); // markup is silent

    // The mouth opens for each syllable, and closes at the comma.
    const std::vector<int16_t> samples = ilka->Clip(*ilka->Find(5))->samples;
    // Each stretch of 1920 samples is loud or quiet, and only changes are written down, so O O - O
    // - becomes O-O-. Only the end is compared, which allows for silence before the first
    // syllable.
    std::string mouth;
    for (size_t at = 0; at + 1920 <= samples.size(); at += 1920)
        if (const char now = std::ranges::max(std::span(samples).subspan(at, 1920)) > 1000 ? 'O' : '-';
            !mouth.ends_with(now))
            mouth += now;
    EXPECT_THAT(mouth, testing::EndsWith("O-O-"));

    Write("tables/Live2DUIChatMaster.txt", "Id CharacterId Message\n5 2 Ha\n");
    EXPECT_THAT(PackingError(), HasSubstr("cue chat_05: voices.txt has no speaker \"2\""));
}

TEST_F(ContentTest, ScriptsGetAVoiceForEachSpokenMessage) {
    WriteVoices();
    // The lines that begin with + are to be added.
    const std::string expected = R"({ Main
［Live2Dキャラ表示：Ilka、位置：2］
［話：］
The narrator is silent.

［話：Ilka］
; a comment
+［Live2Dキャラボイス：Ilka、キュー名：line_000］
One
two.

+	［Live2Dキャラボイス：Ilka、キュー名：line_001］
	Again.

［話：Bas］
+［音Voice：line_002］
Off stage.

［音Voice：tannoy］
［話：Radio］
Test.
})";
    std::string script;
    for (const std::string& line : Split(expected, "\n"))
        if (!line.starts_with('+'))
            script += line + '\n';
    Write("stories/first.txt", script);
    Write("downloads/rules.txt", R"(Path Source Kind VoicePath
"adv/{file}.txt" "stories/{file}.txt" Script "plain/{file}.acb")");
    Pack();
    EXPECT_EQ(Read("adv/first.txt"), Replace(expected, "+", "") + '\n');
    EXPECT_THAT(CueNames("plain/first.acb"), ElementsAre("line_000", "line_001", "line_002", "tannoy"));
}

TEST_F(ContentTest, OnlyWhatHasChangedGetsANewRevision) {
    Write("tables/StockMaster.txt", "Id Name\n1 Rope\n");
    Write("tables/CardMaster.txt", "Id\n1\n");
    Write("files/plain/a", "A");
    Write("files/b", "B");
    Write("downloads/rules.txt", "Table Path Size\nStockMaster \"icon_{Id:00}.png\" [8, 8]\n");
    const int first = int(Pack());
    const Revisions all{{"Master/StockMaster.msgpack", first},
                        {"Master/CardMaster.msgpack", first},
                        {"plain/a", first},
                        {"b", first},
                        {"icon_01.png", first},
                        {ListName, first}};
    EXPECT_EQ(List(), all);
    EXPECT_EQ(ReadFile(target / "files/plain/a"), "A");
    EXPECT_EQ(ReadFile(target / "made-up.txt"), "icon_01.png\n");

    // The time of writing shows that an unchanged file is not even written again.
    const auto written = last_write_time(target / "files/b.enc");
    EXPECT_EQ(int(Pack()), first);
    EXPECT_EQ(last_write_time(target / "files/b.enc"), written);

    // A comment changes the text of the table but not its rows, so the packed table stays the
    // same.
    Write("tables/StockMaster.txt", "Id Name # the same\n1 Rope\n");
    Write("files/b", "B"); // another time, the same content
    EXPECT_EQ(int(Pack()), first);

    Write("tables/StockMaster.txt", "Id Name\n1 Line\n");
    std::filesystem::remove(source / "files/plain/a");
    // The new name changes the table, the icon that shows it, and the list. The rest keeps the
    // first revision, and the removed file leaves both the list and the folder.
    const int second = int(Pack());
    EXPECT_GT(second, first);
    EXPECT_EQ(List(), (Revisions{{"Master/StockMaster.msgpack", second},
                                 {"Master/CardMaster.msgpack", first},
                                 {"b", first},
                                 {"icon_01.png", second}, // its label
                                 {ListName, second}}));
    EXPECT_FALSE(exists(target / "files/plain/a"));

    // A failed run has to leave the files and the list of the last good one in place.
    Write("tables/StockMaster.txt", "Id Name\n1 Line\n1 Line\n");
    EXPECT_NE(PackingError(), "none");
    EXPECT_EQ(List().at(ListName), second);
    EXPECT_TRUE(exists(target / "files/icon_01.png.enc"));
}

TEST_F(ContentTest, TheSampleGameIsComplete) {
    Pack("content");
    const auto chart = ChartMaster::Get(1100014);
    EXPECT_EQ(chart->Difficulty, ChartDifficulty::Expert);
    for (const auto& panel : MissionPanelMaster::GetList())
        EXPECT_NO_THROW(panel->AllCompleteRewards()) << panel->Name;
    for (const auto& mission : MissionDetailMaster::GetList())
        EXPECT_NO_THROW(mission->Rewards()) << mission->Title;
    for (const auto& achievement : AchievementMaster::GetList())
        EXPECT_NO_THROW(achievement->Rewards()) << achievement->Title;

    // The same chart, made from its text by another program.
    auto expected = FromJson<ChartData>(ReadFile("tests/shared/saltwater-signal.json"));
    auto packed = ReadMessage<ChartData>("ondemand/chart/chart_01100015");
    // The loop indexes both lists, so a difference in length has to end the test here.
    ASSERT_EQ(packed.NoteDataList.size(), expected.NoteDataList.size());
    for (size_t i = 0; i < packed.NoteDataList.size(); ++i) {
        auto &note = *packed.NoteDataList[i], &other = *expected.NoteDataList[i];
        // Times may differ by a little rounding; types, lanes, links and directions may not.
        EXPECT_NEAR(note.Time, other.Time, 1e-4);
        EXPECT_EQ(std::tuple(note.Type, note.LaneId, note.NextId, note.Direction),
                  std::tuple(other.Type, other.LaneId, other.NextId, other.Direction));
    }
    EXPECT_EQ(packed.BarLineList.size(), expected.BarLineList.size());
    EXPECT_EQ(packed.SoflanDataList.size(), expected.SoflanDataList.size());
    auto common = ReadMessage<ChartCommonData>("ondemand/chart/chart_01100010");
    EXPECT_NEAR(common.FeverTime, 62.2143, 1e-3);
    EXPECT_EQ(GetPlayedCharts(std::array{ChartMaster::Get(1100015)}).front().ManualNoteCount, 426);

    // The song, its preview and an endless loop are heard as loud as they should be.
    EXPECT_NEAR(Loudness("music/music_0110001", 0, 30'000), 0.17, 0.05);
    EXPECT_NEAR(Loudness("music/music_0110001", 1, 2'000), 0.17, 0.05);
    EXPECT_NEAR(Loudness("bgm/bgm_0001", 0, 29'500), 0.1, 0.03);

    // The best hits are heard.
    for (const auto& sound : LiveSEMaster::GetList()) {
        const auto sheet = CueSheet::Load(target / Format("files/plain/se/livese_{0:00000000}.acb", sound->Id));
        if (const Cue *best = sheet->Find(0), *next = sheet->Find(1); best && next)
            EXPECT_FALSE(sheet->Clip(*best)->samples == sheet->Clip(*next)->samples) << sound->Name;
    }
}

} // namespace
