#pragma once
#include "client/api/filters/IClientFilter.h"
#include "engine/app/Walkthrough.h"

namespace Zav {

class ServerProcess;

/// Plays a journey while calls, downloads or messages of a room fail, and checks that the player learns it and can go
/// on or leave. `./fuzz failures` does this for every call and the screen that makes it.
class Failures final : public IClientFilter {
  public:
    enum class Kind {
        Repeated, ///< the answer is lost, and the player tries again
        GivenUp,  ///< the answer is lost, and the player returns to the title, or goes on without the files
        Refused,  ///< by the server
    };

    /// `call` is "IService/MethodAsync@Screen", and fails once. "files@Screen" are all downloads of a screen, and
    /// "IHub/MethodAsync@room" is a message of a room, whose connection is then cut unless it is refused. "all" lets
    /// the first call of each method and the first download on each screen fail, and prints them and the messages of
    /// rooms; the player tries again each time.
    Failures(Kind kind, std::string call) : _kind(kind), _call(std::move(call)) {}

    /// Sets the journey's own server, which can let the rooms fail.
    void SetServer(ServerProcess* server) { _server = server; }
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
    /// Whether another popup lies above the question.
    bool IsCovered() const;
    /// Closes that popup, as a player would who wants to answer the question.
    Task<> UncoverAsync();
    Task<> AnswerAsync(std::string text);
    /// Whether something that the current screen does is to fail now.
    bool TakeFailure(const std::string& what);
    /// Throws if the download is to fail.
    void LoseFile(const std::string& url);
    void NotePopup(const Ptr<Component>& popup);
    /// Prints the messages of rooms since the last time.
    void PrintRoomMessages();
    /// Counts a question to the player, who can go on when the result is released.
    std::shared_ptr<void> BeginQuestion();
    /// With a player who tries again after each failure.
    Task<> PlayToTheEndAsync(std::vector<Walkthrough::Step> steps);
    Task<> PlayStepAsync(Walkthrough::Step step);
    Task<> TryAgainAsync(std::shared_ptr<void> question);
    /// What the player sees and does first after the failure.
    Task<> CheckFailureAsync();
    Task<> CheckRefusalAsync();

    Kind _kind;
    std::string _call;
    ServerProcess* _server = nullptr;
    std::shared_ptr<Walkthrough> _walkthrough;
    int _questions = 0;
    Ptr<Component> _question; ///< the popup
    bool _hasFailed = false, _isQuiet = false, _losesFiles = false;
    int _count = 0;                     ///< of the calls that have failed
    std::map<std::string, bool> _calls; ///< which of those that were made have failed
    uint64_t _touchFrame = 0;
    std::string _screenBefore;
    int _popups = 0, _messages = 0, _explanations = 0; ///< since the failure
};

} // namespace Zav
