#pragma once
#include "client/data/account/PerLogin.h"
#include "client/scenes/story/player/StoryNames.h"
#include "framework/adv/script/ADVCommandBase.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

/// ［Live2Dキャラ作成：Ilka、キャラ名：live2d_chara_0010001］ creates a hidden model.
class ADVCommandCreateLive2DCharacter : public ADVCommandBase, public IADVResourceRequiredCommand {
  public:
    ADVCommandParams Params() override { return {Required(_objectName), Optional("キャラ名", _modelName)}; }
    Task<> DoCommandAsync() override;
    std::vector<std::string> GetResourcePaths() override;
    bool SurvivesCut() const override { return true; }

  protected:
    std::string _objectName, _modelName;
};

/// ［Live2Dキャラ作成Zav：Ilka］ also chooses the clothes: the season's for a named model, else those of a card.
class ADVCommandCreateLive2DCharacterZav final : public ADVCommandCreateLive2DCharacter {
  public:
    /// The cards of the last live, whose clothes the story after it uses.
    static inline PerLogin<std::vector<CardMaster::Row>> ClothCards;

    void Initialize() override;

  private:
    void ChangeToSummerClothes();
    void TakeClothesFromCard();
};

} // namespace Zav
