/*
 * Checks how script text becomes commands, scenes, tables and exported files, mostly without
 * playing a story. `Parse` runs the parser on bare lines, while `Load` takes a whole file with its
 * includes through the in-memory loader. Both results are turned into compact text by `Dump`, so
 * that one string comparison covers keywords, values, order and nesting. Mistakes that the engine
 * merely logs have to be claimed with `TakeErrors`, or the fixture fails the test.
 */
#include "engine/storage/Folders.h"
#include "framework/adv/flow/GroupCommands.h"
#include "framework/adv/messages/ADVCommandMessage.h"
#include "framework/adv/script/ADVDataExporter.h"
#include "framework/adv/script/ADVUtility.h"
#include "tests/framework/adv/StoryTest.h"

namespace Zarodor::ADV {
namespace {

/// Writes a command with the values that the parser gave it, and its nested commands in braces.
std::string Dump(ADVCommandBase& command) {
    // Messages come first because they are shown by their text instead of their parameters.
    // Commands attached to them by ＠ are not printed.
    if (const auto* message = dynamic_cast<ADVCommandMessage*>(&command))
        return "'" + message->GetConvertedMessage() + "'";
    std::vector<std::string> values;
    // Values appear in the order that the command declares, with defaults included: ［背景：a］ gives
    // 背景(a,,0).
    for (const auto& param : command.Params())
        values.push_back(std::visit([](const auto* field) { return ToString(*field); }, param.Field));
    std::string text = Format("{0}({1})", command.Source.Keyword, Join(values));
    if (const auto* nest = dynamic_cast<IADVCommandNest*>(&command)) {
        text += "{";
        for (const auto& nested : nest->NestedCommandList())
            text += Dump(*nested);
        text += "}";
    }
    return text;
}

// No scene player is involved; "file:SCENE" is merely the place that logged errors name. A
// non-empty `goToAfter` parses as if the story resumed after that command.
std::string Parse(std::string_view text, std::string_view goToAfter = {}) {
    const auto lines = ADVUtility::SplitViews(text, "\n");
    ADVCommandParser::Lines unread = lines;
    std::string result;
    for (const auto& command : ADVCommandParser(nullptr, "file:SCENE").CreateCommandList(unread, false, goToAfter))
        result += Dump(*command);
    return result;
}

class ScriptTest : public StoryTest {
  protected:
    std::shared_ptr<ADVScenePlayer> Load(const std::string& name, const std::string& goToAfter = "") {
        const auto player = std::make_shared<ADVScenePlayer>();
        Await(player->LoadFileAsync(name, true, false, "", goToAfter));
        return player;
    }
    // Includes the commands of called scenes, which follow those of the scene itself.
    static std::string DumpScene(const ADVScenePlayer& player, const std::string& scene) {
        std::string text;
        for (const auto& command : player.GetCommandListWithCall(scene))
            text += Dump(*command);
        return text;
    }
};

TEST_F(ScriptTest, ParsesLines) {
    // Some rules behind the cases: a leading tab is dropped, but a leading space turns a command
    // into text. A blank line ends a message, while a remark inside it doesn't. An `@End` without
    // a block ends the list, and a block left open is closed by the end of the text, so 待(2) still
    // belongs to `@Parallel`.
    const std::pair<std::string, std::string> cases[] = {
        {"［待：1.5］", "待(1.5)"},
        {"\t［ 背景 ：　bg01、時間： +2 、演出：］\t", "背景(bg01,,2)"},
        {"［選択肢：はい、そうです：ね］", "選択肢(はい、そうです：ね)"},
        {"［音BGM停止：］", "音BGM停止(-1)"},
        {"［前景：a、From：0、To：1、時間：2］", "前景(a,,2,0,1,2)"},
        {"one\n; remark\n\ttwo\n\nthree", "'one\ntwo''three'"},
        {" ［待：1］", "' ［待：1］'"},
        {"# remark\n// remark\nsaid＠［話：A］＠［待：1］", "'said'"},
        {"［待：1］\n［@End：］\n［待：2］", "待(1)"},
        {"［@Parallel：］\n［@Sequence：］\n［待：1］\n［@End：］\n［待：2］", "@Parallel(){@Sequence(){待(1)}待(2)}"},
    };
    for (const auto& [text, expected] : cases)
        EXPECT_EQ(Parse(text), expected);
}

TEST_F(ScriptTest, LogsHarmlessMistakesAndGoesOn) {
    EXPECT_EQ(Parse("［背景：a、色：red］"), "背景(a,,0)");
    EXPECT_EQ(TakeErrors(), "「背景」にて不明なパラメータがあります：色");
    // Without a blank line between them, the command is taken as the second line of the message
    // and never runs.
    EXPECT_EQ(Parse("said\n［待：1］"), "'said\n［待：1］'");
    EXPECT_EQ(TakeErrors(), "[file:SCENE][3]［待：1］\n会話直後にコマンドが設置されています");
}

TEST_F(ScriptTest, AMalformedLineFailsItsFileAndIsNamed) {
    std::string deep;
    // Opens one block more than `MaxNesting` allows, because the loop includes the limit itself.
    for (int i = 0; i <= ADVCommandParser::MaxNesting; ++i)
        deep += "［@Sequence：］\n";
    EXPECT_THROW(Parse(deep), ADVParseError);

    for (const char* line :
         {"［待：abc］", "［待：1,5］", "［待：nan］", "［待：］", "［音停止］", "［", "［Unknown：1］",
          "［背景：a、時間］", "［前景：a、From：0、To：1］", "［シェイク：a、時間：1、時間：1］",
          "［ノーマル分岐地点：99999999999］", "said＠［移動：a、To：x］"}) {
        SetScript("bad", Format("; remark\r\n{{ FIRST\r\n}}\r\n{{ Main\r\n\r\n［待：1］\r\n{0}\r\n}}", line));
        EXPECT_THAT([&] { Load("bad"); },
                    testing::ThrowsMessage<ADVParseError>(testing::StartsWith("bad:Main, line 7: ")))
            << line;
        EXPECT_THAT(TakeErrors(), HasSubstr("コマンド："));
    }
}

TEST_F(ScriptTest, CommentRulesCanAddCommandsAfterAMessage) {
    const auto rules = ADVCommandParseRules::CreateTemp();
    rules->CommentRules["!"] = [](std::string_view line) {
        return std::make_shared<ADVCommandMessage>(std::string(line));
    };
    // The rule's command doesn't split the message: both text lines stay together, and the command
    // follows them.
    EXPECT_EQ(Parse("one\n!aside\ntwo"), "'one\ntwo''!aside'");
    // Once the rules are disposed of, the same line is ordinary text again.
    rules->Dispose();
    EXPECT_EQ(Parse("one\n!aside"), "'one\n!aside'");
}

TEST_F(ScriptTest, ResumingKeepsOnlyTheSetUpBeforeTheCommand) {
    // Resumes after the first `ADVCommandDebug`. Before it, window commands survive, even inside a
    // block, but the message and the wait are dropped. The command itself goes too, and everything
    // after it stays, including the second one.
    EXPECT_EQ(Parse("［ウインドウ作成：w］\nold\n\n［@Parallel：］\n［再生ウインドウ：w］\n［待：1］\n［@"
                    "End：］\n［Debug：live］\n［待：2］\n［Debug：again］",
                    "ADVCommandDebug"),
              "ウインドウ作成(w,)@Parallel(){再生ウインドウ(w)}待(2)Debug(again)");

    SetScript("main", "(@include common @){ Main\n［待：1］\n［Debug：live］\n［@Call：END］\n}");
    SetScript("common", "{ END\n［待：2］\n}");
    // Only the scene that resumes is trimmed; the called scene keeps its wait.
    EXPECT_EQ(DumpScene(*Load("main", "ADVCommandDebug"), "Main"), "@Call(END)待(2)");
}

TEST_F(ScriptTest, IncludesAddScenesAndReplacementsOverwriteThem) {
    // `./near` is relative to the folder `one`, while `far` is looked up from the root.
    SetScript("one/ep", "(@replace new @) (@include ./near, far, gone @) {NO} { Main\n［@Call：A］\n［@Call：B］\n}");
    SetScript("one/near", "(@include never @) { A\nnear\n\n［@Call：Main］\n} { Main\nsecond\n}");
    SetScript("far", "{ B\nold\n}");
    SetScript("new", "{ B\nnew} lost }");

    const auto player = Load("one/ep");
    // The three are Main, A and B, so `{NO}` adds no scene.
    EXPECT_EQ(player->SceneDataDictionary().size(), 3u);
    // The first Main is kept and its duplicate logged, whereas the replacement of B takes over
    // silently. A's call back to Main adds nothing again, so circular calls end. The include
    // inside `near` isn't followed, as no error mentions `never`.
    EXPECT_EQ(DumpScene(*player, "Main"), "@Call(A)@Call(B)'near'@Call(Main)'new'");
    EXPECT_EQ(TakeErrors(), "シーン名が重複しています:one/ep => one/./near:Main\n対象のファイルが見つかりません : "
                            "one/ep => adv/ondemand/scenario/gone.txt");

    SetScript("empty", "(@include far, @)");
    EXPECT_THROW(Load("empty"), ADVParseError);
}

TEST_F(ScriptTest, PathsAreNormalizedAndNeverLeaveTheRoot) {
    // A `..` removes the part before it. A path that would climb above its start is kept as it is,
    // so that the escape can still be noticed.
    const std::pair<const char*, const char*> cases[] = {{"a\\b//c/./d", "a/b/c/d"},
                                                         {"a/b/c/../../d", "a/d"},
                                                         {"file://a/b/../c", "file://a/c"},
                                                         {"a/../../b", "a/../../b"},
                                                         {"name", "name"}};
    for (const auto& [path, normalized] : cases)
        EXPECT_EQ(ADVUtility::NormalizePath(path), normalized);

    SetScript("main", "(@include ../../../../secret @)");
    Load("main");
    // The path is refused before the loader is asked for it.
    EXPECT_THAT(files->requested, testing::Not(Contains(HasSubstr("secret"))));
    EXPECT_THAT(TakeErrors(), HasSubstr("leaves the asset root"));
}

TEST_F(ScriptTest, ListsTheFilesThatAStoryNeeds) {
    SetTable("background_table", "room:bg_1");
    SetTable("character_id_table", "Ilka:7");
    SetScript("main", "{ "
                      "Main\n［話：］\n［話：Ilka］\n［@Sequence：］\n［背景：room、演出：ルール画像="
                      "wipe］\n［音BGM：home］\n［@End：］\nsaid＠［背景：sky］\n}");
    // Names go through the tables when listed there, so room becomes `bg_1`, while sky is used
    // directly. Nested and attached commands count as well, and an empty speaker needs no file.
    // The list is sorted by path.
    EXPECT_THAT(Load("main")->GetResourcePaths(),
                ElementsAre("adv/ondemand/background/bg_1.jpg", "adv/ondemand/background/sky.jpg",
                            "adv/ondemand/chara_icon/adv_icon_007.png", "adv/ondemand/transition/wipe.png",
                            "plain/adv/ondemand/bgm/home.acb"));
}

TEST_F(ScriptTest, TablesSkipBadLinesAndShareOneLoad) {
    SetTable("position_table", ";note:x\r\npos:1.5：-2\r\nshort:1\r\nbad:x:0\r\n");
    // The byte order mark must not become part of the first key. Of two equal keys the later wins,
    // and the space after the colon belongs to the value.
    SetTable("item_table", "\uFEFFb:first\na:old\na: new");
    // Keeps the first load busy for three frames, so that the second call arrives while it is
    // still running.
    files->delays["adv/settings/position_table.txt"] = 3;

    Task<> first = ADVTable::LoadAllAsync();
    Await(ADVTable::LoadAllAsync());
    EXPECT_THAT(ADVTable::Position(), ElementsAre(std::pair("pos", Vector2{1.5f, -2})));
    EXPECT_THAT(ADVTable::Item(), testing::UnorderedElementsAre(std::pair("a", " new"), std::pair("b", "first")));
    EXPECT_THAT(TakeErrors(), testing::AllOf(HasSubstr("short:1"), HasSubstr("bad:x:0")));
    Await(ADVTable::LoadAllAsync());
    // Counts the requests after three calls: neither the overlapping call nor the later one loaded
    // the tables again.
    EXPECT_EQ(files->requested.size(), 17u);

    ADVTable::ClearInitializedFlag();
    ADVAssetLoader::SetLoader(nullptr);
    // A failed load must not count as done, or the call after the loader returns would leave the
    // old tables in place.
    EXPECT_THROW(Await(ADVTable::LoadAllAsync()), Error);
    SetTable("item_table", "a:reloaded");
    SetTable("position_table", "");
    ADVAssetLoader::SetLoader(files);
    Await(ADVTable::LoadAllAsync());
    EXPECT_EQ(ADVTable::Item().at("a"), "reloaded");
}

TEST_F(ScriptTest, ExportsEachSceneDepthFirst) {
    struct KeywordList final : IADVExportDataConverter {
        TextEncoding ExportEncoding() const override { return encoding; }
        std::string FileExt() const override { return "csv"; }
        // Called anew for each scene, which keeps the keywords of one scene out of the next.
        void Initialize() override { keywords.clear(); }
        void ReadCommand(ADVCommandBase& command) override { keywords.push_back(command.Source.Keyword); }
        std::string GetExportData() override { return Join(keywords) + ";"; }

        TextEncoding encoding = TextEncoding::Utf8;
        // These are views, so the keywords they refer to must live until `GetExportData` has
        // joined them.
        std::vector<std::string_view> keywords;
    };
    const auto converter = std::make_shared<KeywordList>();
    const auto exported = [&](const std::string& script) {
        SetScript("one/ep", script);
        Await(ADVDataExporter::ExportAsync("one/ep", Folders::TemporaryCache(), nullptr, converter));
        return ReadFile(Folders::TemporaryCache() / "one/ep.csv");
    };
    // A block precedes its content, and each scene ends in its own semicolon. The absent include
    // logs nothing here, since an unclaimed error would fail the test.
    EXPECT_EQ(
        exported("(@include gone @){ A\n［@Sequence：］\n［待：1］\n［@End：］\n［Debug：x］\n}{ B\n［消：x］\n}"),
        "@Sequence,待,Debug;消;");
    converter->encoding = TextEncoding::Utf16;
    // The bytes are a little-endian byte order mark, U+5F85 and a semicolon. The length is
    // explicit because the last byte is zero, where a plain C string would end.
    EXPECT_EQ(exported("{ A\n［待：1］\n}"), std::string("\xFF\xFE\x85\x5F;\0", 6));
}

} // namespace
} // namespace Zarodor::ADV
