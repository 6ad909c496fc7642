#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/masters/EpisodeMaster.h"

namespace Zav {

/// The image and summary of the story beside its reviews. There is a subclass for each category of episodes.
class ContentsReviewMainViewBase : public Component {
  public:
    virtual Task<> SetViewAsync(EpisodeMaster::Row episodeMaster) = 0;
    /// The summary's panel is hidden for an empty text.
    void InitializeView(const std::string& summaryText = {});

    FIELDS(_summary, _episodeImage)

  protected:
    Ptr<Label> _summary;
    Ptr<Image> _episodeImage;
};

class ContentsReviewUnitView : public ContentsReviewMainViewBase {
  public:
    Task<> SetViewAsync(EpisodeMaster::Row episodeMaster) override;
};

class ContentsReviewEventView : public ContentsReviewMainViewBase {
  public:
    Task<> SetViewAsync(EpisodeMaster::Row episodeMaster) override;
};

class ContentsReviewCardView : public ContentsReviewMainViewBase {
  public:
    Task<> SetViewAsync(EpisodeMaster::Row episodeMaster) override;
};

class ContentsReviewCharacterView : public ContentsReviewMainViewBase {
  public:
    Task<> SetViewAsync(EpisodeMaster::Row episodeMaster) override;
};

} // namespace Zav
