/*
 * Turns conditions into one bulleted line each, cloned from a template label, before the popup
 * opens; the overload for table rows only collects their expressions and hands them to the one for
 * strings.
 */
#include "client/ui/popups/ConditionDetailPopup.h"

#include "client/app/extensions/ComponentExtensions.h"

COMPONENT(Zav::ConditionDetailPopup)

namespace Zav {

Task<> ConditionDetailPopup::ShowAsync(GameText title, const std::vector<ConditionMaster::Row>& masters) {
    std::vector<std::string> texts;
    for (const auto& condition : masters)
        texts.push_back(condition->Expression());
    return ShowAsync(std::move(title), std::move(texts));
}

Task<> ConditionDetailPopup::ShowAsync(GameText title, std::vector<std::string> conditionTexts) {
    _popup->HeaderArea().gameObject().SetActive(false); // the heading replaces the frame's title
    _textConditionTitle->SetText(title);
    // An empty list adds no line, and the popup still opens with its heading and close button.
    for (const std::string& text : conditionTexts) {
        Label& line = Clone(*_nodeBase);
        line.SetText(ToText(DefinedGameTextType::ListItemBullet) + text);
        line.gameObject().SetActive(true);
    }
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
