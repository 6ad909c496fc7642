#include "engine/ui/pointer/Pointers.h"

#include "engine/core/Scheduler.h"
#include "engine/core/Time.h"
#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/pointer/KeyFingerHandler.h"

namespace engine {
namespace {

constexpr float DragInches = 0.06f; // a shorter movement does not start a drag
constexpr double LongPressSeconds = 0.5;

/// The components of one object that handle a kind of event.
template <class T> struct Handlers {
    Ptr<GameObject> object;
    std::vector<Ptr<T>> list;

    /// Finds the nearest handlers, from an object upwards.
    static Handlers Above(const Ptr<GameObject>& object) {
        for (Transform* node = object ? &object->transform() : nullptr; node; node = node->Parent()) {
            Handlers found{node->gameObject(), {}};
            for (auto& handler : node->gameObject().GetComponents<T>())
                if (static_cast<Component*>(handler.GetObject())->IsActiveAndEnabled())
                    found.list.push_back(handler);
            if (!found.list.empty())
                return found;
        }
        return {};
    }

    /// Finds the nearest handlers above these.
    Handlers Next() const {
        Transform* parent = object ? object->transform().Parent() : nullptr;
        return Above(parent ? &parent->gameObject() : nullptr);
    }

    template <class F> void Notify(F event) const {
        for (auto& handler : list)
            Scheduler::Call([&] {
                if (handler)
                    event(*handler);
            });
    }
};

Ptr<GameObject> ObjectAt(Vector2 place) {
    const auto& hits = Canvas::HitsAt(place);
    return hits.empty() ? Ptr<GameObject>() : Ptr<GameObject>(hits.front()->gameObject());
}

/// The place that was tapped last. What opens there takes no tap for a moment, because the finger may still be tapping
/// what was there before. That moment is longer while it does.
class TappedPlace {
  public:
    /// Notices when something else lies there. What takes no taps, such as an input block, does not count, nor does
    /// another row of a list that has scrolled.
    void Watch() {
        if (!_place)
            return;
        const auto below = ObjectAt(*_place);
        const auto object = Handlers<ClickHandler>::Above(below).object;
        if (!object || object == _object)
            return;
        _object = object;
        const auto list = Handlers<DragHandler>::Above(below).object;
        if (!list || list != _list)
            _openedAt = Time::RealNow();
        _list = list;
    }

    bool MayTap(Vector2 place) const {
        constexpr double Moment = 0.4, LongestMoment = 1;
        const bool isStillTapping = Time::RealNow() - _tappedAt < Moment;
        return !IsNear(place) || Time::RealNow() - _openedAt >= (isStillTapping ? LongestMoment : Moment);
    }

    void Tap(Vector2 place, Ptr<GameObject> object, Ptr<GameObject> list) {
        _tappedAt = Time::RealNow();
        if (!IsNear(place))
            _openedAt = -INFINITY;
        else if (!object) // an input block, behind which everything may still be as before
            return;
        _place = place;
        _object = std::move(object);
        _list = std::move(list);
    }

  private:
    bool IsNear(Vector2 place) const {
        constexpr float FingerInches = 0.4f;
        return _place && (place - *_place).Length() < FingerInches * Touches::DotsPerInch();
    }

    std::optional<Vector2> _place;
    Ptr<GameObject> _object, _list; ///< what takes taps there, and what scrolls with it
    double _openedAt = -INFINITY, _tappedAt = -INFINITY;
};

TappedPlace tappedPlace;

/// A finger, from touch to release.
class Pointer {
  public:
    explicit Pointer(int id) { _event.id = id; }

    int Id() const { return _event.id; }

    void Update(const Touch& touch) {
        _event.position = touch.position;
        _event.movement = touch.movement;
        Ptr<GameObject> below;
        if (touch.phase != TouchPhase::Canceled)
            below = ObjectAt(touch.position);

        Hover(below);
        if (touch.phase == TouchPhase::Began)
            Press(below);
        else if (touch.phase != TouchPhase::Canceled)
            Drag();
        if (touch.IsUp())
            Release(below);
        else
            PressLong(below);
    }

