#pragma once
#include "client/api/ApiClient.h"
#include "framework/savedata/SaveData.h"
#include "shared/services/IMissionService.h"

namespace Zav {

/// A saved settings record whose changes count for missions. It declares which do:
///
///     template <class F> static void VisitMissionFields(F marked) {
///         marked(MissionTarget::Assist, &AssistOption::Tap, &AssistOption::Slider);
///     }
///
/// A target without fields counts on every save.
template <class T> class ProcessMissionSaveData : public Zarodor::SaveData::SaveData<T> {
  public:
    /// Saves, and reports to the server which kinds of settings differ from those saved before.
    Task<> SaveAndProcessMissionAsync() const {
        const T before = T::Load();
        const T& now = static_cast<const T&>(*this);
        now.Save();
        std::vector<MissionTarget> targets;
        T::VisitMissionFields([&](MissionTarget target, auto... fields) {
            if (sizeof...(fields) == 0 || ((now.*fields != before.*fields) || ...))
                targets.push_back(target);
        });
        return targets.empty() ? Done() : ApiClient::Create<IMissionService>().ProcessMissionAsync(std::move(targets));
    }
};

} // namespace Zav
