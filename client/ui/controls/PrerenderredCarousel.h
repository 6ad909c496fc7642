#pragma once
#include "client/ui/controls/ArrowAttachedCarousel.h"

namespace Zav {

/// A page that is expensive to render. It is rendered once per `SetData`, when it is first shown.
template <class T> class PrerenderedCarouselCellView : public Component {
  public:
    bool AlreadyRendered() const { return _alreadyRendered; }

    void SetData(T data) {
        _data = std::move(data);
        _alreadyRendered = false;
    }

    void Show() {
        gameObject().SetActive(true);
        if (!_alreadyRendered)
            Render();
        _alreadyRendered = true;
    }

  protected:
    virtual void Render() = 0;

    T _data{};

  private:
    bool _alreadyRendered = false;
};

/// A cell that displays the cached view of its item.
template <class TView, class TData> class PrerenderedCarouselCell : public CarouselCell<Ptr<TView>> {
  public:
    void UpdateContent(const Ptr<TView>& itemData) override {
        for (Transform* child : this->transform().Children())
            child->gameObject().SetActive(child == &itemData->transform());
        if (itemData->transform().Parent() != &this->transform())
            itemData->transform().SetParent(&this->transform(), Keep::Local);
        itemData->Show();
    }
};

/// An arrow carousel that keeps one view per item, so that scrolling renders nothing twice.
template <class TView, class TData> class PrerenderredCarousel : public ArrowAttachedCarousel<Ptr<TView>> {
  public:
    using ArrowAttachedCarousel<Ptr<TView>>::SetData;

    void SetData(const std::vector<TData>& dataList) {
        while (_cachedViews.size() < dataList.size())
            _cachedViews.emplace_back(Copy(*_view, &this->transform()));
        for (const auto& view : _cachedViews)
            view->gameObject().SetActive(false);
        for (size_t i = 0; i < dataList.size(); ++i)
            _cachedViews[i]->SetData(dataList[i]);
        this->SetData(std::vector(_cachedViews.begin(), _cachedViews.begin() + ptrdiff_t(dataList.size())));
    }

    MORE_FIELDS(ArrowAttachedCarousel<Ptr<TView>>, copied(_view))

  protected:
    std::vector<Ptr<TView>> _cachedViews;

  private:
    Ptr<TView> _view;
};

} // namespace Zav
