/*
 * Collects the text events of an open edit in `next`, and moves them at `BeginFrame` to `events`,
 * from where `Take` hands them out once.
 */
#include "engine/input/Keyboard.h"

#include <utility>
#include <vector>

namespace engine {
namespace {

int edits, edit; // how many there were, and the number of the current one
Rect place;
std::vector<TextEvent> events;
std::vector<TextEvent> next;

void Add(TextEvent event) {
    if (edit)
        next.push_back(std::move(event));
}

} // namespace

void Keyboard::Open(Rect where) {
    // Each opening gets a new number, so a reader can tell a reopened keyboard from the earlier
    // edit.
    edit = ++edits;
    place = where;
}

void Keyboard::Close() {
    edit = 0;
    events.clear();
    next.clear();
}

int Keyboard::Edit() { return edit; }
Rect Keyboard::TextArea() { return place; }

std::vector<TextEvent> Keyboard::Take() { return std::exchange(events, {}); }

void Keyboard::Type(std::string text) { Add({TextEvent::Kind::Typed, std::move(text)}); }
void Keyboard::Compose(std::string text) { Add({TextEvent::Kind::Composing, std::move(text)}); }
void Keyboard::Press(TextKey key, bool isExtending) { Add({TextEvent::Kind::Pressed, {}, key, isExtending}); }

void Keyboard::BeginFrame() {
    // Events that nobody took are dropped here, and the swap leaves `next` empty.
    events.clear();
    std::swap(events, next);
}

} // namespace engine
