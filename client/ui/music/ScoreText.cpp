#include "client/ui/music/ScoreText.h"

#include "client/app/extensions/TextElementExtensions.h"

COMPONENT(Zav::ScoreText)

namespace Zav {

Label& ScoreText::Toggle(ScoreViewType type) {
    for (size_t i = 0; i < _texts.size(); ++i)
        _texts[i]->gameObject().SetActive(i == size_t(type));
    return *_texts.at(size_t(type));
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
