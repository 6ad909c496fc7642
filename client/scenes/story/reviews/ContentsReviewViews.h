#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/masters/EpisodeMaster.h"

namespace Zav {

/// The picture and summary of the story beside its reviews. There is one kind for each category of episode.
class ContentsReviewMainViewBase : public Component {
  public:
    virtual Task<> SetViewAsync(EpisodeMaster::Row episodeMaster) = 0;
    /// An empty text hides the summary's panel.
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
