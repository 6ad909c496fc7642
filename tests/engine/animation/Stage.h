/*
 * Gives the animation tests a common ground: a headless application stepped by hand, an object
 * with a child, and a component that writes its calls to a log. Tests run some frames and then
 * compare the log or the fields.
 */
#pragma once
#include "engine/app/Application.h"
#include "engine/core/GameObject.h"
#include "engine/core/Stream.h"

#include <gtest/gtest.h>

/// A component with everything that an animation can move or call.
class Actor : public engine::Component {
  public:
    // Good is 3 and Bad 4, so a value cannot be mistaken for a position in the list.
    NESTED_ENUM(Pose, Normal, Good = 3, Bad)

    struct Hat {
        float height = 0;
        FIELDS(height)
    };

    void Bow() {
        log += "bow ";
        if (onBow)
            onBow();
    }
    void Say(std::string words) { log += words + " "; }
    void Count(int number) { log += std::to_string(number) + " "; }
    void Strike(Pose pose) { log += engine::ToText(pose) + " "; }

    void FieldsChanged() override { ++changes; }

    // Static, so it can still be read when the actor is destroyed; Stage clears it because the
    // tests share it.
    static inline std::string log;
    std::function<void()> onBow;
    int changes = 0;

    FIELDS(_courage, _lines, _isAwake, _pose, _tint, _hat, _fame)

    float _courage = 0;
    int _lines = 0;
    bool _isAwake = false;
    Pose _pose = Pose::Normal;
    engine::Color _tint;
    Hat _hat;
    engine::ReactiveProperty<float> _fame;
};

/// An application that runs frame by frame, and an object with a part.
class Stage : public testing::Test {
  protected:
    Stage() { Actor::log.clear(); }

    void Frames(int count) {
        for (int i = 0; i < count; ++i)
            application.RunFrame();
    }
    // Empties the log too, so the next check sees just what came since.
    std::string Taken() { return std::exchange(Actor::log, {}); }

    // Declared before the objects, so it exists when they are created.
    engine::Application application{{.headless = true}};
    engine::GameObject& object = engine::GameObject::CreateRect("object");
    engine::GameObject& part = engine::GameObject::CreateRect("part", &object.transform());
};
