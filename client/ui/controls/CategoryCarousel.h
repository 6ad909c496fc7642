#pragma once
#include "client/data/saves/CheckableSaveData.h"
#include "client/ui/controls/Carousel.h"
#include "engine/ui/Label.h"

namespace Zav {

class CategoryCarouselCell : public CarouselCell<std::string> {
  public:
    void UpdateContent(const std::string& category) override;

    MORE_FIELDS(CarouselCell<std::string>, _active, _inactive, _categories)

  private:
    Ptr<GameObject> _active, _inactive;
    std::vector<Ptr<Label>> _categories;
};

/// A vertical carousel that looks like a menu: it fills its view from the top, and scrolls only as far as its items
/// need.
template <class T> class MenuCarousel : public Carousel<T> {
  public:
    void LateUpdate() override {
        constexpr float Range = CarouselContext::YRange;
        const float view = this->gameObject().rect().Size().y, cell = this->CellTemplate()->rect().Size().y;
        const float distance = Range * this->CellInterval(), list = float(this->ItemCount() - 1) * distance + cell;
        const float selected = this->Position() * distance;
        const float scrolled = std::clamp(selected - (view - cell) / 2, 0.f, std::max(list - view, 0.f));
        const float offset = 0.5f - (view - cell) / 2 / Range + (selected - scrolled) / Range;
        if (std::exchange(_offset, offset) == offset)
            return;
        this->SetScrollOffset(offset);
        this->Relayout();
    }

  private:
    float _offset = 0; ///< where the selected item is shown, from 0 to 1 across the reel
};

/// A carousel of category names.
class CategoryCarousel : public MenuCarousel<std::string> {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/CategoryCarousel";
};

/// The selected category. The caller of a screen keeps it, so that the next visit starts there.
struct ShopCategoryCarouselContext {
    std::optional<std::string> Category;
};

struct ShopCategory {
    std::string Label;
    std::function<bool()> HasNewItem; ///< optional
};

class ShopCategoryCarouselCell : public CarouselCell<ShopCategory> {
  public:
    void UpdateContent(const ShopCategory& category) override;

    MORE_FIELDS(CarouselCell<ShopCategory>, _activeObject, _inactiveObject, _newBadge, _texts)

  private:
    Ptr<GameObject> _activeObject, _inactiveObject, _newBadge;
    std::vector<Ptr<Label>> _texts;
};

/// A carousel of item categories. A badge marks the categories with items that the player has not seen.
class ShopCategoryCarousel : public MenuCarousel<ShopCategory> {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/ShopCategoryCarousel";

    template <class T> struct Entry {
        int Id = 0;
        std::string Category;
        T Item{};
    };

    int Index() const { return SelectedIndex(); }

    /// Shows the categories in the order of their first items and scrolls to that of `context`. The stream publishes
    /// the items of each selected category, or one empty list if there are no items. A category counts as seen when the
    /// carousel stops there, not when it passes.
    template <class T>
    Stream<std::vector<T>> SetDataAndOnDataSelected(std::vector<Entry<T>> data,
                                                    std::shared_ptr<ICheckableSaveData> saveData,
                                                    std::shared_ptr<ShopCategoryCarouselContext> context) {
        std::vector<std::pair<int, std::string>> categories;
        for (const Entry<T>& entry : data)
            categories.emplace_back(entry.Id, entry.Category);
        return ShowCategories(categories, std::move(saveData), std::move(context))
            .Select([data = std::move(data)](const std::string& selected) {
                std::vector<T> items;
                for (const Entry<T>& entry : data)
                    if (entry.Category == selected)
                        items.push_back(entry.Item);
                return items;
            });
    }

  private:
    /// `entries` contains the ids with their categories. Returns the stream of selected categories.
    Stream<std::string> ShowCategories(const std::vector<std::pair<int, std::string>>& entries,
                                       std::shared_ptr<ICheckableSaveData> saveData,
                                       std::shared_ptr<ShopCategoryCarouselContext> context);

    Disposable _marking;
};

} // namespace Zav
