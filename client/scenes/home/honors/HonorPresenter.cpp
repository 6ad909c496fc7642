/*
 * Lets the player rearrange the profile set and the multiplayer set on two sliding pages. Taps on
 * slots and list cells go to the HonorModel of their page, whose update stream then redraws that
 * page, the OK button and, for the multiplayer set, the preview on the first page. A panel creates
 * its model in Initialize, so that must run before Model() is used. Page turns and saving first
 * drop half-made selections, and the stored sets stay as they are until SaveAsync.
 */
#include "client/scenes/home/honors/HonorPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/honors/HonorModel.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/profile/HonorIcon.h"
#include "client/ui/profile/ProfileHelper.h"
#include "shared/services/IUserService.h"

namespace Zav {

class HonorDebugStarter : public ZavDebugStarter<HonorPresenter> {};

/// A slot. The honor's own icon receives the taps, so that a long press still shows the details.
class HonorEquipmentButton : public Component {
  public:
    const Event<>& OnClick() const { return _button->OnClick(); }
    void UpdateView(HonorMaster::Row honor, bool isSelected) {
        _icon->Setup(std::move(honor));
        _select->SetActive(isSelected);
    }

    FIELDS(_icon, _select, _button)

  private:
    Ptr<HonorIcon> _icon;
    Ptr<GameObject> _select;
    Ptr<Button> _button;
};

class HonorEquipmentTab : public Component {
  public:
    const Stream<int>& OnSelect() const { return _onSelect; }
    const Event<>& OnRemove() const { return _removeButton->OnClick(); }

    void UpdateView(const HonorModel::Honors& honors, std::optional<int> selectedIndex) {
        // Removing needs a selected slot that holds an honor. The index is tested first, because
        // the lookup reads it; it must lie within the slots of the model.
        _removeButton->SetInteractable(selectedIndex && honors[size_t(*selectedIndex)]);
        for (size_t slot = 0; slot < _equipButtons.size(); ++slot) {
            // The layout may have more buttons than the set has slots: with four buttons and three
            // slots, the fourth is hidden and not updated.
            _equipButtons[slot]->gameObject().SetActive(slot < honors.size());
            if (slot < honors.size())
                _equipButtons[slot]->UpdateView(honors[slot], selectedIndex == int(slot));
        }
    }

    void Awake() override {
        // Each handler keeps its own copy of the slot number, so a tap publishes the position of
        // its button, which is also the index into Equipped().
        for (size_t slot = 0; slot < _equipButtons.size(); ++slot)
            _equipButtons[slot]->OnClick().Subscribe([this, slot] { _onSelect.Publish(int(slot)); });
    }

    FIELDS(_equipButtons, _removeButton)

  private:
    std::vector<Ptr<HonorEquipmentButton>> _equipButtons;
    Ptr<Button> _removeButton;
    Subject<int> _onSelect;
};

class HonorListCell : public SelectableListItemViewBase<HonorMaster::Row, const HonorModel*> {
  public:
    void UpdateData(const HonorMaster::Row& honor) override {
        // The context is the page's model, so a cell reads the present set and selection at each
        // update instead of keeping a state that could grow old.
        const bool isEquipped = std::ranges::count(Context()->Equipped(), honor) > 0;
        _icon->Setup(honor);
        _select->SetActive(honor == Context()->SelectedListHonor());
        _equipped->SetActive(isEquipped);
        // An honor that is already in a slot cannot be picked again. The model does not check for
        // this when it equips, so the rule rests on this line.
        _button->SetInteractable(!isEquipped);
    }

    FIELDS(_button, _icon, _select, _equipped)

