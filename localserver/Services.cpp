/*
 * Builds the table of answers by letting each group of functions add its own.
 */
#include "localserver/Services.h"

namespace LocalServer {

Services Services::All() {
    Services services;
    services.AddLogin();
    services.AddUser();
    services.AddCards();
    services.AddLives();
    services.AddRepeatedLives();
    services.AddEvents();
    return services;
}

} // namespace LocalServer
