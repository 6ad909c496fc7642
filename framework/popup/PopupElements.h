/*
 * Provides the elements of a popup's content, and builders that can be configured before their
 * element exists. A builder's constructor only stores steps in `_onLoad`. `BuildAsync` then
 * obtains the element from the given content and keeps it in `_element`, through which the steps
 * run by `Configure` reach it. The elements' accessors dereference their fields unchecked, so
 * these have to be set beforehand.
 */
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "framework/popup/PopupContentBase.h"
#include "framework/popup/PopupSizeAdjuster.h"
#include "framework/ui/TextBase.h"

namespace Zarodor::Popup {

/// Creates one element of a popup, and sets it up.
class IElementBuilder : public Retained {
  public:
    virtual Task<> BuildAsync(Ptr<PopupContentBase> popup) = 0;
};

// A derived builder adds its steps in its constructor, and overrides `BuildAsync` only if its
// element comes from elsewhere, as `ButtonElement::Builder` does.
template <class T> class ElementBuilderBase : public IElementBuilder {
  public:
    /// Empty until it is built.
    Ptr<T> Element() const { return _element; }

    Task<> BuildAsync(Ptr<PopupContentBase> popup) override {
        // Throws when the class has no template; then no step runs.
        _element = co_await popup->CreateComponentAsync<T>();
        Configure();
    }

  protected:
    // Runs the steps in the order they were added. They are not cleared, so a second build sets up
    // its new element in the same way.
    void Configure() {
        for (auto& step : _onLoad)
            step();
    }

    Ptr<T> _element;
    std::vector<std::function<void()>> _onLoad;
};

class AroundElement : public BaseElement {
  public:
    // The type is qualified because the method's name hides it inside this class.
    engine::Button& Button() const { return *_button; }
    FIELDS(_button)

  private:
    Ptr<engine::Button> _button;
};

class ButtonElement : public BaseElement {
  public:
    class Builder;

    void SetText(std::string value) { _text->SetText(std::move(value)); }
    engine::Button& Button() const { return *_button; }
    /// Shows one of the template's sprites.
    void SetSprite(int index) { _image->SetSprite(_sprites.at(size_t(index))); }

    FIELDS(_text, _button, _image, _sprites)

  private:
    Ptr<UI::TextBase> _text;
    Ptr<engine::Button> _button;
    Ptr<engine::Image> _image;
    // `SetSprite` checks the range: of three sprites, 0 to 2 are valid, while 3 and -1, which
    // turns into a huge `size_t`, throw `std::out_of_range`.
    std::vector<std::shared_ptr<Sprite>> _sprites;
};

/// Adds a bottom button. A click runs `onClick` with the popup's content, then hides the popup if so configured.
class ButtonElement::Builder : public ElementBuilderBase<ButtonElement> {
  public:
    // Without `text`, the button keeps the text of its template.
    explicit Builder(std::optional<std::string> text = {}, std::function<void(PopupContentBase&)> onClick = nullptr,
                     bool isHide = true);
    Task<> BuildAsync(Ptr<PopupContentBase> popup) override;

  private:
    Ptr<PopupContentBase> _popup;
};

class ImageElement : public BaseElement {
  public:
    class Builder;
    engine::Image& Image() const { return *_image; }
    FIELDS(_image)

  private:
    Ptr<engine::Image> _image;
};

class ImageElement::Builder : public ElementBuilderBase<ImageElement> {
  public:
    explicit Builder(std::shared_ptr<Sprite> sprite) {
        _onLoad.push_back([this, sprite] { _element->Image().SetSprite(sprite); });
    }
};

class TextElement : public BaseElement {
  public:
    class Builder;
    UI::TextBase& Text() const { return *_text; }
    FIELDS(_text)

  private:
    Ptr<UI::TextBase> _text;
};

class TextElement::Builder : public ElementBuilderBase<TextElement> {
  public:
    explicit Builder(std::string text) {
        _onLoad.push_back([this, text] { _element->Text().SetText(text); });
    }
};

class SpaceElement : public BaseElement {
  public:
    engine::RectTransform& RectTransform() const { return *_rectTransform; }
    FIELDS(_rectTransform)

  private:
    Ptr<engine::RectTransform> _rectTransform;
};

class ToggleItem : public BaseElement {
  public:
    Label& Text() const { return *_text; }
    FIELDS(_text)

  private:
    Ptr<Label> _text;
};

// These four classes have no members, but their names matter: `CreateComponentAsync` finds the
// template by the short class name, so `ButtonLayout` loads "Popup/Element/ButtonLayout". Renaming
// a class means renaming its template.
class ButtonLayout : public BaseElement {};
class HorizontalLayout : public BaseElement {};
class VerticalLayout : public BaseElement {};
class ScrollLayout : public BaseElement {};

class ScrollElement : public BaseElement {
  public:
    Zarodor::Popup::ScrollLayout& ScrollLayout() const { return *_scrollLayout; }
    FIELDS(_scrollLayout)

  private:
    Ptr<Zarodor::Popup::ScrollLayout> _scrollLayout;
};

class FrameElement : public BaseElement {
  public:
    LinearLayoutGroup& VerticalLayoutGroup() const { return *_verticalLayoutGroup; }
    Image& HeaderImage() const { return *_headerImage; }
    Image& BackgroundImage() const { return *_backgroundImage; }
    Label& TitleText() const { return *_titleText; }
    Zarodor::Popup::ButtonLayout& ButtonLayout() const { return *_buttonLayout; }
    PopupAnimationBase& PopupAnimation() const { return *_popupAnimation; }
    void SetMaxHeight(float value) { MaxHeight = value; }

    // `SetMaxHeight` has to come first: with the initial 0, any height above 0 would be cut to 0.
    // The limit is copied when the watch starts, so a later `SetMaxHeight` does not change it.
    void SetPopupSize() { ClampHeightOnce(*_rectTransform, *_contentSizeFitter, MaxHeight, *this); }
    void SetPopupImage(std::shared_ptr<Sprite> header, std::shared_ptr<Sprite> background);

    FIELDS(_rectTransform, _contentSizeFitter, _verticalLayoutGroup, _headerImage, _backgroundImage, _titleText,
           _buttonLayout, _popupAnimation)

  private:
    Ptr<RectTransform> _rectTransform;
    Ptr<ContentSizeFitter> _contentSizeFitter;
    Ptr<LinearLayoutGroup> _verticalLayoutGroup;
    Ptr<Image> _headerImage, _backgroundImage;
    Ptr<Label> _titleText;
    Ptr<Zarodor::Popup::ButtonLayout> _buttonLayout;
    Ptr<PopupAnimationBase> _popupAnimation;
    float MaxHeight = 0;
};

} // namespace Zarodor::Popup
