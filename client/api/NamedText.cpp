/*
 * Looks a text up in the installed source and falls back to the built-in wording.
 */
#include "client/api/NamedText.h"

namespace Zav {
namespace {

NamedText::Source source;

} // namespace

std::string NamedText::Get() const {
    auto other = source ? source(Name) : std::nullopt;
    return other ? *other : std::string(Wording);
}

void NamedText::SetSource(Source value) { source = std::move(value); }

} // namespace Zav
