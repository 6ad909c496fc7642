/*
 * Checks the way from marked-up text to placed glyphs, without an Application or any drawing.
 * RichText::Parse turns a string into characters that refer to styles by index; TextLayout::Set
 * takes the text and style, and Fit breaks, aligns, cuts or shrinks it for a box. Most layout
 * tests go through LayOut, which does both steps, and compare lines or positions with values
 * worked out from the font size and the box. Heights grow upwards.
 */
#include "engine/core/Text.h"

#include "engine/core/Error.h"
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// Wide enough that lines break only at line feeds.
constexpr float Unlimited = 1e6f;

std::string Shown(const RichText& text) {
    std::string shown;
    // Turns the codes back into a string, so that results can be compared with literals.
    for (RichText::Character c : text.characters)
        AppendCharacter(shown, c.code);
    return shown;
}

TextLayout LayOut(std::string_view text, const TextStyle& style = {}, Vector2 box = {Unlimited, Unlimited}) {
    TextLayout layout;
    layout.Set(text, style);
    layout.Fit(box);
    return layout;
}

std::vector<std::string> Lines(const TextLayout& layout) {
    std::vector<std::string> lines;
    for (const TextLayout::Line& line : layout.Lines()) {
        std::string text;
        // A line refers to its characters by first index and count.
        for (int i = line.first; i < line.first + line.count; ++i)
            AppendCharacter(text, layout.Characters()[size_t(i)].code);
        // Blanks at a break still belong to a line, so they are trimmed before comparing.
        lines.push_back(Trim(text));
    }
    return lines;
}

TEST(RichTextTest, WhatIsNoTagStaysInTheText) {
    // A valid tag disappears even if it is never closed, while one with an unknown name or a bad
    // value stays as text. Both "\r\n" and a lone "\r" become one line feed. The last case ends in
    // the middle of a three-byte character, which gives a single replacement character.
    struct {
        const char* text;
        const char* shown;
    } cases[] = {
        {"Use <color=#fffb98>{0}.", "Use {0}."},
        {"I <3 you > me", "I <3 you > me"},
        {"<unknown>x</unknown> <color=nothing>", "<unknown>x</unknown> <color=nothing>"},
        {"a<size=x>b<size>c<>", "a<size=x>b<size>c<>"},
        {"<noparse><size=9>x</size></noparse><size=9>y</size>", "<size=9>x</size>y"},
        {"a\r\nb\rc\n", "a\nb\nc\n"},
        {"unclosed <color=#123456", "unclosed <color=#123456"},
        {"夜\xE7\xA9", "夜\uFFFD"},
    };
    for (auto& c : cases) {
        RichText text;
        text.Parse(c.text, 30, true);
        EXPECT_EQ(Shown(text), c.shown);
    }
    RichText literal;
    // With the last argument false no tag is read at all.
    literal.Parse("<size=9>x</size>", 30, false);
    EXPECT_EQ(Shown(literal), "<size=9>x</size>") << "what people wrote";
}

TEST(RichTextTest, SizesAreAbsoluteRelativeSharesAndMayStayOpen) {
    // The base size is 30, so 75% gives 22.5 and 1.5em gives 45. Signed sizes count from the base
    // and not from the enclosing tag: "-4" inside "+4" gives 26, not 30. A closing tag returns to
    // the size before, and one too many is ignored.
    struct {
        const char* text;
        std::vector<float> sizes;
    } cases[] = {
        {"a<size=34>b</size>c", {30, 34, 30}},
        {"<size=75%>a</size>b<size=1.5em>c", {22.5f, 30, 45}},
        {"a<size=-9>b", {30, 21}},
        {"a<size=+4>b<size=-4>c</size>d</size>e", {30, 34, 26, 34, 30}},
        {"<size=30>a<color=red><size=38>b<color=white><size=24>c", {30, 38, 24}},
        {"a</size>b", {30, 30}},
    };
    for (auto& c : cases) {
        RichText text;
        text.Parse(c.text, 30, true);
        std::vector<float> sizes;
        for (RichText::Character character : text.characters)
            sizes.push_back(text.styles[size_t(character.style)].size);
        EXPECT_EQ(sizes, c.sizes) << c.text;
    }
}

