#pragma once
#include "client/app/ColorPreset.h"

namespace Zav {

struct MultiLiveConsts {
    /// The colours of the players in a room, by their position in the list of users.
    static constexpr std::array PlayerTextColor = {ColorFromBytes(240, 47, 47), ColorFromBytes(49, 146, 255),
                                                   ColorFromBytes(237, 146, 48), ColorFromBytes(107, 207, 87)};
};

} // namespace Zav
