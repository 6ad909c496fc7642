/*
 * Draws the category cells and groups shop items into category pages with badges for unseen items.
 * ShowCategories builds one group of ids per label, and the groups, pages and carousel indices
 * share one order. Its scroll subscription marks a group as seen, while the returned stream turns
 * the selected index into a label and stores that in the shared context.
 */
#include "client/ui/controls/CategoryCarousel.h"

#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::CategoryCarousel)
COMPONENT(Zav::CategoryCarouselCell)
COMPONENT(Zav::ShopCategoryCarousel)
COMPONENT(Zav::ShopCategoryCarouselCell)

namespace Zav {

void CategoryCarouselCell::UpdateContent(const std::string& category) {
    _active->SetActive(IsSelected());
    _inactive->SetActive(!IsSelected());
    for (const auto& label : _categories)
        label->SetText(category);
}

void ShopCategoryCarouselCell::UpdateContent(const ShopCategory& category) {
    _activeObject->SetActive(IsSelected());
    _inactiveObject->SetActive(!IsSelected());
    for (const auto& label : _texts)
        label->SetText(category.Label);
    _newBadge->SetActive(category.HasNewItem && category.HasNewItem());
}

Stream<std::string> ShopCategoryCarousel::ShowCategories(const std::vector<std::pair<int, std::string>>& entries,
                                                         std::shared_ptr<ICheckableSaveData> saveData,
                                                         std::shared_ptr<ShopCategoryCarouselContext> context) {
    OrderedMap<std::string, std::vector<int>> idsByLabel;
    for (const auto& [id, label] : entries)
        idsByLabel[label].push_back(id);
    const std::vector<std::pair<std::string, std::vector<int>>> groups(idsByLabel.begin(), idsByLabel.end());

    std::vector<ShopCategory> pages;
    // The badge state is a function and not a stored flag, so a refresh after marking gives the
    // new answer.
    for (const auto& [label, ids] : groups)
        pages.push_back({label, [saveData, ids] {
                             return std::ranges::any_of(ids, [&](int id) { return !saveData->IsChecked(id); });
                         }});
    // SetData publishes a scroll event, which the previous subscription would handle with its old
    // groups and the new items.
    _marking.Dispose();
    SetData(std::move(pages));
    _marking = OnScroll().Subscribe([this, groups, saveData] {
        const auto index = size_t(SelectedIndex());
        // The position equals the index just when an item is exactly in place; at 1.4, for
        // example, nothing is marked.
        if (index >= groups.size() || Position() != float(index) || !Items()[index].HasNewItem())
            return;
        saveData->MarkAsChecked(groups[index].second);
        // Updates the cells so that the badge goes away.
        Refresh();
    });
    // Read before the returned stream can overwrite the category. No stored category, or one
    // missing from this list, starts at 0.
    const int start =
        Zarodor::Extensions::FirstIndexOf(groups, [&](const auto& group) { return group.first == context->Category; });
    Select(std::max(start, 0), true);

    return OnSelectedChanged().Select([groups, context](int index) {
        // With no groups the result is an empty label, and the stored category is kept for a later
        // visit.
        if (size_t(index) >= groups.size())
            return std::string();
        return *(context->Category = groups[size_t(index)].first);
    });
}

} // namespace Zav
