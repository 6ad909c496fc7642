#pragma once
#include "client/scenes/musicselect/MusicFolderModel.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/live/MusicRecords.h"

namespace Zav {

struct MusicSelectSaveData;

/// A tab that opens one `MusicSelectSubTabModel`.
class MusicSelectSubTab : public Component {
  public:
    void Initialize(SubTabPtr subTabModel);
    const SubTabPtr& Model() const { return _model; }
    Stream<SubTabPtr> OnClickSubTabButton() const;
    void SetSelection(bool isSelected);

    FIELDS(own(_button), _selectedName, _notSelectedName, _selectedMark, optional(_eventFolderLogo))

  private:
    Task<> LoadLogoAsync();

    Ptr<Button> _button;
    Ptr<Label> _selectedName, _notSelectedName;
    Ptr<GameObject> _selectedMark;
    Ptr<RawImage> _eventFolderLogo;
    SubTabPtr _model;
};

/// A tab that shows a row of sub tabs while it is open.
class MusicSelectMainTab : public Component {
  public:
    /// Creates a sub tab for each model.
    void Initialize(const std::vector<SubTabPtr>& subTabModels, bool openFolder);
    const std::string& TabName() const { return _name->Text(); }
    const std::vector<Ptr<MusicSelectSubTab>>& SubTabs() const { return _subTabs; }
    Ptr<MusicSelectSubTab> FirstSubTab() const { return _subTabs.empty() ? nullptr : _subTabs.front(); }
    const Event<>& onClicked() const { return _button->OnClick(); }
    Stream<SubTabPtr> SubTabsSelectEvents() const;

    void Open();
    void Close();
    /// If there is a sub tab with this name and folder, opens it and returns it. Otherwise closes the tab.
    SubTabPtr OpenIfContains(const std::string& name, const std::string& folderName);
    /// Highlights one sub tab, or none.
    void MarkSubTab(const SubTabPtr& model);

    void Awake() override;

    FIELDS(own(_button), _name, _selectedMark, _selectedColor, _notSelectedColor, link(_subTabBase))

  private:
    void SetOpen(bool isOpen);

    Ptr<Button> _button;
    Ptr<Label> _name;
    Ptr<GameObject> _selectedMark;
    Color _selectedColor, _notSelectedColor;
    Ptr<MusicSelectSubTab> _subTabBase; ///< an inactive prototype; the copies are its siblings
    std::vector<Ptr<MusicSelectSubTab>> _subTabs;
};

/// The tabs above the song list, and their search button.
class MusicSelectTabList : public Component {
  public:
    /// Creates the tabs and opens the stored one.
    void Initialize(const ChartList& allCharts, const LiveRecommendInfo& recommendInfo,
                    const MusicSelectSaveData& saveData);

    /// Null while none is open.
    const Ptr<MusicSelectMainTab>& CurrentMainTab() const { return _currentMainTab; }
    /// Null during a search.
    const SubTabPtr& CurrentSubTabModel() const { return _currentSubTabModel; }
    /// The stored folder, if the sub tab opened by `Initialize` has several.
    const FolderPtr& CurrentFolderModel() const { return _currentFolderModel; }
    bool IsLevelTabOpen() const;

    /// Publishes each sub tab that the player opens, directly or as the first one of a main tab.
    const Stream<SubTabPtr>& OnSelectSubTab() const { return _onSelectSubTab; }
    const Stream<Ptr<MusicSelectMainTab>>& OnMainTabClicked() const { return _onMainTabClicked; }
    /// Fires when the search button is pressed.
    const Event<>& OnClickSearch() const { return _openSearchButton->OnClick(); }

    /// Shows the search word or tag on the search button; an empty string clears it.
    void ShowSearch(const std::string& value);
    /// Closes all tabs, because a search covers every song.
    void Deselect();
    /// Opens the level folder that contains the chart and returns it, without publishing. Null when there is none.
    FolderPtr OpenLevelFolder(const ChartPtr& chart);

    FIELDS(_recommended, _category, _unit, _level, _comboRank, _scoreRank, _favorite, _openSearchButton,
           _openSearchButtonText, _searchingColor, _notSearchingColor)

  private:
    std::array<Ptr<MusicSelectMainTab>, 4> MainTabs() const { return {_recommended, _category, _unit, _level}; }
    std::array<Ptr<MusicSelectSubTab>, 3> SingleSubTabs() const { return {_comboRank, _scoreRank, _favorite}; }
    void ToggleMainTab(const Ptr<MusicSelectMainTab>& tab);
    /// `mainTab` is null for a sub tab without one.
    void Show(const Ptr<MusicSelectMainTab>& mainTab, const SubTabPtr& subTab);
    void Choose(const Ptr<MusicSelectMainTab>& mainTab, const SubTabPtr& subTab);
    void Restore(const MusicSelectSaveData& saveData);

    Ptr<MusicSelectMainTab> _recommended, _category, _unit, _level;
    Ptr<MusicSelectSubTab> _comboRank, _scoreRank, _favorite;
    Ptr<Button> _openSearchButton;
    Ptr<Label> _openSearchButtonText;
    Color _searchingColor, _notSearchingColor;

    Ptr<MusicSelectMainTab> _currentMainTab;
    SubTabPtr _currentSubTabModel;
    FolderPtr _currentFolderModel;
    Subject<SubTabPtr> _onSelectSubTab;
    Subject<Ptr<MusicSelectMainTab>> _onMainTabClicked;
};

/// The objects that belong to one layout of the song list.
class MusicSelectUIVersion : public Component {
  public:
    void SetViewActive(bool isActive);

    FIELDS(_musicSelectUIs)

  private:
    std::vector<Ptr<GameObject>> _musicSelectUIs;
};

} // namespace Zav
