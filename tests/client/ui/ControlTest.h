#pragma once
#include "tests/client/ui/WidgetTest.h"

namespace Zav {

/// Tests of controls that a screen completes with a few lines of its own template.
class ControlTest : public WidgetTest {
  protected:
    /// Puts the template on the canvas and returns its first component `T`.
    template <class T> T& Build(std::string_view text) {
        const auto built = std::make_shared<Template>(ParseTextTree(text, "test"), "test");
        built->Assemble(*AssetStore::BuiltIn());
        T& component = *built->Instantiate(&canvas.transform()).GetComponentInChildren<T>(true);
        RunFrames(1);
        return component;
    }

    /// Everything that a stream publishes from now on.
    template <class T> static std::shared_ptr<std::vector<T>> Record(const Stream<T>& stream) {
        const auto values = std::make_shared<std::vector<T>>();
        stream.Subscribe([values](const T& value) { values->push_back(value); });
        return values;
    }

    Vector2 CentreOf(std::string_view path) const {
        const RectTransform& rect = At(path).rect();
        return Canvas::ToScreen(rect, rect.Rect().Center());
    }

    /// Moves a finger through the points, a frame each.
    void Drag(std::initializer_list<Vector2> points) {
        Touches::Press(0, *points.begin());
        for (Vector2 point : points) {
            Touches::Move(0, point);
            RunFrames(1);
        }
        Touches::Release(0);
        RunFrames(2);
    }
};

} // namespace Zav
