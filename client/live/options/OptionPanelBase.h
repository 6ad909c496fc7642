#pragma once
#include "client/data/GameText.h"
#include "client/live/options/OptionItems.h"

namespace Zav {

/// A section of an option popup. Panels edit `Option::Current()` and `AssistOption::Current()`; the popup stores them.
class OptionPanelBase : public Component {
  public:
    /// Binds the controls and shows the current values.
    virtual Task<> InitializeAsync() = 0;
    /// Updates the controls from the records.
    virtual void UpdateData(bool /*doNotify*/ = true) {}
    /// Writes the controls into the records in memory.
    virtual void Save() = 0;

    /// Called on Cancel and Apply. Later changes to the records are no longer treated as edits.
    void EndEditing() { _isEditing = false; }

    /// Replaces the button's action with a help popup.
    static void SetInfoButton(Button& button, GameText text, GameText closeText = DefinedGameTextType::Close);

  protected:
    /// Publishes the value of `read()` now and after each change, until the editing ends.
    template <class F> auto Watch(F read) {
        return EveryChange(*this, std::move(read)).Where([this](const auto&) { return _isEditing; });
    }

  private:
    bool _isEditing = true;
};

/// A panel whose controls are bound to fields of `Option`. One `Bind` call sets up a control's sound, default,
/// `UpdateData` and `Save`.
class BoundOptionPanel : public OptionPanelBase {
  public:
    void UpdateData(bool doNotify = true) override;
    void Save() override { Apply(); }
    /// Writes every control into `Option::Current()`.
    void Apply() const;

  protected:
    using Show = std::function<void(const Option&, bool notify)>;
    using Write = std::function<void(Option&)>;

    void Bind(Show show, Write write) { _bindings.emplace_back(std::move(show), std::move(write)); }
    void Bind(Ptr<OptionSpinnerItem> item, float Option::* field);
    void Bind(Ptr<OptionSpinnerItem> item, int Option::* field);
    void Bind(Ptr<Toggle> toggle, bool Option::* field, bool isInverted = false);
    template <class T> void Bind(Ptr<OptionChoice> choice, T Option::* field) {
        Bind([=](const Option& option, bool notify) { choice->SetValue(int(option.*field), notify); },
             [=](Option& option) { option.*field = T(choice->Value()); });
    }
    /// Binds a field in milliseconds.
    void BindDelay(Ptr<OptionSpinnerItem> item, int Option::* field);
    /// The button opens the latency adjustment, whose result is set in the item.
    static void BindAdjustButton(Button& button, Ptr<OptionSpinnerItem> latency);

  private:
    std::vector<std::pair<Show, Write>> _bindings;
};

/// A panel that exists twice, for simple and for manual mode. Only the one for the current mode saves, and it copies
/// the other's values when the mode changes.
class TwinOptionPanel : public BoundOptionPanel {
  public:
    void Save() override;

    FIELDS(_isSimplePanel, optional(_otherPanel))

  protected:
    void FollowMode();

  private:
    bool _isSimplePanel = false;
    Ptr<TwinOptionPanel> _otherPanel;
};

} // namespace Zav
