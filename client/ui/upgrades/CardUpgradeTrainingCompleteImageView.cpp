#include "client/ui/upgrades/CardUpgradeTrainingCompleteImageView.h"

#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::CardUpgradeTrainingCompleteImageView)

namespace Zav {
namespace {

/// The movement of a line. It grows to its peak width, then shrinks to zero; without a peak it only shrinks.
struct Flight {
    float delay, target, duration;
    float peak, growth, shrinking;
};

constexpr std::array<Flight, 8> Flights{{
    {0.266f, -58, 0.533f, 0, 0, 0.533f},
    {0.2f, -200, 0.45f, 0.6f, 0.283f, 0.166f},
    {0, -284, 0.35f, 0.5f, 0.233f, 0.116f},
    {0.2f, 396, 0.416f, 0.5f, 0.216f, 0.2f},
    {0.233f, 457, 0.35f, 0.6f, 0.216f, 0.133f},
    {0.25f, 271, 0.516f, 0.5f, 0.32f, 0.183f},
    {0, 352, 0.516f, 0.5f, 0.366f, 0.15f},
    {0.4f, -341, 0.466f, 0, 0, 0.466f},
}};

Tween WidthTo(RectTransform& line, float end, float duration) {
    const Ptr<RectTransform> rect = line;
    return Tween::To<float>([rect] { return rect->LocalScale().x; },
                            [rect](float x) {
                                const Vector3 scale = rect->LocalScale();
                                rect->SetLocalScale({x, scale.y, scale.z});
                            },
                            end, duration)
        .TieTo(line);
}

Sequence Fly(const Ptr<RectTransform>& line, const Flight& flight) {
    Sequence width;
    if (flight.growth > 0)
        width.Append(WidthTo(*line, flight.peak, flight.growth));
    width.Append(WidthTo(*line, 0, flight.shrinking));
    Sequence all;
    all.AppendInterval(flight.delay);
    all.AppendCallback([line] { line->gameObject().SetActive(true); });
    all.Append(AnchoredMoveToX(*line, flight.target, flight.duration));
    all.Join(width);
    all.AppendCallback([line] { line->gameObject().SetActive(false); });
    return all;
}

void Prepare(GameObject& root, const std::vector<Ptr<RectTransform>>& lines) {
    root.SetActive(true);
    for (const auto& line : lines)
        line->gameObject().SetActive(false);
}

} // namespace

Sequence
CardUpgradeTrainingCompleteImageView::GetLineAnimations(const std::vector<Ptr<RectTransform>>& lineTransforms) {
    Sequence all;
    for (size_t i = 0; i < std::min(lineTransforms.size(), Flights.size()); ++i)
        all.Insert(0, Fly(lineTransforms[i], Flights[i]));
    return all;
}

Task<> CardUpgradeTrainingCompleteImageView::PlayTrainingCompleteAnime(CancellationToken token) {
    Prepare(*_completeLinesRoot, _completeLineTransforms);
    _completeTextImage->gameObject().SetActive(true);
    Sequence all;
    all.Insert(0, FadeTo(*_completeTextImage, 1, 0.3f));
    all.Insert(0, GetLineAnimations(_completeLineTransforms));
    return all.Wait(std::move(token), WhenCanceled::CompleteQuietly);
}

Task<> CardUpgradeTrainingCompleteImageView::PlayLevelUpAnime(CancellationToken token) {
    Prepare(*_levelUpLinesRoot, _levelUpLineTransforms);
    _levelUpTextImage->gameObject().SetActive(true);

    Sequence oldText;
    oldText.Append(FadeTo(*_completeTextImage, 0, 0.2f));
    oldText.AppendCallback([this] {
        _completeLinesRoot->SetActive(false);
        _completeTextImage->gameObject().SetActive(false);
    });
    Sequence newText;
    newText.Append(AnchoredMoveTo(_levelUpTextImage->rect(), {-485, 188}, 0.533f));
    newText.Join(FadeTo(*_levelUpTextImage, 1, 0.533f));
    newText.AppendCallback([this] {
        _levelUpParticle->gameObject().SetActive(true);
        _levelUpParticle->Stop();
        _levelUpParticle->Play();
    });

    Sequence all;
    all.Insert(0, oldText);
    all.Insert(0, newText);
    all.Insert(0, GetLineAnimations(_levelUpLineTransforms));
    return all.Wait(std::move(token), WhenCanceled::CompleteQuietly);
}

} // namespace Zav
