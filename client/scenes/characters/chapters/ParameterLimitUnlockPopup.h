#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ParameterLevelMaster.h"

namespace Zav {

class LoopText;

/// The previous and the new parameter limit of a character.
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

/// Lists the characters whose parameter limits have increased with their rank.
class ParameterLimitUnlockPopup : public ZavPopupContentBase {
  public:
    /// By character id.
    using Limits = std::map<int, ParameterLevelMaster::Row>;

    using ZavPopupContentBase::ShowAsync;
    /// Compares the current limits with `prevData`, and updates it at once. Shows a popup if any limit has increased,
    /// and completes when it is closed.
    static Task<> ShowAsync(Limits& prevData);

    MORE_FIELDS(ZavPopupContentBase, copied(_cellBase))

  private:
    static Task<> ShowRowsAsync(std::vector<ParameterLimitUnlockCell::Row> rows);

    Ptr<ParameterLimitUnlockCell> _cellBase;
};

} // namespace Zav
