#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/ui/controls/NumberBadge.h"
#include "framework/helpers/EnumHelper.h"

namespace Zav {

/// One tab of a `Tab` bar.
class TabItem : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/TabItem";

    /// Moves the tab to the end of its bar and removes the listeners of its toggle.
    Ptr<Toggle> SetData(const std::string& text, int badgeNumber = 0);

    FIELDS(own(_toggle), _onText, _offText, _numberBadge)

  private:
    void Render(bool isOn);

    Ptr<Toggle> _toggle; ///< its target graphic is visible while it is off
    Ptr<Label> _onText, _offText;
    Ptr<NumberBadge> _numberBadge;
};

/// A tab bar that is created from labels:
///
///     OnSelectChanged(_tab->Create<FriendTab>()).Subscribe([this](int index) { ShowTab(FriendTab(index)); });
class Tab : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/TabBar";

    /// A label and the number on its badge.
    using Entry = std::pair<std::string, int>;

    // These replace the existing tabs, and return the new toggles in order.
    Toggles Create(const std::vector<Entry>& tabData, int openTab = 0);
    Toggles Create(int openTab, const std::vector<std::string>& texts);
    Toggles Create(const std::vector<std::string>& texts) { return Create(0, texts); }
    // Without these overloads, a pair in braces would be read as the arguments of a single string.
    Toggles Create(std::initializer_list<const char*> texts) { return Create(0, {texts.begin(), texts.end()}); }
    Toggles Create(std::initializer_list<Entry> tabData, int openTab = 0) {
        return Create(std::vector(tabData), openTab);
    }
    /// Creates one tab per value, labelled with its display name.
    template <NamedEnum T> Toggles Create() {
        std::vector<std::string> texts;
        for (T value : Zarodor::Helpers::EnumHelper::GetValues<T>())
            texts.push_back(Zarodor::Helpers::EnumHelper::GetName(value));
        return Create(texts);
    }

    FIELDS(_left, _middle, _right)

  private:
    TabItem& ItemFor(size_t index, size_t count);

    Ptr<TabItem> _left, _middle, _right;
    std::vector<Ptr<TabItem>> _addedTabs;
};

} // namespace Zav
