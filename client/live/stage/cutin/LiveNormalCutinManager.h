#pragma once
#include "client/live/score/IEvaluated.h"
#include "client/live/stage/cutin/CutinObject.h"
#include "client/live/stage/cutin/LiveNormalCutinManagerBase.h"

namespace Zarodor::Addons::Live2D {
class Live2DCharacterController;
class Live2DCharacterManager;
} // namespace Zarodor::Addons::Live2D

namespace Zav {

class FeverManager;
class LiveMainPresenter;
class SkillManager;
class SoundManager;

/// The cut-ins of most live modes, for skills and long combos.
class LiveNormalCutinManager : public LiveNormalCutinManagerBase, public IEvaluated {
  public:
    Task<> InitializeAsync(Cards cards, std::vector<int> live2dIds, std::vector<int> playMainCardIds) override;
    void Play(int cardId, bool isEnemy) override;
    void Reset() override;
    void OnEvaluated(Note& note, Evaluation evaluation) override;

    CharacterDisplayMode DisplayMode() const { return _displayMode; }
    /// The members' illustrations without background; null where there is none.
    const std::vector<std::shared_ptr<Sprite>>& Sprites() const { return _portraits[0].Sprites; }
    size_t MemberCount() const { return _portraits[0].UnitIds.size(); }

    /// Shows the model of a member whose player has filled the fever gauge. Completes when the voice, which is already
    /// playing, has ended; the model stays visible.
    Task<> PlayGeneralVoiceForLive2dAsync(size_t index, Speech data, CancellationToken token);
    /// Hides these models when the fever begins or is missed.
    Task<> FinishFeverForLive2dAsync(CancellationToken token);

    FIELDS(link(_presenter), link(_skillManager), link(_feverManager), link(_soundManager), many(3, _objects),
           optional(_smallAnimations), _hideAnimation, _hide2AnimationClip, _hide3AnimationClip, _unitShadowColors,
           _live2dManager, many(3, _live2dContainers), many(3, _live2dAnimations), _live2dHideAnimation,
           many(4, _live2dFeverContainers), many(4, _live2dFeverAnimations), _live2dFeverFinishAnimation)

  protected:
    /// Loads an opponent whose cards speak too, always as pictures.
    Task<> LoadEnemyAsync(Cards cards);
    void PlayAnimation(size_t i) override;
    void PlayHideAnimation() override;
    void OnDestroyCore() override;

  private:
    using Model = Zarodor::Addons::Live2D::Live2DCharacterController;

    /// How the members of one side look, by member.
    struct Portraits {
        std::vector<std::shared_ptr<Sprite>> Sprites, NameSprites;
        std::vector<size_t> UnitIds; ///< image indices
    };

    bool HasModels() const { return _displayMode == CharacterDisplayMode::Live2D; }
    bool HasModel(size_t member) const { return member < _live2ds.size() && _live2ds[member]; }
    /// Whether models speak in the latest cut-in.
    bool AreModelsSpeaking() const { return HasModels() && !IsEnemyTurn(); }
    Task<Portraits> LoadPortraitsAsync(Cards cards) const;
    Task<> LoadModelsAsync(Cards cards, std::vector<int> live2dIds);
    Task<Ptr<Model>> CreateModelAsync(size_t member, RowOf<CharacterMaster> character, int live2dId);
    /// Clears the display of the previous cut-in.
    void ClearObjects();
    void ClearModelFrames();
    /// Shows the name plate and the card's image for a turn.
    void ShowSpeaker(size_t i);
    void Dress(CutinObject& object, size_t member) const;
    Task<> SpeakAsModelAsync(size_t i);
    /// Fades the model in; its mouth follows the current voice.
    void ShowModel(Model& model, const Ptr<Transform>& container, const std::string& motion);
    void CloseMouths();
    void FadeOutModels();
    Task<> HideModelsAsync();
    void End();

    Ptr<LiveMainPresenter> _presenter;
    Ptr<SkillManager> _skillManager;
    Ptr<FeverManager> _feverManager;
    Ptr<SoundManager> _soundManager;
    std::vector<Ptr<CutinObject>> _objects;                         ///< by turn
    std::vector<Ptr<Animation>> _smallAnimations;                   ///< played when the owner of the skill appears
    Ptr<Animation> _hideAnimation;                                  ///< hides all turns together
    std::shared_ptr<Clip> _hide2AnimationClip, _hide3AnimationClip; ///< hide two or three turns
    std::vector<Color> _unitShadowColors;                           ///< by image index of the unit; guests come first
    Ptr<Zarodor::Addons::Live2D::Live2DCharacterManager> _live2dManager;
    std::vector<Ptr<Transform>> _live2dContainers; ///< by turn: the parent of the speaker's model
    std::vector<Ptr<Animation>> _live2dAnimations; ///< by turn: the frame around the model, animated when activated
    Ptr<Animation> _live2dHideAnimation;           ///< hides all frames together
    // By member, for the cut-ins of a fever:
    std::vector<Ptr<Transform>> _live2dFeverContainers;
    std::vector<Ptr<Animation>> _live2dFeverAnimations; ///< the frames around the models, animated when activated
    std::shared_ptr<Clip> _live2dFeverFinishAnimation;  ///< hides a frame

    CharacterDisplayMode _displayMode = CharacterDisplayMode::Card;
    std::array<Portraits, 2> _portraits; ///< of the player's side and the opponent's
    std::vector<Ptr<Model>> _live2ds;    ///< by member; null if a model is missing; the card's image is shown instead

    std::set<size_t> _feverMembers; ///< those whose models show a fever cut-in

    bool _isPlayingCutIn = false;
    CancellationSource _modelWaits;
};

} // namespace Zav
