#pragma once
#include "client/scenes/gacha/bonuses/GachaBonusGauge.h"
#include "client/scenes/gacha/bonuses/GachaButtonStockView.h"
#include "client/ui/stocks/ExchangeItemRequiredView.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/GachaDrawMaster.h"

// What the player can do next with a result. The footers only report clicks. Each accessor of a click event adds a
// sound to it, so call it once.

namespace Zav {

struct GachaDrawData;

class GachaResultFooterBaseView : public Component {
  public:
    virtual void Initialize(const GachaDrawData& gachaDrawData);

    /// Whether the same button can be drawn again. `limitCount` counts the draws made, or an audition's results.
    static bool CanDrawNext(int limitCount, int drawLimit, const GachaDrawData& drawData);

    /// Loads the odds, and lets the detail button open them.
    Task<> InitializeDetailPopupDataAsync(GachaDrawMaster::Row drawMaster, bool canDrawNext);

    const Event<>& OnOkButtonClick() const;

    FIELDS(_okButton, _gachaDetailButton)

  protected:
    Ptr<Button> _okButton, _gachaDetailButton;
};

/// Draws once more, and says what that costs.
class GachaResultOneMoreButtonView : public Component {
  public:
    static constexpr std::string_view MadeFrom = "scenes/gacha/results/OneMoreButton";

    void Render(const GachaDrawMaster& master);
    const Event<>& OnClickButton() const { return _button->OnClick(); }

    FIELDS(_consumeItemIcon, _consumeAmountText, own(_button))

  private:
    Ptr<Image> _consumeItemIcon;
    Ptr<Label> _consumeAmountText;
    Ptr<Button> _button;
};

/// For all gachas but auditions.
class GachaResultFooterNormalView : public GachaResultFooterBaseView {
  public:
    void Initialize(const GachaDrawData& gachaDrawData) override;

    const Event<>& OnOneMoreButtonClick() const;
    const Event<>& OnRerollButtonClick() const;
    const Event<>& OnRerollDecideButton() const;

    MORE_FIELDS(GachaResultFooterBaseView, _oneMoreButton, _gachaGauges, _rerollGachaButton, _rerollGachaDecideButton,
                _rerollGachaStockView)

  private:
    Ptr<GachaResultOneMoreButtonView> _oneMoreButton;
    Ptr<GachaBonusGaugeContainer> _gachaGauges;
    Ptr<Button> _rerollGachaButton, _rerollGachaDecideButton;
    Ptr<GachaButtonStockView> _rerollGachaStockView;
};

/// For auditions. OK asks for the next candidates, and accepts a result when there are no more to come.
class GachaResultFooterAuditionView : public GachaResultFooterBaseView {
  public:
    void Initialize(const GachaDrawData& gachaDrawData) override;

    const Event<>& OnGachaResultList() const;
    const Event<>& OnGachaReset() const;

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
