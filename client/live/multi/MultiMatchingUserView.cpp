/*
 * Shows one seat of a room: the player's card, name and honors, and a slideshow of frames for a
 * top supporter. `Initialize` gives the seat its colour and empty look, `SetData` fills it and may
 * be repeated for the same user, and `Clear` empties it again. Icons and frames load without being
 * awaited, under separate tokens, so the slideshow can be stopped on its own.
 */
#include "client/live/multi/MultiMatchingUserView.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/data/player/Rooms.h"
#include "client/live/stage/views/MultiLiveConsts.h"
#include "client/ui/friends/Blocks.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::MultiMatchingUserView)

namespace Zav {
namespace {

std::string GetFramePath(VadozaderTopFrameType type, int characterId) {
    switch (type) {
    case VadozaderTopFrameType::MultiDifficultySelecting:
        return VadozaderResourcePath::GetMultiDifficultySelectingFrameFilePath(characterId);
    case VadozaderTopFrameType::MultiMedleyDifficultySelecting:
        return VadozaderResourcePath::GetMultiMedleyDifficultySelectingFrameFilePath(characterId);
    default:
        return VadozaderResourcePath::GetMultiMatchingFrameFilePath(characterId);
    }
}

// For parts that not every layout of this view has.
void SetActive(const Ptr<GameObject>& object, bool isActive) {
    if (object)
        object->SetActive(isActive);
}

// The texture is set first because the native size is taken from it. An alpha of 0 prepares a
// frame for fading in.
void Show(RawImage& frame, std::shared_ptr<Texture> texture, float alpha) {
    frame.SetTexture(std::move(texture));
    frame.SetNativeSize();
    frame.SetColor({1, 1, 1, alpha});
    frame.gameObject().SetActive(true);
}

} // namespace

// `index` is the seat and must have an entry among the player colours, since `at` rejects others.
void MultiMatchingUserView::Initialize(int index) {
    const Color color = MultiLiveConsts::PlayerTextColor.at(size_t(index));
    for (const Ptr<Graphic>& image : _coloredImages)
        image->SetColor(color);
    for (const Ptr<Label>& text : _matchingTexts)
        text->SetColor(color);
    HideFrames();
    _name->gameObject().SetActive(false);
    SetActive(_isPlayingArea, false);
    // The area has just been hidden, so the search must include inactive objects.
    if (_isPlayingArea)
        _isPlayingArea->GetComponentInChildren<Label>(true)->SetText(ToText(DefinedGameTextType::WaitForJoinRoom));
}

void MultiMatchingUserView::SetData(RoomUser& userInfo, CharacterDisplayMode ownCharacterDisplayMode,
                                    std::vector<int> vadozaderTopSupportCharacterIds, VadozaderTopFrameType frameType) {
    // The placeholder is written into the caller's own user, which is why the parameter is not
    // const.
    if (Blocks::IsBlocked(userInfo.Id, BlockStatus::Communication)) // later screens show it too
        userInfo.Name = GetStringValue(CommonValueType::CommunicationBlockUserNamePlaceHolder);
    ShowCard(userInfo, ownCharacterDisplayMode);
    _name->SetText(userInfo.Name);
    _name->gameObject().SetActive(true);
    SetActive(_matchingTextArea, false);
    SetActive(_isPlayingArea, userInfo.IsPlaying);
    ShowHonors(userInfo.Honors);
    // An update for the same user, such as a change of `IsPlaying`, lets the slideshow run on
    // instead of starting it again. The exchange stands first, so the id is recorded even in a
    // view without frames.
    if (std::exchange(_currentUserId, userInfo.Id) != userInfo.Id && _vadozaderTopFrame && _vadozaderTopFadeInFrame)
        ShowVadozaderTopFrameAsync(std::move(vadozaderTopSupportCharacterIds), frameType).Forget();
}

void MultiMatchingUserView::ShowCard(const RoomUser& user, CharacterDisplayMode ownCharacterDisplayMode) {
    const auto settings = CardIcon::Settings::NoDetail;
    const CancellationToken token = _userInfoCts.Token();
    const bool appliesOwn = Player::Data()->ApplyOwnCharacterDisplayModeToOthers;
    // With this setting the local player's choice decides how everyone is shown; otherwise each
    // user's own mode does.
    const auto mode = appliesOwn ? ownCharacterDisplayMode : user.CharacterDisplayMode;
    if (_icon && mode == CharacterDisplayMode::Live2D && user.Card) {
        auto display = user.DisplayLive2D.value_or(UserDisplayLive2D()); // may name only one of the two
        // 0 means not chosen. With a cloth of 0 and a background of 7, the background is kept and
        // only the clothes come from the card. The clothes set per character are known for the
        // local player alone, so for others an empty map is passed.
        if (display.ClothId == 0)
            display.ClothId = user.Card->Master()->GetClothCardId(IsMe(user) ? Player::Data()->CharacterClothes
                                                                             : OrderedMap<int, int>());
        if (display.BackgroundId == 0)
            display.BackgroundId = UserDisplayLive2D::CafeBackgroundId;
        _icon->SetLive2DAsync(user.Card, display.ClothId, display.BackgroundId, settings, token).Forget();
    } else if (_icon)
        _icon->SetDataAsync(user.Card, settings, token).Forget();
    else if (_framelessIcon)
        _framelessIcon->SetDataAsync(user.Card, settings, token).Forget();
}

void MultiMatchingUserView::ShowHonors(const std::vector<int>& honors) {
    for (size_t i = 0; i < _honorIcons.size(); ++i) {
        // Icons beyond the end of the list count as 0 and are hidden. With honors {5} and two
        // icons, the first shows 5 and the second disappears.
        const int id = i < honors.size() ? honors[i] : 0;
        _honorIcons[i]->gameObject().SetActive(id != 0);
        if (id)
            _honorIcons[i]->Setup(id);
    }
}

void MultiMatchingUserView::Clear() {
    // Forgetting the user lets the frames start again if the same player returns to this seat.
    _currentUserId = NoUser;
    // Stopped before the frames are hidden below, so that the slideshow does not bring them back.
    _vadozaderFrameCts.Cancel();
    if (_icon)
        _icon->SetDataAsync(nullptr, CardIcon::Settings::NoDetail, _userInfoCts.Token()).Forget();
    else if (_framelessIcon)
        _framelessIcon->SetDataAsync(nullptr, CardIcon::Settings::NoDetail, _userInfoCts.Token()).Forget();
    _name->SetText("");
    _name->gameObject().SetActive(false);
    SetActive(_matchingTextArea, true);
    SetActive(_isPlayingArea, false);
    ShowHonors({});
    HideFrames();
}

void MultiMatchingUserView::SetMatchingText(const std::string& text) {
    for (const Ptr<Label>& label : _matchingTexts)
        label->SetText(text);
}

// ---- the frames of a top supporter

void MultiMatchingUserView::HideFrames() {
    for (const auto& frame : {_vadozaderTopFrame, _vadozaderTopFadeInFrame})
        if (frame)
            frame->gameObject().SetActive(false);
}

Task<> MultiMatchingUserView::ShowVadozaderTopFrameAsync(std::vector<int> vadozaderTopSupportCharacterIds,
                                                         VadozaderTopFrameType frameType) {
    constexpr float SecondsPerFrame = 1.5f;
    const CancellationToken token = _vadozaderFrameCts.Token();
    // Refers to the coroutine's own copy of the list, which lives as long as the loop. The
    // parameter must therefore stay a value.
    const auto& ids = vadozaderTopSupportCharacterIds;
    const auto load = [&](size_t i) {
        return TextureCache::Instance().GetOrLoadAsync(GetFramePath(frameType, ids[i]));
    };
    // Done before the check for an empty list, so the frames of the previous user vanish even if
    // the new one has none.
    HideFrames();
    if (ids.empty())
        co_return;
    auto first = co_await load(0);
    // The load takes no token, so a seat that was cleared in the meantime is noticed only here.
    token.ThrowIfCanceled();
    Show(*_vadozaderTopFrame, std::move(first), 1);
    // Three ids are shown as 0, 1, 2, 0 and so on. A single one stays without a loop; otherwise
    // only the token or a failed load ends it.
    for (size_t i = 1; ids.size() > 1; i = (i + 1) % ids.size()) {
        // Requested before the delay, so that the texture can load while the current frame is on
        // display.
        auto loading = load(i);
        co_await Delay(SecondsPerFrame, token);
        auto next = co_await loading;
        token.ThrowIfCanceled();
        co_await ReplaceFrameAsync(std::move(next), token);
    }
}

// Fades the next frame in over the current one, which begins to fade out 0.1 seconds later, so the
// change takes about 0.6 seconds.
Task<> MultiMatchingUserView::ReplaceFrameAsync(std::shared_ptr<Texture> next, CancellationToken token) {
    constexpr float FadeSeconds = 0.5f, DelaySeconds = 0.1f;
    Show(*_vadozaderTopFadeInFrame, next, 0);
    Task<> in = FadeTo(*_vadozaderTopFadeInFrame, 1, FadeSeconds).SetEase(Ease::InOutSine).Wait(token);
    co_await Delay(DelaySeconds, token);
    co_await FadeTo(*_vadozaderTopFrame, 0, FadeSeconds).SetEase(Ease::InOutSine).Wait(token);
    co_await in;
    // The main frame takes over the new texture at full alpha before the upper one is hidden, so
    // no gap shows, and the upper one is free for the next change.
    Show(*_vadozaderTopFrame, std::move(next), 1);
    _vadozaderTopFadeInFrame->gameObject().SetActive(false);
}

} // namespace Zav
