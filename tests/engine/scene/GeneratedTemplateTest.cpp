/*
 * Exercises making objects for a component class from its FIELDS, when no scene file describes
 * them or a file describes only some. The classes at the top declare fields of different kinds,
 * and the macros below register them so that texts and the generator can find them. The tests then
 * load or generate a template, instantiate it and look at which fields were filled, with what, and
 * which errors were logged. Where a file exists, its objects come first and only the rest is
 * generated.
 */
#include "SceneTest.h"
#include "engine/core/Scene.h"
#include "engine/input/Touches.h"
#include "engine/scene/PartMaker.h"
#include "engine/scene/SceneFiles.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/scroll/ScrollView.h"

using namespace engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Caption : public Component {
  public:
    std::string text;
    FIELDS(text)
};

class Speaker : public Component {};

class Shape { // an interface
  public:
    virtual ~Shape() = default;
};
class Circle : public Component, public Shape {};

// own(rect) is filled with the transform of the cell itself, _name with a generated part below it,
// and link(_speaker) with a speaker that exists elsewhere in the scene.
class Cell : public Component {
  public:
    Ptr<RectTransform> rect;
    Ptr<Caption> _name;
    Ptr<Speaker> _speaker;
    FIELDS(own(rect), _name, link(_speaker))
};

struct Tab {
    Ptr<Caption> title;
    Ptr<GameObject> page;
    FIELDS(title, page)
};

class Colors : public Asset {
  public:
    int count = 4;
    FIELDS(count)
};

// Each field is filled in a different way. The numbers in many() say how many entries are
// generated when a file has none, whereas the array always has two. The copied item is an inactive
// pattern for lists, and the optional mark stays null.
class Panel : public Component {
  public:
    Ptr<Caption> _title, _subtitle;
    std::vector<Ptr<Caption>> _lines;
    std::array<Ptr<GameObject>, 2> _stars;
    std::vector<Tab> _tabs;
    Ptr<RectTransform> _listItem;
    Ptr<Cell> _chosen;
    Ptr<Shape> _shape;
    Ptr<Speaker> _speaker, _emptyMark;
    std::shared_ptr<Colors> _colors;
    FIELDS(_title, _subtitle, many(3, _lines), _stars, many(2, _tabs), copied<Cell>(_listItem), _chosen, _shape,
           link(_speaker), optional(_emptyMark), _colors)
};

class Window : public Component { // a base that knows what those derived from it are made of
  public:
    // BigWindow inherits this path, so its template starts from the window's file although the
    // class has none of its own.
    static constexpr std::string_view TemplatePath = "Frames/Window";
    Ptr<Caption> _title;
    FIELDS(_title)
};
class BigWindow : public Window {
  public:
    Ptr<Caption> _footer;
    // Adds to the fields of Window instead of replacing them, so that _title is filled as well as
    // _footer.
    MORE_FIELDS(Window, _footer)
};

class ManyButtons : public Component {
  public:
    // Eighty buttons don't fit on the screen, which the scrolling test relies on.
    std::vector<Ptr<Button>> _buttons;
    FIELDS(many(80, _buttons))
};

class Endless : public Component {
  public:
    // A field of its own class would be generated without end if nothing cut the chain.
    Ptr<Endless> _next;
    FIELDS(_next)
};

} // namespace

// Shape can't be created itself, so DEFAULT_PART names Circle as the component to make for a field
// of that type.
COMPONENT(Caption)
COMPONENT(Speaker)
COMPONENT(Circle)
COMPONENT(Shape)
COMPONENT(Cell)
COMPONENT(Panel)
COMPONENT(Endless)
COMPONENT(ManyButtons)
COMPONENT(BigWindow)
DEFAULT_PART(Shape, Circle)

