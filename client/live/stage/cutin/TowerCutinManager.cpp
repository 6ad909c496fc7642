/*
 * Shows one full-screen cut-in after another from a prepared deck. Initialization loads a picture
 * per card and the voices of the characters, then stores per card which cue to speak and how long
 * to stay visible. Each play takes the next stored entry, whatever card id it is given, and sets
 * the time at which Update hides it. The list must be built before a play has an effect.
 */
#include "client/live/stage/cutin/TowerCutinManager.h"

#include "client/app/textures/CardTextures.h"
#include "client/live/stage/StageSprite.h"
#include "engine/core/Time.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"

COMPONENT(Zav::TowerCutinManager)

namespace Zav {
// Finds runs of equal neighbours as [begin, end). Characters 5, 5, 7 form the runs [0, 2) and [2,
// 3) and give 0, 1 % Count and Count - 1. An empty input gives an empty result.
std::vector<size_t> TowerCutinManager::GetSpeakerOrders(std::span<const int> characterIds) {
    constexpr size_t Count = LiveCutinConsts::GeneralCutInSpeakerOrderCount;
    std::vector<size_t> orders(characterIds.size(), Count - 1);
    for (size_t begin = 0, end = 0; begin < characterIds.size(); begin = end) {
        while (end < characterIds.size() && characterIds[end] == characterIds[begin])
            ++end;
        for (size_t i = begin; end - begin > 1 && i < end; ++i)
            orders[i] = (i - begin) % Count;
    }
    return orders;
}

Task<> TowerCutinManager::InitializeAsync(Cards cards, std::vector<int>, std::vector<int> playMainCardIds) {
    std::vector<Task<std::shared_ptr<Sprite>>> loads;
    std::vector<int> characterIds;
    for (const auto& card : cards) {
        loads.push_back(LoadStageSpriteAsync(LoadCardImageAsync(*card)));
        characterIds.push_back(card->Master()->Character()->CharacterId());
    }
    const auto pictures = co_await WhenAll(std::move(loads));
    std::vector<int> speakers = characterIds;
    // Sorting is needed because unique only drops adjacent duplicates. It works on a copy, since
    // characterIds must stay in deck order to match cards and pictures by index.
    std::ranges::sort(speakers);
    speakers.erase(std::ranges::unique(speakers).begin(), speakers.end());
    co_await LoadGeneralAsync(std::move(speakers), std::move(playMainCardIds));

    constexpr float PauseSeconds = 0.2f, SilentSeconds = 1.5f;
    _dataList.clear();
    const auto orders = GetSpeakerOrders(characterIds);
    for (size_t i = 0; i < cards.size(); ++i) {
        Data& data = _dataList.emplace_back(cards[i], pictures[i]);
        data.Length = SilentSeconds;
        if (const auto voice = _generalAcbDic.find(characterIds[i]); voice != _generalAcbDic.end()) {
            data.Acb = voice->second.Acb;
            data.CueId = PickRandomGeneralCutInPairCue(voice->second, orders[i]).CueId;
            // A cue of 2400 ms stays for 2.4 + 0.2 = 2.6 s. A missing or endless cue has no usable
            // length and keeps SilentSeconds.
            if (const Cue* cue = data.Acb->Find(data.CueId); cue && !cue->IsEndless())
                data.Length = float(cue->Length()) * 0.001f + PauseSeconds;
        }
    }
}

void TowerCutinManager::Play(int, bool) {
    if (_dataList.empty())
        return;
    const Data& data = _dataList[_index];
    // Wraps around: three cards give 0, 1, 2, 0.
    _index = (_index + 1) % _dataList.size();
    _renderer->SetSprite(data.Picture);
    _renderer->SetEnabled(data.Picture != nullptr);
    AdjustCardIllustFullScreenPosition(*data.Owner, _renderer->rect());
    if (IsPlayVoice && data.Acb)
        Speak(data.Acb, data.CueId);
    _animation->Play(_animation->GetState(_beginClip));
    _hideTime = Time::Now() + data.Length;
}

void TowerCutinManager::Update() {
    if (_hideTime > 0 && _hideTime < Time::Now())
        Hide();
}

void TowerCutinManager::Reset() {
    _index = 0;
    // Without this check, the end clip would play although no cut-in is visible.
    if (_hideTime > 0)
        Hide();
}

void TowerCutinManager::Hide() {
    // Zero keeps Update from starting the end clip again in the next frame.
    _hideTime = 0;
    _animation->Play(_animation->GetState(_endClip));
}

} // namespace Zav
