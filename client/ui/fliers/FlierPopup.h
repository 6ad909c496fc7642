/*
 * Declares the popup that lists current and archived fliers. ShowAsync fills both parts in one go,
 * ShowArchive switches between them, and OpenFullscreen hands a tapped flier to the viewer.
 */
#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/FlierMasters.h"

namespace Zav {

class FlierArchiveListView;
class FlierFullscreenDisplay;
class FlierObject;
class NotFoundMessage;

/// The bulletin board: the current fliers, which the player can share for a reward, and an archive of earlier ones.
class FlierPopup : public FullScreenPopupContentBase {
  public:
    // One way; fading in and out again takes 3 seconds.
    static constexpr float TextFadeDuration = 1.5f; ///< seconds

    Task<> ShowAsync(bool withCloseButton = true, std::optional<float> lineShrinkLength = {}) override;
    void OpenFullscreen(FlierMaster::Row master);

    FIELDS(_backgroundImage, _fliers, _textMessage, _archiveButton, _noPresentedFlier, _presentPart, _fullscreenDisplay,
           _archivePart, _backButton, _flierArchiveListView)

  private:
    void SetArchive(const std::vector<FlierMaster::Row>& presented);
    void ShowArchive(bool isArchive);

    Ptr<RawImage> _backgroundImage;
    // A fixed set of slots, whose number limits how many current fliers are shown.
    std::vector<Ptr<FlierObject>> _fliers;
    Ptr<Label> _textMessage;
    Ptr<Button> _archiveButton, _backButton;
    // Shown in place of _textMessage when there is no current flier.
    Ptr<NotFoundMessage> _noPresentedFlier;
    Ptr<GameObject> _presentPart, _archivePart;
    Ptr<FlierFullscreenDisplay> _fullscreenDisplay;
    Ptr<FlierArchiveListView> _flierArchiveListView;
};

} // namespace Zav
