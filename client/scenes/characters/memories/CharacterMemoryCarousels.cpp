/*
 * Fills and places the cells of two carousels, one for memories and one for episode categories. A
 * memory cell rewrites its texts only when its model changes, but switches its selection graphics
 * on every update. The title goes to one of two label sets, depending on whether there is a
 * subtitle, and the subtitle runs as a marquee.
 */
#include "client/scenes/characters/memories/CharacterMemoryCarousels.h"

#include "client/ui/controls/Marquee.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/EpisodeMaster.h"

COMPONENT(Zav::CharacterMemoryCarouselCell)
COMPONENT(Zav::CharacterMemoryCarousel)
COMPONENT(Zav::EpisodeCategoryCarouselCell)
COMPONENT(Zav::EpisodeCategoryCarousel)

namespace Zav {

void CharacterMemoryCarouselCell::UpdateContent(const CharacterMemoryModel& model) {
    // An update that only changes the selection skips the texts, so the subtitle marquee is not
    // started again.
    if (_model != model) {
        _model = model;
        const auto master = model.Episode.Master();
        // An episode without a master row gets an empty title.
        const std::string title = master ? master->Title : "";
        const bool hasSubtitle = !model.Subtitle.empty();
        // The two title sets get opposite flags, so one is shown and the other hidden.
        SetTitleText(_defaultTitleTexts, title, !hasSubtitle);
        SetTitleText(_underPositionTitleTexts, title, hasSubtitle);
        SetSubtitleText(_subtitleTexts, model.Subtitle, hasSubtitle);
    }
    _activeObject->SetActive(IsSelected());
    _playbackIcon->SetActive(IsSelected());
    _inactiveObject->SetActive(!IsSelected());
}

void CharacterMemoryCarouselCell::UpdatePosition(float position) {
    // Position 0.5 is the origin. Position 0 gives x = 0.5 * 100 = 50 and position 1 gives -50,
    // while y changes in the same proportion.
    constexpr float SlantRange = 100;
    gameObject().rect().SetAnchoredPosition({(0.5f - position) * SlantRange, (0.5f - position) * YRange});
}

void CharacterMemoryCarouselCell::SetTitleText(const std::vector<Ptr<Label>>& titles, const std::string& text,
                                               bool isActive) {
    for (const auto& title : titles) {
        title->gameObject().SetActive(isActive);
        if (isActive)
            title->SetText(text);
    }
}

void CharacterMemoryCarouselCell::SetSubtitleText(const std::vector<Ptr<LoopText>>& subTitles, const std::string& text,
                                                  bool isActive) {
    const CancellationToken token = _subtitleLoopTextCanceller.Token();
    for (const auto& subtitle : subTitles) {
        subtitle->gameObject().SetActive(isActive);
        if (!isActive)
            continue;
        PlayMarquee(*subtitle, text, token);
    }
}

void EpisodeCategoryCarouselCell::UpdateContent(const EpisodeCategory& category) {
    _activeObject->SetActive(IsSelected());
    _inactiveObject->SetActive(!IsSelected());
    for (const auto& text : _texts)
        text->SetText(Zarodor::Helpers::EnumHelper::GetName(category));
}

} // namespace Zav
