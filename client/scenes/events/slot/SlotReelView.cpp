/*
 * Runs the reels of the slot machine for a result that is already known. InitializeAsync builds
 * the prizes and their distinct symbols, then loads the rest in the background. PlayAsync chooses
 * the final symbols first, starts the reels, and alternates stops with the effect phases before
 * the result animation. Update draws random symbols on the reels from _stopIndex on, so raising
 * that index is what releases a reel to its final symbol. A disposable made at the start brings
 * everything to rest if the show breaks off.
 */
#include "client/scenes/events/slot/SlotReelView.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/sound/EventSE.h"
#include "client/scenes/events/slot/SlotEffectPhases.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::SlotReelView)

namespace Zav {
namespace {

template <class List> auto PickOrDefault(const List& list) {
    // An empty list gives a default value, which is null for the textures and prizes picked here.
    return list.empty() ? typename List::value_type() : list[size_t(Random::Shared().Int(0, int(list.size())))];
}

} // namespace

Task<> SlotReelView::InitializeAsync() {
    std::vector<Task<>> loadings;
    std::vector<Data> entries;
    for (const auto& row : SlotRewardMaster::GetList())
        if (row->EffectId != BadEffectId) {
            entries.push_back(_dic[row->Id] = std::make_shared<SlotRewardData>(row));
            loadings.push_back(entries.back()->LoadSymbolAsync());
        }
    // Symbols are compared only after all of them have loaded, since the loop below shares and
    // collects the textures.
    co_await WhenAll(std::move(loadings));
    for (auto entry = entries.begin(); entry != entries.end(); ++entry) {
        // Searches only the entries before this one, so finding nothing returns the entry itself.
        // For symbols A, B, A the third takes the texture of the first and _textures becomes A, B.
        // PrepareTargetTextures needs this, as it compares symbols by pointer.
        const auto same =
            std::find_if(entries.begin(), entry, [&](const Data& other) { return other->HasSameSymbol(**entry); });
        if (same != entry)
            (*entry)->IconTexture = (*same)->IconTexture;
        else if ((*entry)->IconTexture)
            _textures.push_back((*entry)->IconTexture);
    }
    for (const auto& image : _images)
        Show(*image, PickOrDefault(_textures));
    LoadRestAsync().Forget();
}

Task<> SlotReelView::LoadRestAsync() {
    const CancellationToken destroyed = DestroyToken();
    // Walks a copy of the map, which keeps the prizes valid while the coroutine is suspended, even
    // if the view is destroyed. A spin that needs a prize earlier calls LoadAsync itself.
    for (const auto& [id, data] : std::map(_dic)) {
        if (destroyed.IsCanceled())
            co_return;
        co_await data->LoadAsync();
    }
}

// ---- symbols

void SlotReelView::Show(RawImage& image, const std::shared_ptr<Texture>& symbol) {
    image.SetTexture(symbol);
    image.SetEnabled(symbol != nullptr);
}

auto SlotReelView::PrepareTargetTextures(const SlotRewardMaster& master, bool hasEffect) -> Data {
    const Data prize = Zarodor::Extensions::GetOrDefault(_dic, master.Id);
    if (master.EffectId != BadEffectId) {
        // A win stops on three equal symbols. If the prize is unknown, they are null and Show
        // switches the images off.
        _targetTextures.fill(prize ? prize->IconTexture : nullptr);
        return prize;
    }
    std::vector<Data> cards;
    for (const auto& [id, data] : _dic)
        if (data->Card && data->IconTexture)
            cards.push_back(data);
    // A loss with effects needs a card for them to show, so one is drawn and put on the first two
    // reels as a near miss. Without such a card, or without effects, both are drawn freely and may
    // still match.
    const Data missed = hasEffect ? PickOrDefault(cards) : nullptr;
    _targetTextures[0] = missed ? missed->IconTexture : PickOrDefault(_textures);
    _targetTextures[1] = missed ? missed->IconTexture : PickOrDefault(_textures);
    std::vector<std::shared_ptr<Texture>> last = _textures;
    // Keeps a loss from showing three equal symbols. From A, B, C with A on both first reels, the
    // last is B or C; after A and B it may be any. If A is the only symbol, the last reel stays
    // blank.
    if (_targetTextures[0] == _targetTextures[1])
        std::erase(last, _targetTextures[0]);
    _targetTextures[2] = PickOrDefault(last);
    return missed;
}

void SlotReelView::Update() {
    if (!_textures.empty())
        for (size_t i = _stopIndex; i < std::min(ReelCount, _images.size()); ++i)
            Show(*_images[i], PickOrDefault(_textures));
}

// ---- reels

Disposable SlotReelView::StartReels() {
    _stopIndex = 0;
    for (const auto& reel : _reelAnimations)
        reel->Play(0);
    _lampsAnimation->Play(0);
    _leverAnimation->Play();
    SoundPlayer::SE().Play(EventSE::SlotLever);
    _noise = SoundPlayer::SE().Play(EventSE::SlotSpin, true);
    // The noise is captured by itself because it has to stop even when the view is gone. Reels
    // that still turn are halted at once, without sound or delay; after a full show _stopIndex is
    // already 3 and none are left.
    return Disposable([view = Ptr<SlotReelView>(*this), noise = _noise] {
        noise.StopAtOnce();
        if (!view)
            return;
        while (view->_stopIndex < ReelCount)
            view->HaltReel(view->_stopIndex++);
        view->_lampsAnimation->Play(1);
    });
}

void SlotReelView::HaltReel(size_t index) {
    if (index < _images.size())
        Show(*_images[index], _targetTextures[index]);
    if (index < _reelAnimations.size())
        _reelAnimations[index]->Play(1);
}

Task<> SlotReelView::StopReelAsync(bool withSE) {
    // The index has moved on before HaltReel runs, so Update no longer overwrites the final
    // symbol.
    HaltReel(_stopIndex++);
    // Stopped first so that the thud starts over if the one of the previous reel is still playing.
    _thudAnimation->Stop();
    _thudAnimation->Play();
    if (_stopIndex == ReelCount)
        _noise.StopAtOnce();
    if (withSE)
        SoundPlayer::SE().Play(OutgameSE::CountdownAlart);
    co_await Delay((IsShortEffects ? _shortSlotAnimationIntervalTime : SlotAnimationIntervalTime) / 1000.0,
                   DestroyToken());
}

// ---- the show

void SlotReelView::Hide(const Phases& phases) {
    for (const auto& phase : phases)
        phase->gameObject().SetActive(false);
}

Task<> SlotReelView::PlayAsync(SlotRewardMaster::Row master, SlotEffectMaster::Row effect) {
    Hide(_phaseEffects1);
    const Data data = PrepareTargetTextures(*master, effect->Phase != 0);
    // Must follow PrepareTargetTextures, since the cleanup puts those symbols on the reels.
    // Without effects the result begins after 1000 + 3 × 500 = 2500 ms, or 500 + 3 × 200 = 1100 ms
    // when short with the default times.
    const Disposing rest = StartReels();
    co_await Delay((IsShortEffects ? _shortSlotStopWaitTime : SlotStopWaitTime) / 1000.0, DestroyToken());
    // The flag runs on through both lists: if the first has 3 phases, the second begins with flag
    // 8. Changing the order or number of phases in the lists therefore changes which flags they
    // answer to.
    _phase = 1;
    co_await StopReelAsync(true);
    co_await PlayPhasesAsync(_phaseEffects1, effect, data);
    co_await StopReelAsync(true);
    co_await PlayPhasesAsync(_phaseEffects2, effect, data);
    Hide(_phaseEffects2);
    if (effect->EffectId == GoodEffectId) {
        _goodAnimation->gameObject().SetActive(true);
        _goodAnimation->Play();
    }
    // The card phase has already revealed the result before the last reel stops, so that stop is
    // then silent and no second celebration follows.
    const bool isShown = IsShortEffects || !effect->Has(SlotEffectPhase::Card) || !data || !data->Card;
    co_await StopReelAsync(isShown);
    if (isShown)
        co_await ShowResultAsync(effect->EffectId, data);
}

Task<> SlotReelView::PlayPhasesAsync(Phases phases, SlotEffectMaster::Row effect, Data data) {
    for (const auto& phase : phases) {
        // The flag moves on before any phase is skipped, so each keeps its own bit. A Phase of 5
        // wants the first and the third phase.
        const bool isWanted = effect->Phase & std::exchange(_phase, _phase << 1);
        if (IsShortEffects || !isWanted || !data || !phase->CanShow(*data))
            continue;
        _noise.SetPaused(true); // the effects have sounds of their own
        const Disposing resume = Disposable([noise = _noise] { noise.SetPaused(false); });
        try {
            co_await data->LoadAsync();
            // Comes after loading, so the previous phase stays visible until the next one is
            // ready.
            Hide(phases);
            phase->gameObject().SetActive(true);
            co_await phase->PlayAsync(data);
        } catch (const OperationCanceled&) {
            // Cancellation has to end the whole show, while other errors cost only this phase.
            throw;
        } catch (const Error& error) { // the prize is shown all the same
            Log::Warning(Format("An effect of the slot machine has failed: {0}", error.what()));
        }
    }
}

Task<> SlotReelView::ShowResultAsync(int effectId, Data data) {
    constexpr int SoundBeforeResults = 101;
    if (effectId < GoodEffectId || effectId > BadEffectId || size_t(effectId) >= _resultAnimations.size())
        co_return;
    Show(*_resultCharaImage, data ? data->CardTransparentTexture : nullptr);
    SoundPlayer::SE().Play(OutgameSE(SoundBeforeResults + effectId));
    if (data && data->VoicePlayer)
        data->VoicePlayer->Play(CharacterVoiceType::SlotResult, effectId);
    const Ptr<Animation> animation = _resultAnimations[size_t(effectId)];
    // Set on each play, also back to 1, because the states would otherwise keep the speed of an
    // earlier short show.
    for (const auto& state : animation->States())
        state->SetSpeed(IsShortEffects ? _resultAnimationSpeed : 1);
    co_await PlayOrSkipAsync(animation, DestroyToken());
    animation->gameObject().SetActive(false);
}

} // namespace Zav
