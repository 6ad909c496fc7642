/*
 * Declares the list of sound presets and its cell. A cell turns its button clicks and finished
 * name edits into streams that carry its preset, and the list view republishes them, so that a
 * listener subscribes once and not per cell.
 */
#pragma once
#include "client/live/options/se/LiveSESlotViews.h"
#include "framework/list/ListManager.h"

namespace Zav {

using LiveSEPreset = std::shared_ptr<LiveSEPresetModel>;

class LiveSEPresetListCell : public Zarodor::List::ListItemViewBase<LiveSEPreset> {
  public:
    void UpdateData(const LiveSEPreset& model) override;
    // Discards typed text in favour of the stored name. It needs a model, so UpdateData must have
    // run.
    void ResetPresetName() { _presetName->SetText(_model->Preset.Name); }

    Stream<LiveSEPreset> OnClickEditButton() const { return OnClick(*_editButton); }
    Stream<LiveSEPreset> OnClickResetButton() const { return OnClick(*_resetButton); }
    Stream<LiveSEPreset> OnClickApplyButton() const { return OnClick(*_applyButton); }
    Stream<std::pair<std::string, LiveSEPreset>> OnEditPresetName() const;

    FIELDS(_contents, _presetName, _editButton, _resetButton, _applyButton, _applyText)

  private:
    Stream<LiveSEPreset> OnClick(const Button& button) const;

    // Their number limits how many sounds of a preset are shown.
    std::vector<Ptr<LiveSEFavoriteCell>> _contents;
    Ptr<ZavInputField> _presetName;
    Ptr<Button> _editButton, _resetButton, _applyButton;
    Ptr<Label> _applyText;
    LiveSEPreset _model;
};

class LiveSEPresetListView : public Zarodor::List::VerticalGridListManager<LiveSEPresetListCell, LiveSEPreset> {
  public:
    /// Call it once.
    void UpdateView(std::vector<LiveSEPreset> models);
    void ResetPresetNames();

    const Stream<LiveSEPreset>& OnClickEdit() const { return _onClickEdit; }
    const Stream<LiveSEPreset>& OnClickReset() const { return _onClickReset; }
    const Stream<LiveSEPreset>& OnClickApply() const { return _onClickApply; }
    const Stream<std::pair<std::string, LiveSEPreset>>& OnEditPresetName() const { return _onEditPresetName; }

  private:
    // The cells' relays hold references to these subjects, so the view must outlive their
    // subscriptions.
    Subject<LiveSEPreset> _onClickEdit, _onClickReset, _onClickApply;
    Subject<std::pair<std::string, LiveSEPreset>> _onEditPresetName;
};

} // namespace Zav
