#pragma once
#include "client/ui/controls/HoldButton.h"
#include "client/ui/controls/SlidingWindow.h"
#include "engine/ui/Label.h"
#include "framework/AutoCancellationTokenSource.h"

// The sliding windows beside a song list.
namespace Zav {

class ZavInputField;

/// A button for one tag of a song, or an empty slot for one.
class MusicSelectTagCell : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/musicselect/parts/TagCell";

    void Render(const std::string& tag, bool isEditMode, const std::string& selectedTag);
    const std::string& Text() const { return _text->Text(); }
    const Event<>& OnClick() const { return _button->OnClick(); }
    /// Publishes the tag when its cell is pressed long.
    Stream<std::string> OnHoldTagButton() const;

    FIELDS(own(_button), _text, _editIcon, _defaultColor, _selectedColor)

  private:
    Ptr<HoldButton> _button;
    Ptr<Label> _text;
    Ptr<GameObject> _editIcon;
    Color _defaultColor, _selectedColor;
    bool _isEmptyTag = true;
};

/// The input for a search word, with a list of tags to choose from. The host does the search.
class MusicSearchWindow : public SlidingWindow {
  public:
    static constexpr std::string_view TemplatePath = "scenes/musicselect/parts/SearchWindow";

    /// `selectedTag` publishes the highlighted tag, at once and on each change.
    void Initialize(const Stream<std::string>& selectedTag);
    Stream<std::string> OnSearchKeyword() const;
    /// Publishes the pressed tag, or an empty string after a reset.
    const Stream<std::string>& OnSelectTag() const { return _onSelectTag; }
    void SetKeyword(const std::string& keyword);
    void RenderTagView();

    /// The first call also lists the tags.
    void Toggle() override;

    MORE_FIELDS(SlidingWindow, _keywordField, _tagField, _keywordSearchButton, _tagSearchButton, _resetButton,
                copied(_tagBase), _tagNotFoundMessage)

  private:
    Task<> SearchTagAsync();
    void Reset();

    Ptr<ZavInputField> _keywordField, _tagField;
    Ptr<Button> _keywordSearchButton, _tagSearchButton, _resetButton;
    Ptr<MusicSelectTagCell> _tagBase;
    Ptr<GameObject> _tagNotFoundMessage;

    Subject<std::string> _onSelectTag;
    std::vector<Ptr<MusicSelectTagCell>> _tagViews;
    std::string _selectedTag;
    bool _isFirst = true;
    Zarodor::AutoCancellationTokenSource _searchCanceller{*this};
};

/// Contains a sort and filter view.
class MusicSortFilterWindow : public SlidingWindow {
  public:
    /// Rebuilds the layout of the content.
    void SetLayout();
};

} // namespace Zav
