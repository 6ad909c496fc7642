/*
 * Tests how objects and components live in a running Application: the order of their callbacks,
 * destruction from within callbacks, copying, searching, scenes and transforms. Recorder
 * components append a letter and their label to one global string, and the tests compare what
 * Taken returns with the expected order. Callbacks run either at once, inside calls such as
 * SetActive and Destroy, or within RunFrame. Objects are created by the engine and held by
 * reference, so a test that looks at one after its destruction does so through a Ptr.
 */
#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "tests/engine/ReportedErrors.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// Shared by all recorders and all tests, so the fixture clears it before each test.
std::string events;

// Each callback adds its own letter: a for Awake, e for OnEnable, s for Start, u for Update, d for
// OnDisable and x for OnDestroy.
class Recorder : public Component {
  public:
    std::string label;
    void Awake() override { events += "a" + label; }
    void OnEnable() override { events += "e" + label; }
    void Start() override { events += "s" + label; }
    void Update() override { events += "u" + label; }
    void OnDisable() override { events += "d" + label; }
    void OnDestroy() override { events += "x" + label; }
    FIELDS(label)
};

class Greeter { // an interface that components implement
  public:
    virtual ~Greeter() = default;
    virtual std::string Greet() = 0;
};

// Holds a reference inside a plain struct, to see whether copying an Owner reaches it there.
struct Part {
    Ptr<Recorder> recorder;
    int number = 0;
    FIELDS(recorder, number)
};

// Its fields hold references in different ways: in a list, to an object, through an interface, in
// shared data and in a value of its own. The copy test goes through them one by one. Greeter is a
// second base class, so its part of the object has another address than the Component part.
class Owner : public Component, public Greeter {
  public:
    std::string Greet() override { return "hello"; }

    std::vector<Ptr<Recorder>> list;
    Ptr<GameObject> object;
    Ptr<Greeter> greeter;
    std::shared_ptr<Part> shared;
    std::optional<Part> own;
    FIELDS(list, object, greeter, shared, own)
};

} // namespace

// Greeter is listed too, although it is no Component: the tests search for it by type just as they
// do for the classes.
COMPONENT(Recorder)
COMPONENT(Greeter)
COMPONENT(Owner)

namespace {

class ObjectTreeTest : public testing::Test {
  protected:
    ObjectTreeTest() { events.clear(); }

    // Empties the record as well, so each expectation sees only what has happened since the last
    // call.
    std::string Taken() { return std::exchange(events, {}); }
    // The label is set after AddComponent has returned. On an active object Awake and OnEnable
    // have run by then and were recorded without a label, which is why several tests call Taken
    // before the part they examine.
    static Recorder& Add(GameObject& object, std::string label) {
        auto& recorder = object.AddComponent<Recorder>();
        recorder.label = std::move(label);
        return recorder;
    }

