#pragma once
#include "client/data/map/QuestMapModel.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class DifficultyLabel;
class LoopText;
class RewardIcon;

/// The next reward that is worth the way, and how many blocks lie before it.
class QuestMapHotReward : public Component {
  public:
    void Render(const std::vector<QuestBlockData>& dataList);

    FIELDS(_rewardIcon, _textBlockCount)

  private:
    Ptr<RewardIcon> _rewardIcon;
    Ptr<Label> _textBlockCount;
    Zarodor::AutoCancellationTokenSource _loadCanceller{*this};
};

/// The song of a block, as far as the tour determines it.
class QuestMusicView : public Component {
  public:
    void SetData(const QuestBlockData& data);

    FIELDS(_jacketImage, _emptyJacketSprite, _musicName, _difficultyLabel, _level, _lengthText, _assistImage)

  private:
    void ShowMusic(const ChartMaster& chart);
    void ShowName(const std::string& name);

    Ptr<RawImage> _jacketImage;
    std::shared_ptr<Texture> _emptyJacketSprite; ///< while the player chooses the song
    Ptr<LoopText> _musicName;
    Ptr<DifficultyLabel> _difficultyLabel;
    Ptr<Label> _level, _lengthText;
    Ptr<RawImage> _assistImage;
    Zarodor::AutoCancellationTokenSource _loadJacketCanceller{*this}, _musicNameLoopTextCanceller{*this};
};

/// What the selected block asks for.
class QuestMapMissionPanel : public Component {
  public:
    void SetData(const QuestBlockData& data);

    void Awake() override;

    FIELDS(_musicView, _missionText, _infoButton)

  private:
    Ptr<QuestMusicView> _musicView;
    Ptr<Label> _missionText;
    Ptr<Button> _infoButton;
    QuestBlockData _data;
};

} // namespace Zav
