/*
 * Plays each script in `content/stories` to its end and demands that it neither fails nor logs an
 * error. The fixture first copies the game's text files and scripts into the in-memory loader,
 * rewriting commands that the engine alone doesn't know. The test then skips through every scene
 * and takes the last option at each choice, so one path per story is covered.
 */
#include "tests/framework/adv/StoryTest.h"

namespace Zarodor::ADV {
namespace {

/// Stands in for the game's command that hides a window, which scripts need before they show it again.
class ReleaseWindowCommand : public ADVCommandBase {
  public:
    // フェード is accepted though nothing uses it, because an undeclared parameter would be logged as
    // an error.
    ADVCommandParams Params() override { return {Required(_name), Optional("フェード", _fade)}; }
    Task<> DoCommandAsync() override {
        Require<ADVMessageManager>()->RemoveMessageWindow(_name);
        return Done();
    }

  private:
    std::string _name;
    int _fade = 0;
};

/// The sample game's scripts, without the commands that the game adds to the engine and without screen effects.
class SampleStoriesTest : public StoryTest {
  protected:
    SampleStoriesTest() {
        // Keys are relative to this folder because the loader is asked for such paths, for example
        // `adv/settings/item_table.txt`.
        for (const auto& entry : std::filesystem::recursive_directory_iterator("content/files"))
            if (entry.path().extension() == ".txt")
                files->texts[entry.path().lexically_relative("content/files")] =
                    WithoutGameCommands(ReadFile(entry.path()));
        for (const auto& entry : std::filesystem::directory_iterator("content/stories"))
            SetScript(entry.path().stem(), WithoutGameCommands(ReadFile(entry.path())));
    }

    static std::string WithoutGameCommands(std::string text) {
        // Matches by prefix and replaces the whole command through its closing bracket. The
        // replacement starts with none of these prefixes, so each search runs out.
        for (const char* start : {"Live2D", "画像キャラ", "漫符", "背景Zav", "フェード", "画面フィルム", "画面効果",
                                  "ライブへ移動", "ゆれ", "透過", "スライド背景"})
            for (size_t found; (found = text.find(std::string("［") + start)) != text.npos;)
                text.replace(found, text.find("］", found) + std::string_view("］").size() - found, "［Debug：game］");
        return Replace(text, "［ウインドウ非表示：", "［ReleaseWindow：");
    }
};

TEST_F(SampleStoriesTest, AllPlayToTheirEndWithoutAnError) {
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator("content/stories")) {
        SCOPED_TRACE(entry.path());
        Start(entry.path().stem());
        for (int frame = 0; !hasEnded && frame < 2000; ++frame) {
            if (ADVInstanceManager::Current()) {
                // A choice is answered before any skip is tried. The last option is taken each
                // time.
                if (const auto options = Options(); !options.empty())
                    options.back()->GetComponent<Button>()->Click();
                else if (const auto player = Get<ADVScenePlayer>(); !player->IsSkipping())
                    player->SkipSceneAsync().Forget();
            }
            Frames(1);
        }
        ASSERT_TRUE(hasEnded);
        EXPECT_EQ(failure, "");
        EXPECT_EQ(TakeErrors(), "");
        ++count;
    }
    // Without this, an empty folder would pass, as the loop would check nothing.
    EXPECT_GE(count, 22);
}

} // namespace
} // namespace Zarodor::ADV

// The keyword must equal the one that `WithoutGameCommands` writes.
ADV_COMMAND("ReleaseWindow", Zarodor::ADV::ReleaseWindowCommand)
