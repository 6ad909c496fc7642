/*
 * Loads an event's background, title logo and a random card picture side by side, and returns one
 * task that ends when all of them have ended. The loads share the component's destroy token, and
 * the logo depends on the current time.
 */
#include "client/live/results/events/EventPosterView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "shared/masters/CardDisplayMaster.h"

COMPONENT(Zav::EventPosterView)

namespace Zav {

Task<> EventPosterView::SetDataAsync(EventMaster::Row event) {
    TextureCache& textures = TextureCache::Instance();
    const CancellationToken token = DestroyToken();
    std::vector<Task<>> pictures;
    pictures.push_back(BindAsync(textures.GetOrLoadAsync(event->GetBackgroundPath()), *_place, token, true));
    pictures.push_back(
        BindAsync(textures.GetOrLoadAsync(event->GetTitleLogoPath(DateTimeHelper::Now())), *_titleLogo, token, true));
    const auto card = CardDisplayMaster::GetRandom(event->Id).first;
    // With no card for the event the character is hidden, and the task waits for two pictures.
    _character->gameObject().SetActive(card != nullptr);
    if (card)
        pictures.push_back(BindAsync(LoadTransparentImageAsync(*card), *_character, token, true));
    return WhenAll(std::move(pictures));
}

} // namespace Zav
