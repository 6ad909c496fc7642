#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// The badge for "something new", whose image can be replaced.
class NewBadgeIcon : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/controls/NewBadgeIcon";

    /// `filePath` is relative to the built-in files. An empty or missing path restores the default.
    void ChangeBadgeIcon(std::string filePath = {});

    FIELDS(own(_newIcon), optional(_defaultTexture))

  private:
    Task<std::shared_ptr<Texture>> LoadAsync(std::string filePath);
    Task<> ChangeAsync(std::string filePath, CancellationToken token);

    Ptr<Image> _newIcon;
    std::shared_ptr<Texture> _defaultTexture;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
    std::map<std::string, std::shared_ptr<Texture>> _loadedSprites;
};

} // namespace Zav
