/*
 * Shows the notices in tabs and opens them one at a time. InformationListPopUp fetches them all,
 * keeps them in a view model and passes the chosen tab's share to the list view; selecting one
 * either runs its link or opens an InformationPopUp. The read marks are kept in
 * InformationSaveData, which the cells and the tab badges both consult. A link with a notice's ID
 * opens that notice without the list.
 */
#include "client/ui/information/InformationPopUp.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/saves/InformationSaveData.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "shared/services/IHomeService.h"

namespace Zav {
namespace {

// Any category without a tab of its own falls under Information, so each notice belongs to exactly
// one tab.
InformationListMode TabOf(const Information& info) {
    if (info.Category == InformationCategory::Bug)
        return InformationListMode::Bug;
    return info.Category == InformationCategory::Contents ? InformationListMode::Contents
                                                          : InformationListMode::Information;
}

Task<> ShowByIdAsync(int64_t id) {
    const Information info = co_await ApiClient::Create<IHomeService>().GetInformationAsync(id);
    // Marked before the popup opens, because ShowAsync tells the menu to update its information
    // badge.
    InformationSaveData::Load().MarkAsRead({info});
    co_await ShowPopupAsync<InformationPopUp>(info);
}

} // namespace

class InformationTitleView : public Component {
  public:
    void SetData(const Information& info) {
        _titleText->SetText(info.Title);
        _categoryText->SetText(Zarodor::Helpers::EnumHelper::GetName(info.Category));
        _dateText->SetText(DateTimeHelper::ToStringJP(info.StartDate, "yyyy/MM/dd HH:mm"));
    }

    FIELDS(_titleText, _categoryText, _dateText)

  private:
    Ptr<Label> _titleText, _categoryText, _dateText;
};

/// The small cell only has a banner.
class InformationListCell : public SelectableListItemViewBase<Information> {
  public:
    void UpdateData(const Information& info) override {
        const CancellationToken token = _canceller.Token();
        _banner->gameObject().SetActive(!info.BannerUrl.empty());
        if (!info.BannerUrl.empty())
            BindAsync(TextureCache::Instance().GetOrLoadAsync(info.BannerUrl), *_banner, token).Forget();
        if (_titleView)
            _titleView->SetData(info);
        if (_newBadge)
            _newBadge->SetActive(!InformationSaveData::Load().IsRead(info));
    }

    FIELDS(own(_button), optional(_titleView), _banner, optional(_newBadge))

  private:
    Ptr<InformationTitleView> _titleView;
    Ptr<RawImage> _banner;
    Ptr<GameObject> _newBadge;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

class InformationListView : public SelectableVerticalGridListManager<InformationListCell, Information> {
  public:
    /// Selects the cell type for the next `SetList`.
    void UpdateSetting(InformationListMode listMode) {
        _listItem = listMode == InformationListMode::Contents ? _listItemSmall : _listItemLarge;
    }

    MORE_FIELDS(SelectableVerticalGridListManager, _listItemLarge, _listItemSmall)

