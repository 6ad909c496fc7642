#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ParameterLevelMaster.h"

namespace Zav {

class LoopText;

/// How far the parameters of one character could rise, and how far they can now.
class ParameterLimitUnlockCell : public Component {
  public:
    struct Row {
        CharacterMaster::Row Character;
        std::string Before, After;
    };

    Task<> RenderAsync(Row row);

    FIELDS(_icon, _limitText, _before, _after)

  private:
    Ptr<RawImage> _icon;
    Ptr<LoopText> _limitText;
    Ptr<Label> _before, _after;
    Zarodor::AutoCancellationTokenSource _textCanceller{*this};
};

/// Lists the characters whose rank lets their parameters rise further than before.
class ParameterLimitUnlockPopup : public ZavPopupContentBase {
  public:
    /// By character.
    using Limits = std::map<int, ParameterLevelMaster::Row>;

    using ZavPopupContentBase::ShowAsync;
    /// Compares the limits with those that the caller has kept, which it updates at once. Shows a popup if any has
    /// risen, and ends when that is gone.
    static Task<> ShowAsync(Limits& prevData);

    MORE_FIELDS(ZavPopupContentBase, copied(_cellBase))

  private:
    static Task<> ShowRowsAsync(std::vector<ParameterLimitUnlockCell::Row> rows);

    Ptr<ParameterLimitUnlockCell> _cellBase;
};

} // namespace Zav