TEST(RichTextTest, ColoursNest) {
    RichText text;
    text.Parse("a<color=red>b<color=#00FF0080>c</color>d</color>e", 30, true);
    auto color = [&](size_t i) { return text.styles[size_t(text.characters[i].style)].color; };
    // No colour means that the text's own colour applies, which differs from being white or black.
    EXPECT_FALSE(color(0));
    EXPECT_EQ(color(1), (Color{1, 0, 0, 1}));
    // The last two digits are the alpha: 80 in hexadecimal is 128.
    EXPECT_EQ(color(2), Color::FromBytes(0, 255, 0, 128));
    EXPECT_EQ(color(3), color(1));
    EXPECT_FALSE(color(4));
}

TEST(TextLayoutTest, BreaksLinesBetweenWordsAndByJapaneseRules) {
    // At size 10 a box of 5 em is 50 wide and holds five Japanese characters. A comma, a small ャ
    // or a long mark may not begin a line, so the character before it moves down too: "に" would
    // fit on the first line but goes with "、". An opening bracket may not end a line. A word wider
    // than the box is broken inside, and a final line feed leaves an empty line.
    struct {
        const char* text;
        float em; // the width of the box in Japanese characters
        std::vector<std::string> lines;
    } cases[] = {
        {"星降る夜に、君と歌う。", 5, {"星降る夜", "に、君と歌", "う。"}},
        {"あいうえ「かき」", 5, {"あいうえ", "「かき」"}},
        {"あいうえキャ", 5, {"あいうえ", "キャ"}},
        {"あいうえカー", 5, {"あいうえ", "カー"}},
        {"one two  three", 4, {"one two", "three"}},
        {"a\n\nb\n", 5, {"a", "", "b", ""}},
        {"mmmmm", 2, {"mm", "mm", "m"}},
    };
    for (auto& c : cases)
        EXPECT_EQ(Lines(LayOut(c.text, {.size = 10}, {c.em * 10, Unlimited})), c.lines) << c.text;
    EXPECT_EQ(LayOut("one two three", {.size = 10, .wraps = false}, {30, 30}).Lines().size(), 1u);
}

TEST(TextLayoutTest, ABoxOfThePreferredSizeHoldsTheText) {
    for (const char* text : {"Exchange for draw tickets?", "夜空のメロディー ★12", "a b\nlonger line\nc", "x ",
                             "<size=75%>Track. </size>3"}) {
        TextLayout layout;
        layout.Set(text, {.weight = 700, .size = 37});
        Vector2 size = layout.PreferredSize();
        layout.Fit(size);
        EXPECT_FALSE(layout.Overflows()) << text;
        // In its own preferred width the text must not wrap, so only line feeds make lines.
        // Rounding that makes the box a trace too narrow would show here.
        EXPECT_EQ(layout.Lines().size(), 1 + size_t(std::ranges::count(std::string_view(text), '\n'))) << text;
        // Two units less must already be too narrow, so the preferred size is not generous either.
        layout.Fit(size - Vector2(2, 0));
        EXPECT_TRUE(layout.Overflows()) << text;
    }
    EXPECT_EQ(LayOut("").PreferredSize(), Vector2());
}

TEST(TextLayoutTest, LinesHaveTheirHeightAndPlace) {
    // The line height grows with the size: 44 at 30 becomes 88 at 60. Together that is 132 in a
    // box of 200, which leaves 34 above and below when centred, so the first line's top is at 166.
    TextLayout layout = LayOut("one\n<size=60>two</size>",
                               {.size = 30, .lineHeight = 44, .vertical = VerticalAlignment::Middle}, {500, 200});
    ASSERT_EQ(layout.Lines().size(), 2u);
    const auto& [first, second] = std::tie(layout.Lines()[0], layout.Lines()[1]);
    EXPECT_FLOAT_EQ(first.ascent + first.descent, 44);
    EXPECT_FLOAT_EQ(second.ascent + second.descent, 88);
    EXPECT_FLOAT_EQ(first.baseline + first.ascent, (200 + 132) / 2.f);
    EXPECT_FLOAT_EQ(second.baseline + second.ascent, first.baseline - first.descent);
    // Half of the first line's 44 below its top: 166 - 22 = 144.
    EXPECT_FLOAT_EQ(first.Middle(), (200 + 132) / 2.f - 22);
}

