#pragma once
#include "client/app/screens/BGMAttribute.h"
#include "client/ui/screens/DisableTransitionSceneBase.h"
#include "client/ui/stamps/StampCarousel.h"

namespace Zav {

class CharacterFilterModel;
class SortFilterButtonView;

/// The row of favourite stamps while it is edited. An empty slot is a row of its own without an id.
class StampFavoriteModel {
  public:
    StampFavoriteModel();

    StampMaster::Row SelectedStamp;
    Stamps FavoriteStamps;
    StampSelectModel Category{-1};

    static StampMaster::Row MakeEmptySlot() { return std::make_shared<StampMaster>(); }
    static int FavoriteStampMaxCount();

    std::vector<int> Ids() const;
    bool HasChangeFavoriteStamp() const;
    bool IsFavorite(const StampMaster::Row& stamp) const { return std::ranges::count(FavoriteStamps, stamp) > 0; }
    bool HasFavoriteSelected() const { return SelectedStamp && IsFavorite(SelectedStamp); }

    /// Handles a tap: selects a stamp or a slot, or exchanges it with what was selected before.
    void OnSelectStampIcon(const StampMaster::Row& stamp);
    void RemoveSelected();
    void Clear();
};

/// Arranges the player's favourite stamps.
class StampFavoritePresenter : public DisableTransitionSceneBase {
  public:
    Task<> InitializeAsync() override;
    std::optional<BGMAttribute> Music() const override { return BGMAttribute("bgm_0001"); }

    MORE_FIELDS(DisableTransitionSceneBase, _tab, _favoriteStamps, _stampCarousel, _removeButton, _resetButton,
                _okButton, _sortTypeButton)

  protected:
    bool IsChanged() const override { return _model && _model->HasChangeFavoriteStamp(); }

  private:
    void Tap(const StampMaster::Row& stamp);
    /// Shows the pages of the category that pass the filter.
    void ApplyFilter();
    /// Call when other stamps come into view. The row of favourites is always visible.
    void DeselectHidden();
    /// Marks the filter button while it hides stamps.
    void UpdateFilterView();
    void RemoveFavoriteStamp();
    void Refresh();
    void ButtonInteractableChange();
    Task<> FilterAsync();
    Task<> SaveAsync();
    Task<> ResetAsync();

    Ptr<StampTab> _tab;
    Ptr<StampGridView> _favoriteStamps;
    Ptr<StampCarousel> _stampCarousel;
    Ptr<Button> _removeButton, _resetButton, _okButton;
    Ptr<SortFilterButtonView> _sortTypeButton;
    std::optional<StampFavoriteModel> _model; ///< from `InitializeAsync` on
    std::shared_ptr<CharacterFilterModel> _filter;
    bool _isSaving = false;
};

} // namespace Zav
