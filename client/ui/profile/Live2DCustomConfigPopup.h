#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/UserProfile.h"

namespace Zav {

class Tab;

ENUM(Live2DCustomConfigType, Motion, Emotion, Background)

/// A selectable table row.
struct ILive2DCustomConfigMaster {
    virtual ~ILive2DCustomConfigMaster() = default;
    virtual int MasterId() const = 0;
    virtual std::string MasterName() const = 0;
    virtual Task<std::shared_ptr<Texture>> LoadThumbnailAsync() const = 0;
};

struct Live2DCustomConfigListModel {
    std::shared_ptr<const ILive2DCustomConfigMaster> Master;
    Live2DCustomConfigType ConfigType{};
    bool IsSelected = false;
    bool IsInteractable = true;
};

class Live2DCustomConfigListCell : public SelectableListItemViewBase<Live2DCustomConfigListModel> {
  public:
    void UpdateData(const Live2DCustomConfigListModel& model) override;

    MORE_FIELDS(SelectableListItemViewBase, _selectedObj, _nameText, _thumbnail)

  private:
    Ptr<GameObject> _selectedObj;
    Ptr<LoopText> _nameText;
    Ptr<RawImage> _thumbnail;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

class Live2DCustomConfigListView
    : public SelectableVerticalGridListManager<Live2DCustomConfigListCell, Live2DCustomConfigListModel> {
  public:
    /// Highlights the item of that row; 0 for none.
    void Select(int masterId);
    void SetInteractable(bool value);
};

/// Selects how the player's character is displayed on a screen. Its owner saves the choice, on `OnApply`.
class Live2DCustomConfigPopup : public ZavPopupContentBase {
  public:
    using ConfigType = Live2DCustomConfigType;
    using Models = std::vector<Live2DCustomConfigListModel>;

    struct Choice {
        CharacterDisplayMode Mode = CharacterDisplayMode::Live2D;
        UserDisplayLive2D Display;
        bool AppliesToOthers = false; ///< whether other players in a room are displayed in the same way
    };

    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(CharacterDisplayMode displayMode, UserDisplayLive2D config, ConfigType firstTab,
                     CharacterDisplayScene scene);
    const Stream<Choice>& OnApply() const { return _onApply; }
    /// Lets the player change what the server has stored for a screen. Completes when the popup is open.
    static Task<> EditAsync(CharacterDisplayScene scene);

    /// The available rows. Only backgrounds exist.
    static Models GetModels(ConfigType type, const UserDisplayLive2D& config);
    void UpdateTemporaryConfig(const Live2DCustomConfigListModel& model);

    MORE_FIELDS(ZavPopupContentBase, _displayToggles, _configTab, _view, _applyToOthersToggle)

  private:
    void BindDisplayToggles();
    void BindApplyToOthersToggle(CharacterDisplayScene scene);

    std::vector<Ptr<Toggle>> _displayToggles; ///< by mode
    Ptr<Tab> _configTab;
    Ptr<Live2DCustomConfigListView> _view;
    Ptr<Toggle> _applyToOthersToggle;

    Choice _choice;
    Subject<Choice> _onApply;
};

} // namespace Zav