TEST(TextLayoutTest, AlignsWithoutTheBlankAtTheEndOfALine) {
    // Measured without the blank, so the tests below fail if the blank is counted when aligning.
    float width = LayOut("word").PreferredSize().x;
    TextLayout right = LayOut("word ", {.horizontal = HorizontalAlignment::Right}, {300, 100});
    EXPECT_NEAR(right.Characters()[0].left, 300 - width, 1e-3);
    TextLayout middle = LayOut("word ", {.horizontal = HorizontalAlignment::Center}, {300, 100});
    EXPECT_NEAR(middle.Characters()[0].left, 150 - width / 2, 1e-3);
}

TEST(TextLayoutTest, IndentBeginsAColumn) {
    TextLayout layout = LayOut("SR[Lamp]<indent=45%>Maren of the long quay</indent>\nnext", {.size = 20}, {300, 400});
    auto& characters = layout.Characters();
    // 45% of the box width of 300 is 135. "SR[Lamp]" has eight characters and tags take no index,
    // so number 8 is the first one in the column.
    EXPECT_NEAR(characters[8].left, 135, 1e-3);
    ASSERT_GE(layout.Lines().size(), 3u);
    EXPECT_NEAR(characters[size_t(layout.Lines()[1].first)].left, 135, 1e-3) << "also where the line goes on";
    // After the closing tag a new line starts at the left edge again.
    EXPECT_NEAR(characters[size_t(layout.Lines().back().first)].left, 0, 1e-3);
}

TEST(TextLayoutTest, SpacingTightens) {
    float wide = LayOut("あ・い", {.size = 20}).PreferredSize().x;
    // -0.3em at size 20 takes 6 from each of the two characters inside the tag, so 12 in all.
    EXPECT_NEAR(LayOut("<cspace=-0.3em>あ・</cspace>い", {.size = 20}).PreferredSize().x, wide - 12, 1e-3);
    // The spacing follows every character, the last one included: three times 2.
    EXPECT_NEAR(LayOut("あ・い", {.size = 20, .spacing = 2}).PreferredSize().x, wide + 6, 1e-3);
}

TEST(TextLayoutTest, LinksAreFoundByAPlaceOnEveryLine) {
    TextLayout layout =
        LayOut("See <link=\"scene:Shop\">the market in the harbour</link> now", {.size = 20}, {200, 100});
    ASSERT_EQ(layout.Links().size(), 1u);
    const TextLayout::Link& link = layout.Links()[0];
    EXPECT_EQ(link.name, "scene:Shop");
    // The box is too narrow for the sentence, so the link is split and has one place per line.
    // Both places must lead to the same link.
    ASSERT_EQ(link.places.size(), 2u);
    for (Rect place : link.places)
        EXPECT_EQ(layout.LinkAt(place.Center()), &link);
    EXPECT_EQ(layout.LinkAt({5, link.places[0].Center().y}), nullptr) << "before it";
}

TEST(TextLayoutTest, SpritesAreInline) {
    // The source is shared by all layouts, so it is reset right after this one is made and cannot
    // affect later tests.
    TextLayout::SetSpriteSource([](const std::string& name) {
        return name == "Coin" ? std::make_shared<Sprite>(std::make_shared<Texture>(Bitmap(20, 10))) : nullptr;
    });
    TextLayout layout = LayOut("a<sprite name=\"Coin\" color=#FFC800>b<sprite name=None>", {.size = 30});
    TextLayout::SetSpriteSource(nullptr);
    // The unknown sprite still takes up a character, but yields no inline sprite.
    EXPECT_EQ(layout.CharacterCount(), 4);
    ASSERT_EQ(layout.InlineSprites().size(), 1u);
    // The sprite is as high as the text size and keeps its shape: 20 by 10 becomes 60 by 30.
    EXPECT_EQ(layout.InlineSprites()[0].place.Size(), Vector2(60, 30));
    EXPECT_EQ(layout.InlineSprites()[0].tint, Color::FromBytes(255, 200, 0));
    EXPECT_NEAR(layout.Characters()[2].left, layout.Characters()[0].width + 60, 1e-3);
}

