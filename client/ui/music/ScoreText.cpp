#include "client/ui/music/ScoreText.h"

#include "client/app/extensions/TextElementExtensions.h"

COMPONENT(Zav::ScoreText)

namespace Zav {

Label& ScoreText::Toggle(ScoreViewType type) {
    Label& shown = *_texts.at(size_t(type)); // types may share a label
    for (const auto& text : _texts)
        text->gameObject().SetActive(text.Get() == &shown);
    return shown;
}

void ScoreText::SetInt(int score, ScoreViewType type, bool addPlusFlug) {
    Zav::SetInt(Toggle(type), score, addPlusFlug);
}

void ScoreText::SetInt(const ClearInfo* clearInfo, ScoreViewType type, const std::optional<std::string>& emptyText) {
    const int score = clearInfo ? clearInfo->GetScore(type) : 0;
    if (emptyText && score < 1)
        Toggle(type).SetText(*emptyText);
    else
        SetInt(score, type);
}

} // namespace Zav
