/*
 * Draws the expected scores of a party as bars, and for the player's own party also its cards and
 * song jacket. RavePlayerDeckView switches between ShowDeck, which removes the lock and fills
 * everything, and ShowLock, which empties it. Jackets load in the background, so both paths share
 * a canceller that keeps a late jacket off a locked party. Taps are published as slot or party
 * numbers, which Initialize fixes beforehand.
 */
#include "client/scenes/events/rave/deck/RaveDeckView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/MusicMaster.h"

COMPONENT(Zav::RaveDeckGauge)
COMPONENT(Zav::RaveDeckView)
COMPONENT(Zav::RavePlayerDeckView)

namespace Zav {

// ---- bars

void RaveDeckGauge::Cover(int value) {
    if (_secretGauge)
        _secretGauge->SetActive(value == EventRaveTurnExpectationScore::Hidden);
}

// Uncovering comes first. The overloads that take a score call Cover again after this one, so the
// score itself has the last word on whether the bar is covered.
void RaveDeckGauge::SetGauge(float value) {
    constexpr float Seconds = 0.25f;
    Cover(0);
    FillTo(*_gauge, value, Seconds);
}

// A score of 30 out of 120 fills a quarter of the bar. A maximum of 0 gives an empty bar instead
// of a division by zero.
void RaveDeckGauge::SetGauge(int value, int maxValue) {
    SetGauge(maxValue > 0 ? float(value) / float(maxValue) : 0);
    Cover(value);
}

void RaveDeckGauge::SetLogarithmGauge(int value, int maxValue, int exponentiation) {
    // The logarithm has no finite value below 1, and a maximum of 1 would make the divisor log(1)
    // = 0. Such input shows an empty bar.
    const bool isEmpty = value < 1 || maxValue < 2;
    // For value 10, maximum 1000 and exponent 2 the share is 1/3, and its square fills about 0.11
    // of the bar. A value of 1 gives 0, and the maximum gives 1.
    SetGauge(isEmpty ? 0 : std::pow(float(std::log(value) / std::log(maxValue)), float(exponentiation)));
    Cover(value);
}

void RaveDeckView::ShowLock(bool enabled) {
    _lockFrame->SetActive(enabled);
    // The bars are emptied only when locking. Unlocking leaves them alone, so the caller has to
    // set them afterwards.
    for (const auto& gauge : {_musicTrendGauge, _memberTrendGauge, _performanceGauge})
        if (gauge && enabled)
            gauge->SetGauge(0.0f);
}

void RaveDeckView::SetScoreGauge(std::optional<EventRaveTurnExpectationScore> scoreData) {
    using enum CommonValueType;
    constexpr int Hidden = EventRaveTurnExpectationScore::Hidden;
    // Missing scores are treated as three hidden ones, so they take the same path through the
    // gauges as real scores.
    const auto score = scoreData.value_or(EventRaveTurnExpectationScore{Hidden, Hidden, Hidden});
    _lockFrame->SetActive(false);
    if (_musicTrendGauge)
        _musicTrendGauge->SetGauge(score.MusicScore, GetValue(EventRaveMusicTrendGaugeMax));
    if (_memberTrendGauge)
        _memberTrendGauge->SetLogarithmGauge(score.MemberScore, GetValue(EventRaveMemberTrendGaugeMax),
                                             GetValue(EventRaveMemberTrendGaugeLogarithmExponentiation));
    if (_performanceGauge)
        _performanceGauge->SetLogarithmGauge(score.PerformanceScore, GetValue(EventRavePerformanceGaugeMax),
                                             GetValue(EventRavePerformanceGaugeLogarithmExponentiation));
}

// ---- the player's party

void RavePlayerDeckView::Initialize(int deckIndex) {
    _deckIndex = deckIndex;
    // Slots count through the whole deck, not just this party: with four cards per party, icon 2
    // of party 1 publishes slot 6. A second call would subscribe again and publish each tap twice.
    for (size_t i = 0; i < _cardIcons.size(); ++i)
        AddSE(_cardIcons[i]->OnClick())
            .Subscribe([this, icon = _cardIcons[i], slot = deckIndex * EventRaveData::PartyDeckCount + int(i)] {
                _onTapCardIcon.Publish({icon, slot});
            });
    AddSE(_musicSelectButton->OnClick()).Subscribe([this, deckIndex] { _onTapMusicIcon.Publish(deckIndex); });
}

void RavePlayerDeckView::ShowDeck(std::optional<EventRaveDeckMusicSet> recommend, const CardIcon::Settings& settings,
                                  int clubId) {
    _lockText->SetText("");
    // The base class must be named, because this class's ShowLock(const std::string&) hides the
    // overload with a bool.
    RaveDeckView::ShowLock(false);
    const auto index = size_t(_deckIndex);
    if (!recommend) {
        const auto scores = RaveDeckHelper::GetExpectationScores(clubId);
        // If there is no score for this party, the bars are covered instead of keeping old values.
        SetScoreGauge(index < scores.size() ? std::optional(scores[index]) : std::nullopt);
    }
    const EventRaveDeckMusicSet deck = recommend ? *recommend : RaveDeckHelper::GetDeck(clubId);
    const auto cards = RaveDeckHelper::GetCardFromDeckIndex(RaveDeckHelper::GetCards(deck.CardIds), _deckIndex);
    for (size_t i = 0; i < _cardIcons.size(); ++i) {
        // Icons beyond the party's cards are given null but stay tappable, so an empty slot can
        // still be chosen.
        _cardIcons[i]->SetDataAsync(i < cards.size() ? cards[i] : nullptr, settings).Forget();
        _cardIcons[i]->SetInteractable(true);
    }
    _musicSelectButton->SetInteractable(true);
    ShowJacketAsync(index < deck.MusicIds.size() ? deck.MusicIds[index] : 0).Forget();
}

Task<> RavePlayerDeckView::ShowJacketAsync(int musicId) {
    // The token is taken before the first wait, so a cancellation during loading reaches this
    // call. The image is hidden meanwhile, which keeps the previous song's jacket from showing.
    const CancellationToken token = _jacketCanceller.Token();
    _jacketImage->gameObject().SetActive(false);
    const auto music = MusicMaster::GetOrDefault(musicId);
    if (!music)
        co_return;
    const std::string path = music->GetTexturePath(DateTimeHelper::Now());
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_jacketImage, token);
    // ShowLock may have run during the load and hidden the image. Without this check the jacket
    // would reappear on a locked party.
    if (!token.IsCanceled())
        _jacketImage->gameObject().SetActive(true);
}

void RavePlayerDeckView::ShowLock(const std::string& clubName) {
    // Cancels a jacket that is still loading before the image is hidden below.
    _jacketCanceller.Cancel();
    for (const auto& icon : _cardIcons) {
        icon->SetDataAsync(nullptr).Forget();
        icon->SetInteractable(false);
    }
    _jacketImage->gameObject().SetActive(false);
    _musicSelectButton->SetInteractable(false);
    _lockText->SetText(clubName.empty() ? "" : Format(DefinedGameTextType::DeckLockTier, clubName));
    RaveDeckView::ShowLock(true);
}

} // namespace Zav
