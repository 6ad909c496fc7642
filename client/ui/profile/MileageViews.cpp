/*
 * Draws a mileage rank as an emblem and the way to the next rank as a gauge. The gauge finds the
 * current and the next rank from a point total alone. Its animation calls the same method for
 * every intermediate total, so all elements stay in step while it counts.
 */
#include "client/ui/profile/MileageViews.h"

#include "client/data/GameText.h"
#include "client/ui/controls/Gauge.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/helpers/EnumHelper.h"

COMPONENT(Zav::MileageRankIcon)
COMPONENT(Zav::MileageNextRankGauge)

namespace Zav {

void MileageRankIcon::SetRank(MileageRank rank) {
    // Ranks beyond the list use its last sprite, so the list must not be empty.
    _emblemImage->SetSprite(_emblemSprites.at(std::min(size_t(rank), _emblemSprites.size() - 1)));
    if (_nameText)
        _nameText->SetText(Zarodor::Helpers::EnumHelper::GetName(rank));
}

void MileageNextRankGauge::SetData(int point) {
    const auto current = MileageMaster::Get(point);
    const auto next = MileageMaster::GetOrDefault(MileageRank(int(current->Rank) + 1));
    _nextRank->SetRank((next ? next : current)->Rank);
    _rankMaxShowText->SetText(ToText(DefinedGameTextType::MileageRankMax));
    _rankMaxShowText->gameObject().SetActive(!next);
    for (const auto& object : _rankMaxHiddenCommonObjects)
        object->SetActive(next != nullptr);
    // At the highest rank the gauge is full, and the remaining points are left unset.
    if (!next)
        return _gauge->SetFillAmount(1);
    const int span = next->NeedMilePoint - current->NeedMilePoint;
    // If the ranks start at 100 and 300, 150 points fill 50 / 200 = 0.25 and leave 150 to go. A
    // span of zero would divide by zero, so it gives 0.
    _gauge->SetFillAmount(span > 0 ? Clamp01(float(point - current->NeedMilePoint) / float(span)) : 0);
    _remainNextPoint->SetText(std::to_string(next->NeedMilePoint - point));
}

void MileageNextRankGauge::PlayGaugeAnimation(int before, int after) {
    constexpr float DelaySeconds = 0.5f, CountSeconds = 1, FadeSeconds = 0.2f;
    // Two running sequences would write to the same texts.
    _animation.Stop();
    _increaseAmountText->SetText(Format("+{0}", after - before));
    _animation = Sequence()
                     .AppendInterval(DelaySeconds)
                     .Append(Tween::Between<int>(before, after, CountSeconds, [this](int point) { SetData(point); }))
                     .Join(FadeTo(*_increaseAmountText, 1, FadeSeconds))
                     .Append(FadeTo(*_increaseAmountText, 0, FadeSeconds))
                     // At the highest rank, the gain takes the place of this text.
                     .Insert(DelaySeconds - FadeSeconds, FadeTo(*_rankMaxShowText, 0, FadeSeconds))
                     .Append(FadeTo(*_rankMaxShowText, 1, FadeSeconds))
                     .TieTo(*this);
}

} // namespace Zav