    Application application{{.headless = true}};
};

// The root is inactive while the tree is built, so no callback runs, not even in a frame.
// Activation then wakes the whole tree before it enables any part of it.
TEST_F(ObjectTreeTest, ATreeWakesAsAWholeAndOnce) {
    auto& root = GameObject::Create("root");
    root.SetActive(false);
    Add(root, "1");
    auto& child = GameObject::Create("child", &root.transform());
    Add(child, "2");
    application.RunFrame();
    EXPECT_EQ(Taken(), "");

    root.SetActive(true);
    EXPECT_EQ(Taken(), "a1a2e1e2");
    // Start waits for the next frame, and all Starts come before the first Update.
    application.RunFrame();
    EXPECT_EQ(Taken(), "s1s2u1u2");

    // Switching off and on repeats only OnDisable and OnEnable; a2 and s2 do not come again.
    child.SetActive(false);
    application.RunFrame();
    child.SetActive(true);
    application.RunFrame();
    EXPECT_EQ(Taken(), "d2u1e2u1u2");

    // The tree is disabled from the top down, then destroyed from the bottom up.
    root.Destroy();
    EXPECT_EQ(Taken(), "d1d2x2x1");
}

TEST_F(ObjectTreeTest, ComponentsMayDestroyAndCreateWhileAllAreUpdated) {
    class Changer : public Component {
      public:
        Ptr<GameObject> victim;
        void Update() override {
            // The victim comes later in the same round of updates, so the round must cope with an
            // entry that vanishes before its turn.
            if (victim)
                victim->Destroy();
            Add(GameObject::Create("new"), "n");
            // Keeps the next frame from creating another object.
            SetEnabled(false);
        }
    };
    COMPONENT(Changer)
    auto& first = GameObject::Create("first");
    auto& changer = first.AddComponent<Changer>();
    auto& second = GameObject::Create("second");
    Add(second, "2");
    Add(GameObject::Create("third"), "3");
    changer.victim = second;
    Taken();
    application.RunFrame();
    // After the Starts the Changer destroys the second object, which therefore gets no Update, and
    // creates one that wakes at once, still without its label. The new component starts in this
    // frame but is updated only from the next one on.
    EXPECT_EQ(Taken(), "s2s3"
                       "d2x2"
                       "ae"
                       "u3"
                       "sn");
    application.RunFrame();
    EXPECT_EQ(Taken(), "u3un");
}

TEST_F(ObjectTreeTest, ACopyRemapsInnerReferencesAndKeepsOuterOnes) {
    auto& outside = Add(GameObject::Create("outside"), "o");
    auto& original = GameObject::Create("original");
    auto& inside = Add(GameObject::Create("inside", &original.transform()), "i");
    auto& owner = original.AddComponent<Owner>();
    owner.list = {&inside, &outside};
    owner.object = inside.gameObject();
    // This finds the owner itself, so the copy must point to itself and not to the original.
    owner.greeter = original.GetComponent<Greeter>();
    owner.shared = std::make_shared<Part>(Part{&inside, 1});
    owner.own = Part{&inside, 2};

    // Copying a component copies its whole object with the children and returns the matching
    // component of the copy.
    Owner& copy = Copy(owner);
    auto copiedInside = copy.GetComponentInChildren<Recorder>();
    // The lines below dereference it, so the test must stop here if nothing was found.
    ASSERT_TRUE(copiedInside);
    EXPECT_NE(copiedInside.Get(), &inside);
    EXPECT_EQ(copy.list[0], copiedInside);
    EXPECT_EQ(copy.list[1].Get(), &outside);
    EXPECT_EQ(copy.object.Get(), &copiedInside->gameObject());
    // The cast moves the pointer to the Greeter part, the address that the field holds.
    EXPECT_EQ(copy.greeter.Get(), static_cast<Greeter*>(&copy));
    EXPECT_EQ(copy.shared, owner.shared) << "shared data is shared";
    // The shared Part is not duplicated, so its reference still leads to the original; the Part in
    // the optional is a value of the copy and is remapped.
    EXPECT_EQ(copy.shared->recorder.Get(), &inside);
    EXPECT_EQ(copy.own->recorder, copiedInside);
    EXPECT_EQ(copy.own->number, 2);
}

TEST_F(ObjectTreeTest, SearchesFindDerivedClassesInterfacesAndPaths) {
    auto& root = GameObject::Create("root");
    auto& a = GameObject::Create("a", &root.transform());
    auto& b = GameObject::Create("b", &a.transform());
    b.AddComponent<Owner>();
    EXPECT_EQ(root.GetComponentInChildren<Greeter>()->Greet(), "hello");
    EXPECT_EQ(Scenes::Find<Greeter>()->Greet(), "hello");
    EXPECT_TRUE(b.GetComponentInParent<Transform>());
    EXPECT_EQ(root.transform().Find("a/b"), &b.transform());
    EXPECT_EQ(root.transform().Find("a/c"), nullptr);
    // Switching off a hides b below it, too. The plain search skips inactive objects; the one with
    // true finds them.
    a.SetActive(false);
    EXPECT_FALSE(Scenes::Find<Greeter>());
    EXPECT_TRUE(Scenes::Find<Greeter>(true));
}

TEST_F(ObjectTreeTest, ScenesAreListedInOrderAndUnloadWhatDoesNotSurvive) {
    Scene& first = Scenes::Add();
    Scene& second = Scenes::Add();
    auto& stays = GameObject::Create("stays");
    auto& goes = GameObject::Create("goes");
    goes.MoveToScene(second);
    stays.MoveToScene(second);
    // Created after its parent has moved, the child belongs to the second scene from the start.
    auto& child = GameObject::Create("child", &stays.transform());
    // The home scene exists beside these two and is not listed.
    EXPECT_EQ(Scenes::All(), (std::vector{&first, &second}));
    EXPECT_EQ(child.GetScene(), &second);

    // The child leaves the fate of its parent: unloading the scene destroys the others, while the
    // child ends up in the home scene.
    child.Survive();
    Ptr<GameObject> kept = child, lost = goes;
    Scenes::Unload(second);
    EXPECT_TRUE(kept);
    EXPECT_FALSE(lost);
    EXPECT_EQ(kept->GetScene(), &Scenes::Home());
    EXPECT_EQ(Scenes::All(), std::vector{&first});
}

TEST_F(ObjectTreeTest, ANewParentKeepsTheLocalOrTheWorldPosition) {
    auto& parent = GameObject::Create("parent").transform();
    parent.SetLocalPosition({10, 20, 0});
    parent.SetLocalEulerAngles({0, 0, 90});
    parent.SetLocalScale({2, 2, 1});
    auto& child = GameObject::Create("child").transform();
    child.SetLocalPosition({1, 0, 0});

    // The local position (1, 0) is doubled to (2, 0), turned by 90 degrees to (0, 2) and moved by
    // (10, 20), which gives (10, 22).
    child.SetParent(&parent, Keep::Local);
    EXPECT_NEAR(child.Position().x, 10, 1e-5);
    EXPECT_NEAR(child.Position().y, 22, 1e-5);
    // Without a parent, local and world values are the same, so the position, scale and angle that
    // the parent had caused now appear as local ones.
    child.SetParent(nullptr, Keep::World);
    EXPECT_NEAR(child.LocalPosition().y, 22, 1e-5);
    EXPECT_NEAR(child.LocalScale().x, 2, 1e-5);
    EXPECT_NEAR(child.LocalEulerAngles().z, 90, 1e-3);
    // An object cannot go below its own child, for that would close a loop.
    EXPECT_THROW(parent.SetParent(&GameObject::Create("below", &parent).transform()), Error);
}

TEST_F(ObjectTreeTest, ARectangleFollowsItsParentAtOnce) {
    auto& parent = GameObject::CreateRect("parent").rect();
    parent.SetSizeDelta({200, 100});
    auto& child = GameObject::CreateRect("child", &parent).rect();
    child.Stretch();
    // The offsets are distances from the edges: 200 - 10 - 30 = 160 wide and 100 - 20 - 40 = 40
    // high. The centre lies at (90, 40) from the lower left corner, which is (-10, -10) from the
    // parent's centre.
    child.SetOffsets({10, 20}, {30, 40});
    EXPECT_EQ(child.Size(), Vector2(160, 40));
    EXPECT_EQ(child.LocalPosition(), Vector3(-10, -10, 0));

    // With the pivot in the corner and a width of 300, the child is 260 wide and its centre lies
    // at 10 + 130 = 140.
    parent.SetPivot({0, 0});
    parent.SetSizeDelta({300, 100});
    EXPECT_EQ(child.Size(), Vector2(260, 40));
    EXPECT_EQ(child.LocalPosition(), Vector3(140, 40, 0)) << "from the parent's pivot";

    child.SetAnchors({1, 1}, {1, 1});
    child.SetSize({50, 50});
    // (300, 100) is the parent's upper right corner, where both anchors are, so nothing remains as
    // the anchored position.
    child.SetLocalPosition({300, 100, 0});
    EXPECT_EQ(child.AnchoredPosition(), Vector2(0, 0));
}

TEST_F(ObjectTreeTest, AnErrorInOneComponentDoesNotStopTheOthers) {
    class Failing : public Component {
      public:
        void Update() override { throw Error("broken"); }
    };
    COMPONENT(Failing)
    const ReportedErrors reported;
    // Created first, so that its error comes before the update of the other one.
    GameObject::Create("failing").AddComponent<Failing>();
    Add(GameObject::Create("fine"), "f");
    Taken();
    application.RunFrame();
    EXPECT_EQ(Taken(), "sfuf");
    EXPECT_EQ(reported, std::vector<std::string>{"broken"});
}

TEST_F(ObjectTreeTest, WhatEndsMayDestroyTheObjectsAboveIt) {
    class Ending : public Component {
      public:
        std::function<void()> whenDisabled, whenDestroyed;
        void OnDisable() override {
            if (whenDisabled)
                whenDisabled();
        }
        void OnDestroy() override {
            if (whenDestroyed)
                whenDestroyed();
        }
    };
    COMPONENT(Ending)
    Scenes::Home(); // made on first use
    // Counted after the home scene has been made, so that the comparison at the end shows only
    // what this test leaves behind.
    const size_t before = Object::Count();

    auto& parent = GameObject::Create("parent");
    auto& child = GameObject::Create("child", &parent.transform());
    Add(GameObject::Create("below", &child.transform()), "b");
    Add(parent, "p");
    // The parent is destroyed while its child is being destroyed. The inner call finishes the
    // parent, dp and xp; then the outer one goes on with the object below the child, db and xb.
    child.AddComponent<Ending>().whenDisabled = [&] { parent.Destroy(); };
    Taken();
    child.Destroy();
    EXPECT_EQ(Taken(), "dpxpdbxb");

    auto& object = GameObject::Create("object");
    auto& ending = object.AddComponent<Ending>();
    // The component ends first and takes the object that owns it along from its own OnDestroy.
    ending.whenDestroyed = [&] { object.Destroy(); };
    ending.Destroy();

    auto& last = GameObject::Create("last");
    // A child that is added to an object during its destruction must not outlive it; the final
    // count would show it.
    last.AddComponent<Ending>().whenDestroyed = [&] { GameObject::Create("added", &last.transform()); };
    last.Destroy();

    auto& emptied = GameObject::Create("emptied");
    auto& component = Add(emptied, "c");
    // Runs during the destruction of the component and tries to enable it again. The empty record
    // after the next frame proves that it is not revived.
    auto enabling = component.DestroyToken().OnCancel([&] { component.SetEnabled(true); });
    component.Destroy();
    Taken();

    Scene& scene = Scenes::Add();
    auto& root = GameObject::Create("root");
    root.MoveToScene(scene);
    // The scene is unloaded while one of its objects is still on the way out.
    root.AddComponent<Ending>().whenDisabled = [&] { Scenes::Unload(scene); };
    root.Destroy();
    EXPECT_TRUE(Scenes::All().empty());

    application.RunFrame();
    EXPECT_EQ(Taken(), "");
    emptied.Destroy();
    application.RunFrame();
    EXPECT_EQ(Object::Count(), before);
}

TEST_F(ObjectTreeTest, AnErrorInADestroyCallbackDoesNotStopTheDestruction) {
    const ReportedErrors reported;
    auto& parent = GameObject::Create("parent");
    Add(GameObject::Create("first", &parent.transform()), "1");
    Component& second = Add(GameObject::Create("second", &parent.transform()), "2");
    auto failing = second.DestroyToken().OnCancel([] { throw Error("broken"); });
    Taken();
    // The reference is of no use after Destroy, whereas the Ptr becomes empty and can be asked.
    Ptr<GameObject> destroyed = parent;
    EXPECT_NO_THROW(parent.Destroy());
    EXPECT_FALSE(destroyed);
    EXPECT_EQ(Taken(), "d1d2x2x1");
    EXPECT_EQ(reported, std::vector<std::string>{"broken"});
}

} // namespace
