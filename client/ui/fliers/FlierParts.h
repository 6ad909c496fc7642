#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/FlierMasters.h"

// What the bulletin board and the vote have in common.

namespace Zav {

/// A flier's picture in its landscape or portrait frame.
class FlierPicture : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/fliers/FlierPicture";

    Task<> ShowAsync(const FlierMaster& flier);
    /// Taps on either frame, with a sound.
    const Event<>& OnClick() const { return _onClick; }

    void Awake() override;

    FIELDS(_landscapeImage, _portraitImage)

  private:
    Ptr<RawImage> _landscapeImage, _portraitImage; ///< each with a button
    Event<> _onClick{*this};
};

/// One run of sharing a flier. Only one exists at a time, because all write the same file and may cast a vote.
class FlierShare : public Retained {
  public:
    /// Null while another share is running. Hold the result until the server has answered.
    static std::shared_ptr<FlierShare> TryBegin();
    /// Thanks the player for a first share. Completes when the popup is open.
    static Task<> ShowShareRewardPopUpAsync();

    /// Hands the picture and its text to the system. Throws when the picture cannot be loaded.
    Task<> SendAsync(FlierMaster::Row flier);
};

/// Shows the newest current background of a category, or else the default one.
Task<> BindFlierBackgroundAsync(FlierBackgroundCategoryType category, RawImage& image);

} // namespace Zav
