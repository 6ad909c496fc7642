/*
 * Builds a tab bar from three template pieces and copies of the middle one. `Create` first removes
 * earlier copies and clears the pieces, then fills the tabs in order and switches one on.
 */
#include "client/ui/controls/Tab.h"

COMPONENT(Zav::Tab)
COMPONENT(Zav::TabItem)

namespace Zav {

Ptr<Toggle> TabItem::SetData(const std::string& text, int badgeNumber) {
    _numberBadge->SetUp(badgeNumber);
    // As `Create` fills the tabs from left to right, moving each to the end puts the right piece
    // behind the copies.
    transform().SetAsLastSibling();
    _onText->SetText(text);
    _offText->SetText(text);
    _toggle->OnChanged().Replace([this](bool isOn) { Render(isOn); });
    // The listener runs only on later changes, so the current state is drawn here.
    Render(_toggle->IsOn());
    return _toggle;
}

void TabItem::Render(bool isOn) {
    if (const auto background = _toggle->TargetGraphic())
        background->SetAlpha(isOn ? 0 : 1);
    _onText->gameObject().SetActive(isOn);
    _offText->gameObject().SetActive(!isOn);
}

Toggles Tab::Create(int openTab, const std::vector<std::string>& texts) {
    std::vector<Entry> entries;
    for (const std::string& text : texts)
        entries.emplace_back(text, 0);
    return Create(entries, openTab);
}

Toggles Tab::Create(const std::vector<Entry>& tabData, int openTab) {
    for (const auto& tab : std::exchange(_addedTabs, {}))
        tab->gameObject().Destroy();
    const size_t count = tabData.size();
    _left->gameObject().SetActive(count > 1);
    // A single tab uses the middle piece, two use left and right, three or more use all pieces.
    _middle->gameObject().SetActive(count == 1 || count > 2);
    _right->gameObject().SetActive(count > 1);
    // An unused tab that is still on would notify the listeners of the previous tabs when it is switched off.
    for (const auto& piece : {_left, _middle, _right})
        piece->SetData("");

    Toggles toggles;
    for (size_t i = 0; i < count; ++i)
        toggles.push_back(ItemFor(i, count).SetData(tabData[i].first, tabData[i].second));
    // Without tabs the upper bound would be -1, which `std::clamp` does not allow below 0. An
    // `openTab` of 7 with three tabs opens index 2.
    if (count > 0)
        ResetToggles(toggles, std::clamp(openTab, 0, int(count) - 1));
    return toggles;
}

TabItem& Tab::ItemFor(size_t index, size_t count) {
    if (count > 1 && index == 0)
        return *_left;
    if (count > 1 && index == count - 1)
        return *_right;
    // Five tabs become left, middle, two copies named "Middle2" and "Middle3", and right.
    if (index <= 1)
        return *_middle;
    TabItem& copy = *_addedTabs.emplace_back(Copy(*_middle, &transform()));
    copy.gameObject().SetName(Format("Middle{0}", int(index)));
    return copy;
}

} // namespace Zav
