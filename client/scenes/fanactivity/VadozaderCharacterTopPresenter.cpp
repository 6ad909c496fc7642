/*
 * Runs the page of the supported character, whose four views share one loading path: this month's
 * ranking, last month's, a short list of past leaders and the full list in pages. A loader fetches
 * its data, calls the adopt callback, and writes to the widgets after that, so a failed or
 * outdated request leaves the page as it was. The callback switches the character, or the view
 * with its history, and ShowElements then sets visibility from _currentViewType. The chosen
 * character reaches a newly loaded scene through VadozaderSaveData, so it has to be saved before
 * the scene loads.
 */
#include "client/scenes/fanactivity/VadozaderCharacterTopPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/NewDay.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/live/VadozaderResourcePath.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/saves/VadozaderSaveData.h"
#include "client/scenes/fanactivity/VadozaderCharacterVotePopup.h"
#include "client/scenes/fanactivity/VadozaderSupporterViews.h"
#include "client/scenes/fanactivity/VadozaderThemeListPopup.h"
#include "client/scenes/fanactivity/VadozaderThemeTopPresenter.h"
#include "client/scenes/fanactivity/VadozaderVotePopups.h"
#include "client/scenes/profile/UserProfilePresenter.h"
#include "client/ui/popups/TipsPopUp.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IVadozaderService.h"

