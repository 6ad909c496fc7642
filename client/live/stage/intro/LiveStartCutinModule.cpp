/*
 * Introduces a live with a full-screen cut-in: pictures of the cards, an entrance sound and the
 * voice of one character. The static `ShowAsync` loads the module and hands its picture loading to
 * `IntroduceAsync`, which waits for it, picks a speaker and starts the base `ShowAsync`. That one
 * stops the music and plays animation and voice side by side. `CloseAsync` later hides the calling
 * screen behind the cut-in before it plays the exit. A failure during the introduction leads to
 * `CancelAsync`, which relies on the flags and playbacks stored by the earlier steps.
 */
#include "client/live/stage/intro/LiveStartCutinModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/live/stage/intro/LiveStartPictures.h"
#include "engine/core/Scene.h"
#include "framework/Config.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/input/InputBlockController.h"
#include "framework/scene/SceneManager.h"
#include "framework/sound/CriUtility.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/LiveCutinMaster.h"
#include "shared/masters/Term.h"

COMPONENT(Zav::LiveStartCutinModule)

namespace Zav {
namespace {

using Zarodor::AssetManagement::RevisionManager;
using Zarodor::Extensions::RandomOrDefault;
using Zarodor::Scene::SceneManager;
using Zarodor::Sound::CriUtility;

} // namespace

Task<> LiveStartCutinModuleBase::IntroduceAsync(Task<> loading, Ptr<IModule> caller, Cards cards) {
    try {
        // Checked before a speaker is drawn, since the random choice is dereferenced without a
        // null check.
        if (cards.empty())
            throw Error("a live cannot be introduced without a card");
        co_await std::move(loading);
        const CharacterMaster::Row speaker = RandomOrDefault(cards)->Character();
        co_await ShowAsync(std::move(caller), speaker, std::move(cards));
    } catch (...) {
        // C++ doesn't allow `co_await` in a handler, so the cancellation runs on its own while the
        // error goes on to the caller.
        CancelAsync().Forget();
        throw;
    }
}

Task<> LiveStartCutinModuleBase::ShowAsync(Ptr<IModule> caller, CharacterMaster::Row character, Cards playMainCards) {
    const CancellationToken token = DestroyToken();
    _caller = std::move(caller);
    // Must be read before `Stop()`, or the status would no longer tell whether music was playing.
    // `CancelAsync` replays the music only if this is set.
    _hasStoppedMusic = SoundPlayer::BGM().GetStatus() != PlayerStatus::Stop;
    SoundPlayer::BGM().Stop();
    gameObject().SetActive(true);
    _isShown = true;
    _animation->Play();
    if (character) {
        int cueId = 0;
        // Must come before the sheet is chosen: it may replace `character`, and the cue has to be
        // looked up in the sheet of the same character. Without a special voice, cue 0 of the
        // original speaker remains.
        TryResolveConditionVoice(playMainCards, character, cueId);
        const std::string sheet = character->LiveVoiceFilePath();
        co_await RevisionManager::Instance().DownloadAsync(Zarodor::Config::Instance().SoundFilePath + "/" + sheet +
                                                           ".acb");
        _voicePlayer = std::make_unique<CuePlayer>();
        if (_voicePlayer->SetCue(CriUtility::GetOrAddAcb(sheet, 0), cueId))
            _voicePlayback = _voicePlayer->Start();
    }
    // The animation has been running since before the download, so the voice file doesn't delay
    // the entrance.
    co_await _animation->WaitUntilStopped(token);
}

// Gathers the card conditions of the cut-ins that are valid now and match the deck, then draws one
// of them. Both outputs keep their values if nothing matches or the drawn condition has no voice
// row. Example: with card ids 11 and 25, a valid cut-in with a `CardId` condition whose first
// value is 25 is a candidate; if drawn, it sets the character of card 25 and the cue of that
// condition.
void LiveStartCutinModuleBase::TryResolveConditionVoice(const Cards& playMainCards, CharacterMaster::Row& character,
                                                        int& cueId) {
    std::vector<int> ids;
    for (const auto& card : playMainCards)
        if (card)
            ids.push_back(card->Id);
    std::vector<RowOf<ConditionMaster>> voices;
    for (const auto& cutin : LiveCutinMaster::GetList()) {
        if (cutin->VoiceType != LiveVoiceType::LiveStart || !IsValidTerm(*cutin, DateTimeHelper::Now()) ||
            !IsAvailable(*cutin, *Player::Data(), 0, ids))
            continue;
        const auto conditions = cutin->Conditions();
        // Takes the first match, so a cut-in adds at most one candidate even if several of its
        // conditions name cards of the deck.
        const auto own = std::ranges::find_if(conditions, [&](const auto& condition) {
            return condition->Category == ConditionCategory::CardId && !condition->Value.empty() &&
                   std::ranges::find(ids, condition->Value.front()) != ids.end();
        });
        if (own != conditions.end())
            voices.push_back(*own);
    }
    if (voices.empty())
        return;
    const auto condition = RandomOrDefault(voices);
    if (const auto voice = LiveCutinCardConditionMaster::GetOrDefault(condition->Id)) {
        character = CardMaster::Get(condition->Value.front())->Character();
        cueId = voice->CueId;
    }
}

Task<> LiveStartCutinModuleBase::CloseAsync() {
    const CancellationToken token = DestroyToken();
    _sePlayback.Stop();
    if (_caller) {
        const auto fields = _caller->GetModuleFields();
        // A module belongs to the caller if it can be cast to the type of one of the caller's
        // fields. These modules are hidden along with the caller, so that they don't reappear when
        // the cut-in leaves.
        for (const Ptr<IModule>& module : Scenes::FindAll<IModule>())
            if (std::ranges::any_of(fields, [&](const auto& field) {
                    return field.Type->cast(dynamic_cast<Component&>(*module)) != nullptr;
                }))
                module->gameObject().SetActive(false);
        _caller->gameObject().SetActive(false);
    }
    // If the cut-in was closed before its entrance, there is no exit to play and no voice to wait
    // for.
    if (!_isShown)
        co_return;
    if (_hideAnimationClip)
        _animation->Play(_animation->GetState(_hideAnimationClip));
    co_await _animation->WaitUntilStopped(token);
    // The voice can outlast the exit animation, so closing waits for both.
    co_await CriUtility::WaitFinishedAsync(_voicePlayback, token);
}

Task<> LiveStartCutinModuleBase::CancelAsync() {
    if (auto cutin = SceneManager::GetModule<LiveStartCutinModuleBase>()) {
        // The first call finds false and does the work; a later one finds true and just waits
        // until the module is gone, so music and unloading are handled once.
        if (std::exchange(cutin->_isCanceled, true)) // both the cut-in and who shows it answer a failure
            co_return co_await While([cutin] { return bool(cutin); });
        // Without a caller, `CloseAsync` leaves the screen below visible.
        cutin->_caller = nullptr;
        cutin->_voicePlayback.Stop();
        if (cutin->_hasStoppedMusic)
            SoundPlayer::BGM().Replay();
        co_await SceneManager::UnloadModuleAsync(Ptr<IModule>(cutin.Get(), *cutin));
    }
}

Task<> LiveStartCutinModule::ShowAsync(Cards cards, Ptr<IModule> caller) {
    // The code below dereferences each card without a check.
    std::erase(cards, nullptr);
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    auto module = co_await SceneManager::LoadModuleAsync<LiveStartCutinModule>();
    // Both calls get a copy of `cards`. The order in which arguments are evaluated is unspecified,
    // so moving the list into one could leave the other empty.
    co_await module->IntroduceAsync(module->InitializeAsync(cards), std::move(caller), cards);
}

Task<> LiveStartCutinModule::InitializeAsync(Cards cards) {
    std::vector<Task<>> loads;
    auto load = [&](const std::vector<Ptr<RawImage>>& images, LiveStartPicture kind) {
        // Pairs images and cards by index up to the shorter list: with four images and three
        // cards, three are loaded.
        for (size_t i = 0; i < std::min(images.size(), cards.size()); ++i)
            loads.push_back(
                BindAsync(LoadLiveStartPictureAsync(*cards[i]->Character(), kind), *images[i], DestroyToken()));
    };
    load(_charaImages, LiveStartPicture::Chara);
    load(_nameImages, LiveStartPicture::Name);
    co_await WhenAll(std::move(loads));
    // Sizes are known only after loading. A name without a texture keeps its size.
    for (const Ptr<RawImage>& name : _nameImages)
        if (name->Texture())
            name->rect().SetSize(name->Texture()->Size());
    // Hides unused images, so that the others share the space.
    for (size_t i = cards.size(); i < _charaImages.size(); ++i)
        _charaImages[i]->transform().Parent()->gameObject().SetActive(false);
    _sePlayback = SoundPlayer::SE().Play(OutgameSE::LiveStart);
}

} // namespace Zav
