/*
 * Fills the rows of trend buttons, places the balloon that explains a tapped one, and loads the
 * jackets of a shift's hint songs. Both row classes turn their input into master data and hand it
 * to ShowTrendView of the base class, which calls back SetTrendIcon and the two text methods for
 * each button it fills. The balloon remembers its present target, so that the same call can open,
 * move or close it.
 */
#include "client/ui/events/rave/RaveTrendViews.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/ExistingRows.h"

COMPONENT(Zav::RaveTrendMemberView)
COMPONENT(Zav::RaveTrendMusicView)
COMPONENT(Zav::RaveTrendTextHint)
COMPONENT(Zav::RaveMapClubTrend)

namespace Zav {

// ---- rows of trends

void RaveTrendMemberView::ShowTrend(const std::vector<int>& masterIds) {
    ShowTrendView(GetExistingRows<EventRaveMemberTrendMaster>(masterIds));
}

void RaveTrendMemberView::SetTrendIcon(RaveTrendMemberButton& view, const EventRaveMemberTrendMaster::Row& data) {
    view.SetIconAsync(data, true).Forget();
}
std::string RaveTrendMemberView::GetTapTrendText(const EventRaveMemberTrendMaster::Row& data) const {
    return RaveTrendMember::GetCategoryName(*data);
}
std::string RaveTrendMemberView::GetTapHintText(const EventRaveMemberTrendMaster::Row& data) const {
    return data->Description;
}

void RaveTrendMusicView::ShowTrend(const std::vector<EventRaveMusicTrend>& musicHintTrends) {
    std::vector<RaveTrendMusicData> trends;
    // Trends whose song has no master row are dropped here, because GetTapHintText reads the name
    // through Music without a test.
    for (const EventRaveMusicTrend& trend : musicHintTrends)
        if (auto music = MusicMaster::GetOrDefault(trend.HintMusicId))
            trends.push_back({trend.TrendGroupId, std::move(music), trend.TrendName, trend.TrendNum});
    ShowTrendView(trends);
}

void RaveTrendMusicView::SetTrendIcon(RaveTrendMusicButton& view, const RaveTrendMusicData& data) {
    // Group ids count from 1, so with three sizes the groups 0 and 1 take the first size and group
    // 5 the last. The test for an empty list also keeps clamp from getting an upper bound below
    // its lower one.
    if (!_iconSizes.empty())
        view.ShowTrend(data, _iconSizes[std::clamp<size_t>(size_t(std::max(data.Rank, 1)), 1, _iconSizes.size()) - 1]);
}

// ---- the balloon

void RaveTrendTextHint::Start() {
    // A target that is already set means that ShowText ran before Start; hiding would then close
    // the balloon that was just opened.
    if (!_nowTarget)
        HideText();
    AddSE(_button->OnClick()).Subscribe([this] { HideText(); });
}

void RaveTrendTextHint::ShowText(const Ptr<RectTransform>& baseParent, const Ptr<RectTransform>& target,
                                 const std::string& trendText, const std::string& contentText, float windowWidth) {
    if (_nowTarget && _nowTarget == target)
        return HideText();
    _windowTransform->SetSizeDelta({windowWidth, _windowTransform->SizeDelta().y});
    _nowTarget = target;
    transform().SetParent(target.Get(), Keep::Local);
    // At the origin of the target the balloon takes over its place. The next SetParent must keep
    // that place on screen, so that LocalPosition then gives the target's position as seen from
    // baseParent.
    transform().SetLocalPosition({});
    transform().SetParent(baseParent.Get());
    // The window stays inside the parent, the tail on the target.
    const float place = transform().LocalPosition().x,
                room = std::max(0.0f, (baseParent->Rect().width - windowWidth) / 2);
    // With a parent 1000 wide and centred on 0, a window of 480 has a room of 260. A target at 400
    // shifts the window by 260 - 400 = -140, while one at 100 needs no shift. A window wider than
    // the parent has no room and is centred.
    const float centre = baseParent->Rect().Center().x;
    Zarodor::Extensions::SetAnchoredPositionX(*_windowTransform,
                                              std::clamp(place, centre - room, centre + room) - place);
    gameObject().SetActive(true);
    const CancellationToken token = _loopTextCanceller.Token();
    PlayMarquee(*_trendText, trendText, token);
    PlayMarquee(*_hintText, contentText, token);
}

void RaveTrendTextHint::HideText() {
    _loopTextCanceller.Cancel();
    // Without this, the next tap on the same button would count as a second one and close the
    // hidden balloon instead of opening it.
    _nowTarget = nullptr;
    gameObject().SetActive(false);
}

// ---- jackets

void RaveMapClubTrend::Awake() {
    for (size_t i = 0; i < _buttons.size(); ++i)
        AddSE(_buttons[i]->OnClick()).Subscribe([this, i] {
            // Button, jacket and hint share one index. A button beyond the trends now shown has no
            // hint, and its tap is ignored.
            if (i < _trendHints.size())
                _onClickJacket.Publish({_trendHints[i], _turnType});
        });
}

Task<> RaveMapClubTrend::ShowTrendAsync(std::vector<EventRaveMusicTrend> musicHintTrends, TrendTurnType turnType) {
    const CancellationToken token = _jacketCanceller.Token();
    _turnType = turnType;
    // Unknown songs go before the list is cut, so they take no jacket: of four trends with the
    // second unknown, three jackets show the first, third and fourth. The loop below can then use
    // Get without a test.
    std::erase_if(musicHintTrends, [](auto& trend) { return !MusicMaster::GetOrDefault(trend.HintMusicId); });
    musicHintTrends.resize(std::min(musicHintTrends.size(), _jackets.size()));
    _trendHints = musicHintTrends;
    for (size_t i = 0; i < _jackets.size(); ++i)
        _jackets[i]->gameObject().SetActive(i < musicHintTrends.size());
    std::vector<Task<>> pictures;
    for (size_t i = 0; i < musicHintTrends.size(); ++i) {
        const auto music = MusicMaster::Get(musicHintTrends[i].HintMusicId);
        if (i < _jacketRanks.size())
            _jacketRanks[i]->SetRank(musicHintTrends[i].TrendGroupId);
        pictures.push_back(
            BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())),
                      *_jackets[i], token));
    }
    return WhenAll(std::move(pictures));
}

} // namespace Zav
