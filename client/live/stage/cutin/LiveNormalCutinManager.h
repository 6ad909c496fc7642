#pragma once
#include "client/live/score/IEvaluated.h"
#include "client/live/stage/cutin/CutinModel.h"
#include "client/live/stage/cutin/CutinObject.h"
#include "client/live/stage/cutin/LiveNormalCutinManagerBase.h"

namespace Zav {

class FeverManager;
class LiveMainPresenter;
class SkillManager;
class SoundManager;

/// The cut-ins of most lives: for skills, and for long combos.
class LiveNormalCutinManager : public LiveNormalCutinManagerBase, public IEvaluated {
  public:
    Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> playMainCardIds) override;
    void Play(int cardId, bool isEnemy) override;
    void Reset() override;
    void OnEvaluated(Note& note, Evaluation evaluation) override;
    void OnDestroy() override;

    CharacterDisplayMode DisplayMode() const { return _displayMode; }
    /// The members without what is behind them; null where there is no such picture.
    const std::vector<std::shared_ptr<Sprite>>& Sprites() const { return _sprites; }
    size_t MemberCount() const { return _unitIds.size(); }

    /// The model of a member whose player's gauge is full comes, and stays until the fever begins or is missed.
    Task<> ShowFeverCutinAsync(size_t /*member*/, Speech) { NotBuilt("the cut-ins of a fever"); }
    Task<> CloseFeverCutinsAsync() { NotBuilt("the cut-ins of a fever"); }

    FIELDS(link(_presenter), link(_skillManager), link(_feverManager), link(_soundManager), many(3, _objects),
           optional(_smallAnimations), _hideAnimation, _hide2AnimationClip, _hide3AnimationClip, _unitShadowColors,
           copied(_modelBase))

  protected:
    void PlayAnimation(size_t i) override;
    void PlayHideAnimation() override;

  private:
    bool HasModels() const { return _displayMode == CharacterDisplayMode::Live2D; }
    Task<> LoadPicturesAsync(Cards cards);
    Task<> LoadModelsAsync(std::vector<int> live2dIds);
    /// Takes away what the last cut-in has left.
    void ClearObjects();
    void Dress(CutinObject& object, size_t member) const;
    Task<> SpeakAsModelAsync(Turn turn, Ptr<Transform> container);
    Task<> HideModelsAsync();
    void End();

    Ptr<LiveMainPresenter> _presenter;
    Ptr<SkillManager> _skillManager;
    Ptr<FeverManager> _feverManager;
    Ptr<SoundManager> _soundManager;
    std::vector<Ptr<CutinObject>> _objects;                         ///< by turn
    std::vector<Ptr<Animation>> _smallAnimations;                   ///< play when the owner of a skill comes
    Ptr<Animation> _hideAnimation;                                  ///< of all turns together
    std::shared_ptr<Clip> _hide2AnimationClip, _hide3AnimationClip; ///< after so many turns
    std::vector<Color> _unitShadowColors;                           ///< by image index; guests come first
    Ptr<CutinModel> _modelBase;

    CharacterDisplayMode _displayMode = CharacterDisplayMode::Card;
    // By member
    std::vector<std::shared_ptr<Sprite>> _sprites, _nameSprites;
    std::vector<size_t> _unitIds; ///< image indices
    std::vector<Ptr<CutinModel>> _live2ds;

    bool _isPlayingCutIn = false;
    CancellationSource _modelWaits;
};

} // namespace Zav
