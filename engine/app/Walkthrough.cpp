#include "engine/app/Walkthrough.h"

#include "engine/app/Application.h"
#include "engine/core/Scene.h"
#include "engine/core/Text.h"
#include "engine/input/BackKey.h"
#include "engine/input/Keyboard.h"
#include "engine/input/Touches.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Selectable.h"

#include <fstream>

namespace engine {
namespace {

constexpr Touches::Source Finger = -10;
constexpr double Patience = 30;

/// Whether an object has that name below those that the path names before it.
bool Matches(const GameObject& object, const std::vector<std::string>& path) {
    size_t left = path.size();
    if (object.Name() != path.back())
        return false;
    for (const Transform* node = &object.transform(); node && left > 0; node = node->Parent())
        if (node->gameObject().Name() == path[left - 1])
            --left;
    return left == 0;
}

/// Raises an error when nothing of that name can be seen.
GameObject& Find(const std::string& path) {
    const std::vector<std::string> names = Split(path, "/");
    GameObject* found = nullptr;
    bool isHidden = false;
    Scenes::VisitRoots([&](GameObject& root) {
        return root.VisitTree(true, [&](const GameObject& object) {
            if (!Matches(object, names))
                return true;
            isHidden = !object.IsActiveInScene();
            if (!isHidden)
                found = const_cast<GameObject*>(&object);
            return isHidden;
        });
    });
    if (!found)
        throw Error(isHidden ? "it is hidden" : "there is no such object");
    return *found;
}

Vector2 MiddleOf(const GameObject& object) {
    return Canvas::ToScreen(object.transform(), object.rect().Rect().Center());
}

/// Where a finger reaches an object. Raises an error when it does not.
Vector2 Reach(const std::string& path) {
    GameObject& object = Find(path);
    const Vector2 place = MiddleOf(object);
    auto hits = Canvas::HitsAt(place);
    if (hits.empty())
        throw Error("nothing takes touches there");
    GameObject& hit = hits.front()->gameObject();
    // A part of a button stands for the button.
    auto control = object.GetComponentInParent<Selectable>();
    if (!hit.transform().IsChildOf(object.transform()) &&
        !(control && hit.GetComponentInParent<Selectable>() == control))
        throw Error("it is covered by " + hit.FullPath());
    if (control && !control->CanReact())
        throw Error("it is switched off");
    return place;
}

void ExpectText(const std::string& text) {
    for (auto& label : Scenes::FindAll<Label>()) {
        std::string shown; // without tags and line breaks
        for (auto& character : label->Layout().Characters())
            AppendCharacter(shown, character.code == '\n' ? ' ' : character.code);
        if (Contains(shown, text) && CanvasGroup::On(label->gameObject()).alpha > 0)
            return;
    }
    throw Error("no such text is shown");
}

/// Tries once a frame until no error is raised any more; raises the last one when that takes too long.
template <class F> Task<std::invoke_result_t<F>> Eventually(F attempt, double patience = Patience) {
    const double end = Time::RealNow() + patience;
    for (;;) {
        try {
            co_return attempt();
        } catch (const Error&) {
            if (Time::RealNow() >= end)
                throw;
        }
        co_await NextFrame();
    }
}

/// Lifts the finger after a while, and goes on when everyone has heard of it.
Task<> Lift(double seconds) {
    co_await RealDelay(seconds);
    Touches::Release(Finger);
    co_await NextFrame();
    co_await NextFrame();
}

Task<> Press(Vector2 place, double seconds) {
    Touches::Press(Finger, place);
    co_await Lift(seconds);
}

Task<> Drag(Vector2 from, Vector2 to) {
    constexpr int Frames = 10;
    Touches::Press(Finger, from);
    for (int i = 1; i <= Frames; ++i) {
        co_await NextFrame();
        Touches::Move(Finger, Lerp(from, to, float(i) / Frames));
    }
    co_await Lift(0.2); // at rest, so that nothing is thrown
}

/// "List up 400" or "Card onto Slot".
Task<> Drag(std::string what) {
    if (const size_t onto = what.find(" onto "); onto != std::string::npos) {
        const std::string from = what.substr(0, onto), to = what.substr(onto + 6);
        const Vector2 start = co_await Eventually([from] { return Reach(from); });
        const Vector2 end = co_await Eventually([to] { return MiddleOf(Find(to)); });
        co_return co_await Drag(start, end);
    }
    static const std::map<std::string, Vector2> directions = {
        {"up", {0, 1}}, {"down", {0, -1}}, {"left", {-1, 0}}, {"right", {1, 0}}};
    const size_t last = what.rfind(' '), before = last == std::string::npos ? last : what.rfind(' ', last - 1);
    auto direction =
        before == std::string::npos ? directions.end() : directions.find(what.substr(before + 1, last - before - 1));
    const float distance = direction == directions.end() ? 0 : std::strtof(what.c_str() + last, nullptr);
    if (distance <= 0)
        throw Error("say where to: up 400, or onto another object");
    const std::string name = what.substr(0, before);
    const Vector2 start = co_await Eventually([name] { return Reach(name); });
    const float scale = Find(name).transform().LocalToWorld().Direction({1, 0, 0}).Length();
    co_await Drag(start, start + direction->second * (distance * scale));
}

Task<> Wait(std::string what) {
    double patience = Patience;
    if (const size_t within = what.rfind(" within "); within != std::string::npos) {
        patience = std::strtod(what.c_str() + within + 8, nullptr);
        what.resize(within);
    }
    co_await Eventually([what] { Find(what); }, patience);
}

Task<> Do(std::string verb, std::string what) {
    if (verb == "wait")
        co_await Wait(what);
    else if (verb == "tap")
        co_await Press(co_await Eventually([what] { return Reach(what); }), 0);
    else if (verb == "hold")
        co_await Press(co_await Eventually([what] { return Reach(what); }), 0.6);
    else if (verb == "drag")
        co_await Drag(what);
    else if (verb == "type") {
        co_await Eventually([] {
            if (!Keyboard::IsOpen())
                throw Error("no text is being edited");
        });
        Keyboard::Type(what);
        co_await NextFrame();
    } else if (verb == "back")
        BackKey::Press();
    else if (verb == "expect")
        co_await Eventually([what] { ExpectText(what); });
    else if (verb == "pause")
        co_await RealDelay(std::strtod(what.c_str(), nullptr));
    else if (verb == "screenshot")
        Application::WriteScreenshot(what);
    else
        throw Error("there is no such step");
}

} // namespace

Task<> Walkthrough::Play(std::filesystem::path file) {
    std::ifstream input(file);
    if (!input)
        throw Error("cannot read " + file.string());
    std::string line;
    for (int number = 1; std::getline(input, line); ++number) {
        line = ' ' + line + ' ';
        const std::string step = Trim(line.substr(0, line.find(" # ")));
        if (step.empty())
            continue;
        const size_t blank = std::min(step.find(' '), step.size());
        try {
            co_await Do(step.substr(0, blank), Trim(step.substr(blank)));
        } catch (const Error& error) {
            throw Error(file.string() + ":" + std::to_string(number) + ": " + step + ": " + error.what());
        }
    }
}

} // namespace engine
