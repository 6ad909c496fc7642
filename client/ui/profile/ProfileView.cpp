/*
 * Fills a profile plate from a user's profile and opens that user's profile screen on a click.
 * `SetData` writes texts and honors at once, while the card icon and the rating arrive later under
 * a cancellation token. The stored user id connects the parts: the click and the rating request
 * both read it, so it is set before anything else.
 */
#include "client/ui/profile/ProfileView.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/profile/UserProfilePresenter.h"
#include "client/ui/controls/Marquee.h"
#include "shared/services/ILiveService.h"

COMPONENT(Zav::ProfileView)

namespace Zav {
namespace {

/// Disables markup, because some of these texts are written by players.
void Write(const Ptr<Label>& label, std::string text) {
    if (!label)
        return;
    label->SetHasTags(false);
    label->SetText(std::move(text));
}

// Honors are matched to icons by position. With three icons and the ids 5 and 8, the third gets id
// 0 and is hidden unless empty slots are shown. Ids beyond the icons are ignored.
void FillHonors(const std::vector<Ptr<HonorIcon>>& icons, const std::vector<int>& honorIds, bool showsEmptySlots) {
    for (size_t i = 0; i < icons.size(); ++i) {
        const int id = i < honorIds.size() ? honorIds[i] : 0;
        icons[i]->gameObject().SetActive(id != 0 || showsEmptySlots);
        icons[i]->Setup(id);
    }
}

} // namespace

void ProfileView::Awake() {
    // The id is read at the click, so a reused plate opens its current player.
    if (_infoButton)
        AddSE(_infoButton->OnClick()).Subscribe([this] { OpenScreenAsync<UserProfilePresenter>(_userId).Forget(); });
}

void ProfileView::SetData(const UserProfile& profile, const CardIcon::Settings& iconSettings) {
    _userId = profile.Id;
    const CancellationToken token = _canceller.Token();
    const bool isOwn = profile.Id == Player::Data()->Profile->Id;
    // The player's own plate takes its card from `Player`, not from the given profile.
    if (_mainCardIcon)
        _mainCardIcon->SetDataAsync(isOwn ? Player::GetProfileDisplayCard() : profile.ProfileCard, iconSettings, token)
            .Forget();
    ShowHonors(profile, isOwn);
    Write(_nameText, profile.Nickname);
    Write(_levelText, std::to_string(profile.Level.Value));
    Write(_commentText, profile.Comment);
    Write(_playerIdText, profile.PlayerId.empty() ? ToText(DefinedGameTextType::MakePrivate) : profile.PlayerId);
    Write(_rankText, ToText(DefinedGameTextType::Rank));
    if (_commentTextLoop) {
        PlayMarquee(*_commentTextLoop, profile.Comment, token);
    }
    if (_ratingText)
        ShowRatingAsync(profile.HighScoreRating.has_value(), token).Forget();
}

void ProfileView::ShowHonors(const UserProfile& profile, bool isOwn) {
    // Outside the profile screen the setting is ignored and the multi honors are filled too.
    const bool showsMulti = !IsProfileScene() || profile.ShowMultiHonorInProfileSetting;
    const bool showsEmptySlots = IsProfileScene() && isOwn;
    if (IsProfileScene()) {
        _onlyProfileHonorGroup->SetActive(!showsMulti);
        _withMultiHonorGroup->SetActive(showsMulti);
    }
    FillHonors(showsMulti ? _honorIcons : _onlyProfileHonorIcons, profile.Honors, showsEmptySlots);
    if (showsMulti)
        FillHonors(_multiHonorIcons, profile.MultiHonors, showsEmptySlots);
}

Task<> ProfileView::ShowRatingAsync(bool isPublic, CancellationToken token) {
    // Clears the previous player's rating, which would otherwise stay visible during the request.
    _ratingText->SetText("");
    _ratingText->gameObject().SetActive(isPublic);
    if (_ratingPrivateSettingObj)
        _ratingPrivateSettingObj->SetActive(!isPublic);
    // A private rating is not even requested.
    if (!isPublic)
        co_return;
    const int rating = co_await ApiClient::Create<ILiveService>().GetTotalRatingAsync(_userId);
    // The plate may have moved on to another player during the request, so a late answer is
    // dropped.
    if (!token.IsCanceled())
        SetInt(*_ratingText, rating);
}

} // namespace Zav
