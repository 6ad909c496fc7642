/*
 * Plays the points of a live step by step, while the gained points and the event total rise
 * together. AnimateAsync first works out the whole gain, subtracts it from the final total to find
 * where the count starts, and then shows the lines, card bonus, parameter bonus, multiplier,
 * member match and bonus time in that order. Each step adds its share through
 * AnimateGetPointAsync, which moves the two running numbers that later steps build on. Initialize
 * has to run before, since it hides the views that the steps reveal.
 */
#include "client/live/results/events/LiveResultEventPointView.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventCardBonusMasters.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/masters/SlotBonusTimeMaster.h"

COMPONENT(Zav::LiveResultEventPointView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using MatchType = EventSpecificBonusMaster::MatchType;

// Fixed time for counting a percentage; a total duration of 0 still shows it at once.
constexpr float PercentDuration = 0.3f;
constexpr Color NotMatching{0.5f, 0.5f, 0.5f, 1};

/// The rate of a slot event's bonus time, in thousandths.
int GetBonusTimeRate(const EventResponse& response) {
    const auto* slot = std::get_if<EventSlotData>(&response.EventData);
    // Events of other kinds have no bonus time, and a rate of 1000 leaves their points unchanged.
    if (!slot)
        return 1000;
    // A slot event whose bonus time is not set is looked up with an extend count of 0.
    const auto row =
        EventSlot::GetSlotBonusTimeMaster(response.EventId, slot->SlotBonusTime ? slot->SlotBonusTime->ExtendCount : 0);
    return row ? row->GetEventPointRate(Player::Data()->Cards(), true) : 1000;
}

} // namespace

void LiveResultEventPointView::Initialize() {
    LiveResultAnimationPanelBase::Initialize();
    // These two are made transparent but not hidden, because AnimateAsync shows them before any
    // step.
    for (const auto& view : {_getPointView, _totalPointView})
        view->Initialize();
    _detailBonusView->Initialize();
    _detailBonusView->Hide();
    for (const auto& view : _detailViews) {
        view->Initialize();
        view->Hide(); // until its line is known
    }
    for (const auto& view : {_parameterBonusView, _cardBonusView}) {
        view->Initialize();
        view->Hide();
    }
    // The parent carries the frame of the icon, so it is switched off as a whole until ShowCards
    // finds a card for it.
    for (const auto& icon : _cardIcons)
        icon->transform().Parent()->gameObject().SetActive(false);
}

