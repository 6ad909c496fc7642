/*
 * Shows the tags of the selected song in a row of cells and lets the player pick, edit or report
 * them. UpdateMusic notes the wanted song, Update starts a request for it when none is running,
 * and LoadTagsAsync passes the answer to SetTags, which redraws the cells. _selectedMusicId is the
 * song chosen in the list, while _musicId is the one whose tags are held, and the two differ until
 * loading ends. A pressed cell publishes its tag or, in edit mode, opens the edit popup.
 */
#include "client/scenes/musicselect/MusicSelectTagView.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/data/player/Player.h"
#include "client/scenes/musicselect/MusicSearchWindow.h"
#include "client/scenes/musicselect/MusicTagPopup.h"
#include "client/ui/popups/ConditionDetailPopup.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IMusicTagService.h"

COMPONENT(Zav::MusicSelectTagView)

namespace Zav {
namespace {

/// Returns false, after telling the player, if their level or the daily limit prevents editing.
Task<bool> MayEditAsync() {
    // Checked before the server is asked. If the needed level is 10, a player at level 9 gets the
    // popup and one at level 10 goes on.
    if (const int needed = GetValue(CommonValueType::MusicTagNeedLevel);
        Player::Data()->Profile->Level.Value < needed) {
        auto popup = co_await PopupCreator::CreateAsync<ConditionDetailPopup>();
        std::vector<std::string> conditions{Format(DefinedGameTextType::PlayerRankAbove, needed)};
        co_await popup->ShowAsync(DefinedGameTextType::EditCondition, std::move(conditions));
        co_return false;
    }
    try {
        co_await ApiClient::Create<IMusicTagService>().ConfirmEditTagAsync();
        co_return true;
    } catch (const RpcException& error) {
        if (!error.Is(ApiStatusCode::DailyLimitExceed))
            throw;
    }
    // Shown after the handler, because co_await is not allowed inside a catch block.
    co_await Popup().ShowOkPopupAsync(
        Format(DefinedGameTextType::TagEditDailyLimitError, GetValue(CommonValueType::GameLogicHours)));
    co_return false;
}

Task<> ReportAsync(std::string tag, int musicId) {
    auto service = ApiClient::Create<IMusicTagService>();
    // Comes before the popup, so an exception from this check ends the report before the player
    // has filled in anything.
    co_await service.CheckMusicTagStatusAsync(tag, musicId);
    auto [category, isSent] = co_await (co_await PopupCreator::CreateAsync<MusicTagReportPopup>())->AskAsync();
    if (!isSent)
        co_return;
    MusicTagReportRequest report{tag, musicId, category, Zarodor::Helpers::EnumHelper::GetName(category)};
    // The second popup overwrites isSent, so cancelling it drops the whole report, although the
    // first one was confirmed.
    if (category == MusicTagReportCategory::Other)
        std::tie(report.Comment, isSent) =
            co_await (co_await PopupCreator::CreateAsync<MusicTagReportOtherPopup>())->AskAsync();
    if (isSent)
        co_await service.ReportMusicTagAsync(report);
}

} // namespace

DEFINE_FIELDS(MusicSelectTagView, _cells, _editButton, _cancelButton, link(_openButton), _closeButton)

void MusicSelectTagView::Initialize(const Stream<std::string>& selectedTag,
                                    std::shared_ptr<IMusicSelectSaveData> saveData) {
    for (const auto& button : {_openButton, _closeButton})
        AddSE(button->OnClick(), OutgameSE::Select).Subscribe([this, saveData] {
            // Both buttons share this handler, which flips the current state: if the window is
            // active, false is stored, the window is hidden and the open button appears.
            saveData->IsOpenTagWindow = !gameObject().IsActive();
            saveData->Save();
            SetOpen(saveData->IsOpenTagWindow);
        });
    SetOpen(saveData->IsOpenTagWindow);

    AddSE(_editButton->OnClick()).Subscribe([this] { BeginEditAsync().Forget(); });
    // SetTags takes its argument by value, so passing _tags hands over a copy. The effect is to
    // leave edit mode with the same tags.
    AddSE(_cancelButton->OnClick(), OutgameSE::Cancel).Subscribe([this] { SetTags(_tags); });
    for (size_t slot = 0; slot < _cells.size(); ++slot) {
        AddSE(_cells[slot]->OnClick()).Subscribe([this, slot] { PressCellAsync(slot).Forget(); });
        // The tag is looked up when the cell is held, and it is sent with the song it belongs to,
        // not the one selected meanwhile.
        AddSE(_cells[slot]->OnHoldTagButton()).Subscribe([this, slot] { _onHoldTag.Publish({TagAt(slot), _musicId}); });
    }
    selectedTag
        .Subscribe([this](const std::string& tag) {
            _selectedTag = tag;
            Render();
        })
        .AddTo(*this);
}

void MusicSelectTagView::SetOpen(bool isOpen) {
    gameObject().SetActive(isOpen);
    _openButton->gameObject().SetActive(!isOpen);
}

void MusicSelectTagView::UpdateMusic(int musicId) {
    _selectedMusicId = musicId;
    // Zero means that nothing has to be loaded. Going back to the song already shown also makes a
    // running request for another song void.
    _pendingMusicId = musicId == _musicId ? 0 : musicId;
    Render();
}

void MusicSelectTagView::Update() {
    // One request runs at a time. If 8 and then 9 are selected while 7 is loading, the answer for
    // 7 is dropped, 8 is never requested and 9 comes next.
    if (_pendingMusicId != 0 && !_isLoading)
        LoadTagsAsync(_pendingMusicId).Forget();
}

Task<> MusicSelectTagView::LoadTagsAsync(int musicId) {
    _isLoading = true;
    // If the request fails, the next selection tries again.
    const Disposing finish = Disposable([this, musicId] {
        // Runs on failure too. The pending song is cleared if it is still this one, or Update
        // would repeat a failed request endlessly.
        _isLoading = false;
        if (_pendingMusicId == musicId)
            _pendingMusicId = 0;
    });
    auto tags = co_await ApiClient::Create<IMusicTagService>().GetTagsAsync(musicId);
    if (IsAlive() && _pendingMusicId == musicId) {
        // Set before SetTags, whose Render would otherwise still take the tags for another song's
        // and disable the cells.
        _musicId = musicId;
        SetTags(std::move(tags));
    }
}

void MusicSelectTagView::SetTags(std::vector<std::string> tags) {
    _isEditMode = false;
    _tags = std::move(tags);
    Render();
}

void MusicSelectTagView::Render() {
    for (size_t slot = 0; slot < _cells.size(); ++slot) {
        _cells[slot]->Render(TagAt(slot), _isEditMode, _selectedTag);
        // Tags of the previous song stay visible while the new ones load, but cannot be pressed.
        if (_musicId != _selectedMusicId)
            _cells[slot]->GetComponent<Selectable>()->SetInteractable(false);
    }
    _editButton->gameObject().SetActive(!_isEditMode);
    _cancelButton->gameObject().SetActive(_isEditMode);
}

Task<> MusicSelectTagView::BeginEditAsync() {
    // The component is checked after the wait, since it may be gone by the time the popups or the
    // server are done.
    if (!co_await MayEditAsync() || !IsAlive())
        co_return;
    _isEditMode = true;
    Render();
    co_await ShowPopupAsync<TagConfirmationPopup>();
}

Task<> MusicSelectTagView::ProcessReportAsync(HeldTag tag) {
    // The exchange lets one report run at a time. The guard below is created after it, so an
    // ignored call does not reset the flag of the running one.
    if (tag.tagName.empty() || std::exchange(_isProcessingReport, true))
        co_return;
    const Disposing finish = Disposable([this] { _isProcessingReport = false; });
    DefinedGameTextType refusal{};
    try {
        co_return co_await ReportAsync(tag.tagName, tag.musicId);
    } catch (const RpcException& error) {
        if (error.Is(ApiStatusCode::LimitExceed))
            refusal = DefinedGameTextType::AlreadyReportedMusicTag;
        else if (error.Is(ApiStatusCode::SelfReportAttempt))
            refusal = DefinedGameTextType::AttemptedTagSelfReport;
        else
            throw;
    }
    co_await Popup().ShowOkPopupAsync(refusal);
}

Task<> MusicSelectTagView::PressCellAsync(size_t slot) {
    if (!_isEditMode) {
        _onSelectTag.Publish(TagAt(slot));
        co_return;
    }
    // Remembered because another song's tags may arrive while the popup is open; the edited tags
    // are then not shown.
    const int musicId = _musicId;
    const std::string oldTag = TagAt(slot);
    auto tags = co_await ShowPopupAsync<TagEditPopup>(musicId, oldTag);
    if (tags && IsAlive() && _musicId == musicId)
        SetTags(std::move(*tags));
}

} // namespace Zav
