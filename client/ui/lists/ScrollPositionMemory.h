#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "framework/list/ListManager.h"

namespace Zav {

/// Stores the scroll position of each tab when it is left, as long as the toggles exist.
class ScrollPositionMemory {
  public:
    ScrollPositionMemory(const Toggles& toggles, std::function<float()> getContentPosition);

    float GetScrollPosition(int index) const { return _contentPositions->at(size_t(index)); }

  private:
    std::shared_ptr<std::vector<float>> _contentPositions;
};

/// Manages separate scroll positions for the tabs of one list.
struct ScrollToggleExtensions {
    /// Shows the items of a tab, and restores the tab's scroll position.
    template <class TData, class TKey = int>
    using ShowTab = std::function<void(Zarodor::List::SharedList<TData> data, TKey tab)>;

    template <class TView, class TData, class TContext>
    static ShowTab<TData> Bind(const Toggles& toggles,
                               Zarodor::List::ListManager<TView, TData, TContext>& listManager) {
        const Ptr<Zarodor::List::ListManager<TView, TData, TContext>> list = listManager;
        const ScrollPositionMemory memory(toggles, [list] { return list ? list->GetContentPosition() : 0; });
        return [list, memory](auto data, int index) { list->SetList(data, memory.GetScrollPosition(index)); };
    }

    /// For tabs identified by keys. Publish a key before showing its items.
    template <class TKey, class TView, class TData, class TContext>
    static ShowTab<TData, TKey> Bind(const Stream<TKey>& property,
                                     Zarodor::List::ListManager<TView, TData, TContext>& listManager) {
        struct Memory {
            std::map<TKey, float> positions;
            std::optional<TKey> current;
        };
        const Ptr<Zarodor::List::ListManager<TView, TData, TContext>> list = listManager;
        const auto memory = std::make_shared<Memory>();
        property
            .Subscribe([list, memory](const TKey& key) {
                if (const auto previous = std::exchange(memory->current, key))
                    memory->positions[*previous] = list->GetContentPosition();
            })
            .AddTo(listManager);
        return [list, memory](auto data, TKey key) { list->SetList(data, memory->positions[key]); };
    }

    /// For a plain scroll view: sets the position of `content` whenever a tab is selected.
    static Disposable Bind(const Toggles& toggles, Ptr<RectTransform> content, Ptr<ScrollView> scrollRect,
                           bool isVertical);
};

} // namespace Zav
