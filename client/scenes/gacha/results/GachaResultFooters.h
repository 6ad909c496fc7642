#pragma once
#include "client/scenes/gacha/bonuses/GachaBonusGauge.h"
#include "client/scenes/gacha/bonuses/GachaButtonStockView.h"
#include "client/ui/stocks/ExchangeItemRequiredView.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/GachaDrawMaster.h"

// The buttons below a gacha result. They only publish clicks.

namespace Zav {

struct GachaDrawData;

class GachaResultFooterBaseView : public Component {
  public:
    /// Call it again when the draw's numbers have changed.
    virtual void Initialize(const GachaDrawData& gachaDrawData);

    /// Whether the same button can be used for another draw. `limitCount` is the number of draws made, or of an
    /// audition's results.
    static bool CanDrawNext(int limitCount, int drawLimit, const GachaDrawData& drawData);

    /// Loads the odds, and connects the detail button to them.
    Task<> InitializeDetailPopupDataAsync(GachaDrawMaster::Row drawMaster, bool canDrawNext);

    const Event<>& OnOkButtonClick() const;

    void Awake() override;

    FIELDS(_okButton, _gachaDetailButton)

  protected:
    Ptr<Button> _okButton, _gachaDetailButton;
};

/// The button for another draw, with its price.
class GachaResultOneMoreButtonView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/results/OneMoreButton";

    void Render(const GachaDrawMaster& master);
    const Event<>& OnClickButton() const { return _button->OnClick(); }

    FIELDS(_consumeItemIcon, _consumeAmountText, own(_button))

  private:
    Ptr<Image> _consumeItemIcon;
    Ptr<Label> _consumeAmountText;
    Ptr<Button> _button;
};

/// The footer for all gachas except auditions.
class GachaResultFooterNormalView : public GachaResultFooterBaseView {
  public:
    void Initialize(const GachaDrawData& gachaDrawData) override;

    const Event<>& OnOneMoreButtonClick() const;
    const Event<>& OnRerollButtonClick() const;
    const Event<>& OnRerollDecideButton() const;

    void Awake() override;

    MORE_FIELDS(GachaResultFooterBaseView, _oneMoreButton, _gachaGauges, _rerollGachaButton, _rerollGachaDecideButton,
                _rerollGachaStockView)

  private:
    Ptr<GachaResultOneMoreButtonView> _oneMoreButton;
    Ptr<GachaBonusGaugeContainer> _gachaGauges;
    Ptr<Button> _rerollGachaButton, _rerollGachaDecideButton;
    Ptr<GachaButtonStockView> _rerollGachaStockView;
};

/// The footer for auditions. OK draws the next candidates, or accepts a result when there are no more.
class GachaResultFooterAuditionView : public GachaResultFooterBaseView {
  public:
    void Initialize(const GachaDrawData& gachaDrawData) override;

    const Event<>& OnGachaResultList() const;
    const Event<>& OnGachaReset() const;

    void Awake() override;

    MORE_FIELDS(GachaResultFooterBaseView, _textOkButton, _okButtonStockView, _textNotice, _gachaResultList,
                _resetButton, _resetRequiredView)

  private:
    Ptr<Label> _textOkButton;
    Ptr<GachaButtonStockView> _okButtonStockView;
    Ptr<Label> _textNotice;
    Ptr<Button> _gachaResultList, _resetButton;
    Ptr<ExchangeItemRequiredView> _resetRequiredView;
};

} // namespace Zav
