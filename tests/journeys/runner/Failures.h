#pragma once
#include "client/api/filters/IClientFilter.h"
#include "engine/app/Walkthrough.h"

namespace Zav {

/// Plays a journey while calls fail, and checks that the player learns it and can go on or leave. `./fuzz failures`
/// does this for every call and the screen that makes it.
class Failures final : public IClientFilter {
  public:
    enum class Kind {
        Repeated, ///< the answer is lost, and the player tries again
        GivenUp,  ///< the answer is lost, and the player returns to the title
        Refused,  ///< by the server
    };

    /// `call` is "IService/MethodAsync@Screen", and fails once. "all" lets the first call of each method on each screen
    /// fail, and prints it; the player tries again each time.
    Failures(Kind kind, std::string call) : _kind(kind), _call(std::move(call)) {}

    /// Plays to the end if the player tries again, else until the call has failed and the player is back at home.
    Task<> PlayAsync(std::shared_ptr<Walkthrough> walkthrough, std::vector<Walkthrough::Step> steps);
    /// Whether a single call has failed as wanted, so that the rest of the journey is not played.
    bool IsDone() const { return _hasFailed && _kind != Kind::Repeated; }
    /// Whether the player has to answer a question before the journey goes on.
    bool IsAsking() const;
    /// Remembers what the player sees before a touch.
    void ObserveScreen();

    Task<RpcResponse> SendAsync(std::shared_ptr<ApiRequest> request, Next next) override;

  private:
    bool TakeFailure(const ApiRequest& request);
    void NotePopup(const Ptr<Component>& popup);
    /// With a player who tries again after each failure.
    Task<> PlayToTheEndAsync(std::vector<Walkthrough::Step> steps);
    /// `question` lives until the player can go on.
    Task<> TryAgainAsync(std::shared_ptr<void> question);
    Task<> CheckRefusalAsync();

    Kind _kind;
    std::string _call;
    std::shared_ptr<Walkthrough> _walkthrough;
    int _questions = 0;
    Ptr<Component> _question; ///< the popup
    bool _hasFailed = false, _isQuiet = false;
    int _count = 0;                     ///< of the calls that have failed
    std::map<std::string, bool> _calls; ///< which of those that were made have failed
    uint64_t _touchFrame = 0;
    std::string _screenBefore;
    int _popups = 0, _messages = 0, _explanations = 0; ///< since the failure
};

} // namespace Zav
