/*
 * Draws the trends of members and songs: icon or jacket, rank and moving names. Each view can be
 * filled again, with the name texts bound to a token of its own canceller. Pictures load in the
 * background while the texts are set at once. Labels that are checked for null are optional, so
 * one class serves layouts with and without them.
 */
#include "client/ui/events/rave/RaveTrendButtons.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::RaveTrendButton)
COMPONENT(Zav::RaveTrendMember)
COMPONENT(Zav::RaveTrendMemberButton)
COMPONENT(Zav::RaveMapClubTrendRank)
COMPONENT(Zav::RaveTrendMusic)
COMPONENT(Zav::RaveTrendMusicButton)

namespace Zav {

// ---- members

std::string RaveTrendMember::GetCategoryName(const EventRaveMemberTrendMaster& master) {
    // An unknown category gives an empty name instead of an error.
    const auto group = EventRaveMemberTrendGroupMaster::GetOrDefault(master.Category);
    return group ? group->Name : "";
}

Task<> RaveTrendMember::SetIconAsync(EventRaveMemberTrendMaster::Row master, bool enable) {
    constexpr float FaintAlpha = 0.25f;
    const CancellationToken token = _loadCanceller.Token();
    // The background stands in for the icon while it loads.
    _background->SetEnabled(true);
    _trendIcon->gameObject().SetActive(false);
    _canvasGroup->SetAlpha(enable ? 1 : FaintAlpha);
    if (_trendCategoryText)
        PlayMarquee(*_trendCategoryText, GetCategoryName(*master), token);
    if (_trendName)
        PlayMarquee(*_trendName, master->Description, token);
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetTrendIconPath()), *_trendIcon, token);
    // After a cancellation the icon stays hidden and the background visible, so an outdated load
    // does not change the state that a later call has set.
    if (token.IsCanceled())
        co_return;
    _background->SetEnabled(false);
    _trendIcon->gameObject().SetActive(true);
}

// ---- songs

void RaveMapClubTrendRank::SetRank(int setId) {
    // Ranks count from 1 and images from 0: rank 2 shows image 1. Rank 0, or one beyond the
    // images, hides them all.
    for (size_t i = 0; i < _trendRankImages.size(); ++i)
        _trendRankImages[i]->gameObject().SetActive(setId == int(i) + 1);
}

void RaveMapClubTrendRank::SetFadeOut(bool isFadeOut) {
    constexpr Color Grey{0.5f, 0.5f, 0.5f, 1}, White{1, 1, 1, 1};
    // Colours the hidden images too, so the fade also holds for a rank that is set later.
    for (const auto& image : _trendRankImages)
        image->SetColor(isFadeOut ? Grey : White);
}

std::string RaveTrendMusicData::GetNameOrLock() const {
    return TrendName.empty() ? ToText(DefinedGameTextType::LockTrend) : TrendName;
}

// `data.Music` must not be null, as it is used unchecked; the hint cells filter out missing songs
// beforehand. `size` is the edge of a square.
void RaveTrendMusic::ShowTrend(const RaveTrendMusicData& data, int size) {
    // Tied to the life of the component, not to `_loopTextCanceller`, so cancelling the names does
    // not stop the jacket.
    BindAsync(TextureCache::Instance().GetOrLoadAsync(data.Music->GetTexturePath(DateTimeHelper::Now())), *_jacketImage,
              DestroyToken())
        .Forget();
    _jacketRank->SetRank(data.Rank);
    _rectTransform->SetSizeDelta({float(size), float(size)});
    const CancellationToken token = _loopTextCanceller.Token();
    if (_trendName)
        PlayMarquee(*_trendName, data.GetNameOrLock(), token);
    if (_musicName)
        PlayMarquee(*_musicName, data.Music->Name, token);
}

} // namespace Zav
