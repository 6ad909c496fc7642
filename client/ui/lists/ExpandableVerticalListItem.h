#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Toggle.h"

namespace Zav {

/// A row whose toggle expands a block of content below its header. The content is loaded when it is first expanded.
class ExpandableItem : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/lists/ExpandableRow";

    engine::Toggle& Toggle() const { return *_toggle; }
    const Event<bool>& OnToggle() const { return _toggle->OnChanged(); }
    /// Publishes the row's final height before each animation.
    const Stream<float>& OnSizeSet() const { return _sizeSetSubject; }
    /// Publishes the current height, then each change.
    Stream<float> OnSizeChanged();
    float ToggleDuration() const { return _toggleDuration; }
    void SetToggleDuration(float seconds) { _toggleDuration = seconds; }

    /// Expands or collapses the row by the height of its content.
    Task<> AnimateAsync(bool isOn);

    /// Overrides must call it first.
    void Start() override;

    FIELDS(own(_rectTransform), _toggle, _toggleIcon, _expandableMask, _expandable, _toggleDuration)

  protected:
    /// Fills the content. Called once, and again after a failure.
    virtual Task<> SetExpandDataAsync() = 0;

  private:
    Task<> HandleToggleAsync(bool isOn);

    Ptr<RectTransform> _rectTransform;
    Ptr<engine::Toggle> _toggle;
    Ptr<Transform> _toggleIcon;
    Ptr<RectTransform> _expandableMask, _expandable;
    float _toggleDuration = 0.2f;
    Subject<float> _sizeSetSubject;
    bool _dataAlreadySet = false;
};

template <class TData> class ExpandableVerticalListItemViewBase : public ExpandableItem {
  public:
    /// Fills the header.
    virtual void UpdateData(const TData& data) = 0;
};

} // namespace Zav
