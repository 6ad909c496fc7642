/*
 * Turns a tap on a label into an event with the name of the link under it.
 */
#include "client/app/links/TextLinkNotifier.h"

COMPONENT(Zav::TextLinkNotifier)

namespace Zav {

void TextLinkNotifier::Awake() {
    _text = GetComponent<Label>();
    _text->SetHitTarget(true);
}

void TextLinkNotifier::OnPointerClick(const PointerEvent& event) {
    auto place = event.PositionIn(_text->transform());
    // A tap beside every link gives an empty name and publishes nothing.
    if (std::string link = place ? _text->LinkAt(*place) : ""; !link.empty())
        _onClickLink.Publish(link);
}

} // namespace Zav
