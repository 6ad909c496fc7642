/*
 * Draws a flier's picture, runs the sharing of a flier and picks a background. A share starts with
 * TryBegin, whose result the caller holds while SendAsync writes the picture to a file and opens
 * the share dialog, and while the server answers. The pictures come from TextureCache.
 */
#include "client/ui/fliers/FlierParts.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/sharing/SocialConnectorHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/RecordTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "engine/app/ScopedState.h"
#include "shared/masters/Term.h"

COMPONENT(Zav::FlierPicture)

namespace Zav {
namespace {

// Weak, so that a share ends by itself when its holder lets go of it, also after an exception;
// nothing has to report the end.
PerApplication<std::weak_ptr<FlierShare>> runningShare;

} // namespace

void FlierPicture::Awake() {
    for (const auto& image : {_landscapeImage, _portraitImage})
        AddSE(image->GetComponent<Button>()->OnClick()).Subscribe([this] { _onClick.Publish(); });
}

Task<> FlierPicture::ShowAsync(const FlierMaster& flier) {
    _landscapeImage->gameObject().SetActive(!flier.NeedRotate);
    _portraitImage->gameObject().SetActive(flier.NeedRotate);
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(flier.FlierImagePath()),
                     flier.NeedRotate ? *_portraitImage : *_landscapeImage);
}

std::shared_ptr<FlierShare> FlierShare::TryBegin() {
    if (!runningShare->expired())
        return nullptr;
    auto share = std::make_shared<FlierShare>();
    *runningShare = share;
    return share;
}

Task<> FlierShare::SendAsync(FlierMaster::Row flier) {
    const auto texture = co_await TextureCache::Instance().GetOrLoadAsync(flier->FlierImagePath());
    // Throws before anything is written or shared, so that a caller does not go on to report a
    // share or cast a vote.
    if (!texture)
        throw Error("there is no picture " + flier->FlierImagePath());
    // The dialog is given the path, so the file must be written first.
    co_await SaveFile(*texture, FlierShareFilePath());
    co_await SocialConnectorHelper::ShareWithScreenshotAsync(flier->FormattedShareText(*Player::Data()->Profile), "",
                                                             FlierShareFilePath());
}

Task<> FlierShare::ShowShareRewardPopUpAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(DefinedGameTextType::FlierShareRewardTitle);
    co_await popup->AddTextAsync(DefinedGameTextType::FlierShareReward);
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
}

Task<> BindFlierBackgroundAsync(FlierBackgroundCategoryType category, RawImage& image) {
    FlierBackgroundMaster::Row newest;
    // Goes through the rows that are valid now and keeps the one that started last; on equal start
    // dates the first in the list stays.
    for (const auto& row : FlierBackgroundMaster::GetList())
        if (row->Category == category && IsValidTerm(*row, DateTimeHelper::Now()) &&
            (!newest || row->StartDate > newest->StartDate))
            newest = row;
    std::string path;
    if (category == FlierBackgroundCategoryType::VotingStation)
        path = newest ? newest->FlierVoteBackgroundImagePath()
                      : FlierBackgroundMaster::DefaultFlierVoteBackgroundImagePath;
    else
        path = newest ? newest->BackgroundImagePath() : FlierBackgroundMaster::DefaultBackgroundImagePath;
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(path), image);
}

} // namespace Zav
