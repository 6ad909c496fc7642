#pragma once
#include "client/app/RingBuffer.h"
#include "client/live/stage/views/MultiScoreData.h"
#include "client/live/stage/views/ScoreViewBase.h"
#include "client/ui/controls/NumberAnimationView.h"
#include "engine/core/Stream.h"
#include "engine/ui/Label.h"

namespace Zav {

class ComboDirection;
class LiveModel;

/// Shows score, combo and rank of a live.
class ScoreView : public ScoreViewBase {
  public:
    void Initialize(const LiveStartInfo& startInfo, bool showTechnicalScore);
    /// Lays out the names of all ranks, so that reaching one allocates nothing. Call it when the live is laid out.
    void Prepare();
    /// Call after each judgement, with the points earned.
    void UpdateView(const LiveModel& model, int addScore);
    /// Sets the score of another player in the room. The local player has index 0.
    void UpdateForMulti(int index, int score);

    /// Publishes the current rank first.
    const Stream<ScoreRank>& OnScoreRankChanged() const { return _currentScoreRank; }

    /// Null for a single player.
    std::shared_ptr<MultiScoreData> MultiData;

    MORE_FIELDS(ScoreViewBase, _combo, _decoratedCombo, _comboAnime, optional(_comboDirection), _score, _addScoreBase,
                _technicalScore, _gauge, optional(_multiGauges), optional(_ssRankObject), optional(_rankText))

  private:
    void UpdateCombo(const LiveModel& model);
    void ShowAddedScore(int addScore);

    Ptr<NumberTextureView> _combo, _decoratedCombo;
    Ptr<Animation> _comboAnime;
    Ptr<ComboDirection> _comboDirection;
    int _lastCombo = 0;
    Ptr<NumberTextureView> _score, _technicalScore;
    Ptr<NumberAnimationView> _addScoreBase;
    Ptr<RectTransform> _gauge; ///< its width is set through the anchors
    std::vector<Ptr<RectTransform>> _multiGauges;
    Ptr<GameObject> _ssRankObject; ///< shown for the highest rank
    Ptr<Label> _rankText;

    std::optional<RingBuffer<NumberAnimationView>> _addScoreBuffer;
    ReactiveProperty<ScoreRank> _currentScoreRank;
};

} // namespace Zav
