/*
 * Finds design values by dotted name in a file that is parsed on first use and kept, so the
 * returned pointers stay valid.
 */
#include "engine/scene/Look.h"

#include "engine/scene/ValueReader.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

#include <charconv>

namespace engine {
namespace {

const TextNode& Tokens() {
    static const TextNode tokens = [] {
        auto file = Folders::BuiltInAssets() / "look/tokens.yaml";
        return ParseTextTree(ReadFile(file), file);
    }();
    return tokens;
}

template <class T> T Get(std::string_view name) {
    T result{};
    ValueReader().Read({TextValue::Form::Word, 0, std::string(name)}, TypeOf<T>(), &result);
    return result;
}

} // namespace

const TextValue* Look::Find(std::string_view name) {
    const TextNode* node = &Tokens();
    while (!name.empty()) {
        std::string_view part = name.substr(0, name.find('.'));
        // Drops the part and its dot; the last part has none, hence the minimum.
        name.remove_prefix(std::min(part.size() + 1, name.size()));
        if (const TextNode* child = node->Find(part)) {
            node = child;
            continue;
        }
        size_t index = 0;
        std::from_chars(part.data(), part.data() + part.size(), index);
        // Items count from 1: in a list, "sizes.2" is items[1]. Text that is no number leaves 0,
        // and 0 - 1 wraps to a huge value that fails the range check.
        return name.empty() && index - 1 < node->value.items.size() ? &node->value.items[index - 1].value : nullptr;
    }
    // A group without a value of its own is not found.
    return node->value.form == TextValue::Form::None ? nullptr : &node->value;
}

Color Look::GetColor(std::string_view name) { return Get<Color>(name); }
float Look::GetNumber(std::string_view name) { return Get<float>(name); }

} // namespace engine
