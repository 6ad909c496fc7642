/*
 * Brings an expanding cell into view. Adopt connects each new cell to ScrollToTop, which receives
 * the height that the cell is about to get and moves the content for as long as the cell's own
 * animation lasts. StopScrolling ends a running move, both before the next one and before Clear
 * empties the content.
 */
#include "client/ui/lists/ExpandableVerticalListManager.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "framework/extensions/TransformExtensions.h"

namespace Zav {

using Zarodor::Extensions::GetOrAddComponent;

void ExpandableList::Initialize() {
    GameObject& content = _scrollRect->Content()->gameObject();
    GetOrAddComponent<VerticalLayoutGroup>(content);
    GetOrAddComponent<ContentSizeFitter>(content).SetModes(FitMode::Unconstrained, FitMode::PreferredSize);
}

void ExpandableList::Clear(bool staysEmpty) {
    StopScrolling();
    RectTransform& content = *_scrollRect->Content();
    DestroyChildren(content);
    content.SetAnchoredPosition({content.AnchoredPosition().x, 0});
    if (_emptyMessage)
        _emptyMessage->SetActive(staysEmpty);
}

void ExpandableList::Adopt(ExpandableItem& itemView) {
    itemView.SetToggleDuration(_toggleDuration);
    itemView.OnSizeSet().Subscribe([this, &itemView](float size) { ScrollToTop(itemView, size); });
    itemView.gameObject().SetActive(true);
}

void ExpandableList::ScrollToTop(const ExpandableItem& itemView, float size) {
    RectTransform& content = *_scrollRect->Content();
    const RectTransform& cell = itemView.gameObject().rect();
    const float viewport = _scrollRect->Viewport().Size().y, scrolled = content.AnchoredPosition().y;
    const float top = std::abs(cell.AnchoredPosition().y) - cell.Pivot().y - std::abs(scrolled);
    // In a viewport of 800, a cell at 500 stays if its new height is 250, but scrolls if it is
    // 400. A cell at 300 stays in either case, as it begins in the upper half.
    if (top + size <= viewport || top <= viewport / 2)
        return;
    // The content still has its old height, so the end is computed for the coming one: content of
    // 2000, a cell going from 100 to 350 and a viewport of 800 give 1450.
    const float end = content.Size().y + size - cell.Size().y - viewport;
    StopScrolling();
    // Must follow StopScrolling, which turns inertia on again.
    _scrollRect->SetInertia(false);
    _scroll = AnchoredMoveToY(content, std::min(top + scrolled, end), _toggleDuration).OnComplete([this] {
        _scrollRect->SetInertia(true);
    });
}

void ExpandableList::StopScrolling() {
    _scroll.Stop();
    _scrollRect->StopMovement();
    _scrollRect->SetInertia(true);
}

} // namespace Zav
