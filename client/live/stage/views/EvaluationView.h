/*
 * Declares the view that receives judgements through IEvaluated and shows them with reusable
 * items. The sprite choice and the placement are split into private helpers that share the item
 * buffer and the current height.
 */
#pragma once
#include "client/app/RingBuffer.h"
#include "client/live/score/IEvaluated.h"
#include "client/live/stage/views/EvaluationViewItem.h"

namespace Zav {

class LiveMainPresenter;

/// Shows each judgement, and whether the touch was early or late.
class EvaluationView : public Component, public IEvaluated {
  public:
    void Awake() override;
    void Update() override;
    void OnEvaluated(Note& note, Evaluation evaluation) override;

    FIELDS(_evaluationViewBase, _sprites, _assistSprite, _fastSprite, _slowSprite, link(_presenter))

  private:
    // Keeps x and takes the height from this object, so moving an item never changes its lane.
    Vector3 GetItemPosition(float x) const;
    void HideItemsAt(float x);
    std::shared_ptr<Sprite> GetSprite(const Note& note, Evaluation evaluation) const;
    std::shared_ptr<Sprite> GetTimingSprite(const Note& note, Evaluation evaluation) const;

    Ptr<EvaluationViewItem> _evaluationViewBase;
    std::vector<std::shared_ptr<Sprite>> _sprites; ///< by judgement
    std::shared_ptr<Sprite> _assistSprite, _fastSprite, _slowSprite;
    Ptr<LiveMainPresenter> _presenter;

    // Empty until Awake builds it from _evaluationViewBase.
    std::optional<RingBuffer<EvaluationViewItem>> _evaluationViewBuffer;
    float _evaluationHeight = 0; ///< above this object, in world units
};

} // namespace Zav