  private:
    Ptr<HonorIcon> _icon;
    Ptr<GameObject> _select, _equipped;
};

class HonorListScrollView
    : public SelectableVerticalGridListManager<HonorListCell, HonorMaster::Row, const HonorModel*> {};

/// A page with the slots of a set and the owned honors.
class HonorSettingPanelPresenter : public Component {
  public:
    void Initialize() {
        // Must come first: the handlers and the list below use the model through this pointer, and
        // the page owns it for as long as they need it.
        _model = std::make_unique<HonorModel>(_isMulti);
        AddSE(_equipmentTab->OnSelect()).Subscribe([this](int slot) { _model->SelectEquip(slot); });
        // Null goes straight to Equip and not through SelectList, where it would only clear the
        // list selection and leave the slot filled.
        AddSE(_equipmentTab->OnRemove()).Subscribe([this] { _model->Equip(nullptr); });
        _scrollView->Initialize(_model.get());
        AddSE(_scrollView->OnSelected()).Subscribe([this](const HonorMaster::Row& honor) {
            _model->SelectList(honor);
        });
        OnSelectChanged(_typeTab->Create<HonorType>()).Subscribe([this](int type) {
            // The type has to be set before List() is called, as List() filters by it. SelectType
            // also drops the selected honor, which the new list may not contain.
            _model->SelectType(HonorType(type));
            _scrollView->SetList(_model->List());
        });
        _model->OnUpdate().Subscribe([this] { UpdateView(); });
        UpdateView();
    }

    HonorModel& Model() const { return *_model; }
    /// Fires when the selection or the set has changed.
    const Stream<>& UpdateOkButton() const { return _model->OnUpdate(); }
    bool IsChanged() const { return _model->HasChangeEquip(); }
    bool EquipNothing() const { return _model->Worn().empty(); }
    bool NeedSave() const { return IsChanged() && !EquipNothing(); }

    // Expects the honors by slot, with nulls for the gaps, so that the preview keeps the
    // positions. Icons beyond the end of the set are given null.
    void UpdateMultiIcon(const HonorModel::Honors& multiHonors) {
        for (size_t slot = 0; slot < _multiHonorIcons.size(); ++slot)
            _multiHonorIcons[slot]->Setup(slot < multiHonors.size() ? multiHonors[slot] : nullptr);
    }

    FIELDS(_equipmentTab, _typeTab, _scrollView, _isMulti, _multiHonorIcons)

  private:
    void UpdateView() {
        _equipmentTab->UpdateView(_model->Equipped(), _model->SelectedEquipIndex());
        _scrollView->UpdateViews();
    }

