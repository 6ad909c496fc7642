/*
 * Creates a character model on demand, fades it in or out, and lets it speak lines from the chat
 * table. Creation is asynchronous: each new request replaces `_creation` and cancels the one
 * before it, so a slow request cannot overwrite a newer one. A finished model is kept in
 * `_controller` together with the ids that `ChooseLine` matches against. `Talk` needs that model,
 * and records what it plays in the save data.
 */
#include "client/ui/characters/Live2DCharacter.h"

#include "client/data/Term.h"
#include "framework/Config.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"

COMPONENT(Zav::Live2DCharacter)

namespace Zav {

using Zarodor::Addons::Live2D::Live2DCharacterCrossFader;

std::string Live2DCharacter::ModelName(int characterId, int clothId) {
    // Character 7 with cloth 0 gives "live2d_chara_0070001"; cloth 1234 gives
    // "live2d_card_chara_000001234", without the character id.
    return clothId < 1 ? Format("live2d_chara_{0:D3}0001", characterId) : Format("live2d_card_chara_{0:D9}", clothId);
}

Task<Ptr<Live2DCharacterController>> Live2DCharacter::CreateAsync(RowOf<CharacterMaster> character, int clothId,
                                                                  CancellationToken cancellationToken) {
    // A model that is fading out is destroyed at once.
    if (_controller && _controller->CrossFader->LatestFade() == Live2DCharacterCrossFader::FadeDirection::Out)
        _controller->gameObject().Destroy();
    if (_controller)
        co_return _controller;

    const CancellationSource creation;
    // The new source is stored before the old one is cancelled. An older request still waiting
    // below then finds its own source cancelled and returns null.
    std::exchange(_creation, creation).Cancel();
    const auto cancel = [creation] { creation.Cancel(); };
    const auto byCaller = cancellationToken.OnCancel(cancel), byDestruction = DestroyToken().OnCancel(cancel);

    _chatSaveData = Live2DCharacterChatSaveData::Instance();
    co_await Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(
        Zarodor::Config::Instance().SoundFilePath + '/' + character->VoiceFilePath() + ".acb");
    if (creation.IsCanceled())
        co_return nullptr;
    // The voice file is downloaded before this call, which receives the path of the same voice.
    const auto controller = co_await _characterManager->CreateCharacterAsync(
        "chara", ModelName(character->Id, clothId), character->VoiceFilePath(), creation.Token());
    // The request may be cancelled after the model has been made. Nobody would own that model, so
    // it is destroyed here, and the null check below then ends the request.
    if (controller && creation.IsCanceled())
        controller->gameObject().Destroy();
    if (!controller)
        co_return nullptr;
    // Set only on success, so the ids always describe the model in `_controller`.
    _characterId = character->Id;
    _clothId = clothId;
    co_return _controller = controller;
}

Task<> Live2DCharacter::ShowAsync(RowOf<CharacterMaster> character, int clothId, float fadeTime,
                                  CancellationToken cancellationToken) {
    if (const auto controller = co_await CreateAsync(std::move(character), clothId, std::move(cancellationToken))) {
        controller->ShowAsync(fadeTime).Forget();
        controller->PlayAnimation("default@default", false);
    }
}

Task<> Live2DCharacter::ShowAsync(const CardMaster& card, float fadeTime, CancellationToken cancellationToken) {
    return ShowAsync(card.Character(), card.GetClothCardId(), fadeTime, std::move(cancellationToken));
}

Task<> Live2DCharacter::RemoveAsync(float fadeTime, CancellationToken cancellationToken) {
    // Without this, a model still being created would appear after the removal.
    _creation.Cancel();
    return _characterManager->RemoveAllCharactersAsync(fadeTime, std::move(cancellationToken));
}

Live2DCharacter::Speech Live2DCharacter::Talk(Live2DUIChatCategory category) {
    // `ChooseLine` reads the previous `_latestChat` before this assignment replaces it.
    _latestChat = _controller ? ChooseLine(category) : nullptr;
    if (!_latestChat)
        return {};
    _controller->PlayAnimation(_latestChat->Motion, false);
    const Playback playback = _controller->StartVoice(_latestChat->CueName(), true);
    _chatSaveData.SaveTalk(_latestChat->CharacterId, _latestChat->Id);
    return {_latestChat, playback};
}

RowOf<Live2DUIChatMaster> Live2DCharacter::ChooseLine(Live2DUIChatCategory category) const {
    std::vector<RowOf<Live2DUIChatMaster>> lines;
    for (const auto& line : Live2DUIChatMaster::GetList())
        if (line->CharacterId == _characterId && (line->ClothId == 0 || line->ClothId == _clothId) &&
            std::ranges::count(line->Categories, category) > 0 && IsValidTerm(*line))
            lines.push_back(line);
    // Avoids saying the same line twice in a row, unless it is the only candidate.
    if (lines.size() > 1 && _latestChat)
        std::erase_if(lines, [this](auto& line) { return line->Id == _latestChat->Id; });

    // The map sorts by end date, so its first entry holds the unheard lines that expire soonest,
    // and one of those is picked at random. Once all have been heard, any candidate may be picked.
    std::map<DateTime, std::vector<RowOf<Live2DUIChatMaster>>> unheardByEnd;
    for (const auto& line : lines)
        if (_chatSaveData.IsNewTalkToday(*line))
            unheardByEnd[line->EndDate].push_back(line);
    return Zarodor::Extensions::RandomOrDefault(unheardByEnd.empty() ? lines : unheardByEnd.begin()->second);
}

} // namespace Zav