Task<> LiveResultEventPointView::AnimateAsync(EventResponse response, LiveResult result, bool showBonus, float duration,
                                              std::vector<bool> slotBonusTimes,
                                              std::optional<SeriesPoints> seriesPoints, CancellationToken token) {
    if (!EventCardBonusMaster::Any([&](auto& row) { return row->EventId == response.EventId; }))
        _bonusPointView->DisplayExcludedMessage();
    // A null bonus also turns off the card percentage and the parameter points below, so nothing
    // is counted that has no step to show it.
    const auto bonus = showBonus ? EventSpecificBonusMaster::GetOrDefault(response.EventId) : nullptr;
    if (bonus)
        ShowCards(*bonus, result.Cards);

    EventPointFactors factors{.TimeCoefficient = response.TimeEfficiencyCoefficient,
                              .CardPercent = bonus ? GetCardBonusPercent(response.EventId, result.Cards) : 0,
                              .Multiplier = result.BoostMultiplier};
    const int bonusTimeRate = showBonus ? GetBonusTimeRate(response) : 1000;
    // Sets the bonus time rate anew for each live, because the lives of a series can differ in it
    // while the other factors stay the same.
    const auto count = [&](const std::vector<EventPointDetail>& lines, int parameterPoints, bool isBonusTime) {
        factors.BonusTimeRate = isBonusTime ? bonusTimeRate : 1000;
        return CountEventPoints(lines, parameterPoints, factors);
    };
    const int parameterBonus = bonus ? response.ParameterBonusPoint : 0;
    // The last flag belongs to this live and the ones before it to the earlier lives. With three
    // flags, the first two go to lives 0 and 1, and the third is used here.
    EventPoints gain = count(response.PointDetails, parameterBonus, !slotBonusTimes.empty() && slotBonusTimes.back());
    if (seriesPoints)
        if (const auto earlier = seriesPoints->find(response.EventId); earlier != seriesPoints->end()) {
            const auto& [parameterPoints, lives] = earlier->second;
            // A live without an entry in the shorter lists counts with no parameter points or no
            // bonus time.
            for (size_t i = 0; i < lives.size(); ++i)
                gain += count(lives[i], bonus && i < parameterPoints.size() ? parameterPoints[i] : 0,
                              i < slotBonusTimes.size() && slotBonusTimes[i]);
        }

    const auto event = EventMaster::GetOrDefault(response.EventId);
    const int totalAfter = event ? GetMainRank(*event, response.EventData).Point : 0;
    // The response already contains this gain, so a total of 12000 after a gain of 1500 starts the
    // count at 10500. The limit keeps the start from going below zero.
    _currentTotalPoint = std::max(0, totalAfter - gain.Total());
    // Shown and set without duration before the panel fades in, so that it appears with the old
    // total.
    _totalPointView->ShowAsync(0).Forget();
    _getPointView->ShowAsync(0).Forget();
    _totalPointView->AnimatePointAsync(_currentTotalPoint, 0, "", "", 0).Forget();
    co_await ShowAsync(duration > 0, token);
    co_await AnimateLinesAsync(response.PointDetails, factors.TimeCoefficient, duration, token);
    if (bonus)
        co_await AnimateCardBonusAsync(factors.CardPercent, duration, token);
    // Parameter points are above zero only when there is a bonus, so the pointer is valid here.
    if (parameterBonus > 0)
        co_await AnimateParameterBonusAsync(bonus->EventPointParameterBonusId,
                                            GetParameterBonusPercent(response.EventId, result.Cards, *Player::Data()),
                                            parameterBonus, duration, token);
    if (result.BoostMultiplier > 1)
        Pulse(_boostMultipliers, duration, token);
    // What the steps above have not shown: the multiplier, and the earlier lives of a series.
    const int played = gain.WithoutBonusTime() - int(gain.MemberMatch);
    // Counts the difference to the intended sum, which also evens out rounding in the steps: if
    // they reached 1000 and played is 3000, this adds 2000.
    co_await AnimateGetPointAsync(played - _currentGetPoint, duration, token);
    if (gain.MemberMatch > 0)
        co_await AnimateGetBonusPointAsync(int(gain.MemberMatch), duration, token);
    if (gain.BonusTime > 0)
        co_await AnimateBonusTimeAsync(bonusTimeRate, int(gain.BonusTime), duration, token);
    // Ends on the total from the response, even if the steps added up to something else.
    co_await _totalPointView->AnimatePointAsync(totalAfter, totalAfter, "", "", 0);
}

void LiveResultEventPointView::ShowCards(const EventSpecificBonusMaster& bonus,
                                         const std::vector<std::shared_ptr<Card>>& cards) {
    // Stops at the shortest of the three lists, so surplus cards are not shown and surplus icons
    // stay hidden.
    for (size_t i = 0; i < std::min({cards.size(), _cardIcons.size(), _attributeIcons.size()}); ++i) {
        const auto master = cards[i]->Master();
        // The match is a set of bits: a card can match by character, by attribute, by both or by
        // neither, and each icon tests its own bit.
        const int match = int(bonus.GetMatchType(*master));
        _cardIcons[i]->transform().Parent()->gameObject().SetActive(true);
        const Color face = match & int(MatchType::Character) ? Color::White : NotMatching;
        _cardIcons[i]->SetColor(face);
        if (const auto frame = _cardIcons[i]->transform().Parent()->GetComponent<Image>())
            frame->SetColor(face);
        const std::string path = Zarodor::ADV::ADVFolderPath::GetCharacterIconPath(master->Character()->CharacterId());
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_cardIcons[i], DestroyToken(), true).Forget();

        // Limits the attribute to the existing sprites: with six sprites, -1 uses the first and 9
        // the last.
        if (!_attributeSprites.empty())
            BindSprite(
                _attributeSprites[std::min(size_t(std::max(0, master->AttributeId)), _attributeSprites.size() - 1)],
                *_attributeIcons[i]);
        if (!(match & int(MatchType::Attribute)))
            _attributeIcons[i]->SetColor(NotMatching);
    }
}

