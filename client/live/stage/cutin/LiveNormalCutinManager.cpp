#include "client/live/stage/cutin/LiveNormalCutinManager.h"

#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/pictures/CardPictures.h"
#include "client/app/pictures/TextureExtensions.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/options/Option.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/notes/Note.h"
#include "client/live/play/SoundManager.h"
#include "client/live/score/FeverManager.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/intro/LiveStartPictures.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::CutinObject)
COMPONENT(Zav::LiveNormalCutinManager)

namespace Zav {
namespace {

using Consts = LiveCutinConsts;

/// Null for a picture that does not load: the song is played without it.
Task<std::shared_ptr<Sprite>> ToSpriteAsync(Task<std::shared_ptr<Texture>> load) {
    std::shared_ptr<Sprite> sprite;
    try {
        if (const auto texture = co_await std::move(load))
            sprite = std::make_shared<Sprite>(texture);
    } catch (const Error& error) {
        Log::Warning(error.what());
    }
    PrepareForDrawing(sprite);
    co_return sprite;
}

/// Without a sprite an image would be a plain area.
void Show(Image& image, const std::shared_ptr<Sprite>& sprite) {
    image.SetSprite(sprite);
    image.SetEnabled(sprite != nullptr);
}

} // namespace

// ---- loading

Task<> LiveNormalCutinManager::InitializeAsync(Cards cards, std::vector<int> live2dIds,
                                               std::vector<int> playMainCardIds) {
    _displayMode = CharacterDisplayMode(Option::Current().CharacterDisplayInLiveIndex);
    SoundPlayer::SE().Prepare(OutgameSE::CutinIn);
    SoundPlayer::SE().Prepare(OutgameSE::CutinOut);
    for (const auto& card : cards) {
        const auto unit = size_t(card->Master()->Character()->LatestUnit()->ImageIndex());
        _unitIds.push_back(unit < _unitShadowColors.size() ? unit : 0);
    }
    co_await WhenAll(LiveNormalCutinManagerBase::InitializeAsync(cards, live2dIds, std::move(playMainCardIds)),
                     LoadPicturesAsync(cards));
    if (HasModels())
        co_await LoadModelsAsync(std::move(live2dIds));
}

Task<> LiveNormalCutinManager::LoadPicturesAsync(Cards cards) {
    std::vector<Task<std::shared_ptr<Sprite>>> pictures, names;
    for (const auto& card : cards) {
        pictures.push_back(ToSpriteAsync(LoadTransparentImageAsync(*card)));
        names.push_back(ToSpriteAsync(LoadLiveStartPictureAsync(*card->Master()->Character(), LiveStartPicture::Name)));
    }
    _sprites = co_await WhenAll(std::move(pictures));
    _nameSprites = co_await WhenAll(std::move(names));
}

Task<> LiveNormalCutinManager::LoadModelsAsync(std::vector<int> live2dIds) {
    std::vector<Task<>> loads;
    for (size_t i = 0; i < _sprites.size(); ++i) {
        CutinModel& model = Copy(*_modelBase, _modelBase->transform().Parent());
        _live2ds.emplace_back(model);
        loads.push_back(model.LoadAsync(i < live2dIds.size() ? live2dIds[i] : 0, _sprites[i]));
    }
    return WhenAll(std::move(loads));
}

void LiveNormalCutinManager::OnDestroy() {
    _modelWaits.Cancel();
    LiveNormalCutinManagerBase::OnDestroy();
}

// ---- whether

void LiveNormalCutinManager::OnEvaluated(Note& note, Evaluation) {
    const Option& option = Option::Current();
    if (_sprites.empty() || !option.ShowComboCutin || note.IsAssisted())
        return;
    const int combo = _presenter->LiveModel->Combo(), step = _presenter->LiveModel->EffectTriggerComboCount;
    if (combo == 0 || step == 0 || combo % step != 0 || _presenter->StartInfo()->IsLesson())
        return;
    if (!option.ShowSkillCutin || !_skillManager->WillInvoke(Consts::ReservedSeconds)) // that one is worth more
        Play(NoCard, false);
}

void LiveNormalCutinManager::Play(int cardId, bool) {
    constexpr float RestForModels = 1.7f, LastSeconds = 10, LastSecondsWithModels = 15;
    if (_presenter->IsMovieMode() || _feverManager->WillDisplayAnimation(Consts::ReservedSeconds))
        return;
    if (HasModels())
        _hideCompleteTime += RestForModels;
    if (_hideCompleteTime <= Time::Now() && !_isPlayingCutIn &&
        _soundManager->RemainingTime() >= (HasModels() ? LastSecondsWithModels : LastSeconds))
        LiveNormalCutinManagerBase::Play(cardId, false);
}

void LiveNormalCutinManager::Reset() {
    LiveNormalCutinManagerBase::Reset();
    std::exchange(_modelWaits, CancellationSource()).Cancel();
    for (const Ptr<CutinModel>& model : _live2ds) {
        model->Hide(Consts::Live2DFadeTime);
        model->SetLive2DCameraActive(false);
    }
    _isPlayingCutIn = false;
}

// ---- how

void LiveNormalCutinManager::PlayAnimation(size_t i) {
    const Turn& turn = Turns()[i];
    CutinObject& object = *_objects.at(i);
    _isPlayingCutIn = true;
    if (HasModels())
        SpeakAsModelAsync(turn, object.ModelContainer).Forget();
    else
        PlayVoice(turn);

    if (i == 0) {
        ClearObjects();
        SoundPlayer::SE().Play(OutgameSE::CutinIn);
    } else
        _objects[i - 1]->Animation->Play("Cutin_Hide");
    if (i == MostTurns - 1)
        for (const Ptr<Animation>& animation : _smallAnimations)
            animation->Play();
    Dress(object, turn.Member);
    object.gameObject().SetActive(true);
}

void LiveNormalCutinManager::ClearObjects() {
    for (const Ptr<CutinObject>& object : _objects)
        object->gameObject().SetActive(false);
    RewindAndStop(*_hideAnimation);
}

void LiveNormalCutinManager::Dress(CutinObject& object, size_t member) const {
    object.CardRenderers.front()->transform().Parent()->gameObject().SetActive(!HasModels());
    for (const Ptr<Image>& image : object.CardRenderers)
        Show(*image, _sprites[member]);
    Show(*object.NameRenderer, _nameSprites[member]);
    const size_t unit = _unitIds[member];
    for (size_t i = 0; i < object.VJs.size(); ++i)
        if (object.VJs[i])
            object.VJs[i]->SetActive(i == unit);
    object.Shadow().SetColor(_unitShadowColors.at(unit).WithAlpha(object.Shadow().Alpha()));
}

Task<> LiveNormalCutinManager::SpeakAsModelAsync(Turn turn, Ptr<Transform> container) {
    const CancellationToken token = _modelWaits.Token();
    co_await Delay(Consts::Live2DShowDelay, token);
    for (const Ptr<CutinModel>& other : _live2ds)
        other->SetRmsGetter(nullptr);
    const Ptr<CutinModel> model = _live2ds[turn.Member];
    model->SetLive2DCameraActive(true);
    model->SetRmsGetter([this] { return _acbPlayer.Level(); });
    model->Show(*container, Consts::Live2DFadeTime);
    PlayVoice(turn);
    model->PlayAnimation(turn.Line.Motion);
    co_await Delay(turn.Seconds + Consts::DelayCameraInactiveAfterPlayVoice, token);
    model->SetLive2DCameraActive(false);
}

void LiveNormalCutinManager::PlayHideAnimation() {
    if (HasModels())
        HideModelsAsync().Forget();
    else
        End();
    _hideAnimation->Play(
        _hideAnimation->GetState(Turns().size() == MostTurns ? _hide3AnimationClip : _hide2AnimationClip));
}

Task<> LiveNormalCutinManager::HideModelsAsync() {
    co_await Delay(Consts::Live2DHideDelay, _modelWaits.Token());
    for (const Ptr<CutinModel>& model : _live2ds)
        model->Hide(Consts::Live2DFadeTime);
    End();
}

void LiveNormalCutinManager::End() {
    SoundPlayer::SE().Play(OutgameSE::CutinOut);
    _isPlayingCutIn = false;
}

} // namespace Zav
