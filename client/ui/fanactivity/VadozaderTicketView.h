#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/StockMaster.h"
#include "shared/outgame/Vadozader.h"

namespace Zav {

struct VadozaderTicketViewData {
    explicit VadozaderTicketViewData(const VadozaderSelfGlobalStatusResponse& status);

    /// Without a boost, clears the previous one.
    void UpdateBoostItem(const std::optional<VadozaderBoostData>& boost);
    bool IsUseBoostItem() const { return UsedBoostItem != nullptr; }
    bool IsConsumableFreePlayCount() const { return PlayCountData.RemainingFreePlayCount > 0; }
    bool IsConsumablePaidPlayCount() const { return PlayCountData.RemainingPaidPlayCount > 0; }

    int MaxFreePlayCount = 0; ///< a day
    VadozaderPlayCountData PlayCountData;
    StockMaster::Row UsedBoostItem; ///< null without a boost
    DateTime BoostExpirationDateTime;
};

/// Shows before a live how many attempts at votes are left, and which boost is running. Its buttons sell attempts and
/// start a boost.
class VadozaderTicketView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/fanactivity/VadozaderTicketView";
    static constexpr double BoostEffectUpdateInterval = 0.3;

    /// Requests the status from the server. Stays hidden for a player who does not take part.
    Task<> ShowAsync(bool inMulti);

    Task<> InitializeAsync(VadozaderSelfGlobalStatusResponse status, bool inMulti);
    Task<> UpdatePlayCountAsync(VadozaderPlayCountData data);
    void DisableButtons();
    void EnableButtons();

    void Awake() override;

    FIELDS(_titleText, _playCountConfirmButton, _playCountText, _boostItemUseButton, _boostItemUseTextObject,
           _boostItemIconImage, _boostEffectTimeText)

  private:
    Task<> ShowPlayCountsAsync();
    Task<> SelectBoostAsync();
    Task<> UpdateView();
    /// Ends the boost when its time is up.
    Task<> CountDownAsync();

    Ptr<Label> _titleText, _playCountText, _boostEffectTimeText;
    Ptr<Button> _playCountConfirmButton, _boostItemUseButton;
    Ptr<GameObject> _boostItemUseTextObject;
    Ptr<RawImage> _boostItemIconImage;

    std::optional<VadozaderTicketViewData> _viewData;
    Color _playCountDefaultColor;
    bool _isDisabled = false;
};

} // namespace Zav
