#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Shared {
struct MusicMaster;
}

namespace Zav {

/// The name of a difficulty on a label in its colour.
class DifficultyLabel : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/DifficultyLabel";

    /// A difficulty without an image hides the label.
    virtual void SetData(int difficulty);

    FIELDS(_difficultySprites, own(_iconImage))

  protected:
    std::vector<std::shared_ptr<Sprite>> _difficultySprites;
    Ptr<Image> _iconImage;
};

/// Shows the levels of all charts of a song.
class AllDifficultyView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/music/AllDifficultyView";

    /// Shows "-" for a difficulty that does not exist for the song.
    void SetData(const MusicMaster& music);
    void Clear();

    FIELDS(_texts)

  private:
    std::vector<Ptr<Label>> _texts; ///< by difficulty; entries may be null
};

} // namespace Zav
