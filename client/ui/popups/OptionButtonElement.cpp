/*
 * Takes a button out of a popup's scrolling content and pins it to the sheet around it.
 */
#include "client/ui/popups/OptionButtonElement.h"

#include "engine/ui/scroll/ScrollView.h"

COMPONENT(Zav::OptionButtonElement)

namespace Zav {

void OptionButtonElement::Initialize() {
    // Found through the scroll view above the button, so this must run before the button leaves
    // the content.
    Transform* sheet = GetComponentInParent<ScrollView>()->transform().Parent();
    transform().SetParent(sheet, Keep::Local);
    transform().SetLocalScale({1, 1, 1});
    gameObject().rect().SetAnchoredPosition(_defaultPosition);
}

} // namespace Zav
