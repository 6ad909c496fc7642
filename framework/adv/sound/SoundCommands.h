#pragma once
#include "framework/adv/script/ADVCommandBase.h"

#include <string>
#include <vector>

namespace Zarodor::ADV {

// Commands for music, effects and voices. A negative fade time means the default; volumes are per cent.

/// ［音BGM：name、時間：1、ボリューム：50］
class ADVCommandBGM : public ADVCommandBase, public IADVResourceRequiredCommand {
  public:
    ADVCommandParams Params() override {
        return {Required(_bgmName), Optional("時間", _fadeTime), Optional("ボリューム", _volume)};
    }
    Task<> DoCommandAsync() override;
    std::vector<std::string> GetResourcePaths() override;

  private:
    std::string _bgmName;
    float _fadeTime = -1;
    int _volume = 100;
};

/// ［音SE：name、ループ：0、終了待ち：1、ボリューム：50］
class ADVCommandSE : public ADVCommandBase {
  public:
    ADVCommandParams Params() override {
        return {Required(_cueName), Optional("ループ", _loop), Optional("終了待ち", _waitFinish),
                Optional("ボリューム", _volume)};
    }
    Task<> DoCommandAsync() override;

  private:
    std::string _cueName;
    int _loop = 0, _waitFinish = 0, _volume = 100;
};

/// ［音BGM停止：1.5］
class ADVCommandStopBGM : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Optional(_fadeTime)}; }
    Task<> DoCommandAsync() override;

  private:
    float _fadeTime = -1;
};

/// ［音SE停止：1.5］
class ADVCommandStopSE : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Optional(_fadeTime)}; }
    Task<> DoCommandAsync() override;

  private:
    float _fadeTime = -1;
};

/// ［音停止：］ stops music, effects and voices.
class ADVCommandStopSound : public ADVCommandBase {
  public:
    Task<> DoCommandAsync() override;
};

/// ［音Voice：cue］ plays the voice of the next message.
class ADVCommandVoice : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_cueName)}; }
    Task<> DoCommandAsync() override;

  private:
    std::string _cueName;
};

} // namespace Zarodor::ADV
