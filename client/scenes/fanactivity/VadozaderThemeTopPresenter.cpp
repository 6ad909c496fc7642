/*
 * Runs the screen of present themes: a carousel picks a theme, and the ranking and buttons follow
 * it. InitializeAsync fills the carousel and loads the first ranking before it subscribes to
 * selection changes; later changes go through FollowCarouselAsync, which waits for the carousel to
 * rest and then calls UpdateThemeRankingAsync. The loading methods share _rankingCanceller, whose
 * tokens keep an outdated response from replacing the ranking on display. Voting reloads the
 * ranking and compares the old and new first place.
 */
#include "client/scenes/fanactivity/VadozaderThemeTopPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/NewDay.h"
#include "client/app/sound/EventSE.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/VadozaderResourcePath.h"
#include "client/scenes/fanactivity/VadozaderCharacterTopPresenter.h"
#include "client/scenes/fanactivity/VadozaderCharacterVotePopup.h"
#include "client/scenes/fanactivity/VadozaderThemeListPopup.h"
#include "client/scenes/fanactivity/VadozaderThemeTopViews.h"
#include "client/scenes/fanactivity/VadozaderVotePopups.h"
#include "client/ui/popups/TipsPopUp.h"
#include "engine/core/Finally.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IVadozaderService.h"

namespace Zav {

class VadozaderThemeTopDebugStarter : public ZavDebugStarter<VadozaderThemeTopPresenter> {
  protected:
    Task<> InitializeAsync(VadozaderThemeTopPresenter& scene) override {
        // The explicit empty optional picks the overload with a theme id. A call without arguments
        // would reach the one inherited from the base class.
        return scene.InitializeAsync(std::optional<int>());
    }
};

namespace {

/// Changes whenever a theme reaches its next stage, which may happen at any hour.
int CountTurns() {
    const DateTime now = DateTimeHelper::Now();
    int count = 0;
    for (const auto& theme : VadozaderThemeMaster::GetList())
        count += int(theme->StartDate <= now) + int(theme->ReceptionCloseDate <= now) +
                 int(theme->ResultAnnouncementDate <= now) + int(theme->EndDate < now);
    return count;
}

} // namespace

Task<> VadozaderThemeTopPresenter::LoadAsync(std::optional<int> themeId) {
    // Shared between the load callback and the selection handler. The handler writes the latest
    // theme into it, and a repeated load starts there instead of at the original argument. Without
    // a selection the last known id is kept.
    const auto shown = std::make_shared<std::optional<int>>(themeId); // for when the screen is loaded again
    return SceneManager::LoadSceneAsync<VadozaderThemeTopPresenter>([=](VadozaderThemeTopPresenter& screen) {
        screen._themeCarousel->OnSelectedChanged().Subscribe([=, &screen] {
            if (const auto* theme = screen.Selected())
                *shown = theme->ThemeMaster->Id;
        });
        return screen.InitializeAsync(*shown);
    });
}

std::string VadozaderThemeTopPresenter::BackgroundTexturePath() const {
    return VadozaderResourcePath::GetBackgroundImageFilePath();
}

Task<> VadozaderThemeTopPresenter::InitializeAsync(std::optional<int> themeId) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::VadozaderTitle, DefinedGameTextType::VadozaderThemeRanking);
    ReloadOnNewDay(*this);
    RenewWithPhase(*this, &CountTurns);
    // Must come before the subscription below, or filling the carousel and jumping in it would
    // already start FollowCarouselAsync. For the same reason the first notification is skipped:
    // the ranking of the starting theme is loaded here.
    co_await ShowThemesAsync(themeId);
    _themeCarousel->OnSelectedChanged().Skip(1).Subscribe([this] { FollowCarouselAsync().Forget(); });
    AddSE(_voteButton->OnClick()).Subscribe([this] { VoteAsync().Forget(); });
    AddSE(_supportRankingButton->OnClick()).Subscribe([] {
        VadozaderCharacterTopPresenter::LoadVadozaderCharacterTopAsync().Forget();
    });
    AddSE(_themeListButton->OnClick()).Subscribe([this] { ShowThemeListAsync().Forget(); });
    AddSE(_themeRankingRewardDetailButton->OnClick()).Subscribe([this] { ShowExplanationAsync().Forget(); });
    AddSE(_retryButton->OnClick()).Subscribe([this] { UpdateThemeRankingAsync().Forget(); });
    co_await StandardSceneBase::InitializeAsync();
}

const VadozaderThemeTopCarouselCellData* VadozaderThemeTopPresenter::Selected() const {
    const auto& themes = _themeCarousel->Items();
    // A negative index becomes a huge size_t and fails the range check, so -1 gives null just as
    // an empty carousel does. The pointer leads into the carousel's items, so don't keep it across
    // an await during which SetData may replace them.
    const auto index = size_t(_themeCarousel->SelectedIndex());
    return index < themes.size() ? &themes[index] : nullptr;
}