  private:
    void Hover(const Ptr<GameObject>& below) {
        auto hovered = Handlers<HoverHandler>::Above(below);
        if (hovered.object == _hovered.object)
            return;
        auto left = std::exchange(_hovered, std::move(hovered));
        left.Notify([&](HoverHandler& handler) { handler.OnPointerExit(_event); });
        _hovered.Notify([&](HoverHandler& handler) { handler.OnPointerEnter(_event); });
    }

    void Press(const Ptr<GameObject>& below) {
        _event.pressPosition = _event.position;
        _pressTime = Time::RealNow();
        for (auto lists = Handlers<DragHandler>::Above(below); lists.object; lists = lists.Next())
            _grabbed.push_back(lists);
        const auto clicked = Handlers<ClickHandler>::Above(below).object;
        tappedPlace.Watch(); // another finger may have opened something in this frame
        const bool mayClick = tappedPlace.MayTap(_event.position);
        tappedPlace.Tap(_event.position, clicked, _grabbed.empty() ? nullptr : _grabbed.front().object);

        bool isStop = false;
        for (const auto& lists : _grabbed)
            lists.Notify([&](DragHandler& handler) { isStop |= handler.OnGrab(_event); });
        if (isStop)
            return Pointers::Select(nullptr);
        Pointers::Select(Handlers<SelectionHandler>::Above(below).object.Get());
        if (mayClick)
            _clicked = clicked;
        _held = Handlers<LongPressHandler>::Above(below).object;
        _pressed = Handlers<PressHandler>::Above(below);
        _pressed.Notify([&](PressHandler& handler) { handler.OnPointerDown(_event); });
    }

    void Drag() {
        if (!_event.isDragging && !BeginDrag())
            return;
        if (_event.movement != Vector2())
            _dragged.Notify([&](DragHandler& handler) { handler.OnDrag(_event); });
    }

    /// Starts a drag once the finger has moved far enough. Returns true when it does.
    bool BeginDrag() {
        Vector2 way = _event.position - _event.pressPosition;
        float slack = DragInches * Touches::DotsPerInch();
        if (_grabbed.empty() || way.Length() <= slack)
            return false;
        const Axis axis = std::abs(way.x) > std::abs(way.y) ? Axis::Horizontal : Axis::Vertical;
        const auto follower = std::ranges::find_if(_grabbed, [axis](const Handlers<DragHandler>& handlers) {
            return std::ranges::all_of(handlers.list,
                                       [axis](auto& handler) { return handler && handler->Follows(axis); });
        });
        _dragged = follower == _grabbed.end() ? _grabbed.front() : *follower;
        _event.isDragging = true;
        _event.dragged = _dragged.object;
        _clicked = _held = nullptr;
        if (_pressed.object != _dragged.object)
            NotifyUp();
        if (follower != _grabbed.end() && Pointers::Selected() != _dragged.object)
            Pointers::Select(nullptr); // whoever scrolls a list from a text field does not want to edit it
        // The drag starts where the finger left the tolerance, so that a quick flick loses nothing of its distance.
        PointerEvent begin = _event;
        begin.position = _event.pressPosition + way * (slack / way.Length());
        _dragged.Notify([&](DragHandler& handler) { handler.OnBeginDrag(begin); });
        return true;
    }

    void PressLong(const Ptr<GameObject>& below) {
        if (!_held || Time::RealNow() - _pressTime < LongPressSeconds)
            return;
        bool isTaken = false;
        auto handlers = Handlers<LongPressHandler>::Above(below);
        if (handlers.object != _held)
            handlers = {}; // the finger has left the pressed object
        while (handlers.object && !isTaken) {
            auto next = handlers.Next();
            handlers.Notify([&](LongPressHandler& handler) { isTaken |= handler.OnLongPressed(_event); });
            handlers = std::move(next);
        }
        _held = nullptr;
        if (isTaken)
            _clicked = nullptr;
    }

