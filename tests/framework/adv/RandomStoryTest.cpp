/*
 * Stress-tests the story engine with generated input. For each of 20 seeds, `RandomScript` writes
 * three scenes of arbitrary commands, and the fixture plays them while `Disturb` acts as an
 * erratic reader. The same `Random` supplies the script first and the reader's actions afterwards,
 * so extra draws in the generator also change what the reader does. Bad values may be logged, but
 * the story must come to an end, either cleanly or with the error for a story that would never
 * finish.
 */
#include "engine/core/Random.h"
#include "engine/draw/Screen.h"
#include "tests/framework/adv/StoryTest.h"

namespace Zarodor::ADV {
namespace {

/// Writes scripts that parse, with commands in any order and with values that no author would choose.
class RandomScript {
  public:
    explicit RandomScript(int seed) : _random(seed) {}

    std::string Write() {
        std::string script = "{ Initialize\n［ウインドウ作成：box］\n［再生ウインドウ：box］\n［移動：box］\n}\n";
        // `Lines` ends its text with a newline, so the closing brace gets a line of its own.
        // `Text` can yield A and B, so an `@Call` may lead back to its own scene.
        for (const char* scene : {"Main", "A", "B"})
            script += Format("{{ {0}\n{1}}}\n", scene, Lines(20, 0));
        return script;
    }

    // Relies on `Int` excluding its upper bound, since an index equal to the size would be past
    // the end. The list must not be empty.
    template <class T> T Pick(const std::vector<T>& values) {
        return values[size_t(_random.Int(0, int(values.size())))];
    }

  private:
    std::string Lines(int count, int depth) {
        std::string lines;
        // Two draws in three give a command. The third gives a message with a command attached by
        // ＠, and depth 9 keeps that command from opening a block, which would need several lines.
        while (count-- > 0)
            lines += Pick<int>({0, 1, 2}) ? Command(depth) + "\n"
                                          : "said <size=9999999>" + Text() + "＠" + Command(9) + "\nmore\n\n";
        return lines;
    }

    std::string Command(int depth) {
        static const auto keywords =
            Split("背景 前景 中景 色背景 画面効果 消画面効果 シェイク ジャンプ 注目 待 選択記録 "
                  "@Call 話 タイトル サブタイトル ウインドウ作成 再生ウインドウ "
                  "ウインドウフォントサイズ キャラ作成 キャラ表情 ウインドウアイコン作成 "
                  "ウインドウアイコン設定 画像作成 表示 消 移動 音BGM 音SE 音BGM停止 音SE停止 "
                  "音停止 音Voice オルタナティブエンド 選択肢 @Else ノーマル分岐ルート "
                  "ノーマル分岐地点 オルタナティブ分岐地点 スキップ用画面設定 @Parallel @Sequence",
                  " ");
        const std::string keyword = Pick(keywords);
        const auto command = ADVCommandAttribute::Find(keyword)->Create();
        // Bounds the recursion: blocks open at depths 0 to 3, and at depth 4 a plain command takes
        // their place.
        if (dynamic_cast<IADVCommandNest*>(command.get()) && depth > 3)
            return "［音停止：］";

        std::string line = "［" + keyword + "：";
        for (const auto& param : command->Params()) {
            // The field only selects the overload of `Value` by its type; its content is ignored.
            const std::string value = std::visit([&](auto* field) { return Value(*field); }, param.Field);
            // An unnamed value directly follows the colon and named ones follow with a separator,
            // as in ［消：a、フェード：1］.
            line += param.Name.empty() ? value : Format("、{0}：{1}", param.Name, value);
        }
        line += "］";
        if (dynamic_cast<IADVCommandNest*>(command.get()))
            line += "\n" + Lines(4, depth + 1) + "［@End：］";
        return line;
    }

    std::string Value(int) { return Pick<std::string>({"0", "1", "2", "-1", "2147483647", "-2147483648"}); }
    std::string Value(float) {
        // Mostly short times, so that the stories go on.
        return Pick<std::string>({"0", "0", "0.05", "0.05", "0.05", "0.1", "1", "-1",
                                  "300000000000000000000000000000000000000", "-300000000000000000000000000000000000000",
                                  "0.00000000000000000000000000000000000001"});
    }
    std::string Value(bool) { return "true"; }
    std::string Value(const std::string&) { return Text(); }
    std::string Text() {
        static const auto words = Split("a b a b a＆b box Ilka left red セピア A B q1=1 q1>x q1=2 ../../x missing "
                                        "ルール画像=x ルール画像 dissolve black",
                                        " ");
        // One text in 20 is the first two bytes of a three-byte UTF-8 character, and one in 20 is
        // 3000 letters long.
        const int other = _random.Int(0, 20); // now and then half a character, or far too much
        return other == 0 ? "\xE3\x81" : other == 1 ? std::string(3000, 'x') : Pick(words);
    }

    Random _random;
};

class RandomStoryTest : public StoryTest {
  protected:
    // The keys are words that `Text` can produce, so some lookups succeed and the commands get
    // past their name checks.
    RandomStoryTest() {
        SetTable("background_transition_name_table", "dissolve:1\nblack:2\nルール画像:4");
        SetTable("background_tint_table", "red:#FF0000\nセピア:#FFFFFF");
        SetTable("character_id_table", "Ilka:1");
        SetTable("face_id_table", "a:1");
        SetTable("position_table", "left:-300:77");
    }

    /// What a reader can do, mostly a tap.
    void Disturb(RandomScript& random) {
        const auto messages = Get<ADVMessageManager>();
        const auto player = Get<ADVScenePlayer>();
        const auto options = Options();
        // Nine of the 15 entries are taps. Actions 1 and 5 also become taps when there is nothing
        // to skip or to choose.
        const int action = random.Pick<int>({0, 1, 2, 3, 4, 5, 6, 6, 6, 6, 6, 6, 6, 6, 6});
        if (action == 0)
            ADVPlayParams::Instance().IsSkipToSelection = true;
        else if (action == 1 && player && !player->IsSkipping())
            player->SkipSceneAsync().Forget();
        else if (action == 2)
            messages->SetIsAutoOn(!messages->IsAutoOn());
        else if (action == 3)
            Get<ADVBacklogManager>()->OnClickLogEvent();
        else if (action == 4)
            messages->SetActiveMessageWindowAsync(random.Pick<int>({0, 1})).Forget();
        else if (action == 5 && !options.empty())
            random.Pick(options)->GetComponent<Button>()->Click();
        else
            TapScreen();
    }
};

TEST_F(RandomStoryTest, NoScriptHarmsTheGame) {
    for (int seed = 0; seed < 20; ++seed) {
        SCOPED_TRACE(seed);
        RandomScript random(seed);
        SetScript("random", random.Write());
        Start("random");
        // `Disturb` needs a current story, so the loop stops as soon as there is none.
        for (int i = 0; i < 40 && !hasEnded && ADVInstanceManager::Current(); ++i) {
            Disturb(random);
            Frames(2);
        }
        Screen::Target()->Read(); // draws a frame
        if (const auto story = ADVInstanceManager::Current())
            Await(story->DestroyAsync());
        Frames(2);
        // `Start` sets this only after `PlayAdvAsync` has returned or thrown, so it proves that
        // destroying the story released its caller.
        EXPECT_TRUE(hasEnded);
        EXPECT_THAT(failure, testing::AnyOf("", HasSubstr("without end")));
        // Claims the errors that bad values have logged; otherwise the fixture's destructor would
        // fail the test.
        TakeErrors();
    }
}

} // namespace
} // namespace Zarodor::ADV
