/*
 * Switches a card icon between its still image and an animated model. SetLive2DAsync updates
 * labels and background at once, then hides the model of another card, and finally either fades
 * the present model in or creates a new one. Requests can overlap, so `_loadedCard` and
 * `_latestRequest` are checked again after waiting.
 */
#include "client/ui/cards/Live2DCardIcon.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "framework/adv/settings/ADVTable.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/NavigationCardMasters.h"

COMPONENT(Zav::Live2DCardIcon)

namespace Zav {
namespace {

constexpr float FadeSeconds = 0.2f, ModelScale = 0.75f;

// Finds the first table entry whose key occurs anywhere in the first name; without a match the
// offset is 0.
float GetFaceOffset(const CharacterMaster& character) {
    for (const auto& [name, offset] : Zarodor::ADV::ADVTable::CharacterFacePosition())
        if (character.FirstName.find(name) != std::string::npos)
            return offset.y;
    return 0;
}

} // namespace

Task<> Live2DCardIcon::SetDataAsync(std::shared_ptr<Shared::Card> card, Settings settings,
                                    CancellationToken cancellationToken) {
    // Only the model's parent is hidden here. The model stays loaded, and `_loadedCard` stays set,
    // so a later switch back to the same card need not create it again.
    SetActiveFromParent(*_character, false);
    _icon->SetEnabled(true);
    return CardIcon::SetDataAsync(std::move(card), std::move(settings), std::move(cancellationToken));
}

Task<> Live2DCardIcon::SetLive2DAsync(std::shared_ptr<Shared::Card> card, int clothId, int backgroundId,
                                      Settings settings, CancellationToken cancellationToken) {
    if (!card)
        co_return;
    _icon->SetEnabled(false);
    SetActiveFromParent(*_character, true);
    Apply(card, std::move(settings));
    BindAsync(
        TextureCache::Instance().GetOrLoadAsync(Live2DCustomBackgroundMaster::GetCardBackgroundPath(backgroundId)),
        *_characterBackground)
        .Forget();

    // The number lets this call recognise, after the wait below, whether a newer one has begun.
    const int request = ++_latestRequest;
    // Cards are compared by pointer, so another object for the same card also replaces the model.
    if (card != _loadedCard)
        co_await HideAsync(cancellationToken);
    // The cancelled removal may already have begun to fade the model out, so it is shown again.
    // Only the latest request does this; otherwise an old one would interfere with its successor.
    if (cancellationToken.IsCanceled()) {
        if (request == _latestRequest && _character && _character->Controller())
            _character->Controller()->ShowAsync(FadeSeconds).Forget();
        co_return;
    }
    if (_loadedCard && _character->IsLoaded()) { // an earlier request may have started to hide it
        _character->Controller()->CrossFader->FadeInAsync(FadeSeconds).Forget();
        co_return;
    }
    co_await CreateModelAsync(card->Master()->Character(), clothId, cancellationToken);
    // The card is recorded only after loading has finished without cancellation, as Talk and later
    // requests take it as proof of a model.
    if (!cancellationToken.IsCanceled() && _character && _character->IsLoaded())
        _loadedCard = card;
}

Task<> Live2DCardIcon::CreateModelAsync(CharacterMaster::Row character, int clothId, CancellationToken token) {
    // The table must be loaded before GetFaceOffset reads it below.
    co_await Zarodor::ADV::ADVTable::LoadAllAsync();
    co_await _character->ShowAsync(character, clothId, FadeSeconds, token);
    const auto model = _character ? _character->Controller() : nullptr;
    if (!model || token.IsCanceled())
        co_return;
    // The offset is scaled like the model: an offset of 0.2 lowers it by 0.2 * 0.75 = 0.15.
    model->SetPositionY(_characterManager->CharacterDisplayPositionY() - GetFaceOffset(*character) * ModelScale);
    co_await model->ScaleToAsync(ModelScale, 0, Ease::Linear);
}

Task<> Live2DCardIcon::HideAsync(CancellationToken cancellationToken) {
    if (!_loadedCard)
        co_return;
    co_await _character->RemoveAsync(FadeSeconds, cancellationToken);
    // After a cancelled removal the card stays recorded, so that a later request for it can fade
    // the same model back in.
    if (!cancellationToken.IsCanceled())
        _loadedCard = nullptr;
}

void Live2DCardIcon::Talk(Live2DUIChatCategory category) {
    if (_loadedCard)
        _character->Talk(category);
}

} // namespace Zav
