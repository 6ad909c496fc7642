/*
 * Fills the story panel beside the reviews, with one way of choosing image and summary for each
 * episode category. Each SetViewAsync sets the summary through InitializeView first and then loads
 * the image into _episodeImage, so the text does not wait for the picture.
 */
#include "client/scenes/story/reviews/ContentsReviewViews.h"

#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "shared/masters/CardDisplayMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"

COMPONENT(Zav::ContentsReviewMainViewBase)
COMPONENT(Zav::ContentsReviewUnitView)
COMPONENT(Zav::ContentsReviewEventView)
COMPONENT(Zav::ContentsReviewCardView)
COMPONENT(Zav::ContentsReviewCharacterView)

namespace Zav {

void ContentsReviewMainViewBase::InitializeView(const std::string& summaryText) {
    // Switches the label's parent, so the panel around the text disappears too.
    _summary->transform().Parent()->gameObject().SetActive(!summaryText.empty());
    _summary->SetText(summaryText);
}

Task<> ContentsReviewUnitView::SetViewAsync(EpisodeMaster::Row episodeMaster) {
    InitializeView();
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(episodeMaster->GetPreviewImagePath()), *_episodeImage);
}

Task<> ContentsReviewEventView::SetViewAsync(EpisodeMaster::Row episodeMaster) {
    InitializeView(episodeMaster->Summary);
    // Picks one of the event's cards at random, so the image can change between visits. Without a
    // card the episode's preview image is used.
    const auto card = CardDisplayMaster::GetRandom(EventEpisodeMaster::Get(episodeMaster->Id)->EventId).first;
    return BindAsync(card ? LoadCardImageAsync(*card)
                          : TextureCache::Instance().GetOrLoadAsync(episodeMaster->GetPreviewImagePath()),
                     *_episodeImage);
}

Task<> ContentsReviewCardView::SetViewAsync(EpisodeMaster::Row episodeMaster) {
    const auto card = CardMaster::Get(episodeMaster->Id);
    InitializeView(card->CardName + '\n' + card->Character()->FullName + '\n' + episodeMaster->Title);
    // Shows the normal illustration, whatever the player owns.
    return BindAsync(LoadCardImageAsync(*Card::CreateMinimumCard(card->Id, CardIllustType::Normal)), *_episodeImage);
}

Task<> ContentsReviewCharacterView::SetViewAsync(EpisodeMaster::Row episodeMaster) {
    InitializeView();
    const auto character = CharacterMaster::Get(CharacterEpisodeMaster::Get(episodeMaster->Id)->CharacterId);
    const auto load = [path = character->ProfileImagePath()] { return TextureCache::Instance().GetOrLoadAsync(path); };
    co_await BindAsync(load(), *_episodeImage);
    // Asks for the texture again to learn its size. The height stays and the width follows the
    // picture: at height 300, a 400 by 600 texture gives width 200. The test prevents a division
    // by zero.
    if (const auto texture = co_await load(); texture && texture->Size().y > 0) {
        RectTransform& rect = _episodeImage->gameObject().rect();
        const float height = rect.Size().y;
        rect.SetSize({height * texture->Size().x / texture->Size().y, height});
    }
}

} // namespace Zav
