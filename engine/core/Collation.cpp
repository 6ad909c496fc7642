/*
 * Turns a text into an ICU sort key, so that ordering texts later needs only byte comparisons. The
 * collator is created on the first call and then kept; if that throws, the next call tries again.
 */
#include "engine/core/Collation.h"

#include "engine/core/Error.h"

#include <memory>
#include <unicode/coll.h>

namespace engine {
namespace {

const icu::Collator& Collator() {
    static const std::unique_ptr<icu::Collator> collator = [] {
        UErrorCode error = U_ZERO_ERROR;
        std::unique_ptr<icu::Collator> made(icu::Collator::createInstance(icu::Locale::getJapanese(), error));
        if (U_FAILURE(error))
            throw Error(std::string("no Japanese order for texts: ") + u_errorName(error));
        return made;
    }();
    return *collator;
}

} // namespace

std::string CollationKey(std::string_view text) {
    icu::UnicodeString source = icu::UnicodeString::fromUTF8({text.data(), int32_t(text.size())});
    std::string key(64, '\0');
    for (;;) {
        // The returned length is the one needed, even when the buffer is too small: a key of 100
        // bytes fails at 64 and fits on the second pass.
        int32_t length = Collator().getSortKey(source, reinterpret_cast<uint8_t*>(key.data()), int32_t(key.size()));
        bool fits = size_t(length) <= key.size();
        key.resize(size_t(length));
        if (fits)
            return key;
    }
}

} // namespace engine
