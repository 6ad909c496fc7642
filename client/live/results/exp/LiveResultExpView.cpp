/*
 * Fills the experience screen by copying template objects, and flips the dropped items. The unit
 * rows are made first, because the faces of the deck members are placed inside them; the gauges
 * found on the way are kept in lists for the presenter. Item cells are created face down by
 * `SetData`, and `AnimateAsync` later turns them over with staggered starts.
 */
#include "client/live/results/exp/LiveResultExpView.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/score/LiveModel.h"
#include "client/live/stage/views/MultiScoreData.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/cards/CharacterFace.h"
#include "client/ui/controls/RankIcon.h"
#include "client/ui/stocks/StockIcon.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/Deck.h"

COMPONENT(Zav::LiveResultUnitCardIcon)
COMPONENT(Zav::LiveResultUnitRow)
COMPONENT(Zav::LiveResultExpView)
COMPONENT(Zav::LiveResultItemCell)
COMPONENT(Zav::LiveResultItemView)

namespace Zav {
namespace {

// Returns its argument, so that a copy can be made, activated and used in one expression.
template <class T> T& Shown(T& copy) {
    copy.gameObject().SetActive(true);
    return copy;
}

} // namespace

Task<> LiveResultUnitCardIcon::SetDataAsync(const CharacterMaster& character, bool isSupport) {
    // Other members keep the colour that the frame already has.
    if (isSupport)
        _frame->SetColor(_supportColor);
    return BindCharacterFaceAsync(character.Id, *_charaIcon);
}

DEFINE_FIELDS(LiveResultExpView, _boostView, _voltageBoostView, _ticketBoostObject, copied(_memberBase),
              copied(_unitRowBase), copied(_unitFaceBase))

Task<> LiveResultExpView::SetDataAsync(const LiveResultData& data, const std::vector<int>& unitIds) {
    _boostView->SetData(data);
    _voltageBoostView->SetData(data);
    _ticketBoostObject->SetActive(data.LiveResult.IsVadozaderBoostApplied);

    // Maps a unit id to the place for its faces, and must be complete before the cards are
    // handled.
    std::map<int, Ptr<Transform>> unitFaceContainers;
    for (int unitId : unitIds) {
        const auto& row = Shown(Clone(*_unitRowBase));
        row.UnitName->SetText(UnitMaster::Get(unitId)->Name);
        unitFaceContainers[unitId] = row.Faces;
        _unitGauges.push_back(row.ExpGauge);
    }

    CardIcon::Settings settings = CardIcon::Settings::NoDetail;
    settings.ParameterType = CardParameterType::Affection;
    std::vector<Task<>> loads;
    for (const auto& card : data.LiveResult.Cards) {
        // The number of gauges so far is the index of this card, so cards from index
        // `MainCardInDeckCount` on count as support. This relies on the list being empty at the
        // start.
        const bool isSupport = _cardGauges.size() >= size_t(Deck::MainCardInDeckCount);
        const auto& member = Shown(Clone(*_memberBase));
        _cardGauges.push_back(member.GetComponentInChildren<LiveResultExpGaugeView>(true));
        loads.push_back(member.GetComponentInChildren<CardIcon>(true)->SetDataAsync(card, settings));

        const auto character = card->Master()->Character();
        // The row is found through the unit of the latest character, while the face shown is that
        // of the card's own character. If that unit has no row, the lookup gives null and no face
        // is added.
        if (const auto faces =
                Zarodor::Extensions::GetOrDefault(unitFaceContainers, character->LatestCharacter()->UnitId))
            loads.push_back(Shown(Copy(*_unitFaceBase, faces.Get())).SetDataAsync(*character, isSupport));
    }
    return WhenAll(std::move(loads));
}

DEFINE_FIELDS(LiveResultItemCell, _background, _backgroundColors, _specialFrame, _icon, _rankIcons)

LiveResultItemCell& LiveResultItemCell::Clone(ScoreRank scoreRank, const LiveReward& reward) const {
    // The qualifier is needed because this member function hides the free `Clone`. The reward is
    // stored before `Render`, which reads it.
    auto& cell = Shown(Zav::Clone(*this));
    cell._reward = reward;
    cell._icon->SetIconAsync(reward.Id).Forget();
    cell.Render(scoreRank);
    return cell;
}

void LiveResultItemCell::Render(ScoreRank scoreRank) {
    _background->SetColor(_backgroundColors.at(size_t(scoreRank)));
    _icon->SetNumText(_reward.Num);
    // A play type beyond the list, or one with a null entry, simply gets no rank icon. A negative
    // value would become a huge `size_t` and fail the same test.
    if (const size_t type = size_t(_reward.RewardPlayType); type < _rankIcons.size() && _rankIcons[type]) {
        _rankIcons[type]->SetUp(scoreRank);
        _rankIcons[type]->gameObject().SetActive(true);
    }
}

Task<> LiveResultItemCell::AnimateAsync(CancellationToken token) {
    const CancellationToken destroyed = DestroyToken();
    // The cell is squeezed to zero width, its contents are swapped while nothing can be seen, and
    // it widens again, which takes 0.2 seconds in total.
    co_await ScaleTo(transform(), Vector3(0, 1, 1), AnimationDuration).Wait(token, WhenCanceled::CompleteQuietly);
    destroyed.ThrowIfCanceled();
    // A skipped flip makes no sound, so skipping does not play it for all remaining cells at once.
    if (!token.IsCanceled())
        SoundPlayer::SE().Play(OutgameSE::LiveResultItemOpen);
    _background->SetEnabled(false);
    _specialFrame->SetActive(_reward.RewardPlayType != LiveDropRewardPlayType::Solo);
    _icon->gameObject().SetActive(true);
    co_await ScaleTo(transform(), 1, AnimationDuration).Wait(token, WhenCanceled::CompleteQuietly);
}

void LiveResultItemView::SetData(const LiveResultData& data) {
    // A rehearsal keeps rank D for both. Without a multi score, the multiplayer items use the solo
    // rank.
    ScoreRank soloRank = ScoreRank::D, multiRank = ScoreRank::D;
    if (!data.LiveStartInfo->IsRehearsal) {
        soloRank = data.LiveModel->ScoreRank();
        multiRank = data.MultiScore ? data.MultiScore->ScoreRank() : soloRank;
    }
    for (const LiveReward& reward : data.LiveResult.Rewards)
        _cells.push_back(
            _cellBase->Clone(reward.RewardPlayType == LiveDropRewardPlayType::Multi ? multiRank : soloRank, reward));
    _emptyMessage->SetActive(_cells.empty());
    if (!_scrollRect)
        return;
    using namespace Zarodor::Extensions;
    // Counts the rows after the first: 8 cells give 7 / 8 = 0, 9 give 1 and 17 give 2. The cast to
    // `int` matters for an empty list, where -1 / 8 is 0 but an unsigned size would wrap around.
    const float extra = _body->Size().y * float((int(_cells.size()) - 1) / RowCount);
    AddSizeDeltaY(gameObject().rect(), extra);
    // The content grows by as much as the panel, so the list can still scroll to its end.
    AddSizeDeltaY(*_scrollRect->Content(), extra);
    SetAnchoredPositionY(*_scrollRect->Content(), 0);
}

Task<> LiveResultItemView::AnimateAsync(CancellationToken token) {
    co_await SlideInAsync(token);
    for (const auto& cell : _cells) {
        // Not awaited, so a new flip starts every 50 ms while earlier ones are still turning. The
        // task can therefore end before the last cell has finished.
        cell->AnimateAsync(token).Forget();
        co_await DelayOrSkipAsync(IntervalMilliSeconds, token);
    }
}

} // namespace Zav