  private:
    Ptr<RectTransform> _listItemLarge, _listItemSmall;
};

Task<> InformationPopUp::ShowAsync(Information info) {
    SetTitle(DefinedGameTextType::Information);
    _titleView->SetData(info);
    SendAsync(ActionLogType::Information, info.Id).Forget();
    if (const auto menu = SceneManager::GetModule<MenuButtonModule>())
        menu->UpdateInformationBadge();
    // Comes last, because the contents and buttons are moved out of info here and the title view
    // and the log still need it above.
    return ShowAsync(std::move(info.Contents), std::move(info.Buttons));
}

std::vector<Information> InformationListViewModel::GetFilteredInformation(InformationListMode mode) const {
    std::vector<Information> notices;
    std::ranges::copy_if(_model, std::back_inserter(notices), [mode](auto& info) { return TabOf(info) == mode; });
    return notices;
}

Task<> InformationListPopUp::ShowAsync() {
    SetTitle(DefinedGameTextType::Information);
    const Toggles tabs = _tab->Create<InformationListMode>();
    const auto showTab = ScrollToggleExtensions::Bind(tabs, *_view);
    // Requested before the popup opens and awaited after it, so that the two waits can overlap.
    auto request = ApiClient::Create<IHomeService>().GetAllInformationAsync();
    const auto close = co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
    std::vector<Information> notices = co_await request;
    // The popup may be gone after the waits, and then its members must not be touched.
    if (!IsAlive())
        co_return;

    // RemoveOld needs the full list, so it runs before the notices are moved into the model.
    InformationSaveData::Load().RemoveOld(notices);
    _model.emplace(std::move(notices));
    _view->Initialize();
    AddSE(_view->OnSelected()).Subscribe([this](const Information& info) { OpenNoticeAsync(info).Forget(); });
    UpdateViewBadges();
    // LeaveTab reads the model, which is filled by now. A close before the first tab is shown
    // marks nothing.
    close->Button().OnClick().Subscribe([this] { LeaveTab(); });
    OnSelectChanged(tabs).Subscribe([this, showTab](int index) {
        const auto mode = InformationListMode(index);
        // Must run while _prevToggle still names the old tab: going from Information to Bug marks
        // the Information notices as read, and only then is Bug stored.
        LeaveTab();
        _prevToggle = mode;
        auto shown = _model->GetFilteredInformation(mode);
        if (mode == InformationListMode::Contents) // this mode has no badges
            MarkAsRead(shown);
        // The cell type counts for the next SetList, so it is chosen before showTab passes on the
        // notices.
        _view->UpdateSetting(mode);
        showTab(std::move(shown), index);
    });
}

void InformationListPopUp::Update() {
    // A notice may open another popup, and that one a screen.
    if (SceneManager::IsLoading())
        LeaveScreen();
}

void InformationListPopUp::LeaveTab() {
    // Empty until the first tab has been shown.
    if (_prevToggle)
        MarkAsRead(_model->GetFilteredInformation(*_prevToggle));
}

void InformationListPopUp::MarkAsRead(const std::vector<Information>& notices) {
    InformationSaveData::Load().MarkAsRead(notices);
    UpdateViewBadges();
}

void InformationListPopUp::UpdateViewBadges() {
    // One loaded record serves all the tabs. The index of a badge is cast to the mode, so the
    // badges must be in the order of InformationListMode.
    const auto record = InformationSaveData::Load();
    for (size_t tab = 0; tab < _newBadges.size(); ++tab)
        _newBadges[tab]->SetActive(std::ranges::any_of(_model->GetFilteredInformation(InformationListMode(tab)),
                                                       [&](auto& info) { return !record.IsRead(info); }));
}

Task<> InformationListPopUp::OpenNoticeAsync(Information info) {
    MarkAsRead({info}); // first, because a link may close this popup
    _view->UpdateViews();
    // A notice with a link does not open a popup of its own. The list stays open behind it unless
    // the link leads to a scene.
    if (!info.CustomHref.empty()) {
        const auto command = CustomHrefCommand::Create(info.CustomHref);
        command.Execute();
        if (command.HrefType() == CustomHrefType::Scene)
            LeaveScreen();
        co_return;
    }
    // Created and shown in two steps, so that OnLoadScene has its subscriber before the notice is
    // on screen.
    const auto popup = co_await PopupCreator::CreateAsync<InformationPopUp>();
    popup->OnLoadScene().Subscribe([this] { LeaveScreen(); }).AddTo(*this);
    co_await popup->ShowAsync(std::move(info));
}

void InformationListPopUp::LeaveScreen() {
    // Update calls this again on each run while a scene loads, and an opened notice can call it
    // too. The flag lets the event and the hiding happen once.
    if (std::exchange(_isLeaving, true))
        return;
    _onLoadScene.Publish();
    HideAsync().Forget();
}

} // namespace Zav

COMPONENT(Zav::InformationTitleView)
COMPONENT(Zav::InformationListCell)
COMPONENT(Zav::InformationListView)
COMPONENT(Zav::InformationPopUp)
COMPONENT(Zav::InformationListPopUp)

// Link format: "info:ID"
HREF_TARGET(Information, "",
            [](const Zav::HrefValue& value) { return Zav::ShowByIdAsync(value.Number(0).value_or(0)); })