namespace {

class GeneratedTemplateTest : public SceneTest {};

TEST_F(GeneratedTemplateTest, AClassWithoutAFileIsWiredByItsFields) {
    auto& stage = GameObject::CreateRect("stage");
    // The speaker must exist before the panel is instantiated below the stage, because a link is
    // filled with what is already there.
    Ptr<Speaker> speaker = stage.AddComponent<Speaker>();
    auto& panel = Await(Template::LoadAsync<Panel>("Nowhere/Panel"))->Instantiate<Panel>(&stage.transform());
    EXPECT_THAT(errors, ElementsAre());

    ASSERT_TRUE(panel._title && panel._subtitle);
    // The part is named after its field, without the underscore and with a capital: _title becomes
    // Title.
    EXPECT_EQ(panel._title->Name(), "Title");
    // Hiding a part through its parent hides nothing else.
    panel._title->transform().Parent()->gameObject().SetActive(false);
    EXPECT_TRUE(panel._subtitle->gameObject().IsActiveInScene());

    ASSERT_EQ(panel._lines.size(), 3u);
    EXPECT_TRUE(panel._lines[2] && panel._lines[0] != panel._lines[2]);
    EXPECT_TRUE(panel._stars[0] && panel._stars[1]);
    ASSERT_EQ(panel._tabs.size(), 2u);
    EXPECT_TRUE(panel._tabs[1].title && panel._tabs[1].page);
    // There is no file for the colours either, so the asset has the initial value of its field.
    EXPECT_EQ(panel._colors->count, 4);
    EXPECT_TRUE(panel._shape);
    EXPECT_FALSE(panel._emptyMark);

    EXPECT_FALSE(panel._listItem->gameObject().IsActive());
    // Lists measure it before anything lays it out.
    EXPECT_GT(panel._listItem->gameObject().rect().SizeDelta().x, 40);
    EXPECT_GT(panel._listItem->gameObject().rect().SizeDelta().y, 40);
    // References inside a copy must lead to the copy's own parts and not back to the pattern,
    // which the next two checks show.
    auto& cell = *Copy(*panel._listItem->GetComponent<Cell>(), panel._listItem->Parent()).GetComponent<Cell>();
    EXPECT_EQ(cell.rect.Get(), &cell.transform());
    EXPECT_TRUE(cell._name->transform().IsChildOf(cell.transform()));

    EXPECT_EQ(panel._speaker, speaker);
    // The link is also filled in a cell that was itself generated as a part of the panel.
    EXPECT_EQ(panel._chosen->_speaker, speaker);
}

TEST_F(GeneratedTemplateTest, PartsThatAFileLacksAreGenerated) {
    // The word none keeps a field empty instead of having it generated. Chosen holds a Title and
    // Lines of its own, and these belong to the cell: the panel must take the Title below Head and
    // the two captions below its own Lines.
    AddFile("Panel.scene", R"(
Panel
    @Panel  subtitle=none  speaker=none
    Head
        Title
            @Caption  text=mine
    Chosen
        @Cell
        Title
        Lines
            @Caption
    Lines
        A
            @Caption  text=a
        B
            @Caption  text=b
)");
    auto& panel = Await(Template::LoadAsync<Panel>("Panel"))->Instantiate<Panel>();
    EXPECT_THAT(errors, ElementsAre());
    EXPECT_EQ(panel._title->text, "mine");
    EXPECT_FALSE(panel._subtitle);
    EXPECT_FALSE(panel._speaker);
    EXPECT_EQ(panel._chosen->Name(), "Chosen");
    EXPECT_TRUE(panel._chosen->_name);
    // The file's two lines stand, and many(3) doesn't fill them up to three. The tabs are missing
    // from the file, so two are generated.
    ASSERT_EQ(panel._lines.size(), 2u);
    EXPECT_EQ(panel._lines[1]->text, "b");
    EXPECT_EQ(panel._tabs.size(), 2u);
}

TEST_F(GeneratedTemplateTest, AFileNeedNotNameTheClassThatItIsFor) {
    // The root has neither the name nor the component of the class; asking for a Panel adds the
    // component, and Title is still matched with its field.
    AddFile("Popup/Panel.scene", "Frame\n    Title\n        @Caption  text=mine\n");
    auto text = Await(Template::LoadAsync<Panel>("Popup/Panel"));
    EXPECT_EQ(text->Instantiate<Panel>()._title->text, "mine");
    EXPECT_EQ(text, Await(Template::LoadAsync<Panel>("Popup/Panel")));
}

TEST_F(GeneratedTemplateTest, AClassMayNameItsFallbackTemplate) {
    // {name} becomes the class name as words, so BigWindow reads "Big window". MadeParts takes the
    // parts that the file lacks.
    AddFile("Frames/Window.scene", "Window\n    Title\n        @Caption  text=\"{name}\"\n    MadeParts\n");
    auto& window = Template::GenerateFor(ClassOf<BigWindow>())->Instantiate<BigWindow>();
    EXPECT_EQ(window._title->text, "Big window");
    EXPECT_EQ(window._footer->transform().Parent()->Parent()->Name(), "MadeParts");
    // Only Title and MadeParts: the footer went inside the latter and not beside it.
    EXPECT_EQ(window.transform().ChildCount(), 2);
}

TEST_F(GeneratedTemplateTest, AScreenWithoutAFileOpens) {
    // The class given here lets a screen without a file be generated.
    Ptr<Scene> scene = Await(SceneFiles::LoadAsync("Panel", &ClassOf<Panel>()));
    ASSERT_EQ(scene->Roots().size(), 1u);
    EXPECT_EQ(scene->Roots()[0]->Name(), "Panel");
    EXPECT_TRUE(scene->Roots()[0]->GetComponent<Panel>()->_title);
}

TEST_F(GeneratedTemplateTest, AMadeScreenCanBeScrolledAndTapped) {
    Ptr<Scene> scene = Await(SceneFiles::LoadAsync("Buttons", &ClassOf<ManyButtons>()));
    auto& buttons = scene->Roots()[0]->GetComponent<ManyButtons>()->_buttons;
    std::string clicks;
    buttons.front()->OnClick().Subscribe([&] { clicks += "first "; });
    buttons.back()->OnClick().Subscribe([&] { clicks += "last "; });
    // Press and release fall into separate frames, so that the button sees the finger go down
    // before it goes up.
    auto tap = [&](const Button& button) {
        Touches::Press(1, Canvas::ToScreen(button.transform(), button.gameObject().rect().Rect().Center()));
        application.RunFrame();
        Touches::Release(1);
        application.RunFrame();
    };
    // Taps compute their place from the current rectangles, so a frame runs first, and again after
    // scrolling.
    application.RunFrame();
    tap(*buttons.front());
    tap(*buttons.back()); // far below the screen
    // The tap on the last button landed outside the screen and must not count.
    EXPECT_EQ(clicks, "first ");
    // 0 is the lower end of the scrolled content, where the last button is.
    scene->Roots()[0]->GetComponentInChildren<ScrollView>()->SetNormalizedY(0);
    application.RunFrame();
    tap(*buttons.back());
    EXPECT_EQ(clicks, "first last ");
}

TEST_F(GeneratedTemplateTest, AClassThatContainsItselfIsCut) {
    auto& endless = Template::GenerateFor(ClassOf<Endless>())->Instantiate<Endless>();
    // One level is made; the next is left null and logged once.
    EXPECT_TRUE(endless._next);
    EXPECT_FALSE(endless._next->_next);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Endless._next: it would contain itself")));

    // The new store has loaded nothing, so it can find the file added next, and it still reads the
    // same memory files.
    AssetStore::SetBuiltIn(FreshStore());
    // The file leaves _next open, so generation starts from it and must be cut at the same depth.
    AddFile("Parts/Endless.scene", "Endless\n    @Endless\n");
    errors.clear();
    EXPECT_FALSE(Template::GenerateFor(ClassOf<Endless>())->Instantiate<Endless>()._next->_next);
    EXPECT_THAT(errors, ElementsAre(HasSubstr("Endless._next: it would contain itself")));
}

} // namespace