namespace Zav {

// Lets the scene start on its own, without LoadVadozaderCharacterTopAsync, which would otherwise
// make sure that a character is saved. With a saved id of 0, it takes the first available
// character; at(0) throws if that list is empty.
class VadozaderCharacterTopDebugStarter : public ZavDebugStarter<VadozaderCharacterTopPresenter> {
  protected:
    Task<> AwakeAsync() override {
        co_await ZavDebugStarter::AwakeAsync();
        if (auto saved = VadozaderSaveData::Load(); saved.SelectedCharacterId() == 0)
            saved.SaveSelectedCharacterId(GetIntValues(CommonValueType::VadozaderAvailableCharacterIds).at(0));
    }
};

namespace {

using Text = DefinedGameTextType;

constexpr size_t PageSize = VadozaderUtility::ArchiveSupporterRankingDataNum;

/// The leaders of a character's earlier months, latest first.
Task<std::vector<VadozaderTopSupporterUserArchiveData>> LoadMonthsAsync(int characterId) {
    auto archive = co_await ApiClient::Create<IVadozaderService>().GetTopSupporterArchiveAsync(characterId);
    // The callers rely on this order: the short list keeps the front of it, and the full list cuts
    // it into pages. Entries with the same SeasonDateTime stay in the order of the answer.
    std::ranges::stable_sort(archive.TopSupporterUsers, std::greater(),
                             &VadozaderTopSupporterUserArchiveData::SeasonDateTime);
    co_return std::move(archive.TopSupporterUsers);
}

/// The first month has no previous one.
bool IsLaunchMonth() {
    // With a launch month that starts on 1 May, this holds through 31 May and ends on 1 June.
    return GameDayOf(DateTimeHelper::Now()) < VadozaderUtility::VadozaderLaunchMonth().AddMonths(1);
}

} // namespace

// ---- opening

Task<> VadozaderCharacterTopPresenter::LoadVadozaderCharacterTopAsync() {
    // Looking the id up in the list covers both a player without a choice, whose saved id is 0,
    // and a saved character who is no longer available.
    if (std::ranges::count(GetIntValues(CommonValueType::VadozaderAvailableCharacterIds),
                           VadozaderSaveData::Load().SelectedCharacterId()) == 0) {
        const auto status = co_await ApiClient::Create<IVadozaderService>().GetSelfGlobalStatusAsync();
        // Passing nullopt as the present choice makes a popup closed without a choice return
        // nullopt, and the page then does not open.
        const auto chosen = co_await SelectCharacterAsync(status, std::nullopt);
        if (!chosen)
            co_return;
        // InitializeAsync of the new scene reads this value, so it must be written before the
        // load.
        VadozaderSaveData::Load().SaveSelectedCharacterId(*chosen);
    }
    co_await SceneManager::LoadSceneAsync<VadozaderCharacterTopPresenter>();
}

std::string VadozaderCharacterTopPresenter::BackgroundTexturePath() const {
    return VadozaderResourcePath::GetBackgroundImageFilePath();
}

Task<> VadozaderCharacterTopPresenter::InitializeAsync() {
    // The list is set up first, because the load below already fills it.
    _userRankingList->Initialize();
    _titleHeaderModule->UpdateData(Text::VadozaderTitle, Text::VadozaderSupporterRanking);
    // The rankings, the launch month check and the tips image are worked out when a view is shown,
    // so a page left open over a change of day would be stale.
    ReloadOnNewDay(*this);
    co_await UpdateCharacterInfoAsync(VadozaderSaveData::Load().SelectedCharacterId());
    // The handlers use _characterMaster, which is null until the first load has been adopted.
    // Binding them earlier would let a quick tap read it too soon.
    BindButtons();
    co_await StandardSceneBase::InitializeAsync();
}

void VadozaderCharacterTopPresenter::BindButtons() {
    _backButtonModule->OnClickInScene().Subscribe([this] { GoBack(); }).AddTo(*this);
    // The view type is captured by value, since the handler runs long after this call has
    // returned.
    const auto open = [this](const Ptr<Button>& button, ViewType viewType) {
        AddSE(button->OnClick()).Subscribe([this, viewType] { OpenViewAsync(viewType).Forget(); });
    };
    open(_rankingHistoryButton, ViewType::RankingHistoryTop);
    open(_lastMonthSupporterRankingDetailsButton, ViewType::LastMonthSupporterRanking);
    open(_archiveTopUserListButton, ViewType::RankingHistoryList);
    AddSE(_lastMonthSupporterTopUserProfileButton->OnClick()).Subscribe([this] {
        // The id is read at the time of the tap, so it belongs to the ranking loaded last. Without
        // a leader it is 0, and the button cannot be pressed.
        UserProfilePresenter::LoadAsync(_lastMonthSupporterTopUserId).Forget();
    });
    AddSE(_supporterRankingTipsButton->OnClick()).Subscribe([this] {
        // The month is worked out at the tap too, because it depends on the view then open.
        const DateTime month = TipsMonth();
        TipsPopUp::ShowAsync(Text::VadozaderSupporterRanking,
                             VadozaderResourcePath::GetSupporterTipsFilePath(month.Year(), month.Month()))
            .Forget();
    });
    AddSE(_characterChangeButton->OnClick()).Subscribe([this] { ChangeCharacterAsync().Forget(); });
    AddSE(_themeButton->OnClick()).Subscribe([this] { ShowThemesAsync().Forget(); });
    AddSE(_voteButton->OnClick()).Subscribe([this] { VoteAsync().Forget(); });
}

void VadozaderCharacterTopPresenter::GoBack() {
    SoundPlayer::SE().Play(OutgameSE::PrevButton);
    if (_viewTypeHistory.empty())
        return BackButtonModule::CheckAndBack();
    // The view is taken from a copy. The member is replaced when the data has arrived, so a failed
    // load does not lose a step of the history.
    ViewHistory history = _viewTypeHistory;
    const ViewType previous = Zarodor::Extensions::Pop(history);
    UpdateViewTypeAsync(previous, std::move(history)).Forget();
}

// ---- views

Task<> VadozaderCharacterTopPresenter::UpdateCharacterInfoAsync(int characterId) {
    auto status = co_await ApiClient::Create<IVadozaderService>().GetSelfGlobalStatusAsync();
    // Without a status, the setting for paid plays keeps its present value.
    if (status)
        VadozaderUtility::SetAutoConsumePaidPlayCount(status->PlayCountData.IsAutoUsePlayCount);
    const CancellationToken token = _viewCanceller.Token();
    // _currentViewType is read after the status has arrived, so a view that was switched to in the
    // meantime is kept.
    co_await UpdateViewAsync(_currentViewType, characterId, [=, this] {
        // Throwing here ends the loader that called the callback before it touches a widget. This
        // keeps a late answer from overwriting a newer one.
        token.ThrowIfCanceled();
        _selfVadozaderStatus = status;
        _characterMaster = CharacterMaster::Get(characterId);
        // The choice is saved here and not before the request, so that a character whose data
        // failed to load is not remembered.
        VadozaderSaveData::Load().SaveSelectedCharacterId(characterId);
        _characterSupporterRankingTitleText->SetText(
            Format(Text::VadozaderSupporterRankingTitle, _characterMaster->FirstName));
        // The picture is not waited for; the texts and the ranking appear without it.
        BindAsync(TextureCache::Instance().GetOrLoadAsync(
                      VadozaderResourcePath::GetCharacterStandUpImageFilePath(_characterMaster->CharacterId())),
                  *_characterImage)
            .Forget();
        ShowElements();
    });
}

Task<> VadozaderCharacterTopPresenter::OpenViewAsync(ViewType viewType) {
    ViewHistory history = _viewTypeHistory;
    // The view being left goes on the history. Opening RankingHistoryTop from SupporterRanking,
    // and RankingHistoryList from there, gives [SupporterRanking, RankingHistoryTop].
    history.push_back(_currentViewType);
    return UpdateViewTypeAsync(viewType, std::move(history));
}

Task<> VadozaderCharacterTopPresenter::UpdateViewTypeAsync(ViewType viewType, ViewHistory history) {
    const CancellationToken token = _viewCanceller.Token();
    // Reloads the same character for another view. View and history change together in the
    // callback, so the back button cannot see one without the other.
    co_await UpdateViewAsync(viewType, _characterMaster->CharacterId(), [=, this] {
        token.ThrowIfCanceled();
        _currentViewType = viewType;
        _viewTypeHistory = history;
        ShowElements();
    });
}

// Picks the loader for the view and hands the callback on. The view is a parameter because
// _currentViewType still holds the old one until the callback runs.
Task<> VadozaderCharacterTopPresenter::UpdateViewAsync(ViewType viewType, int characterId, Adopt adopt) {
    switch (viewType) {
    case ViewType::SupporterRanking:
        return UpdateSupporterRankingAsync(characterId, std::move(adopt));
    case ViewType::LastMonthSupporterRanking:
        return UpdateLastMonthSupporterRankingAsync(characterId, std::move(adopt));
    case ViewType::RankingHistoryTop:
        return UpdateArchiveRankingAsync(characterId, std::move(adopt));
    case ViewType::RankingHistoryList:
        return UpdateArchiveRankingListAsync(characterId, std::move(adopt));
    }
    // Reached just for a value outside the enum; the callback is not called then, and the page
    // does not change.
    return Done();
}

Task<> VadozaderCharacterTopPresenter::UpdateSupporterRankingAsync(int characterId, Adopt adopt) {
    const auto ranking = co_await ApiClient::Create<IVadozaderService>().GetCurrentSupporterRankingAsync(characterId);
    // Comes after the request, which may fail, and before the first change to a widget. The other
    // loaders keep the same order.
    adopt();
    ShowRanking(ranking, Text::NoRankingData);
    const auto& leader = ranking.LastMonthTopPlayer;
    // The id, the name and the button are set in both cases, so nothing of the previous
    // character's leader remains. Without a leader, they become 0, a dash and a disabled button.
    _lastMonthSupporterTopUserId = leader ? leader->Id : 0;
    _lastMonthSupporterTopUserNameText->SetText(leader ? leader->Nickname : "-");
    _lastMonthSupporterTopUserProfileButton->SetInteractable(leader != nullptr);
}

Task<> VadozaderCharacterTopPresenter::UpdateLastMonthSupporterRankingAsync(int characterId, Adopt adopt) {
    const auto ranking = co_await ApiClient::Create<IVadozaderService>().GetLastMonthSupporterRankingAsync(characterId);
    adopt();
    // An empty list gets another text here than in this month's ranking.
    ShowRanking(ranking, Text::VadozaderSupporterRankingListCalculating);
}

Task<> VadozaderCharacterTopPresenter::UpdateArchiveRankingAsync(int characterId, Adopt adopt) {
    auto months = co_await LoadMonthsAsync(characterId);
    adopt();
    // Keeps the latest months, as the list is sorted latest first. Taking the minimum means that
    // resize can shorten the list but never pad it with blank entries.
    months.resize(std::min(months.size(), PageSize));
    // The short list and the carousel belong to the same history views, so each loader hides the
    // other's widget.
    _archiveTopUserCaroucel->gameObject().SetActive(false);
    _archiveUserRankingList->gameObject().SetActive(true);
    _archiveUserRankingList->SetList(months);
}

Task<> VadozaderCharacterTopPresenter::UpdateArchiveRankingListAsync(int characterId, Adopt adopt) {
    auto months = co_await LoadMonthsAsync(characterId);
    adopt();
    std::vector<VadozaderArchiveTopUserCarouselData> pages;
    for (size_t i = 0; i < months.size(); ++i) {
        // A new page starts at each multiple of PageSize. If that were 5, 12 months would start
        // pages at 0, 5 and 10, with 5, 5 and 2 entries. Without months there are no pages, and
        // back() is never reached.
        if (i % PageSize == 0)
            pages.emplace_back();
        pages.back().push_back(std::move(months[i]));
    }
    _archiveUserRankingList->gameObject().SetActive(false);
    _archiveTopUserCaroucel->gameObject().SetActive(true);
    _archiveTopUserCaroucel->SetData(std::move(pages));
}

void VadozaderCharacterTopPresenter::ShowRanking(const VadozaderLastMonthSupporterRankingResponse& ranking,
                                                 DefinedGameTextType emptyText) {
    // Missing ranking data counts as an empty list. The users are copied, since the response is
    // const and they are sorted below.
    auto users = ranking.RankingData ? ranking.RankingData->RankingUsers : std::vector<VadozaderUserRankingData>();
    // Players who share a rank stay in the order of the answer.
    std::ranges::stable_sort(users, {}, &VadozaderUserRankingData::Rank);
    _emptyListText->SetText(ToText(emptyText));
    _userRankingList->SetList(std::move(users));
    const auto& own = ranking.SelfPointData;
    // Without own data, the player has no rank to show and gets the text for an unknown one.
    _playerRankingInfoText->SetText(own ? Format(Text::VadozaderSupporterRankingListRankFormat, own->Rank, own->Points)
                                        : ToText(Text::VadozaderSupporterRankingListRankUnknownFormat));
}

// Derives the visibility from _currentViewType alone, so the callbacks must set that first. In the
// launch month, the previous leader and the way to the history stay hidden, as there is no earlier
// month to show.
void VadozaderCharacterTopPresenter::ShowElements() {
    using enum ViewType;
    const bool isCurrent = _currentViewType == SupporterRanking;
    const bool isRanking = isCurrent || _currentViewType == LastMonthSupporterRanking;
    _supporterRankingRoot->SetActive(isRanking);
    _rankingHistoryRoot->SetActive(!isRanking);
    _lastMonthMark->SetActive(_currentViewType == LastMonthSupporterRanking);
    _voteButton->gameObject().SetActive(isCurrent);
    _lastMonthSupporterTopUserInfoObject->SetActive(isCurrent && !IsLaunchMonth());
    _rankingHistoryButton->gameObject().SetActive(isRanking && !IsLaunchMonth());
    _archiveTopUserListButton->gameObject().SetActive(_currentViewType == RankingHistoryTop);
    _rankingHeaderText->SetText(
        ToText(isRanking ? Text::VadozaderSupporterRanking : Text::VadozaderSupporterRankingHistoryFirstPlace));
    UpdateSupporterTipsButtonAsync().Forget();
}

Task<> VadozaderCharacterTopPresenter::UpdateSupporterTipsButtonAsync() {
    _supporterRankingTipsButton->gameObject().SetActive(_currentViewType != ViewType::RankingHistoryTop);
    // The image uses the same month as the tips that the button opens.
    const DateTime month = TipsMonth();
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(
                         VadozaderResourcePath::GetSupporterTipsButtonFilePath(month.Year(), month.Month())),
                     *_supporterRankingTipsButtonImage);
}

