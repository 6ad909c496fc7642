/*
 * Adds arrow buttons to the carousel and keeps their visibility in step with the selection.
 * SetData returns to the first item, the arrows select a neighbour, and both a new list and a
 * changed selection lead to ShowArrows.
 */
#pragma once
#include "client/ui/controls/Carousel.h"

namespace Zav {

/// A carousel with arrows to the previous and the next item. A new list starts with its first item.
template <class T> class ArrowAttachedCarousel : public Carousel<T> {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/ArrowCarousel";

    void SetData(std::vector<T> data) override {
        Carousel<T>::SetData(std::move(data));
        this->_scroller->SetEnabled(this->ItemCount() > 1);
        // Jump throws for a missing item, so an empty list must not reach it.
        if (this->ItemCount() > 0) {
            this->Context().SelectedIndex.ForceValue(0);
            this->Jump(0);
        }
        // The item count may have changed even if the selected index has not.
        ShowArrows();
    }

    void Start() override {
        _leftArrow->OnClick().Subscribe([this] { this->Select(this->SelectedIndex() - 1); });
        _rightArrow->OnClick().Subscribe([this] { this->Select(this->SelectedIndex() + 1); });
        this->OnSelectedChanged().Subscribe([this] { ShowArrows(); });
    }

    MORE_FIELDS(Carousel<T>, _leftArrow, _rightArrow)

  private:
    void ShowArrows() {
        const int count = this->ItemCount(), index = this->SelectedIndex();
        // Without looping, three items hide the left arrow at index 0 and the right one at index
        // 2.
        _leftArrow->gameObject().SetActive(count > 1 && (this->Loops() || index > 0));
        _rightArrow->gameObject().SetActive(count > 1 && (this->Loops() || index < count - 1));
    }

    Ptr<Button> _leftArrow, _rightArrow;
};

} // namespace Zav
