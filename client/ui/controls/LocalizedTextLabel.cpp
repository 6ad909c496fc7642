/*
 * Replaces the label's text on awaking if its key has a game text.
 */
#include "client/ui/controls/LocalizedTextLabel.h"

#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::LocalizedTextLabel)

namespace Zav {

void LocalizedTextLabel::ApplyTextType() {
    if (auto text = GetText(_textKey))
        SetText(std::move(*text));
}

} // namespace Zav