DateTime VadozaderCharacterTopPresenter::TipsMonth() const {
    const DateTime today = GameDayOf(DateTimeHelper::Now());
    // Callers use just the year and the month. For last month's ranking, a day in January gives
    // December of the year before.
    return _currentViewType == ViewType::LastMonthSupporterRanking ? today.AddMonths(-1) : today;
}

// ---- buttons

Task<> VadozaderCharacterTopPresenter::ChangeCharacterAsync() {
    const int current = _characterMaster->CharacterId();
    // The present character is also the result when the popup is closed without a choice, so the
    // check below skips a needless reload.
    const auto chosen = co_await SelectCharacterAsync(_selfVadozaderStatus, current);
    if (chosen && *chosen != current)
        co_await UpdateCharacterInfoAsync(*chosen);
}

Task<> VadozaderCharacterTopPresenter::ShowThemesAsync() {
    // An empty result means that no theme was picked, and the page stays.
    if (const auto themeId = co_await VadozaderThemeListPopup::SelectAsync(_characterMaster->CharacterId()))
        co_await VadozaderThemeTopPresenter::LoadAsync(themeId);
}

Task<> VadozaderCharacterTopPresenter::VoteAsync() {
    // Kept for the whole flow, so that the reload at the end is for the character who got the
    // votes.
    const int characterId = _characterMaster->CharacterId();
    std::vector<int> themeIds;
    for (const auto& theme : VadozaderUtility::GetParticipatingThemes(characterId))
        themeIds.push_back(theme->Id);
    const auto themeId = co_await ShowPopupAsync<VadozaderVoteThemeSelectionPopup>(std::move(themeIds));
    if (!themeId)
        co_return;
    // The popup returns true after a vote that went through. The points and the ranking are then
    // out of date and are loaded again.
    if (co_await ShowPopupAsync<VadozaderCharacterVotePopup>(characterId, *themeId))
        co_await UpdateCharacterInfoAsync(characterId);
}

} // namespace Zav

COMPONENT(Zav::VadozaderCharacterTopPresenter)
COMPONENT(Zav::VadozaderCharacterTopDebugStarter)
