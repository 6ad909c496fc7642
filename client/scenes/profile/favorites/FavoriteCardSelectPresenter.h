#pragma once
#include "client/ui/screens/DisableTransitionSceneBase.h"

namespace Zav {

class CardIcon;
class CardListView;
class FavoriteCardSelectModel;
struct HomeScreenDisplayConfigModel;

/// The screen for choosing the cards that appear in the profile and on home, and the theme of the screens.
class FavoriteCardSelectPresenter : public DisableTransitionSceneBase {
  public:
    ~FavoriteCardSelectPresenter() override;

    Task<> Initialize();

    /// Opens the screen without the unsaved selection of an earlier visit.
    static Task<> LoadAsync();

    MORE_FIELDS(DisableTransitionSceneBase, _favoriteIcons, _uiIcon, _listView, _decideButton, _removeButton,
                _configButton, _backgroundConfigButton, _uiFunctionLock)

  protected:
    bool IsChanged() const override;
    void ForgetChanges() override;

  private:
    void BindButtons();
    void BindSlots();
    void UpdateInteractable();
    Task<> ShowBackgroundConfigAsync();
    Task<> SaveAsync();

    std::vector<Ptr<CardIcon>> _favoriteIcons; ///< by slot, starting with the profile card
    Ptr<CardIcon> _uiIcon;
    Ptr<CardListView> _listView;
    Ptr<Button> _decideButton, _removeButton, _configButton, _backgroundConfigButton;
    Ptr<GameObject> _uiFunctionLock; ///< covers the navigation card's slot

    std::shared_ptr<FavoriteCardSelectModel> _model;
    std::shared_ptr<HomeScreenDisplayConfigModel> _homeModel;
    bool _isSaving = false;
};

} // namespace Zav
