#pragma once
#include "client/scenes/gacha/performance/typography/KineticTypoAnimationBase.h"

namespace Zav::KineticTypo {

/// Characters fly in from random directions, from left to right.
class FromRandomAnimation final : public KineticTypoAnimationBase {
  protected:
    void SetStartState(const TextLayout& textInfo, int originalIndex, int orderedIndex,
                       AnimationData& animData) override;
    void UpdateAnimData(AnimationData& animData) override { MoveIn(animData); }
};

/// Characters move in from the same offset.
class SimpleShowAnimation : public KineticTypoAnimationBase {
  public:
    MORE_FIELDS(KineticTypoAnimationBase, _startPosition)

  protected:
    void SetStartState(const TextLayout& textInfo, int originalIndex, int orderedIndex,
                       AnimationData& animData) override;
    void UpdateAnimData(AnimationData& animData) override { MoveIn(animData); }

    Vector3 _startPosition;
};

/// How the last line moves in, compared to the first.
ENUM(AnimationType, Normal, MirrorY, Negative)

/// The first and the last line move in, and those between them only fade.
class MultipleLineShowAnimation final : public SimpleShowAnimation {
  public:
    MORE_FIELDS(SimpleShowAnimation, _multipleLine, _animationType)

  protected:
    void SetStartState(const TextLayout& textInfo, int originalIndex, int orderedIndex,
                       AnimationData& animData) override;

  private:
    static int FindLineIndex(int originalIndex, const std::vector<TextLayout::Line>& lineInfo);
    Vector3 StartOfLine(int line, int lineCount) const;

    bool _multipleLine = false;
    AnimationType _animationType = AnimationType::Normal;
};

/// Characters move in and out again without fading, so the text should be inside a mask.
class ShowAndHideAnimation final : public KineticTypoAnimationBase {
  public:
    MORE_FIELDS(KineticTypoAnimationBase, _startPosition, _endPosition)

  protected:
    void SetStartState(const TextLayout& textInfo, int originalIndex, int orderedIndex,
                       AnimationData& animData) override;
    void UpdateAnimData(AnimationData& animData) override;

  private:
    Vector3 _startPosition, _endPosition;
};

} // namespace Zav::KineticTypo
