#pragma once
#include "client/app/links/CustomHrefCommand.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/outgame/Information.h"

namespace Zav {

/// The body of a notice or a help entry: texts and downloaded images in one column.
class InformationContentsView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/information/InformationContentsView";

    /// Replaces the content at once, and completes when every image has loaded.
    Task<> RenderAsync(std::vector<InformationContent> contents);
    /// Publishes the links tapped in any text.
    const Stream<CustomHrefCommand>& OnClickLinkAsCustomHref() const { return _onClickLink; }

    FIELDS(copied(_text), copied(_image))

  private:
    Task<> LoadImageAsync(Ptr<Image> image, std::string path);

    Ptr<Label> _text;
    Ptr<Image> _image;
    std::vector<Ptr<GameObject>> _blocks;
    Subject<CustomHrefCommand> _onClickLink;
};

} // namespace Zav
