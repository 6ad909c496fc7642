/*
 * Defines where characters start, when they start and how they move in the concrete text
 * animations. The base class calls SetStartState for each character when a play begins, and
 * UpdateAnimData as its time advances. Start times are divided by the speed at that moment, so a
 * later change of speed alters the motion but not the starts already set. FromRandomAnimation and
 * ShowAndHideAnimation start characters in text order, while the other two follow the order that
 * the base class may shuffle.
 */
#include "client/scenes/gacha/performance/typography/KineticTypoAnimations.h"

COMPONENT(Zav::KineticTypo::FromRandomAnimation)
COMPONENT(Zav::KineticTypo::SimpleShowAnimation)
COMPONENT(Zav::KineticTypo::MultipleLineShowAnimation)
COMPONENT(Zav::KineticTypo::ShowAndHideAnimation)

namespace Zav::KineticTypo {
namespace {

/// A random value between -10 and 10 whose magnitude is at least `least`.
float RandomDistance(float least) {
    // Starting at 0 forces at least one draw. With a `least` of 5, a draw of 3 is rejected and -7
    // is accepted. `least` must stay below 10, or the loop could not end.
    float distance = 0;
    while (std::abs(distance) < least)
        distance = Random::Shared().Float(-10, 10);
    return distance;
}

} // namespace

void FromRandomAnimation::SetStartState(const TextLayout&, int originalIndex, int, AnimationData& animData) {
    // With an interval of 0.025 and speed 2, the character at index 8 starts after 0.1 seconds.
    animData.TimeOffset = IntervalText() * float(originalIndex) / Speed();
    const float x = RandomDistance(5), y = RandomDistance(2);
    animData.StartPositionOffset = {x, y};
}

void SimpleShowAnimation::SetStartState(const TextLayout&, int, int orderedIndex, AnimationData& animData) {
    animData.TimeOffset = IntervalText() * float(orderedIndex) / Speed();
    animData.StartPositionOffset = _startPosition;
}

void MultipleLineShowAnimation::SetStartState(const TextLayout& textInfo, int originalIndex, int orderedIndex,
                                              AnimationData& animData) {
    // Sets the start time as well, which stays valid when the offset is replaced below.
    SimpleShowAnimation::SetStartState(textInfo, originalIndex, orderedIndex, animData);
    if (_multipleLine)
        animData.StartPositionOffset =
            StartOfLine(FindLineIndex(originalIndex, textInfo.Lines()), int(textInfo.Lines().size()));
}

int MultipleLineShowAnimation::FindLineIndex(int originalIndex, const std::vector<TextLayout::Line>& lineInfo) {
    int count = 0;
    for (size_t line = 0; line < lineInfo.size(); ++line)
        if (count += lineInfo[line].count; count > originalIndex)
            return int(line);
    throw Error("not found line index.");
}

Vector3 MultipleLineShowAnimation::StartOfLine(int line, int lineCount) const {
    // Tested before the last line, so a text with a single line ignores the animation type.
    if (line == 0)
        return _startPosition;
    if (line != lineCount - 1)
        return {};
    // From a start position of (2, 3, 0), MirrorY gives (2, -3, 0) and Negative gives (-2, -3, 0).
    switch (_animationType) {
    case AnimationType::Normal:
        return _startPosition;
    case AnimationType::MirrorY:
        return {_startPosition.x, -_startPosition.y, _startPosition.z};
    case AnimationType::Negative:
        return -_startPosition;
    }
    throw Error("unknown animation type " + engine::ToText(_animationType));
}

void ShowAndHideAnimation::SetStartState(const TextLayout&, int originalIndex, int, AnimationData& animData) {
    animData.TimeOffset = IntervalText() * float(originalIndex) / Speed();
    animData.StartPositionOffset = _startPosition;
    animData.EndPositionOffset = _endPosition;
}

void ShowAndHideAnimation::UpdateAnimData(AnimationData& animData) {
    if (animData.IsWhiteSpace)
        return;
    // Time selects the half, but progress sets the place within it, so the curve should pass 0.5
    // at time 0.5 to avoid a jump. On a linear curve, time 0.25 leaves half the start offset and
    // time 0.75 reaches half the end offset.
    const float progress = _positionCurve.At(animData.CurrentTime);
    animData.MoveTo(animData.CurrentTime < 0.5f ? Lerp(animData.StartPositionOffset, {}, Map(progress, 0, 0.5f, 0, 1))
                                                : Lerp({}, animData.EndPositionOffset, Map(progress, 0.5f, 1, 0, 1)));
    animData.SetAlpha(255);
}

} // namespace Zav::KineticTypo