// The lines are taken by value because the list is changed for display; the caller's list has
// already been used for the gain.
Task<> LiveResultEventPointView::AnimateLinesAsync(std::vector<EventPointDetail> lines, float timeCoefficient,
                                                   float duration, CancellationToken token) {
    constexpr int NoPoints = -1;
    const auto is = [](EventPointLine kind) { return [kind](auto& line) { return KindOf(line) == kind; }; };
    // A live without a combo line gets a placeholder in its usual place, or at the end if the list
    // is shorter than that offset.
    if (std::ranges::none_of(lines, is(EventPointLine::Combo)))
        lines.insert(lines.begin() + std::min<ptrdiff_t>(ComboBonusViewOffset, std::ssize(lines)),
                     {ToText(Text::ComboBonusPointHeader), NoPoints});
    // Member match points have a step of their own after the multiplier, so counting them here
    // would add them twice.
    std::erase_if(lines, is(EventPointLine::MemberMatch));
    // Lines beyond the last view are not shown; the remaining count in AnimateAsync makes up for
    // them.
    for (size_t i = 0; i < std::min(lines.size(), _detailViews.size()); ++i) {
        const auto& view = _detailViews[i];
        const EventPointDetail& line = lines[i];
        // Leaves before the count, because the marker of -1 would otherwise be added to the
        // totals.
        if (line.Point == NoPoints) {
            view->Render(line.Name, nullptr, true);
            co_await view->ShowAsync(duration, token);
            continue;
        }
        const size_t rank = size_t(std::max(0, line.Rank));
        // A rank beyond the sprites passes null, which leaves the icon as it is.
        view->Render(line.Name, rank < _rankSprites.size() ? _rankSprites[rank] : nullptr);
        co_await view->ShowAsync(duration, token);
        const int points = GetPoints(line, timeCoefficient);
        // Not awaited, so that the line and the totals count at the same time.
        view->AnimatePointAsync(points, 0, "", "", duration, token).Forget();
        co_await AnimateGetPointAsync(points, duration, token);
    }
}

Task<> LiveResultEventPointView::AnimateCardBonusAsync(int percent, float duration, CancellationToken token) {
    co_await _cardBonusView->ShowAsync(duration, token);
    // The view still appears when no card gives a bonus, but nothing is counted.
    if (percent < 1)
        co_return;
    _cardBonusView->AnimatePointAsync(percent, 0, "+", "", duration > 0 ? PercentDuration : 0, token).Forget();
    // The percentage applies to the points gained so far, so this must run after the lines and
    // before the parameter bonus. 1234 points at 15 percent add 185, as the fraction is dropped.
    // The 64-bit product prevents an overflow with large numbers.
    co_await AnimateGetPointAsync(int(int64_t(_currentGetPoint) * percent / 100), duration, token);
}

Task<> LiveResultEventPointView::AnimateParameterBonusAsync(int labelIndex, int percent, int points, float duration,
                                                            CancellationToken token) {
    // Activates the label at the given index; an index outside the list hides them all.
    for (size_t i = 0; i < _parameterBonusLabels.size(); ++i)
        _parameterBonusLabels[i]->SetActive(int(i) == labelIndex);
    co_await _parameterBonusView->ShowAsync(duration, token);
    _parameterBonusView->AnimatePointAsync(percent, 0, "+", "", duration > 0 ? PercentDuration : 0, token).Forget();
    co_await AnimateGetPointAsync(points, duration, token);
}

Task<> LiveResultEventPointView::AnimateBonusTimeAsync(int rate, int points, float duration, CancellationToken token) {
    _detailBonusView->Render(ToText(Text::SlotBonusTime));
    co_await _detailBonusView->ShowAsync(duration, token);
    // The label shows the rate as a percentage, while the points to add were already calculated by
    // the caller.
    _detailBonusView
        ->AnimatePointAsync(SlotBonusTimeMaster::ConvertEventPointRawRateToPercentageRate(rate), 0, "+", "%", duration,
                            token)
        .Forget();
    co_await AnimateGetPointAsync(points, duration, token);
}

Task<> LiveResultEventPointView::AnimateGetPointAsync(int addPoint, float duration, CancellationToken token) {
    // Both fields move to their new values before the count begins, so the next step starts
    // correctly even if this one is skipped. From 300 with 200 to add, the label counts from 300
    // to 500.
    const int get = std::exchange(_currentGetPoint, _currentGetPoint + addPoint);
    const int total = std::exchange(_currentTotalPoint, _currentTotalPoint + addPoint);
    return WhenAll(_getPointView->AnimatePointAsync(_currentGetPoint, get, "", "", duration, token),
                   _totalPointView->AnimatePointAsync(_currentTotalPoint, total, "", "", duration, token));
}

Task<> LiveResultEventPointView::AnimateGetBonusPointAsync(int addPoint, float duration, CancellationToken token) {
    // The bonus label counts from zero to the added points alone, while the gained points and the
    // total continue from where they were.
    return WhenAll(AnimateGetPointAsync(addPoint, duration, token),
                   _bonusPointView->AnimatePointAsync(addPoint, 0, "", "", duration, token));
}

} // namespace Zav
