#include "client/live/stage/cutin/LiveCutinManagerBase.h"

#include "client/data/player/Player.h"
#include "engine/core/Background.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/effects/Reverb.h"
#include "framework/Config.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/sound/CriUtility.h"
#include "shared/masters/ConditionMaster.h"

COMPONENT(Zav::LiveCutinManagerBase)

namespace Zav {

// ---- loading

Task<std::shared_ptr<const CueSheet>> LiveCutinManagerBase::LoadAcbAsync(std::string name) {
    const std::string sheetName = "voice/ondemand/live/live_" + name;
    _loadedCueSheets.push_back(sheetName);
    co_await Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(
        Zarodor::Config::Instance().SoundFilePath + "/" + sheetName + ".acb");
    const auto sheet = Zarodor::Sound::CriUtility::GetOrAddAcb(sheetName, 0);
    if (sheet)
        co_await Background::Run(sheetName, [sheet] { sheet->DecodeClips(); });
    co_return sheet;
}

Task<> LiveCutinManagerBase::LoadGeneralAsync(std::vector<int> characterIds,
                                              std::optional<std::vector<int>> playMainCardIds) {
    constexpr float ReverbShare = 0.2f;
    Mixer::Main().Bus(EffectBusName).Get<Reverb>();
    _acbPlayer.SetSend(EffectBusName, ReverbShare);
    _acbPlayer.SetSend(Mixer::Output, 1 - ReverbShare);
    _acbPlayer.SetCue(nullptr, NoCard); // makes room for its sounds

    _generalAcbDic = co_await LoadVoicesAsync(std::move(characterIds), [=](const LiveCutinMaster& master) {
        return !playMainCardIds || IsAvailable(master, *Player::Data(), 0, *playMainCardIds);
    });
}

Task<LiveCutinManagerBase::GeneralVoices>
LiveCutinManagerBase::LoadVoicesAsync(std::vector<int> characterIds,
                                      std::function<bool(const LiveCutinMaster&)> allowMaster) {
    std::vector<Task<std::shared_ptr<const CueSheet>>> loads;
    for (int id : characterIds)
        loads.push_back(LoadAcbAsync(Format("general_{0:000}", id)));
    const auto sheets = co_await WhenAll(std::move(loads));
    std::vector<std::pair<LiveVoiceType, std::string>> motions;
    for (const auto& row : LiveCutinMaster::GetList())
        if (row->VoiceType < LiveVoiceType::CutInGeneral && allowMaster(*row))
            motions.emplace_back(row->VoiceType, row->Motion1);
    GeneralVoices voices;
    for (size_t i = 0; i < sheets.size(); ++i)
        if (sheets[i]) {
            auto [usual, ofCard] = BuildGeneralCutInPairBuckets(characterIds[i], sheets[i]->Cues(), allowMaster);
            voices[characterIds[i]] = {sheets[i], std::move(usual), std::move(ofCard), motions};
        }
    co_return voices;
}

bool LiveCutinManagerBase::MasterHasCardIdCondition(const LiveCutinMaster& master) {
    return std::ranges::any_of(master.Conditions(),
                               [](const auto& condition) { return condition->Category == ConditionCategory::CardId; });
}

/// Cue names with "_1_" are for the first speaker, and so on. Cues and table rows for the same character and speaking
/// position are matched by order.
std::pair<LiveCutinManagerBase::Buckets, LiveCutinManagerBase::Buckets>
LiveCutinManagerBase::BuildGeneralCutInPairBuckets(int characterId, std::span<const Cue> cues,
                                                   const std::function<bool(const LiveCutinMaster&)>& allowMaster) {
    Buckets usual, ofCard;
    for (size_t order = 0; order < LiveCutinConsts::GeneralCutInSpeakerOrderCount; ++order) {
        const std::string word = Format("_{0}_", order + 1);
        auto cue = cues.begin();
        for (const auto& row : LiveCutinMaster::GetList()) {
            if (!row->IsGeneralCutIn() || row->CharacterIds()[order] != characterId)
                continue;
            cue = std::find_if(cue, cues.end(), [&](const Cue& other) { return other.name.find(word) != word.npos; });
            if (cue == cues.end())
                break;
            if (allowMaster(*row))
                (MasterHasCardIdCondition(*row) ? ofCard : usual)[order].push_back({cue->id, row, int(order)});
            ++cue;
        }
    }
    return {std::move(usual), std::move(ofCard)};
}

void LiveCutinManagerBase::OnDestroy() {
    OnDestroyCore();
    _acbPlayer.StopAtOnce();
    for (const std::string& name : _loadedCueSheets)
        CueSheets::Remove(name);
}

// ---- speaking

LiveCutinManagerBase::Line LiveCutinManagerBase::PickRandomGeneralCutInPairCue(const GeneralData& data, size_t order) {
    const auto &usual = data.RandomCueIdsDefaultBuckets[order], &ofCard = data.RandomCueIdsCardIdBuckets[order];
    const bool isUsual =
        ofCard.empty() ||
        (!usual.empty() && Random::Shared().WeightedIndex(LiveCutinConsts::GeneralCutInRandomWeights) == 0);
    return Zarodor::Extensions::RandomOrDefault(isUsual ? usual : ofCard);
}

Playback LiveCutinManagerBase::Speak(std::shared_ptr<const CueSheet> acb, int cueId, float volume) {
    _acbPlayer.SetCue(std::move(acb), cueId);
    _acbPlayer.SetVolume(volume);
    return _acbPlayer.Start();
}

LiveCutinManagerBase::Speech LiveCutinManagerBase::PlayGeneralVoice(LiveVoiceType cueId, int characterId,
                                                                    float volume) {
    const auto speaker = characterId != 0
                             ? _generalAcbDic.find(characterId)
                             : std::next(_generalAcbDic.begin(), Random::Shared().Int(0, int(_generalAcbDic.size())));
    if (speaker == _generalAcbDic.end())
        return {};
    const GeneralData& data = speaker->second;
    const auto motion = std::ranges::find(data.GeneralMotions, cueId, &std::pair<LiveVoiceType, std::string>::first);
    return {Speak(data.Acb, int(cueId), volume), motion == data.GeneralMotions.end() ? "" : motion->second};
}

LiveCutinManagerBase::Speech LiveCutinManagerBase::PlayFullComboVoice(ClearRank rank) {
    if (!IsFullCombo(rank))
        return {};
    return PlayGeneralVoice(IsPerfectFullCombo(rank) ? LiveVoiceType::PerfectFullCombo : LiveVoiceType::FullCombo, 0,
                            1);
}

} // namespace Zav
