#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "shared/live/ClearInfo.h"

namespace Zav {

/// Shows a score with the label for its type.
class ScoreText : public Component {
  public:
    /// Shows only the label of this type, and returns it.
    Label& Toggle(ScoreViewType type);
    void SetInt(int score, ScoreViewType type, bool addPlusFlug = false);
    /// Without a score it shows `emptyText`, or 0 if that is not set. `clearInfo` may be null.
    void SetInt(const ClearInfo* clearInfo, ScoreViewType type, const std::optional<std::string>& emptyText = {});

    FIELDS(_texts)

  private:
    std::vector<Ptr<Label>> _texts; ///< by type
};

} // namespace Zav
