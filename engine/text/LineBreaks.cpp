/*
 * Finds possible line starts with ICU's line break iterator and maps its UTF-16 positions back to
 * characters. The iterator is created once, on first use or by PrepareLineBreaks. FindLineBreaks
 * shares it and two scratch buffers between calls, so only one thread at a time may run it.
 */
#include "engine/text/LineBreaks.h"

#include "engine/core/Error.h"

#include <unicode/ubrk.h>
#include <unicode/utf16.h>

namespace engine {

namespace {

UBreakIterator* Rules() {
    static UBreakIterator* const rules = [] {
        UErrorCode error = U_ZERO_ERROR;
        UBreakIterator* made = ubrk_open(UBRK_LINE, "ja@lb=strict", nullptr, 0, &error);
        if (U_FAILURE(error))
            throw Error(std::string("no rules for line breaks: ") + u_errorName(error));
        return made;
    }();
    return rules;
}

} // namespace

void PrepareLineBreaks() { Rules(); }

void FindLineBreaks(std::u32string_view text, std::vector<bool>& mayBegin) {
    UBreakIterator* const iterator = Rules();

    // ICU expects UTF-16.
    static std::u16string units;
    // Gives the character of each UTF-16 unit: if the second of three characters needs a surrogate
    // pair, it holds 0, 1, 1, 2.
    static std::vector<int> characters;
    units.clear();
    characters.clear();
    for (int i = 0; char32_t character : text) {
        char16_t pair[2];
        int count = 0;
        U16_APPEND_UNSAFE(pair, count, character);
        units.append(pair, size_t(count));
        characters.insert(characters.end(), size_t(count), i++);
    }

    UErrorCode error = U_ZERO_ERROR;
    ubrk_setText(iterator, units.data(), int(units.size()), &error);
    mayBegin.assign(text.size(), false);
    // The first call moves past position 0, so the first character stays false. The end of the
    // text is a boundary too, but no character starts there.
    for (int at = ubrk_next(iterator); at != UBRK_DONE && size_t(at) < units.size(); at = ubrk_next(iterator))
        mayBegin[size_t(characters[size_t(at)])] = true;
}

} // namespace engine
