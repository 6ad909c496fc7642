/*
 * Finds the label on first use and remembers it; an object without one is given one, so even
 * reading the text can add a component.
 */
#include "framework/ui/TextBase.h"

#include "engine/scene/PartMaker.h"

COMPONENT(Zarodor::UI::TextBase)
COMPONENT(Zarodor::UI::TMProText)
COMPONENT(Zarodor::UI::UGUIText)
DEFAULT_PART(Zarodor::UI::TextBase, Zarodor::UI::TMProText)

namespace Zarodor::UI {

Label& LabelText::Cache() const {
    if (!_cache) {
        _cache = GetComponent<Label>();
        if (!_cache)
            _cache = gameObject().AddComponent<Label>();
    }
    return *_cache;
}

} // namespace Zarodor::UI
