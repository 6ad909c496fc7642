#pragma once
#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "engine/core/Log.h"
#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

#include <gtest/gtest.h>

namespace engine {

/// A canvas of 1920 x 1080 and simulated fingers.
class InterfaceTest : public testing::Test {
  protected:
    explicit InterfaceTest(Options options = {.headless = true})
        : application(std::move(options)), canvas(GameObject::CreateRect("Canvas").AddComponent<Canvas>()) {
        application.RunFrame();
    }

    /// Adds an object in an area of its parent, measured from the lower left corner.
    RectTransform& Add(const std::string& name, Rect place, Component* parent = nullptr) {
        RectTransform& rect = GameObject::CreateRect(name, &(parent ? *parent : canvas).transform()).rect();
        rect.SetAnchors({0, 0}, {0, 0});
        rect.SetPivot({0, 0});
        rect.SetAnchoredPosition(place.Min());
        rect.SetSize(place.Size());
        return rect;
    }
    /// Like `Add`, with a hit target and a component.
    template <class T> T& Make(const std::string& name, Rect place, Component* parent = nullptr) {
        GameObject& object = Add(name, place, parent).gameObject();
        object.AddComponent<Image>();
        return object.AddComponent<T>();
    }

    /// Sets a reference among the FIELDS, as scene files do.
    static void Wire(Component& component, std::string_view field, Object& target) {
        Fields fields = component.Class().fields(component);
        const Field* found = fields.table.Find(field);
        ASSERT_TRUE(found) << field;
        Cast<ReferenceType>(*found->type).set(fields.MutableValue(*found), &target);
        component.FieldsChanged();
    }

    void Frames(int count) {
        for (int i = 0; i < count; ++i)
            application.RunFrame();
    }
    void Press(Vector2 place, int finger = 1) {
        Touches::Press(finger, place);
        application.RunFrame();
    }
    void Move(Vector2 place, int finger = 1) {
        Touches::Move(finger, place);
        application.RunFrame();
    }
    void Lift(int finger = 1) {
        Touches::Release(finger);
        application.RunFrame();
    }
    void Tap(Vector2 place, int finger = 1) {
        Press(place, finger);
        Lift(finger);
    }

    Application application;
    Canvas& canvas;
};

} // namespace engine
