#pragma once
#include "client/live/options/NotesDesignPreview.h"
#include "client/live/options/OptionPanelBase.h"
#include "client/ui/controls/NeedManualModeButton.h"

namespace Zav {

/// Options for the play mode and the assists. The controls change `AssistOption::Current()` at once.
class OptionLiveAssistPanel : public OptionPanelBase {
  public:
    Task<> InitializeAsync() override;
    void UpdateData(bool doNotify = true) override;
    /// Also stores the assist record.
    void Save() override;

    FIELDS(optional(_preview), _simpleMode, _manualMode, _tap, _scratch, _slider, _disableSoflanToggles,
           _fullAutoToggle, _infoButtons, _lock, _infoTexts, _fullAutoClearsAssists)

  private:
    void BindControls();
    void UpdatePreview();

    Ptr<NotesDesignPreview> _preview;
    Ptr<Button> _simpleMode, _manualMode;
    Ptr<Toggle> _tap, _scratch, _slider, _fullAutoToggle;
    Ptr<OptionChoice> _disableSoflanToggles;
    std::vector<Ptr<Button>> _infoButtons;
    std::vector<std::string> _infoTexts; ///< by info button
    Ptr<NeedManualModeButton> _lock;
    bool _fullAutoClearsAssists = true;
};

/// Options for the designs of notes and effects, and the positions of combo and judgement.
class OptionLiveSkinPanel : public OptionPanelBase {
  public:
    Task<> InitializeAsync() override;
    void UpdateData(bool doNotify = true) override;
    void Save() override;

    FIELDS(_noteType, _tapEffectType, _sliderLineType, _sliderArrowType, _comboViewType, _evaluationViewType,
           _notePreview, _lock)

  private:
    void UpdateDesigns();

    Ptr<OptionLoopSpinnerItem> _noteType, _tapEffectType, _sliderLineType, _sliderArrowType, _comboViewType,
        _evaluationViewType;
    Ptr<OptionLiveSkinPreview> _notePreview;
    Ptr<NeedManualModeButton> _lock;
    bool _isInitialized = false;
};

} // namespace Zav
