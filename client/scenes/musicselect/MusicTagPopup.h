#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/controls/ZavInputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/outgame/Enums.h"

// The popups for editing and reporting the public tags of songs.
namespace Zav {

/// Replaces a tag of a song, or adds one to an empty slot. It stays open when the server refuses the text.
class TagEditPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed. Returns the song's new tags, or nothing when the player cancelled.
    Task<std::optional<std::vector<std::string>>> ShowAsync(int musicId, std::string tag);

    MORE_FIELDS(ZavPopupContentBase, _inputField)

  private:
    Task<> SendAsync(int musicId, std::string oldTag);

    Ptr<ZavInputField> _inputField;
    std::optional<std::vector<std::string>> _tags;
};

/// Explains that tags are public, until the player asks not to see it again.
class TagConfirmationPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _viewText, _toggle)

  private:
    Ptr<Label> _viewText;
    Ptr<Toggle> _toggle;
};

/// Asks for the reason to report a tag.
class MusicTagReportPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup is closed. Returns the reason, and whether the player pressed "Send".
    Task<std::pair<MusicTagReportCategory, bool>> AskAsync();

    MORE_FIELDS(ZavPopupContentBase, copied(_toggle), _togglesParent, _toggleGroup)

  private:
    Ptr<Toggle> _toggle;
    Ptr<Transform> _togglesParent;
    Ptr<ToggleGroup> _toggleGroup;
    MusicTagReportCategory _category{};
};

/// Asks for a reason as free text.
class MusicTagReportOtherPopup : public ZavPopupContentBase {
  public:
    /// Completes when the popup is closed. Returns the text, and whether the player pressed "Send".
    Task<std::pair<std::string, bool>> AskAsync();

    MORE_FIELDS(ZavPopupContentBase, _inputField, _description)

  private:
    Ptr<ZavInputField> _inputField;
    Ptr<Label> _description;
    std::string _text;
};

} // namespace Zav
