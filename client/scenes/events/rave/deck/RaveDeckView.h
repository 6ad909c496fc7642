#pragma once
#include "client/Namespace.h"
#include "client/ui/cards/CardIcon.h"
#include "engine/ui/Image.h"
#include "shared/events/EventRave.h"

namespace Zav {

/// A bar for one of a party's expected scores. A hidden score is covered.
class RaveDeckGauge : public Component {
  public:
    void SetGauge(float value);
    void SetGauge(int value, int maxValue);
    /// For scores that differ widely: the bar shows the logarithm's share, raised to a power.
    void SetLogarithmGauge(int value, int maxValue, int exponentiation);

    FIELDS(_gauge, optional(_secretGauge))

  private:
    void Cover(int value);

    Ptr<Image> _gauge;
    Ptr<GameObject> _secretGauge;
};

/// What a party is expected to reach in the three votes.
class RaveDeckView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/rave/deck/DeckView";

    void ShowLock(bool enabled);
    /// Without scores all bars are covered.
    void SetScoreGauge(std::optional<EventRaveTurnExpectationScore> scoreData);

    FIELDS(optional(_musicTrendGauge), optional(_memberTrendGauge), optional(_performanceGauge), _lockFrame)

  private:
    Ptr<RaveDeckGauge> _musicTrendGauge, _memberTrendGauge, _performanceGauge;
    Ptr<GameObject> _lockFrame;
};

/// A party of the player's deck: four cards, a song and the bars. Cards and song can be tapped.
class RavePlayerDeckView : public RaveDeckView {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/rave/deck/PlayerDeckView";

    /// Call once, with the number of the party.
    void Initialize(int deckIndex);
    /// Shows the club's deck, or a recommended one without changing the bars.
    void ShowDeck(std::optional<EventRaveDeckMusicSet> recommend, const CardIcon::Settings& settings, int clubId);
    /// Shows an empty party, and the name of the club that unlocks it, if any.
    void ShowLock(const std::string& clubName);
    void HideJacket() { _musicSelectButton->gameObject().SetActive(false); }

    /// The card and its slot in the deck.
    const Stream<std::pair<Ptr<CardIcon>, int>>& OnTapCardIcon() const { return _onTapCardIcon; }
    /// The number of the party.
    const Stream<int>& OnTapMusicIcon() const { return _onTapMusicIcon; }

    MORE_FIELDS(RaveDeckView, many(4, _cardIcons), _jacketImage, _musicSelectButton, _lockText)

  private:
    Task<> ShowJacketAsync(int musicId);

    std::vector<Ptr<CardIcon>> _cardIcons;
    Ptr<RawImage> _jacketImage;
    Ptr<Button> _musicSelectButton;
    Ptr<Label> _lockText;
    Subject<std::pair<Ptr<CardIcon>, int>> _onTapCardIcon;
    Subject<int> _onTapMusicIcon;
    int _deckIndex = 0;
    Zarodor::AutoCancellationTokenSource _jacketCanceller{*this};
};

} // namespace Zav
