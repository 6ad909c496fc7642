#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/FlierMasters.h"

// The parts shared by the bulletin board and the vote.

namespace Zav {

/// A flier's image in its landscape or portrait frame.
class FlierPicture : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/fliers/FlierPicture";

    Task<> ShowAsync(const FlierMaster& flier);
    /// Fires when either frame is tapped, and plays a sound.
    const Event<>& OnClick() const { return _onClick; }

    void Awake() override;

    FIELDS(_landscapeImage, _portraitImage)

  private:
    Ptr<RawImage> _landscapeImage, _portraitImage; ///< each with a button
    Event<> _onClick{*this};
};

/// The process of sharing a flier. Only one can run at a time, because all use the same file and may cast a vote.
class FlierShare : public Retained {
  public:
    /// Null while another flier is being shared. Keep the result until the server has responded.
    static std::shared_ptr<FlierShare> TryBegin();
    /// Shows the reward for sharing a flier for the first time. Completes when the popup is open.
    static Task<> ShowShareRewardPopUpAsync();

    /// Opens the system's share dialog with the image and its text. Throws when the image cannot be loaded.
    Task<> SendAsync(FlierMaster::Row flier);
};

/// Shows the newest current background of a category, or else the default one.
Task<> BindFlierBackgroundAsync(FlierBackgroundCategoryType category, RawImage& image);

} // namespace Zav
