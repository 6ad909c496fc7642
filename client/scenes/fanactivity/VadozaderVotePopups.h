#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/characters/CharacterCell.h"
#include "client/ui/lists/FramedList.h"
#include "shared/masters/VadozaderMasters.h"

// The questions and answers around a vote.

namespace Zav {

/// What a vote adds. In a theme, the character's own ranking gains the same.
struct VadozaderVoteData {
    VadozaderVoteData(int voteNum, int characterId, std::optional<int> themeId);

    int VoteNum;
    CharacterMaster::Row VoteCharacterMaster;
    VadozaderThemeMaster::Row VoteThemeMaster; ///< null for a vote without a theme
};

/// Each item is a theme id, or `VadozaderUtility::SupporterRankingThemeId` for the character's own ranking.
class VadozaderVoteThemeSelectionGridListItem : public SelectableListItemViewBase<int> {
  public:
    void UpdateData(const int& themeId) override;

    MORE_FIELDS(SelectableListItemViewBase<int>, _themeBanner)

  private:
    Ptr<RawImage> _themeBanner;
};

class VadozaderVoteCharacterSelectionGridListItem : public SelectableListItemViewBase<int> {
  public:
    void UpdateData(const int& characterId) override;

    MORE_FIELDS(SelectableListItemViewBase<int>, _characterIcon)

  private:
    Ptr<CharacterCell> _characterIcon;
};

class VadozaderVoteThemeSelectionGridList : public FramedList<VadozaderVoteThemeSelectionGridListItem, int> {};
class VadozaderVoteCharacterSelectionGridList : public FramedList<VadozaderVoteCharacterSelectionGridListItem, int> {};

/// Lets the player choose one id from a list.
template <class TList> class VadozaderVoteSelectionPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;

    MORE_FIELDS(ZavPopupContentBase, _selectionGridList)

  protected:
    /// Returns nothing when the player cancels.
    Task<std::optional<int>> SelectAsync(GameText title, std::vector<int> ids);

  private:
    Ptr<TList> _selectionGridList;
};

/// Asks in which ranking a vote counts: in one of the themes, or only in the character's own.
class VadozaderVoteThemeSelectionPopup : public VadozaderVoteSelectionPopup<VadozaderVoteThemeSelectionGridList> {
  public:
    Task<std::optional<int>> ShowAsync(std::vector<int> themeIds);
};

class VadozaderVoteCharacterSelectionPopup
    : public VadozaderVoteSelectionPopup<VadozaderVoteCharacterSelectionGridList> {
  public:
    Task<std::optional<int>> ShowAsync(std::vector<int> characterIds);
};

class VadozaderVotePopupBase : public ZavPopupContentBase {
  public:
    MORE_FIELDS(ZavPopupContentBase, _themeVoteResultRoot, _themeTitleText, _themeVoteCharacterNameText,
                _themeVoteNumText, _characterVoteCharacterNameText, _characterVoteNumText)

  protected:
    /// `count` is the text for the number of votes.
    void Show(const VadozaderVoteData& data, DefinedGameTextType count);

  private:
    Ptr<GameObject> _themeVoteResultRoot;
    Ptr<Label> _themeTitleText, _themeVoteCharacterNameText, _themeVoteNumText;
    Ptr<Label> _characterVoteCharacterNameText, _characterVoteNumText;
};

class VadozaderVoteConfirmPopup : public VadozaderVotePopupBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns whether the player agrees.
    Task<bool> ShowAsync(VadozaderVoteData data);
};

class VadozaderVoteResultPopup : public VadozaderVotePopupBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(VadozaderVoteData data);
};

} // namespace Zav
