#pragma once
#include "client/live/results/LiveResultPresenterBase.h"

namespace engine {
class Toggle;
}

namespace Zav {

class BackgroundModule;
class RecommendContentBase;
class Tab;

/// The last screen after a live: recommended songs, and the exits.
class LiveResultRecommendPresenter : public LiveResultPresenterBase {
  public:
    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;
    Task<> FinishOpenAsync() override;
    /// Disables this screen for the rest of the game day, or enables it again.
    static void SetSkipSetting(bool isSkip);

    DECLARE_FIELDS

  protected:
    Task<> InitializeInternalAsync() override;

  private:
    void Select(size_t tab);

    Ptr<BackgroundModule> _background;
    Ptr<Toggle> _skipSettingToggle;
    Ptr<Tab> _tab;
    Ptr<Label> _explainText;
    // By `RecommendCategory`.
    std::vector<std::string> _tabNames;
    std::vector<Ptr<RecommendContentBase>> _contents;

    std::vector<Ptr<RecommendContentBase>> _displayContents; ///< by tab
};

} // namespace Zav
