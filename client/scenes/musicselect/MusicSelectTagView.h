#pragma once
#include "client/Namespace.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

struct IMusicSelectSaveData;
class MusicSelectTagCell;

/// Shows the public tags of the selected song, and lets the player edit them. The component's object is the window
/// itself, which the player can close; it then requests no data.
class MusicSelectTagView : public Component {
  public:
    struct HeldTag {
        std::string tagName;
        int musicId = 0;
    };

    /// Call once. `selectedTag` publishes the tag that filters the song list, at once and on each change.
    void Initialize(const Stream<std::string>& selectedTag, std::shared_ptr<IMusicSelectSaveData> saveData);
    /// The tags of the previous song stay visible, but disabled, until the new ones are loaded.
    void UpdateMusic(int musicId);
    /// Replaces the tags shown, and leaves edit mode.
    void SetTags(std::vector<std::string> tags);
    void Render();

    /// Publishes each tag that is pressed outside edit mode.
    const Stream<std::string>& OnSelectTag() const { return _onSelectTag; }
    const Stream<HeldTag>& OnHoldTag() const { return _onHoldTag; }

    /// Asks for a reason and reports a tag, one report at a time.
    Task<> ProcessReportAsync(HeldTag tag);

    void Update() override;

    DECLARE_FIELDS

  private:
    void SetOpen(bool isOpen);
    std::string TagAt(size_t slot) const { return slot < _tags.size() ? _tags[slot] : ""; }
    Task<> LoadTagsAsync(int musicId);
    Task<> BeginEditAsync();
    Task<> PressCellAsync(size_t slot);

    std::vector<Ptr<MusicSelectTagCell>> _cells;
    Ptr<Button> _editButton, _cancelButton, _openButton, _closeButton;

    int _selectedMusicId = 0;
    int _pendingMusicId = 0; ///< the song whose tags are being loaded; 0 for none
    int _musicId = -1;       ///< the song whose tags are shown
    std::vector<std::string> _tags;
    std::string _selectedTag;
    bool _isEditMode = false, _isLoading = false, _isProcessingReport = false;
    Subject<std::string> _onSelectTag;
    Subject<HeldTag> _onHoldTag;
};

} // namespace Zav
