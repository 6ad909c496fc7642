#pragma once
#include "framework/adv/script/ADVCommandBase.h"

#include <string>

namespace Zarodor::ADV {

// Commands that call, group and delay other commands.

/// ［@Call：SCENE］ plays another scene and returns.
class ADVCommandCallScene : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_sceneName)}; }
    Task<> DoCommandAsync() override;

    const std::string& SceneName() const { return _sceneName; }

  private:
    std::string _sceneName;
};

/// ［@Parallel：］ starts its commands together and waits for all.
class ADVCommandParallel : public ADVCommandBase, public IADVCommandNest {
  public:
    Task<> DoCommandAsync() override;
};

/// ［@Sequence：］ plays its commands in order, as one member of a parallel block.
class ADVCommandSequence : public ADVCommandBase, public IADVCommandNest {
  public:
    Task<> DoCommandAsync() override;
};

/// ［待：1.5］ waits for seconds of game time.
class ADVCommandWait : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_duration)}; }
    Task<> DoCommandAsync() override;

  private:
    float _duration = 0;
};

/// ［Debug：text］ writes to the log.
class ADVCommandDebug : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_str)}; }
    Task<> DoCommandAsync() override;

  private:
    std::string _str;
};

} // namespace Zarodor::ADV