TEST(TextLayoutTest, WhatDoesNotFitIsCutOrShrunk) {
    const char* text = "One card from the Night Market. Five left this week, and none next week.";
    TextStyle style{.size = 30, .lineHeight = 44, .endsWithDots = true};
    // Two lines of 44 make 88 and fit into 90, a third would not.
    TextLayout cut = LayOut(text, style, {300, 90});
    EXPECT_TRUE(cut.Overflows());
    ASSERT_EQ(cut.Lines().size(), 2u);
    const TextLayout::Glyph& dots = cut.Glyphs().back();
    // The dots are at most one em wide, here 30, so they have to begin that far from the right
    // edge. The small excess allows for rounding.
    EXPECT_LE(dots.place.x + 30, 300.1f);
    // The dots carry the index of a character before the end, the place where the text was cut.
    EXPECT_LT(dots.character, cut.CharacterCount() - 1);
    EXPECT_FALSE(LayOut("short", style, {300, 90}).Overflows());

    TextLayout line = LayOut("a name without any end", {.wraps = false, .endsWithDots = true}, {150, 44});
    ASSERT_EQ(line.Lines().size(), 1u);
    // The text has 22 characters, of which fewer than 12 may stay on the line.
    EXPECT_LT(line.Lines()[0].count, 12);
    TextLayout right =
        LayOut("a name without any end",
               {.size = 30, .horizontal = HorizontalAlignment::Right, .wraps = false, .endsWithDots = true}, {150, 44});
    EXPECT_LE(right.Glyphs().back().place.x + 30, 150.1f) << "the dots belong to the line";

    // With a smallest size the text shrinks until it fits and is not cut. A text that fits already
    // keeps its full size.
    TextLayout small = LayOut(text, {.size = 30, .lineHeight = 44, .smallestSize = 12}, {300, 90});
    EXPECT_FALSE(small.Overflows());
    EXPECT_LT(small.Glyphs()[0].size, 29);
    EXPECT_GE(small.Glyphs()[0].size, 12);
    EXPECT_EQ(LayOut("short", {.size = 30, .smallestSize = 12}, {300, 90}).Glyphs()[0].size, 30);
}

TEST(TextLayoutTest, FallbackFontsAreUsedAndMissingCharactersDetected) {
    EXPECT_TRUE(TextLayout::CanShow("夜空のﾒﾛﾃﾞｨｰ ★12 Größe\n"));
    EXPECT_FALSE(TextLayout::CanShow("melting \U0001FAE0"));
    EXPECT_FALSE(TextLayout::CanShow("\u0E01"));
    TextLayout layout = LayOut("aﾒb");
    ASSERT_EQ(layout.Glyphs().size(), 3u);
    // The half-width character comes from another font, but the one after it must return to the
    // first.
    EXPECT_EQ(layout.Glyphs()[0].face, layout.Glyphs()[2].face);
    EXPECT_THROW(FontFace::Get("Comic", 400), Error);
}

TEST(TextLayoutTest, SettingTheSameAgainChangesNothing) {
    TextLayout layout = LayOut("text", {}, {100, 50});
    uint32_t version = layout.Version();
    // Neither call changes anything, so the version stays and whoever compares it need not
    // rebuild.
    layout.Set("text", {});
    layout.Fit({100, 50});
    EXPECT_EQ(layout.Version(), version);
    layout.Set("test", {});
    EXPECT_NE(layout.Version(), version);
    // Set alone lays the new text out again in the last box, without another Fit.
    EXPECT_EQ(layout.Glyphs().size(), 4u) << "fitted to the same box";
}

TEST(TextLayoutTest, AnEmptyLastLineIsNotCut) {
    TextStyle line{.wraps = false, .endsWithDots = true};
    TextLayout layout = LayOut("a name without any end\n", line, {150, 200});
    EXPECT_TRUE(layout.Overflows());
    // Only the first line is too wide and gets the dots. The empty line after the line feed stays,
    // as it has nothing to cut.
    EXPECT_EQ(layout.Lines().size(), 2u);
    EXPECT_TRUE(LayOut("", line, {-10, 20}).Lines().empty());
}

TEST(TextLayoutTest, ANewTextIsLaidOutInANegativeBoxToo) {
    TextLayout layout = LayOut("a long text", {.wraps = false}, {-10, 20});
    // The box stays the same, so Fit must not skip its work just because the size is unchanged.
    // Stale content would still show 11 characters.
    layout.Set("short", {.wraps = false});
    layout.Fit({-10, 20});
    EXPECT_EQ(layout.CharacterCount(), 5);
}

} // namespace
