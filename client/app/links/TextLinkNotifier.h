#pragma once
#include "client/app/links/CustomHrefCommand.h"
#include "engine/ui/Event.h"
#include "engine/ui/Label.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace Zav {

/// Publishes which link of the text on its object was tapped.
class TextLinkNotifier : public Component, public ClickHandler {
  public:
    /// The name of the link tag.
    const Event<std::string>& OnClickLink() const { return _onClickLink; }
    Stream<CustomHrefCommand> OnClickLinkAsCustomHref() const {
        return _onClickLink.Select(&CustomHrefCommand::Create);
    }

    void Awake() override;
    void OnPointerClick(const PointerEvent& event) override;

  private:
    Ptr<Label> _text;
    Event<std::string> _onClickLink{*this};
};

} // namespace Zav