    Ptr<HonorEquipmentTab> _equipmentTab;
    Ptr<Tab> _typeTab;
    Ptr<HonorListScrollView> _scrollView;
    bool _isMulti = false;
    std::vector<Ptr<HonorIcon>> _multiHonorIcons; ///< a preview of the multiplayer set
    std::unique_ptr<HonorModel> _model;
};

bool HonorPresenter::SavedShowMultiSetting() { return Player::Data()->Profile->ShowMultiHonorInProfileSetting; }

Task<> HonorPresenter::InitializeAsync() {
    co_await DisableTransitionSceneBase::InitializeAsync();
    _titleHeaderModule->UpdateData(DefinedGameTextType::Honor, DefinedGameTextType::Select);
    for (const auto& panel : {_profilePresenter, _multiPresenter}) {
        panel->Initialize();
        panel->UpdateOkButton().Subscribe([this] { UpdateOkButton(); });
    }
    // Takes Equipped() and not Worn(), because the preview shows gaps where they are. It is called
    // once by hand below, since the panels were filled before this subscription existed.
    const auto preview = [this] { _profilePresenter->UpdateMultiIcon(_multiPresenter->Model().Equipped()); };
    _multiPresenter->Model().OnUpdate().Subscribe(preview);
    preview();

    _showMultiHonorToggle->SetOnSilently(SavedShowMultiSetting());
    AddSE(_showMultiHonorToggle->OnChanged(), OutgameSE::Select).Subscribe([this] { UpdateOkButton(); });
    AddSE(_nextButton->OnClick()).Subscribe([this] { TurnTo(HonorPage::MultiAndRanking, ScrollTimeSecond); });
    AddSE(_lastButton->OnClick()).Subscribe([this] { TurnTo(HonorPage::HomeAndProfile, ScrollTimeSecond); });
    AddSE(_okButton->OnClick()).Subscribe([this] { SaveAsync().Forget(); });
    // Besides placing the pages, this clears the selections, which makes both models publish. That
    // is how the OK button gets its first state, so it must follow the subscriptions and the
    // setting of the toggle.
    TurnTo(HonorPage::HomeAndProfile, 0);
}

// InitializeAsync must have run before, because turning the page reaches into both models.
Task<> HonorPresenter::InitializeWithPageAsync(HonorPage initialPage) {
    TurnTo(initialPage, 0);
    return Done();
}

void HonorPresenter::TurnTo(HonorPage page, float seconds) {
    const bool isFirst = page == HonorPage::HomeAndProfile;
    ClearSelections();
    _nextButton->gameObject().SetActive(isFirst);
    _lastButton->gameObject().SetActive(!isFirst);
    // A turn still in progress would go on moving the pages against the new one. The new turn
    // starts from the opposite page, not from where the old one stopped.
    _turn.Stop();
    const float end = isFirst ? 0 : 1;
    if (seconds <= 0)
        return SetPagePosition(end);
    _turn = Tween::Between<float>(1 - end, end, seconds, [this](float at) { SetPagePosition(at); }).TieTo(*this);
}

void HonorPresenter::SetPagePosition(float position) {
    // Places the pages side by side, each as wide as the parent. At position 0.25 the first spans
    // -0.25 to 0.75 and the second 0.75 to 1.75, so both are active; at 0 the second starts at 1
    // and is switched off.
    float left = -position;
    for (const auto& panel : {_profilePresenter, _multiPresenter}) {
        RectTransform& rect = panel->gameObject().rect();
        panel->gameObject().SetActive(std::abs(left) < 1);
        rect.SetAnchorMin({left, 0});
        rect.SetAnchorMax({++left, 1});
    }
}

void HonorPresenter::ClearSelections() {
    for (const auto& panel : {_profilePresenter, _multiPresenter}) {
        // Passing null can never complete a pair, so neither call equips anything, whatever was
        // selected before.
        panel->Model().SelectList(nullptr);
        panel->Model().SelectEquip(std::nullopt);
    }
}

bool HonorPresenter::IsChanged() const {
    return _profilePresenter->IsChanged() || _multiPresenter->IsChanged() ||
           _showMultiHonorToggle->IsOn() != SavedShowMultiSetting();
}

void HonorPresenter::UpdateOkButton() {
    // One empty set blocks saving altogether, even if the only change is in the other set or the
    // toggle.
    _okButton->SetInteractable(IsChanged() && !_profilePresenter->EquipNothing() && !_multiPresenter->EquipNothing());
}

Task<> HonorPresenter::SaveAsync() {
    ClearSelections();
    // The toggle and the multiplayer set are read before the first wait, so the values saved are
    // those at the moment of the press.
    const bool showsMulti = _showMultiHonorToggle->IsOn();
    const auto multiHonors = _multiPresenter->Model().Worn();
    co_await ProfileHelper::ChangeHonorAsync(_profilePresenter->Model().Worn());
    co_await ProfileHelper::ChangeMultiHonorAsync(multiHonors);
    // The local profile is changed only after the request has succeeded. If it throws,
    // SavedShowMultiSetting() keeps the old value and the toggle still counts as a change.
    if (showsMulti != SavedShowMultiSetting()) {
        co_await ApiClient::Create<IUserService>().ChangeShowMultiHonorAsync(showsMulti);
        Player::Edit().Profile->ShowMultiHonorInProfileSetting = showsMulti;
    }
    // Reached only when all requests have completed; an exception from one of them leaves the
    // screen open.
    BackButtonModule::CheckAndBack();
}

} // namespace Zav

COMPONENT(Zav::HonorEquipmentButton)
COMPONENT(Zav::HonorEquipmentTab)
COMPONENT(Zav::HonorListCell)
COMPONENT(Zav::HonorListScrollView)
COMPONENT(Zav::HonorSettingPanelPresenter)
COMPONENT(Zav::HonorPresenter)
COMPONENT(Zav::HonorDebugStarter)