Task<> VadozaderThemeTopPresenter::ShowThemesAsync(std::optional<int> themeId) {
    std::vector<VadozaderThemeTopCarouselCellData> themes;
    ForEachCurrentTheme(co_await ApiClient::Create<IVadozaderService>().GetCurrentThemesTopCharactersAsync(),
                        [&](auto& theme, auto category, auto&) { themes.push_back({theme, category}); });
    // Themes arrive grouped by stage and are put in order of start. Equal start dates keep the
    // stage order.
    std::ranges::stable_sort(themes, {}, [](auto& theme) { return theme.ThemeMaster->StartDate; });
    // An empty themeId equals no id, and an unknown one isn't found either. Both give a negative
    // index, which is raised to 0 below and selects the earliest theme. With no themes there is
    // nothing to jump to.
    const int index =
        Zarodor::Extensions::FirstIndexOf(themes, [&](auto& theme) { return theme.ThemeMaster->Id == themeId; });
    _themeCarousel->SetData(std::move(themes));
    if (Selected())
        _themeCarousel->Jump(std::max(index, 0));
    co_await UpdateThemeRankingAsync();
}

Task<> VadozaderThemeTopPresenter::FollowCarouselAsync() {
    const CancellationToken token = _rankingCanceller.Token();
    // Buttons change at once and the old ranking is removed, so that neither belongs to the
    // previous theme while the carousel still moves.
    UpdateButtons();
    _rankingList->SetEmpty();
    // The position equals the index exactly only at rest. Waiting for this avoids requests for
    // banners that are merely passed; the token can end the wait early.
    co_await Until([this] { return _themeCarousel->Position() == float(_themeCarousel->SelectedIndex()); }, token);
    co_await UpdateThemeRankingAsync();
}

Task<> VadozaderThemeTopPresenter::UpdateThemeRankingAsync() {
    const CancellationToken token = _rankingCanceller.Token();
    UpdateButtons();
    const VadozaderThemeTopCarouselCellData* theme = Selected();
    // Ongoing is passed so that the list says there is no ranking data, not that votes are being
    // counted.
    if (!theme)
        co_return _rankingList->SetList({}, VadozaderThemeTermCategory::Ongoing);
    // Copied before the await, because `theme` may no longer point to a valid item afterwards.
    const VadozaderThemeTermCategory category = theme->TermCategory;
    auto ranking = co_await OnError<RpcException>(
        ApiClient::Create<IVadozaderService>().GetCurrentThemeRankingAsync(theme->ThemeMaster->Id), [this, token] {
            // A failure of an outdated request must not put the error message over a newer
            // ranking.
            if (token.IsCanceled())
                return;
            _rankingList->SetEmpty();
            SetActiveFromParent(*_retryButton, true);
        });
    // Throws if the token was cancelled during the request, before _ranking and the list are
    // touched. Callers don't get past their await in that case.
    token.ThrowIfCanceled();
    _ranking = std::move(ranking);
    _rankingList->SetList(_ranking, category);
}

void VadozaderThemeTopPresenter::UpdateButtons() {
    const VadozaderThemeTopCarouselCellData* theme = Selected();
    _selectedThemeFrameObject->SetActive(theme != nullptr);
    // Each load begins without the error message; only a failed request brings it back.
    SetActiveFromParent(*_retryButton, false);
    _voteButton->SetInteractable(theme && theme->TermCategory == VadozaderThemeTermCategory::Ongoing);
    _themeRankingRewardDetailButton->SetInteractable(theme != nullptr);
}

Task<> VadozaderThemeTopPresenter::VoteAsync() {
    // Needs a selected theme, which UpdateButtons ensures by enabling the vote button only for an
    // ongoing one. The row is copied, so it outlasts the popups even if the carousel gets new
    // items.
    const auto theme = Selected()->ThemeMaster;
    const auto characterId = co_await ShowPopupAsync<VadozaderVoteCharacterSelectionPopup>(theme->ThemeCharacters);
    if (!characterId)
        co_return;
    if (!co_await ShowPopupAsync<VadozaderCharacterVotePopup>(*characterId, theme->Id))
        co_return;
    // Must be read before the reload, which overwrites _ranking. The sound plays only on a change:
    // from rank 2 to 1 it does, from 1 to 1 it doesn't.
    const bool wasLeading = IsLeading(*characterId);
    co_await UpdateThemeRankingAsync();
    if (!wasLeading && IsLeading(*characterId))
        SoundPlayer::SE().Play(EventSE::VoteLead);
}

bool VadozaderThemeTopPresenter::IsLeading(int characterId) const {
    // A character without an entry in the ranking does not lead. With a shared first place, each
    // character of rank 1 does.
    const auto place = _ranking.CharacterRankings.find(characterId);
    return place != _ranking.CharacterRankings.end() && place->second.Rank == 1;
}

Task<> VadozaderThemeTopPresenter::ShowThemeListAsync() {
    const auto themeId = co_await VadozaderThemeListPopup::SelectAsync();
    if (!themeId)
        co_return;
    const int index = Zarodor::Extensions::FirstIndexOf(_themeCarousel->Items(),
                                                        [&](auto& theme) { return theme.ThemeMaster->Id == *themeId; });
    // A jump is enough for a theme already in the carousel, since the change of selection loads
    // its ranking.
    if (index >= 0)
        _themeCarousel->Jump(index);
    else
        co_await ShowThemesAsync(themeId); // it has begun since the screen was opened
}

Task<> VadozaderThemeTopPresenter::ShowExplanationAsync() {
    // Requires a selected theme; the button is disabled without one.
    return TipsPopUp::ShowAsync(DefinedGameTextType::VadozaderThemeRanking,
                                VadozaderResourcePath::GetThemeTipsFilePath(Selected()->ThemeMaster->Id));
}

} // namespace Zav

COMPONENT(Zav::VadozaderThemeTopPresenter)
COMPONENT(Zav::VadozaderThemeTopDebugStarter)
