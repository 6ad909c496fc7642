/*
 * Sends profile changes to the server and copies the outcome into the local `Player` data. The
 * edits wait for the server first and touch the local profile only after it has accepted, so a
 * refusal leaves that profile as it was. Where the server returns the stored value, that value is
 * kept instead of the requested one. The last two methods make no call and just merge cards and
 * settings they are given.
 */
#include "client/ui/profile/ProfileHelper.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/FailedCalls.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/data/tutorial/TutorialManager.h"
#include "engine/core/Finally.h"
#include "shared/services/IUserService.h"

namespace Zav {
namespace {

const UserProfile& Profile() { return *Player::Data()->Profile; }
UserProfile& EditProfile() { return *Player::Edit().Profile; }

IUserService Service() { return ApiClient::Create<IUserService>(); }

/// Awaits a call. If the server refuses it, shows the error, then rethrows it.
template <class T> Task<T> ShowRefusalAsync(Task<T> call) {
    co_return co_await OnError<RpcException>(std::move(call), [](const RpcException& refusal) {
        return Popup().ShowApiErrorPopupAsync(refusal.StatusCode());
    });
}

// Shared by the text edits; `field` selects the member to write. The server may store a different
// text from the one entered, so its answer is saved, and the player is told if the entry was too
// long.
Task<bool> EditTextAsync(std::string UserProfile::* field, Task<StringInputResponse> call) {
    const auto stored = co_await OrShowErrorAsync(std::move(call));
    if (!stored)
        co_return false;
    EditProfile().*field = stored->Text;
    if (stored->IsExceededLength)
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ExcessStringRegistrationText);
    co_return true;
}

std::vector<int> GetIds(const std::vector<HonorMaster::Row>& honors) {
    std::vector<int> ids;
    for (const auto& honor : honors)
        ids.push_back(honor->Id);
    return ids;
}

// Gives 0 if there is no card to display.
int GetDisplayClothId(bool useUserCloth) {
    const auto card = Player::GetProfileDisplayCard();
    return card ? FavoriteCardHelper::Candidate{card, useUserCloth}.ClothCardId() : 0;
}

} // namespace

Task<bool> ProfileHelper::EditNicknameAsync(std::string newName) {
    // An unchanged name needs no call, except during the tutorial, where it is sent all the same.
    if (newName == Profile().Nickname && !TutorialManager::IsTutorialInProgress())
        co_return true;
    co_return co_await EditTextAsync(&UserProfile::Nickname, Service().EditNicknameAsync(newName));
}

Task<bool> ProfileHelper::EditCommentAsync(std::string newComment) {
    if (newComment == Profile().Comment)
        co_return true;
    co_return co_await EditTextAsync(&UserProfile::Comment, Service().EditCommentAsync(newComment));
}

Task<bool> ProfileHelper::ChangeHonorAsync(std::vector<HonorMaster::Row> honors) {
    // A refusal leaves this method as an exception, so the profile is not written and the result
    // is never false.
    auto stored = co_await ShowRefusalAsync(Service().ChangeHonorAsync(GetIds(honors)));
    EditProfile().Honors = std::move(stored);
    co_return true;
}

Task<bool> ProfileHelper::ChangeMultiHonorAsync(std::vector<HonorMaster::Row> honors) {
    auto stored = co_await ShowRefusalAsync(Service().ChangeMultiHonorAsync(GetIds(honors)));
    EditProfile().MultiHonors = std::move(stored);
    co_return true;
}

Task<bool> ProfileHelper::ChangeCharacterDisplayAsync(CharacterDisplayScene scene, CharacterDisplayMode mode,
                                                      std::optional<UserDisplayLive2D> display, bool applyToOthers) {
    // The default is filled in before the call, so the server and the local profile get the same
    // value.
    if (!display)
        display = UserDisplayLive2D{GetDisplayClothId(true), UserDisplayLive2D::CafeBackgroundId};
    co_await ShowRefusalAsync(Service().SetCharacterDisplayConfigAsync(scene, mode, display, applyToOthers));
    // Local data depends on the scene: `Profile` keeps mode and display, `MultiLive` keeps only
    // the flag for other players, and any other scene changes nothing here.
    if (scene == CharacterDisplayScene::Profile) {
        EditProfile().CharacterDisplayMode = mode;
        EditProfile().ProfileLive2D = display;
    } else if (scene == CharacterDisplayScene::MultiLive) {
        Player::Edit().ApplyOwnCharacterDisplayModeToOthers = applyToOthers;
    }
    co_return true;
}

void ProfileHelper::UpdatePlayerFavoriteCard(const std::shared_ptr<Card>& card) {
    // Cards match by id. Both pointers must be set, so a null `card` changes nothing and an empty
    // slot stays empty.
    const auto isSame = [&](const std::shared_ptr<Card>& shown) { return card && shown && shown->Id == card->Id; };
    UserProfile& profile = EditProfile();
    for (auto* slot : {&profile.ProfileCard, &profile.UiCard})
        if (isSame(*slot))
            *slot = card;
    // Replaces the first match only. A card that is not among the favorites is not added.
    if (const auto slot = std::ranges::find_if(profile.FavoriteCards, isSame); slot != profile.FavoriteCards.end())
        *slot = card;
}

void ProfileHelper::UpdatePlayerFavoriteCardsSettings(const UpdateFavoriteCardResponse& response) {
    UserProfile& profile = EditProfile();
    profile.FavoriteCardConfig = response.Config;
    profile.ProfileCard = response.ProfileCard;
    // A missing display is created with the café background, while an existing one keeps its
    // background. The cloth is set in both cases.
    if (!profile.ProfileLive2D)
        profile.ProfileLive2D = UserDisplayLive2D{.BackgroundId = UserDisplayLive2D::CafeBackgroundId};
    profile.ProfileLive2D->ClothId = GetDisplayClothId(response.Config.EnableUserCloth);
    profile.FavoriteCards = response.FavoriteCards;
    profile.UiCard = response.UiCard;
    // Runs last, once all cards from the response are in place.
    FavoriteCardHelper::LinkProfileCards(Player::Edit());
}

} // namespace Zav
