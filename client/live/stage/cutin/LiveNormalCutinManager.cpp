/*
 * Shows the turns that the base class has timed, as card images or as Live2D models, and decides
 * whether a combo or skill request may start a cut-in. An accepted request goes to the base class,
 * whose Update calls PlayAnimation for each turn and PlayHideAnimation at the end. With models,
 * both continue in coroutines that wait on _modelWaits, which Reset cancels. _isPlayingCutIn
 * blocks new cut-ins until End, Reset or FinishFeverForLive2dAsync clears it. Models in a fever
 * cut-in are listed in _feverMembers, so that a pending turn leaves their cameras on.
 */
#include "client/live/stage/cutin/LiveNormalCutinManager.h"

#include "client/app/OrGoWithout.h"
#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/options/Option.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/notes/Note.h"
#include "client/live/play/SoundManager.h"
#include "client/live/score/FeverManager.h"
#include "client/live/score/SkillManager.h"
#include "client/live/stage/StageSprite.h"
#include "client/live/stage/intro/LiveStartPictures.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "engine/core/Time.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::CutinObject)
COMPONENT(Zav::LiveNormalCutinManager)

namespace Zav {
namespace {

using Consts = LiveCutinConsts;

/// Hides an image without a sprite, which would be a plain rectangle.
void Show(Image& image, const std::shared_ptr<Sprite>& sprite) {
    image.SetSprite(sprite);
    image.SetEnabled(sprite != nullptr);
}

} // namespace

// ---- loading

Task<> LiveNormalCutinManager::InitializeAsync(Cards cards, std::vector<int> live2dIds,
                                               std::vector<int> playMainCardIds) {
    // Read once, so that the mode still matches the loaded models if the option changes later.
    _displayMode = CharacterDisplayMode(Option::Current().CharacterDisplayInLiveIndex);
    SoundPlayer::SE().Prepare(OutgameSE::CutinIn);
    SoundPlayer::SE().Prepare(OutgameSE::CutinOut);
    auto portraits = LoadPortraitsAsync(cards); // at the same time
    co_await LiveNormalCutinManagerBase::InitializeAsync(cards, live2dIds, std::move(playMainCardIds));
    // Until this is set, Sprites() is empty and OnEvaluated ignores combos.
    _portraits[0] = co_await std::move(portraits);
    if (HasModels())
        co_await LoadModelsAsync(std::move(cards), std::move(live2dIds));
}

Task<> LiveNormalCutinManager::LoadEnemyAsync(Cards cards) {
    auto portraits = LoadPortraitsAsync(cards);
    co_await LoadEnemyVoicesAsync(cards);
    _portraits[1] = co_await std::move(portraits);
}

Task<LiveNormalCutinManager::Portraits> LiveNormalCutinManager::LoadPortraitsAsync(Cards cards) const {
    Portraits portraits;
    std::vector<Task<std::shared_ptr<Sprite>>> pictures, names;
    for (const auto& card : cards) {
        const auto unit = size_t(card->Master()->Character()->LatestUnit()->ImageIndex());
        // An image index without a shadow colour falls back to 0, because Dress looks the colour
        // up with at(). With 5 colours, index 7 becomes 0.
        portraits.UnitIds.push_back(unit < _unitShadowColors.size() ? unit : 0);
        pictures.push_back(LoadStageSpriteAsync(LoadTransparentImageAsync(*card)));
        names.push_back(
            LoadStageSpriteAsync(LoadLiveStartPictureAsync(*card->Master()->Character(), LiveStartPicture::Name)));
    }
    portraits.Sprites = co_await WhenAll(std::move(pictures));
    portraits.NameSprites = co_await WhenAll(std::move(names));
    co_return portraits;
}

Task<> LiveNormalCutinManager::LoadModelsAsync(Cards cards, std::vector<int> live2dIds) {
    std::vector<Task<Ptr<Model>>> loads;
    for (size_t i = 0; i < cards.size(); ++i)
        loads.push_back(CreateModelAsync(i, cards[i]->Master()->Character(), i < live2dIds.size() ? live2dIds[i] : 0));
    // A model that could not be created keeps its place as null, so positions still match the deck
    // and HasModel sends that member to the card's image.
    _live2ds = co_await WhenAll(std::move(loads));
}

Task<Ptr<LiveNormalCutinManager::Model>>
LiveNormalCutinManager::CreateModelAsync(size_t member, RowOf<CharacterMaster> character, int live2dId) {
    const Ptr<Model> model =
        co_await OrGoWithoutAsync(_live2dManager->CreateCharacterAsync(
                                      Format("chara{0}", member), Live2DCharacter::ModelName(character->Id, live2dId),
                                      character->LiveVoiceFilePath()),
                                  "a character of a cut-in");
    if (!model)
        co_return nullptr;
    model->SetLive2DCameraActive(false);
    // Uploads both textures to the GPU now instead of during the song.
    if (const auto& data = model->GetComponent<Puppet>()->Data())
        PrepareForDrawing(std::make_shared<Sprite>(data->texture));
    model->CrossFader->Live2DCharaCamera->Render();
    co_return model;
}

void LiveNormalCutinManager::OnDestroyCore() {
    _modelWaits.Cancel();
    _portraits = {};
}

// ---- when cut-ins are allowed

void LiveNormalCutinManager::OnEvaluated(Note& note, Evaluation) {
    const Option& option = Option::Current();
    if (Sprites().empty() || !option.ShowComboCutin || note.IsAssisted())
        return;
    const int combo = _presenter->LiveModel->Combo(), step = _presenter->LiveModel->EffectTriggerComboCount;
    // Zero is a multiple of every step, so an empty combo needs its own check, and a step of 0
    // would divide by zero. With a step of 50, combos 50, 100 and 150 pass.
    if (combo == 0 || step == 0 || combo % step != 0 || _presenter->IsLesson())
        return;
    // The skill's cut-in has priority.
    if (!option.ShowSkillCutin || !_skillManager->WillInvoke(Consts::ReservedSeconds))
        Play(NoCard, false);
}

void LiveNormalCutinManager::Play(int cardId, bool isEnemy) {
    constexpr float RestForModels = 1.7f, LastSeconds = 10, LastSecondsWithModels = 15;
    if (_presenter->IsMovieMode() || _feverManager->WillDisplayAnimation(Consts::ReservedSeconds))
        return;
    const bool usesModels = HasModels() && !isEnemy;
    if (usesModels)
        _hideCompleteTime += RestForModels;
    // The flag is checked besides the time because models fade out later than the hide time, and
    // because a fever cut-in does not set _hideCompleteTime. The song must also have 10 seconds
    // left, or 15 with models.
    if (_hideCompleteTime <= Time::Now() && !_isPlayingCutIn &&
        _soundManager->RemainingTime() >= (usesModels ? LastSecondsWithModels : LastSeconds))
        LiveNormalCutinManagerBase::Play(cardId, isEnemy);
}

void LiveNormalCutinManager::Reset() {
    // The base class comes first, since its Reset may call PlayHideAnimation and so start another
    // wait in HideModelsAsync. The exchange then cancels that wait too and leaves a fresh source
    // for the next cut-in. As End is not reached after a cancelled wait, the fade-out and the flag
    // are handled here.
    LiveNormalCutinManagerBase::Reset();
    std::exchange(_modelWaits, CancellationSource()).Cancel();
    FadeOutModels();
    _isPlayingCutIn = false;
}

// ---- display

void LiveNormalCutinManager::PlayAnimation(size_t i) {
    _isPlayingCutIn = true;
    if (i == 0) {
        // Done at the first turn rather than at the end of the previous cut-in, when the hide
        // animation is still playing on these objects.
        ClearObjects();
        SoundPlayer::SE().Play(OutgameSE::CutinIn);
    }
    // Models speak with a delay, and the name must not change while the previous one is still talking.
    if (i == 0 || !AreModelsSpeaking())
        ShowSpeaker(i);
    if (AreModelsSpeaking())
        SpeakAsModelAsync(i).Forget();
    else
        PlayVoice(Turns()[i]);
}

void LiveNormalCutinManager::ShowSpeaker(size_t i) {
    if (i > 0)
        _objects[i - 1]->Animation->Play("Cutin_Hide");
    if (i == MostTurns - 1)
        for (const Ptr<Animation>& animation : _smallAnimations)
            animation->Play();
    CutinObject& object = *_objects.at(i);
    Dress(object, Turns()[i].Member);
    object.gameObject().SetActive(true);
}

void LiveNormalCutinManager::ClearObjects() {
    for (const Ptr<CutinObject>& object : _objects)
        object->gameObject().SetActive(false);
    ClearModelFrames();
    RewindAndStop(*_hideAnimation);
    RewindAndStop(*_live2dHideAnimation);
}

void LiveNormalCutinManager::ClearModelFrames() {
    // Deactivating a frame also prepares it for its next use, since its animation starts on
    // activation.
    for (const Ptr<Animation>& frame : _live2dAnimations)
        frame->gameObject().SetActive(false);
}

void LiveNormalCutinManager::Dress(CutinObject& object, size_t member) const {
    const Portraits& side = _portraits[IsEnemyTurn()];
    // The image gives way to a model. On the opponent's turn `member` is a position in the
    // opponent's deck, so HasModel, which knows only the player's models, must not decide.
    object.CardRenderers.front()->transform().Parent()->gameObject().SetActive(IsEnemyTurn() || !HasModel(member));
    for (const Ptr<Image>& image : object.CardRenderers)
        Show(*image, side.Sprites[member]);
    Show(*object.NameRenderer, side.NameSprites[member]);
    const size_t unit = side.UnitIds[member];
    for (size_t i = 0; i < object.VJs.size(); ++i)
        if (object.VJs[i])
            object.VJs[i]->SetActive(i == unit);
    Zarodor::Extensions::SetRGB(object.Shadow(), _unitShadowColors.at(unit));
}

Task<> LiveNormalCutinManager::SpeakAsModelAsync(size_t i) {
    // Copied before the first wait, because Play replaces the array behind Turns().
    const Turn turn = Turns()[i];
    const CancellationToken token = _modelWaits.Token();
    _live2dAnimations.at(i)->gameObject().SetActive(HasModel(turn.Member));
    co_await Delay(Consts::Live2DShowDelay, token);
    // All models read the level of the same player, so the previous speaker's mouth would move
    // with the next voice if it stayed connected.
    CloseMouths();
    if (i > 0)
        ShowSpeaker(i);
    PlayVoice(turn);
    if (!HasModel(turn.Member)) {
        ClearModelFrames(); // the frames would cover the card's image
        co_return;
    }

    const Ptr<Model> model = _live2ds[turn.Member];
    ShowModel(*model, _live2dContainers.at(i), turn.Line.Motion());
    co_await Delay(turn.Seconds + Consts::DelayCameraInactiveAfterPlayVoice, token);
    // A fever cut-in may have taken over this model during the wait and still needs its camera.
    if (!_feverMembers.contains(turn.Member))
        model->SetLive2DCameraActive(false);
}

void LiveNormalCutinManager::ShowModel(Model& model, const Ptr<Transform>& container, const std::string& motion) {
    model.SetLive2DCameraActive(true);
    model.SetRmsGetter([this] { return _acbPlayer.Level(); });
    model.CrossFader->CharaDisplay->transform().SetParent(container.Get(), Keep::Local);
    model.ShowAsync(Consts::Live2DFadeTime).Forget();
    model.PlayAnimation(motion, false);
}

void LiveNormalCutinManager::CloseMouths() {
    for (const Ptr<Model>& model : _live2ds)
        if (model)
            model->SetRmsGetter(nullptr);
}

void LiveNormalCutinManager::FadeOutModels() {
    // Goes through all models, because those of earlier turns are not hidden when their turn ends;
    // only their cameras are switched off.
    for (const Ptr<Model>& model : _live2ds)
        if (model)
            model->HideAsync(Consts::Live2DFadeTime, false).Forget();
    _live2dHideAnimation->gameObject().SetActive(true);
    _live2dHideAnimation->Play();
}

void LiveNormalCutinManager::PlayHideAnimation() {
    // The name plates start to hide at once in both cases. With models, the closing sound and the
    // release of _isPlayingCutIn wait until the models fade.
    if (AreModelsSpeaking())
        HideModelsAsync().Forget();
    else
        End();
    _hideAnimation->Play(
        _hideAnimation->GetState(Turns().size() == MostTurns ? _hide3AnimationClip : _hide2AnimationClip));
}

Task<> LiveNormalCutinManager::HideModelsAsync() {
    // The hide time leaves out the 0.5 seconds by which models speak late, so waiting 1 second
    // leaves about 0.5 after the last voice. Turns of 2 and 3 seconds from time 100 are spoken at
    // 100.5 and 102.5; the hide time is 105, the voice ends at 105.5 and the models fade at 106.
    co_await Delay(Consts::Live2DHideDelay, _modelWaits.Token());
    FadeOutModels();
    End();
}

void LiveNormalCutinManager::End() {
    SoundPlayer::SE().Play(OutgameSE::CutinOut);
    _isPlayingCutIn = false;
}

// ---- the fever

Task<> LiveNormalCutinManager::PlayGeneralVoiceForLive2dAsync(size_t index, Speech data, CancellationToken token) {
    // Without a model this completes at once and does not wait for the voice.
    if (!HasModel(index))
        co_return;
    // Holds back skill and combo cut-ins while the model stays visible after its voice.
    _isPlayingCutIn = true;
    _feverMembers.insert(index);
    _live2dFeverAnimations.at(index)->gameObject().SetActive(true);
    CloseMouths();
    ShowModel(*_live2ds[index], _live2dFeverContainers.at(index), data.Motion);
    co_await data.Playback.End(token);
}

Task<> LiveNormalCutinManager::FinishFeverForLive2dAsync(CancellationToken token) {
    std::vector<Task<>> ends;
    // The set is emptied first, so a second call finds nothing to hide, and SpeakAsModelAsync may
    // switch these cameras off again.
    for (size_t member : std::exchange(_feverMembers, {})) {
        _live2ds[member]->SetLive2DCameraActive(false);
        ends.push_back(_live2ds[member]->HideAsync(Consts::Live2DFadeTime, false, token));
        const Ptr<Animation>& frame = _live2dFeverAnimations[member];
        frame->Play(frame->GetState(_live2dFeverFinishAnimation));
        ends.push_back(frame->WaitUntilStopped(token));
    }
    co_await WhenAll(std::move(ends));
    // Only now have the finish clips stopped; deactivating the frames earlier would cut them
    // short.
    for (const Ptr<Animation>& frame : _live2dFeverAnimations)
        frame->gameObject().SetActive(false);
    _isPlayingCutIn = false;
}

} // namespace Zav
