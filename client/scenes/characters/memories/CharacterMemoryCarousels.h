/*
 * Defines a replayable memory and the cells and carousels that show memories and episode
 * categories. A cell receives its data through UpdateContent, and the memory cell keeps its last
 * model to detect changes. The callback in the model is not run by the cell; it travels with the
 * data to whoever handles the click.
 */
#pragma once
#include "client/ui/controls/Carousel.h"
#include "client/ui/controls/LoopText.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/Episode.h"

namespace Zav {

/// A story that the player has read and can read again.
struct CharacterMemoryModel {
    Shared::Episode Episode;
    std::string Subtitle;              ///< optional
    std::function<Task<>()> OnPlayAdv; ///< optional

    // OnPlayAdv is left out because two std::function objects cannot be compared. Models that
    // differ only in the callback count as equal.
    bool operator==(const CharacterMemoryModel& other) const {
        return Episode.Category == other.Episode.Category && Episode.Id == other.Episode.Id &&
               Subtitle == other.Subtitle;
    }
};

class CharacterMemoryCarouselCell : public CarouselCell<CharacterMemoryModel> {
  public:
    void UpdateContent(const CharacterMemoryModel& model) override;
    /// Arranges the cells in a slanted column.
    void UpdatePosition(float position) override;

    MORE_FIELDS(CarouselCell, _defaultTitleTexts, _underPositionTitleTexts, _subtitleTexts, _inactiveObject,
                _activeObject, _playbackIcon)

  private:
    static void SetTitleText(const std::vector<Ptr<Label>>& titles, const std::string& text, bool isActive);
    // Not static, unlike SetTitleText, because it takes a token from _subtitleLoopTextCanceller.
    void SetSubtitleText(const std::vector<Ptr<LoopText>>& subTitles, const std::string& text, bool isActive);

    std::vector<Ptr<Label>> _defaultTitleTexts;       ///< for a memory without a subtitle
    std::vector<Ptr<Label>> _underPositionTitleTexts; ///< for a memory with a subtitle below
    std::vector<Ptr<LoopText>> _subtitleTexts;
    Ptr<GameObject> _inactiveObject, _activeObject, _playbackIcon;
    // Empty until the first UpdateContent. An empty optional differs from every model, so the
    // first update always writes the texts.
    std::optional<CharacterMemoryModel> _model;
    Zarodor::AutoCancellationTokenSource _subtitleLoopTextCanceller{*this};
};

class CharacterMemoryCarousel : public Carousel<CharacterMemoryModel> {};

class EpisodeCategoryCarouselCell : public CarouselCell<EpisodeCategory> {
  public:
    void UpdateContent(const EpisodeCategory& category) override;

    MORE_FIELDS(CarouselCell, _activeObject, _inactiveObject, _texts)

  private:
    Ptr<GameObject> _activeObject, _inactiveObject;
    std::vector<Ptr<Label>> _texts;
};

class EpisodeCategoryCarousel : public Carousel<EpisodeCategory> {};

} // namespace Zav
