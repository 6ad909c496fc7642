/*
 * Params ties a command's script arguments to its fields, and DoCommandAsync then acts on those
 * fields. The speaker command also works when messages are skipped, and names an icon to load.
 * Titles and subtitles share one implementation and differ by a virtual switch.
 */
#pragma once
#include "framework/adv/script/ADVCommandBase.h"

#include <string>
#include <vector>

namespace Zarodor::ADV {

// Commands for the speaker, titles and message windows.

/// ［話：name］ sets the speaker of the following messages. Without a name they are narration.
class ADVCommandSpeaker : public ADVCommandBase, public IADVSubCommand, public IADVResourceRequiredCommand {
  public:
    ADVCommandParams Params() override { return {Optional(_speakerName)}; }
    Task<> DoCommandAsync() override;
    Task<> DoSkipCommandAsync() override;
    // There is nothing to stop: DoCommandAsync has done its work by the time it returns.
    void DoCancelCommand() override {}
    std::vector<std::string> GetResourcePaths() override;

  private:
    void UpdateSpeaker();

    // Empty means narration: the name plate is hidden and no icon is requested.
    std::string _speakerName;
};

/// ［タイトル：text］
class ADVCommandTitle : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_title)}; }
    Task<> DoCommandAsync() override;

  protected:
    // Picks between the main banner and the subtitle banner in ShowTitleAsync.
    virtual bool isMain() const { return true; }

  private:
    std::string _title;
};

/// ［サブタイトル：text］
class ADVCommandSubTitle : public ADVCommandTitle {
  protected:
    bool isMain() const override { return false; }
};

/// ［ウインドウ作成：name、Prefab名：template］
class ADVCommandCreateWindow : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_objectName), Optional("Prefab名", _prefabName)}; }
    bool SurvivesCut() const override { return true; }
    Task<> DoCommandAsync() override;

  private:
    // An empty _prefabName gives a copy of the default window.
    std::string _objectName, _prefabName;
};

/// ［再生ウインドウ：name］ sends the following messages to a window.
class ADVCommandSetTargetWindow : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_targetName)}; }
    bool SurvivesCut() const override { return true; }
    Task<> DoCommandAsync() override;

  private:
    std::string _targetName;
};

/// ［ウインドウフォントサイズ：26］
class ADVCommandChangeMessageWindowFontSize : public ADVCommandBase, public IADVSubCommand {
  public:
    ADVCommandParams Params() override { return {Required(_size)}; }
    Task<> DoCommandAsync() override;
    // The size is set at once, so there is nothing left to cancel.
    void DoCancelCommand() override {}

  private:
    float _size = 0;
};

} // namespace Zarodor::ADV
