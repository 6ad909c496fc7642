/*
 * Tracks which group of songs is open, as a main tab, a sub tab model and at times a stored
 * folder, and keeps the look of the tabs in step. Initialize has to run first and once, since it
 * creates the sub tabs and the subscriptions. A press on a sub tab inside a main tab travels
 * through that tab's merged stream to Choose, which updates the state in Show and then publishes
 * the model. Restore, Deselect and OpenLevelFolder call Show directly, so they change the tabs
 * without publishing.
 */
#include "client/scenes/musicselect/MusicSelectTabList.h"

#include "client/app/OrGoWithout.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "client/scenes/musicselect/MusicSubTabs.h"
#include "client/ui/lists/CenterInRow.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/MusicListMasters.h"

COMPONENT(Zav::MusicSelectSubTab)
COMPONENT(Zav::MusicSelectMainTab)
COMPONENT(Zav::MusicSelectTabList)
COMPONENT(Zav::MusicSelectUIVersion)

namespace Zav {

// ---- sub tabs

void MusicSelectSubTab::Initialize(SubTabPtr subTabModel) {
    _model = std::move(subTabModel);
    AddSE(_button->OnClick());
    _selectedName->SetText(_model->Name);
    _notSelectedName->SetText(_model->Name);
    SetSelection(false);
    // The logo is an optional field, so a sub tab without one keeps its name even for an event
    // folder.
    if (_model->EventFolderMaster && _eventFolderLogo)
        LoadLogoAsync().Forget();
}

Task<> MusicSelectSubTab::LoadLogoAsync() {
    // Taken before the wait, because the component may be destroyed while the logo loads and its
    // fields must not be touched then.
    const CancellationToken token = DestroyToken();
    const auto logo = co_await OrGoWithoutAsync(
        TextureCache::Instance().GetOrLoadAsync(_model->EventFolderMaster->GetFolderLogoPath()), "an event's logo");
    if (!logo || token.IsCanceled()) // the name is shown instead
        co_return;
    _eventFolderLogo->SetTexture(logo);
    _eventFolderLogo->gameObject().SetActive(true);
    // The texts are emptied instead of hiding the labels, because SetSelection switches the label
    // objects on and off and would bring a hidden name back.
    _selectedName->SetText("");
    _notSelectedName->SetText("");
}

Stream<SubTabPtr> MusicSelectSubTab::OnClickSubTabButton() const {
    return _button->OnClick().Select([this](Unit) { return _model; });
}

void MusicSelectSubTab::SetSelection(bool isSelected) {
    _selectedName->gameObject().SetActive(isSelected);
    _notSelectedName->gameObject().SetActive(!isSelected);
    _selectedMark->SetActive(isSelected);
}

// ---- main tabs

void MusicSelectMainTab::Initialize(const std::vector<SubTabPtr>& subTabModels, bool openFolder) {
    for (const SubTabPtr& model : subTabModels)
        _subTabs.emplace_back(Clone(*_subTabBase))->Initialize(model);
    // Has to follow the cloning, because SetOpen switches just the sub tabs that are already in
    // _subTabs.
    SetOpen(openFolder);
}

void MusicSelectMainTab::Awake() { AddSE(_button->OnClick()); }

Stream<SubTabPtr> MusicSelectMainTab::SubTabsSelectEvents() const {
    // Covers the sub tabs that exist at the time of the call, so it has to come after Initialize.
    std::vector<Stream<SubTabPtr>> clicks;
    for (const auto& subTab : _subTabs)
        clicks.push_back(subTab->OnClickSubTabButton());
    return Merge(std::move(clicks));
}

void MusicSelectMainTab::Open() { SetOpen(true); }

void MusicSelectMainTab::Close() {
    SetOpen(false);
    MarkSubTab(nullptr);
}

void MusicSelectMainTab::SetOpen(bool isOpen) {
    _name->SetColor(isOpen ? _selectedColor : _notSelectedColor);
    _selectedMark->SetActive(isOpen);
    for (const auto& subTab : _subTabs)
        subTab->gameObject().SetActive(isOpen);
}

void MusicSelectMainTab::MarkSubTab(const SubTabPtr& model) {
    for (const auto& subTab : _subTabs) {
        // Models are compared by pointer, not by name. Null matches no initialized sub tab and so
        // clears the marks.
        subTab->SetSelection(subTab->Model() == model);
        if (subTab->Model() == model)
            CenterInRowAsync(subTab).Forget();
    }
}

SubTabPtr MusicSelectMainTab::OpenIfContains(const std::string& name, const std::string& folderName) {
    // Both names have to match: a sub tab that has the right name but lacks the folder does not
    // count.
    for (const auto& subTab : _subTabs)
        if (const SubTabPtr& model = subTab->Model(); model->Name == name && model->FindFolder(folderName)) {
            Open();
            MarkSubTab(model);
            return model;
        }
    Close();
    return nullptr;
}

// ---- the tab area

void MusicSelectTabList::Initialize(const ChartList& allCharts, const LiveRecommendInfo& recommendInfo,
                                    const MusicSelectSaveData& saveData) {
    _recommended->Initialize(MusicSubTabs::Recommended(recommendInfo), false);
    _category->Initialize(MusicSubTabs::ByCategory(), false);
    _unit->Initialize(MusicSubTabs::ByUnit(allCharts), false);
    _level->Initialize(MusicSubTabs::ByLevel(), false);
    _comboRank->Initialize(MusicSubTabs::ByComboRank());
    _scoreRank->Initialize(MusicSubTabs::ByScoreRank());
    _favorite->Initialize(MusicSubTabs::Favorites());

    for (const auto& tab : MainTabs()) {
        tab->onClicked().Subscribe([this, tab] { _onMainTabClicked.Publish(tab); });
        tab->SubTabsSelectEvents().Subscribe([this, tab](const SubTabPtr& subTab) { Choose(tab, subTab); });
    }
    OnMainTabClicked().Subscribe([this](const Ptr<MusicSelectMainTab>& tab) { ToggleMainTab(tab); });
    for (const auto& tab : SingleSubTabs())
        tab->OnClickSubTabButton().Subscribe([this](const SubTabPtr& subTab) { Choose(nullptr, subTab); });
    Restore(saveData);
}

void MusicSelectTabList::Restore(const MusicSelectSaveData& saveData) {
    // A stored search or tag covers all songs, so no tab is opened and the current sub tab model
    // stays null.
    if (!saveData.SelectedTag.empty() || !saveData.SearchingWord.empty())
        return;
    const std::string &name = saveData.SelectedSubTabName, &folderName = saveData.SelectedFolderName;
    for (const auto& tab : SingleSubTabs())
        if (tab->Model()->Name == name && tab->Model()->FindFolder(folderName))
            Show(nullptr, tab->Model());
    // The first match in the order of MainTabs wins. Once a model is set, the remaining tabs are
    // not asked, because OpenIfContains would open a second tab that has the same names.
    for (const auto& tab : MainTabs())
        if (!_currentSubTabModel)
            if (const SubTabPtr subTab = tab->OpenIfContains(name, folderName))
                Show(tab, subTab);
    // Stored names that match nothing lead to the first recommended sub tab. The folder is
    // remembered just for a sub tab with two or more folders, so CurrentFolderModel stays null for
    // a single one.
    if (!_currentSubTabModel)
        Show(_recommended, _recommended->FirstSubTab()->Model());
    else if (_currentSubTabModel->Folders.size() > 1)
        _currentFolderModel = _currentSubTabModel->FindFolder(folderName);
}

void MusicSelectTabList::ToggleMainTab(const Ptr<MusicSelectMainTab>& tab) {
    // Pressing the open main tab folds it but keeps the current sub tab model, and nothing is
    // published. Pressing it again finds _currentMainTab null, so it opens with its first sub tab,
    // not the one chosen before.
    if (tab == _currentMainTab)
        Show(nullptr, _currentSubTabModel);
    else
        Choose(tab, tab->FirstSubTab()->Model());
}

void MusicSelectTabList::Show(const Ptr<MusicSelectMainTab>& mainTab, const SubTabPtr& subTab) {
    // Needs the old main tab, so it has to come before the assignment below. Closing also removes
    // the mark from its sub tabs.
    if (_currentMainTab && _currentMainTab != mainTab)
        _currentMainTab->Close();
    _currentMainTab = mainTab;
    _currentSubTabModel = subTab;
    if (mainTab) {
        // Open activates the sub tabs before MarkSubTab starts to center one of them.
        mainTab->Open();
        mainTab->MarkSubTab(subTab);
    }
    for (const auto& tab : SingleSubTabs())
        tab->SetSelection(tab->Model() == subTab);
}

void MusicSelectTabList::Choose(const Ptr<MusicSelectMainTab>& mainTab, const SubTabPtr& subTab) {
    // The state is updated before publishing, so a listener that reads CurrentSubTabModel finds
    // the new one.
    Show(mainTab, subTab);
    _onSelectSubTab.Publish(subTab);
}

void MusicSelectTabList::Deselect() { Show(nullptr, nullptr); }

void MusicSelectTabList::ShowSearch(const std::string& value) {
    _openSearchButtonText->SetText(value.empty() ? ToText(DefinedGameTextType::Search) : value);
    _openSearchButtonText->SetColor(value.empty() ? _notSearchingColor : _searchingColor);
}

bool MusicSelectTabList::IsLevelTabOpen() const {
    // Looks at the model, not at _currentMainTab, so the result stays true after the player folds
    // the level tab.
    return std::ranges::any_of(_level->SubTabs(), [this](auto& tab) { return tab->Model() == _currentSubTabModel; });
}

FolderPtr MusicSelectTabList::OpenLevelFolder(const ChartPtr& chart) {
    // If the sub tab for all difficulties is open, it stays open. Otherwise the sub tab for the chart's difficulty is
    // opened.
    const auto& tabs = _level->SubTabs();
    const bool isAll = tabs.front()->Model() == _currentSubTabModel;
    // Relies on the order of the level sub tabs: index 0 is the one for all difficulties, and the
    // others sit at the numeric value of their difficulty. A difficulty with value 3 takes the sub
    // tab at index 3, and a value beyond the last index makes at() throw.
    const SubTabPtr subTab = tabs.at(isAll ? 0 : size_t(chart->Master->Difficulty))->Model();
    for (const FolderPtr& folder : subTab->Folders)
        if (folder->FilterItem->IsMatch(chart)) {
            // Reached just for a matching folder, so a chart without one leaves the open tab as it
            // was. _currentFolderModel is not updated, so the caller has to use the returned
            // folder.
            Show(_level, subTab);
            return folder;
        }
    return nullptr;
}

void MusicSelectUIVersion::SetViewActive(bool isActive) {
    for (const auto& object : _musicSelectUIs)
        object->SetActive(isActive);
}

} // namespace Zav
