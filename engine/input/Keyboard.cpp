#include "engine/input/Keyboard.h"

#include <utility>
#include <vector>

namespace engine {
namespace {

bool isOpen;
Rect place;
std::vector<TextEvent> events;
std::vector<TextEvent> next;

void Add(TextEvent event) {
    if (isOpen)
        next.push_back(std::move(event));
}

} // namespace

void Keyboard::Open(Rect where) {
    isOpen = true;
    place = where;
}

void Keyboard::Close() {
    isOpen = false;
    events.clear();
    next.clear();
}

bool Keyboard::IsOpen() { return isOpen; }
Rect Keyboard::TextArea() { return place; }

std::vector<TextEvent> Keyboard::Take() { return std::exchange(events, {}); }

void Keyboard::Type(std::string text) { Add({TextEvent::Kind::Typed, std::move(text)}); }
void Keyboard::Compose(std::string text) { Add({TextEvent::Kind::Composing, std::move(text)}); }
void Keyboard::Press(TextKey key, bool isExtending) { Add({TextEvent::Kind::Pressed, {}, key, isExtending}); }

void Keyboard::BeginFrame() {
    events.clear();
    std::swap(events, next);
}

} // namespace engine
