#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/player/UserClubResponse.h"

namespace Zav {

class Indicator;
class MedleyIconGrid;

/// Shows a club's public set lists, one at a time.
class MedleyView : public Component {
  public:
    void Initialize(const UserClubResponse& model, bool isSharedSetList);

    FIELDS(_playButton, _leftButton, _rightButton, _medleyNameText, _medleyIcon, _indicator)

  private:
    /// Moves on by that number of set lists.
    void Show(int direction);
    void Play() const;

    Ptr<Button> _playButton, _leftButton, _rightButton;
    Ptr<Label> _medleyNameText;
    Ptr<MedleyIconGrid> _medleyIcon;
    Ptr<Indicator> _indicator;

    UserClubResponse _model;
    bool _isSharedSetList = false;
    std::vector<DJBoothMedley> _medleys;
    size_t _current = 0;
};

} // namespace Zav
