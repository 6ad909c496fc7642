#pragma once
#include "client/app/RingBuffer.h"
#include "client/live/stage/views/MultiScoreData.h"
#include "client/live/stage/views/ScoreViewBase.h"
#include "client/ui/controls/NumberAnimationView.h"
#include "engine/core/Stream.h"
#include "engine/ui/Label.h"

namespace Zav {

class LiveModel;

/// Score, combo and rank of a live.
class ScoreView : public ScoreViewBase {
  public:
    void Initialize(const LiveStartInfo& startInfo, bool showTechnicalScore);
    /// After a judgement, with the points for it.
    void UpdateView(const LiveModel& model, int addScore);
    /// A player of the room has another score. The player's own index is 0.
    void UpdateForMulti(int index, int score);

    /// Publishes the current rank first.
    const Stream<ScoreRank>& OnScoreRankChanged() const { return _currentScoreRank; }

    /// Only for several players.
    std::shared_ptr<MultiScoreData> MultiData;

    MORE_FIELDS(ScoreViewBase, _combo, _decoratedCombo, _comboAnime, _score, _addScoreBase, _technicalScore, _gauge,
                optional(_multiGauges), optional(_ssRankObject), optional(_rankText))

  private:
    void UpdateCombo(const LiveModel& model);
    void ShowAddedScore(int addScore);

    Ptr<NumberTextureView> _combo, _decoratedCombo;
    Ptr<Animation> _comboAnime;
    Ptr<NumberTextureView> _score, _technicalScore;
    Ptr<NumberAnimationView> _addScoreBase;
    Ptr<RectTransform> _gauge; ///< as wide as its anchors say
    std::vector<Ptr<RectTransform>> _multiGauges;
    Ptr<GameObject> _ssRankObject; ///< marks the highest rank
    Ptr<Label> _rankText;

    std::optional<RingBuffer<NumberAnimationView>> _addScoreBuffer;
    ReactiveProperty<ScoreRank> _currentScoreRank;
};

} // namespace Zav
