#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "engine/ui/RawImage.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

class CharacterCell;
class CharacterSceneContext;
class UnitLogo;

using CharacterSelectHandler = std::function<void(const CharacterMaster::Row&)>;
/// Texts by character id.
using CharacterNotes = std::map<int, std::string>;

/// A character's face, name and small figure, in the costume that the player has chosen.
class CharacterPopupIconCell : public Component {
  public:
    static constexpr int ExceptionCharacterId = 13; ///< whose figure is larger than the others
    static constexpr float DefaultSdScale = 0.55f, ExceptionSdScale = 0.5f;

    void SetCharacterIconData(const CharacterMaster::Row& character, CharacterSelectHandler onSelect,
                              int currentCharacterId, const CharacterNotes& notes);

    FIELDS(own(_button), _face, _sdCharacter, _chosen, _note)

  private:
    Ptr<Button> _button;
    Ptr<CharacterCell> _face;
    Ptr<RawImage> _sdCharacter;
    Ptr<GameObject> _chosen;
    Ptr<Label> _note;
};

/// The characters of one unit.
class PopupUnitCharactersCell : public Component {
  public:
    void Initialize(const std::vector<CharacterMaster::Row>& characters, const CharacterSelectHandler& onSelect,
                    int currentCharacterId, const CharacterNotes& notes);

    FIELDS(_unitNameText, _unitLogo, _characterIconsField, copied(_characterIconCellBase))

  private:
    Ptr<Label> _unitNameText;
    Ptr<UnitLogo> _unitLogo;
    Ptr<Transform> _characterIconsField;
    Ptr<CharacterPopupIconCell> _characterIconCellBase;
};

/// Lets the player choose a character, grouped by unit.
class CharacterUnitsPopup : public FullScreenPopupContentBase {
  public:
    using FullScreenPopupContentBase::ShowAsync;
    /// The popup stays open after a selection.
    Task<> ShowAsync(std::vector<CharacterMaster::Row> characters, CharacterSelectHandler onSelect,
                     int currentCharacterId, CharacterNotes notes = {});
    /// Switches the character screens to the selected character, unless the confirmer declines.
    Task<> ShowAsync(std::shared_ptr<CharacterSceneContext> context, std::function<Task<bool>()> loadSceneConfirmer);
    const Event<>& OnClose() const { return _popup->OnClose(); }

    FIELDS(copied(_unitCell), _content)

  private:
    Task<> SwitchAsync(std::shared_ptr<CharacterSceneContext> context, CharacterMaster::Row chosen,
                       std::function<Task<bool>()> confirmer);

    Ptr<PopupUnitCharactersCell> _unitCell;
    Ptr<Transform> _content;
};

} // namespace Zav
