#pragma once
#include "engine/core/GameObject.h"
#include "engine/ui/Label.h"
#include "framework/Namespace.h"

namespace Zarodor::UI {

/// An abstract text element.
class TextBase : public Component {
  public:
    virtual std::string Text() const = 0;
    virtual void SetText(std::string value) = 0;
    virtual engine::Color Color() const = 0;
    virtual void SetColor(engine::Color value) = 0;
};

/// A text shown by the label on the same object, or by another assigned label.
class LabelText : public TextBase {
  public:
    std::string Text() const override { return Cache().Text(); }
    void SetText(std::string value) override { Cache().SetText(std::move(value)); }
    engine::Color Color() const override { return Cache().Color(); }
    void SetColor(engine::Color value) override { Cache().SetColor(value); }

    FIELDS(optional(_cache))

  private:
    Label& Cache() const;

    mutable Ptr<Label> _cache;
};

class TMProText final : public LabelText {};
class UGUIText final : public LabelText {};

} // namespace Zarodor::UI
