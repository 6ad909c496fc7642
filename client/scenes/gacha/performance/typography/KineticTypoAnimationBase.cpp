/*
 * Plays a text animation by moving and fading the corners of the label's characters. PlayAsync
 * calls Begin, which rebuilds one AnimationData per character and asks the subclass for its start
 * state, and then loops once per frame. Each pass derives a character's own time from the elapsed
 * time, lets the subclass update the state and writes it to the label. The state list is kept
 * between plays, so ChangeTextColors can also recolour a finished text.
 */
#include "client/scenes/gacha/performance/typography/KineticTypoAnimationBase.h"

#include "engine/core/Text.h"

#include <numeric>

COMPONENT(Zav::KineticTypo::KineticTypoAnimationBase)

namespace Zav::KineticTypo {
namespace {

// Covers the Unicode white space characters, including the no-break space (0xA0) and the
// ideographic space (0x3000), but not the zero-width space (0x200B).
bool IsBlank(char32_t code) {
    return (code >= 0x09 && code <= 0x0D) || code == ' ' || code == 0x85 || code == 0xA0 || code == 0x1680 ||
           (code >= 0x2000 && code <= 0x200A) || code == 0x2028 || code == 0x2029 || code == 0x202F || code == 0x205F ||
           code == 0x3000;
}

constexpr size_t CornersOf(size_t character) { return character * AnimationData::VertexCountPerChar; }

} // namespace

void KineticTypoAnimationBase::SetTotalDuration(float value) {
    // An empty text keeps the old interval, which avoids a division by zero. For 10 characters and
    // 3 seconds the interval becomes (3 - 0.5) / 10 = 0.25.
    if (const size_t length = CountCharacters(_text->Text()))
        _intervalText = (value - DefaultDuration) / float(length);
}

void KineticTypoAnimationBase::ChangeTextColors(Color color) {
    const auto byte = [](float value) { return uint8_t(std::nearbyint(Clamp01(value) * 255)); };
    for (AnimationData& data : _animationDataList)
        data.ChangeRGB({byte(color.r), byte(color.g), byte(color.b), byte(color.a)});
}

Task<> KineticTypoAnimationBase::PlayAsync(CancellationToken token) {
    const CurrentPlay::Run run = _play.Begin(token);
    Begin();
    double elapsed = 0;
    for (;;) {
        run.token.ThrowIfCanceled();
        elapsed += Time::Delta();
        const std::span<Vertex> corners = _text->CharacterCorners();
        bool isCompleted = true;
        for (size_t i = 0; i < _animationDataList.size(); ++i) {
            AnimationData& data = _animationDataList[i];
            // Zero or less while the character waits. At speed 2 with an offset of 0.1, an elapsed
            // time of 0.35 gives 2 * 0.25 / 0.5 = 1.
            data.CurrentTime = _speed * (float(elapsed) - data.TimeOffset) / DefaultDuration;
            if (data.CurrentTime > 0)
                UpdateAnimData(data);
            // Waiting characters are written too, because the label resets its vertices when it changes.
            data.Write(corners, CornersOf(i));
            isCompleted = isCompleted && data.IsCompleted();
        }
        // Checked after the writes, so the final state reaches the label. An empty text completes
        // in the first pass.
        if (isCompleted)
            co_return;
        co_await NextFrame(run.token);
    }
}

void KineticTypoAnimationBase::Begin() {
    if (_positionCurve.Keys().empty())
        _positionCurve = {{0, 0}, {1, 1}};
    const float duration = _positionCurve.EndTime();

    _text->MarkChanged(); // resets the vertices that the last play has moved
    // Fetched after MarkChanged, or the moved corners of the last play would become the new source
    // positions.
    const std::span<Vertex> corners = _text->CharacterCorners();
    const TextLayout& layout = _text->Layout();
    const auto& characters = layout.Characters();
    SetOrder(layout.CharacterCount());
    for (size_t i = 0; i < characters.size(); ++i) {
        const bool isBlank = IsBlank(characters[i].code);
        if (i < _animationDataList.size())
            _animationDataList[i].Reset(duration, corners, CornersOf(i), isBlank);
        else
            _animationDataList.emplace_back(duration, corners, CornersOf(i), isBlank);
        AnimationData& data = _animationDataList[i];
        SetStartState(layout, int(i), _orderedIndex[i], data);
        // The play loop does not update a character until its time is above 0, so a waiting one
        // shows this state.
        UpdateAnimData(data);
        data.Write(corners, CornersOf(i));
    }
    // Drops the entries left from a longer text. The loop has made the list at least as long as
    // the text.
    _animationDataList.erase(_animationDataList.begin() + ptrdiff_t(characters.size()), _animationDataList.end());
}

void KineticTypoAnimationBase::SetOrder(int count) {
    _orderedIndex.resize(size_t(count));
    std::iota(_orderedIndex.begin(), _orderedIndex.end(), 0);
    if (!_randomizeOrder)
        return;
    Random random; // a separate generator, so that the shared random sequence is not affected
    random.SetState(_randomizeState);
    // Swapping keeps each index exactly once. A text of 4 characters gets 12 swaps, and an empty
    // one draws no numbers.
    for (int i = 0; i < 3 * count; ++i) {
        const int first = random.Int(0, count), second = random.Int(0, count);
        std::swap(_orderedIndex[size_t(first)], _orderedIndex[size_t(second)]);
    }
}

void KineticTypoAnimationBase::MoveIn(AnimationData& animData) const {
    if (animData.IsWhiteSpace)
        return;
    // Progress is not clamped, so a curve may overshoot the target. At progress 0.25 a start
    // offset of 10 leaves 7.5.
    animData.MoveTo(Lerp(animData.StartPositionOffset, {}, _positionCurve.At(animData.CurrentTime)));
    // Clamped before the cast, because a value outside 0 to 255 does not fit the byte. A curve
    // value of 0.5 gives 127.
    animData.SetAlpha(uint8_t(Map(Clamp01(_colorCurve.At(animData.CurrentTime)), 0, 1, 0, 255)));
}

} // namespace Zav::KineticTypo