    void Release(const Ptr<GameObject>& below) {
        NotifyUp();
        auto clicked = Handlers<ClickHandler>::Above(below);
        if (_clicked && clicked.object == _clicked)
            clicked.Notify([&](ClickHandler& handler) { handler.OnPointerClick(_event); });
        if (_event.isDragging) {
            Handlers<DropHandler>::Above(below).Notify([&](DropHandler& handler) { handler.OnDrop(_event); });
            _dragged.Notify([&](DragHandler& handler) { handler.OnEndDrag(_event); });
        }
        for (const auto& handlers : _grabbed)
            handlers.Notify([&](DragHandler& handler) { handler.OnLetGo(_event); });
        Hover(nullptr);
    }

    void NotifyUp() {
        std::exchange(_pressed, {}).Notify([&](PressHandler& handler) { handler.OnPointerUp(_event); });
    }

    PointerEvent _event;
    double _pressTime = 0;
    Ptr<GameObject> _clicked, _held; ///< what still may hear of a click or a long press
    Handlers<HoverHandler> _hovered;
    Handlers<PressHandler> _pressed;
    std::vector<Handlers<DragHandler>> _grabbed; ///< the nearest first
    Handlers<DragHandler> _dragged;              ///< one of them
};

/// A key that acts as a finger, while it is down. It only reaches controls that are made for it.
struct PressedKey {
    int touch;
    Handlers<KeyFingerHandler> handlers;
};

std::vector<Pointer> pointers;
std::vector<PressedKey> pressedKeys;
Handlers<SelectionHandler> selected;

void UpdateKey(const Touch& touch) {
    PointerEvent event;
    event.id = touch.id;
    event.position = event.pressPosition = touch.position;
    if (touch.phase == TouchPhase::Began) {
        auto handlers = Handlers<KeyFingerHandler>::Above(ObjectAt(touch.position));
        if (!handlers.object)
            return;
        pressedKeys.push_back({touch.id, handlers});
        handlers.Notify([&](KeyFingerHandler& handler) { handler.OnKeyDown(event); });
    } else if (touch.IsUp())
        if (const auto key = std::ranges::find(pressedKeys, touch.id, &PressedKey::touch); key != pressedKeys.end()) {
            const auto handlers = std::move(key->handlers);
            pressedKeys.erase(key);
            handlers.Notify([&](KeyFingerHandler& handler) { handler.OnKeyUp(event); });
        }
}

void TurnWheel() {
    PointerEvent event;
    event.wheel = Touches::Wheel();
    if (event.wheel == Vector2())
        return;
    event.position = event.pressPosition = Touches::PointerPosition();
    Handlers<WheelHandler>::Above(ObjectAt(event.position)).Notify([&](WheelHandler& handler) {
        handler.OnWheel(event);
    });
}

} // namespace

std::optional<Vector2> PointerEvent::PositionIn(const Transform& object) const {
    return Canvas::ToLocal(position, object);
}

void Pointers::Update() {
    constexpr size_t UsualPointers = 16;
    pointers.reserve(UsualPointers);
    tappedPlace.Watch();
    for (const Touch& touch : Touches::All()) {
        if (touch.key) {
            UpdateKey(touch);
            continue;
        }
        if (touch.phase == TouchPhase::Began)
            pointers.emplace_back(touch.id);
        auto pointer = std::ranges::find(pointers, touch.id, &Pointer::Id);
        if (pointer == pointers.end())
            continue;
        pointer->Update(touch);
        if (touch.IsUp())
            pointers.erase(pointer);
    }
    TurnWheel();
}

void Pointers::Shutdown() {
    pointers.clear();
    pressedKeys.clear();
    selected = {};
    tappedPlace = {};
}

bool Pointers::MayTap(Vector2 place) { return tappedPlace.MayTap(place); }

Ptr<GameObject> Pointers::Selected() { return selected.object; }

void Pointers::Select(GameObject* object) {
    if (selected.object.Get() == object)
        return;
    auto before = std::exchange(selected, {});
    before.Notify([](SelectionHandler& handler) { handler.OnSelectionLost(); });
    if (!object || selected.object) // the handler may have selected another object
        return;
    selected = Handlers<SelectionHandler>::Above(object);
    selected.Notify([](SelectionHandler& handler) { handler.OnSelectionGained(); });
}

} // namespace engine
