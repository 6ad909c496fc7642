/*
 * Fills the popups for unlocked support members and episodes, and leads to the matching screen.
 * Each `ShowAsync` sets its content first and then waits in `OfferAsync`, which adds a close
 * button and one that opens the screen. Opening ends in an exception, so a caller that shows
 * notices in a row does not continue on a screen that is being left.
 */
#include "client/scenes/home/UnlockPopups.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/cards/decks/DeckEditPresenter.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "client/scenes/story/select/UnitStorySelectPresenter.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::SupportMemberUnlockPopup)
COMPONENT(Zav::EpisodeUnlockPopup)
COMPONENT(Zav::EpisodeUnlockListNode)
COMPONENT(Zav::EpisodeUnlockListPopup)

namespace Zav {
namespace {

Task<> BindPreviewAsync(const EpisodeMaster& episode, RawImage& image) {
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(episode.GetPreviewImagePath()), image);
}

void OpenChapters(const UnitEpisodeMaster& episode) {
    ChapterSelectPresenter::LoadUnitAsync(episode.Season, episode.UnitId).Forget();
}

// The list must not be empty, as its first episode sets the target. If all share its season and
// unit, the chapters of that unit open; a single episode of another unit leads to the story
// selection of the first one's season.
void OpenStories(const std::vector<EpisodeMaster::Row>& episodes) {
    const auto first = UnitEpisodeMaster::Get(episodes.front()->Id);
    const bool isOneStory = std::ranges::all_of(episodes, [&](auto& episode) {
        const auto row = UnitEpisodeMaster::Get(episode->Id);
        return row->Season == first->Season && row->UnitId == first->UnitId;
    });
    if (isOneStory)
        OpenChapters(*first);
    else
        UnitStorySelectPresenter::LoadAsync(first->Season).Forget();
}

} // namespace

Task<> UnlockPopupBase::OfferAsync(GameText title, GameText buttonText, std::function<void()> onTap) {
    SetTitle(std::move(title));
    co_await AddCloseButtonAsync();
    const auto go = co_await AddCloseButtonAsync(std::move(buttonText), true);
    // Only the button that opens the screen is passed on, so closing the popup returns normally
    // below.
    std::vector<Ptr<Button>> buttons{go->Button()};
    if (!co_await AskAsync(std::move(buttons)))
        co_return;
    onTap();
    throw OperationCanceled();
}

Task<> SupportMemberUnlockPopup::ShowAsync(int beforeNum, int afterNum) {
    _beforeNum->SetText(std::to_string(beforeNum));
    _afterNum->SetText(std::to_string(afterNum));
    return OfferAsync(DefinedGameTextType::SupportMemberUnlock, DefinedGameTextType::UnitEdit,
                      &DeckEditPresenter::Load);
}

Task<> EpisodeUnlockPopup::ShowAsync(EpisodeMaster::Row master) {
    const auto row = UnitEpisodeMaster::Get(master->Id);
    // Not awaited, so the popup does not wait for its picture.
    BindPreviewAsync(*master, *_thumbnail).Forget();
    _unitInfo->Show(row->UnitId);
    // The label's own text serves as the template and is overwritten, so a second call on this
    // instance would find no placeholders.
    _description->SetText(Format(_description->Text(), row->Unit()->Name, master->Title));
    return SetupAsync([row] { OpenChapters(*row); });
}

// Logo and title are set before this returns; the task covers only the picture. The episode is not
// needed after the return.
Task<> EpisodeUnlockListNode::CreateInstanceAsync(const EpisodeMaster& master) const {
    EpisodeUnlockListNode& node = Clone(*this);
    // The copy is switched on explicitly, so the template row itself may be inactive.
    node.gameObject().SetActive(true);
    node._unitLogo->Show(UnitEpisodeMaster::Get(master.Id)->UnitId);
    node._title->SetText(master.Title);
    return BindPreviewAsync(master, *node._thumbnail);
}

Task<> EpisodeUnlockListPopup::ShowAsync(std::vector<EpisodeMaster::Row> masters) {
    for (const auto& master : masters)
        _nodeBase->CreateInstanceAsync(*master).Forget();
    // The callback keeps its own copy of the list, because it runs only when the player taps.
    return SetupAsync([masters] { OpenStories(masters); });
}

} // namespace Zav
