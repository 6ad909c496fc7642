/*
 * Plays random changes to a tree of objects for a number of seeds and checks that no object
 * remains once the Application has gone. The test makes some changes directly in each frame; the
 * callbacks of the Meddler components, its waits, and finished tweens lead to more of them by way
 * of MayChangeSomething. The dice, the limits and the list of objects are global because these
 * callbacks take no arguments.
 */
#include "engine/app/Application.h"
#include "engine/core/Random.h"
#include "engine/core/Scene.h"
#include "engine/core/Tween.h"

#include <gtest/gtest.h>

using namespace engine;

// Every callback of a component may change any object, itself and those above it included. Whatever happens then, no
// list may keep what was freed, and in the end nothing may be left.

namespace {

Random dice;
int budget, depth; ///< of the changes in this frame, and of callbacks that led to others
// A Ptr becomes empty when its object is destroyed, so the list may lag behind; AnyObject tidies
// it up.
std::vector<Ptr<GameObject>> objects;

void ChangeSomething();

// The upper bound of Int is exclusive, so the dice let one call in three through. Depth limits how
// deeply changes nest and budget how many a frame may cause; without them the callbacks could go
// on setting each other off.
void MayChangeSomething() {
    if (depth == 6 || budget == 0 || dice.Int(0, 3))
        return;
    --budget;
    ++depth;
    ChangeSomething();
    --depth;
}

class Meddler : public Component {
  public:
    void Awake() override { MayChangeSomething(); }
    void OnEnable() override { MayChangeSomething(); }
    void Start() override { MayChangeSomething(); }
    void Update() override { MayChangeSomething(); }
    void LateUpdate() override { MayChangeSomething(); }
    void OnDisable() override { MayChangeSomething(); }
    void OnDestroy() override { MayChangeSomething(); }
    Task<> Wait() {
        // The token ends the wait when the component is destroyed, and the line after it is then
        // not reached.
        co_await Delay(0.05, DestroyToken());
        MayChangeSomething();
    }
};

GameObject* AnyObject() {
    // Must come first: the index is drawn from the length of what is still alive.
    std::erase_if(objects, std::logical_not());
    return objects.empty() ? nullptr : objects[size_t(dice.Int(0, int(objects.size())))].Get();
}

void ChangeSomething() {
    GameObject* object = AnyObject();
    if (!object || objects.size() < 10 || dice.Int(0, 4) == 0) {
        auto& made = GameObject::Create("object", object ? &object->transform() : nullptr);
        // Entered before the component is added, because its Awake may already change or destroy
        // any object, this one included.
        objects.emplace_back(made);
        made.AddComponent<Meddler>();
        return;
    }
    // This may be the same object again. It cannot be null, as nothing has been changed since the
    // first draw.
    GameObject& other = *AnyObject();
    const auto meddler = object->GetComponent<Meddler>();
    // Of the twelve results, 8 to 11 fall to the default branch, so the component itself is
    // changed most often.
    switch (dice.Int(0, 12)) {
    case 0:
        return object->Destroy();
    case 1:
        return object->SetActive(!object->IsActive());
    case 2:
        // Setting a parent from the object's own descendants would raise an Error.
        if (!other.transform().IsChildOf(object->transform()))
            object->transform().SetParent(&other.transform());
        return;
    case 3:
        // Each copy brings along everything below the object, so the tree would soon grow without
        // a limit.
        if (objects.size() < 100)
            objects.emplace_back(object->Copy(object->transform().Parent()));
        return;
    case 4:
        return object->MoveToScene(Scenes::All().empty() ? Scenes::Add() : *Scenes::All().back());
    case 5:
        if (!Scenes::All().empty())
            Scenes::Unload(*Scenes::All().front());
        return;
    case 6: {
        Sequence sequence;
        sequence.Append(LocalMoveTo(object->transform(), {1, 2, 3}, 0.05f).OnComplete(MayChangeSomething));
        sequence.AppendCallback(MayChangeSomething).SetLoops(2);
        return;
    }
    case 7:
        object->AddComponent(object->transform().IsRect() ? ClassOf<Transform>() : ClassOf<RectTransform>());
        return;
    default:
        if (!meddler)
            return;
        if (const int choice = dice.Int(0, 4); choice == 0)
            meddler->Destroy();
        else if (choice == 1)
            meddler->SetEnabled(!meddler->IsEnabled());
        else if (choice == 2)
            meddler->Wait().Forget();
        else
            Disposable(MayChangeSomething).AddTo(*meddler);
    }
}

} // namespace

COMPONENT(Meddler)

TEST(RandomLifecycleTest, NothingFreedIsUsedAndNothingIsLeft) {
    for (uint32_t seed = 0; seed < 15; ++seed) {
        SCOPED_TRACE(seed);
        // A seed replays the same draws, and the trace above names the one that failed.
        dice = Random(seed);
        objects.clear();
        {
            Application application{{.headless = true}};
            for (int frame = 0; frame < 40; ++frame) {
                budget = 200;
                for (int i = 0; i < 10; ++i)
                    ChangeSomething();
                application.RunFrame();
            }
            // The Application ends with this block, and the callbacks of its last objects must not
            // create new ones then.
            budget = 0;
        }
        EXPECT_EQ(Object::Count(), 0u);
    }
}
