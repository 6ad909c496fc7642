#pragma once
#include "client/app/screens/FadeModuleBase.h"

namespace Zav {

class BackButtonModule;
class MenuButtonModule;
class ScoreLogListView;
class StatusHeaderModule;
class TitleHeaderModule;

/// The screen with the comments that visitors of a club have left after playing one of its set lists.
class GuestBookPresenter : public FadeModuleBase {
  public:
    using FadeModuleBase::InitializeAsync;
    /// `userId` is the owner of the club.
    Task<> InitializeAsync(int64_t userId);
    /// The club's music goes on.
    Task<> FinishOpenAsync() override;

    std::vector<Zarodor::Scene::ModuleField> GetModuleFields() override;
    FIELDS(_scoreLogListView)

  private:
    Ptr<BackButtonModule> _backButtonModule;
    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<StatusHeaderModule> _statusHeaderModule;
    Ptr<MenuButtonModule> _menuButtonModule;
    Ptr<ScoreLogListView> _scoreLogListView;
};

} // namespace Zav
