#pragma once
#include "localserver/Player.h"
#include "shared/protocol/Answers.h"

namespace LocalServer {

/// Somebody who has not logged in.
struct Visitor {
    World& world;
    std::string session; ///< set by a login
};

/// The functions that answer the methods of the contract. A method without one is refused as unimplemented.
struct Services {
    Answers<Visitor&> visitors;
    Answers<Player&> players; ///< these take a login

    /// All that this server answers.
    static Services All();

  private:
    void AddLogin();
    void AddUser();
    void AddCards();
    void AddLives();
    void AddRepeatedLives();
    void AddEvents();
};

} // namespace LocalServer
