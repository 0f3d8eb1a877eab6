// The game server as a program of its own, for several players: ./play --serve
#pragma once
#include <string>

// Until Ctrl+C or a signal to end. Answers the program's exit code.
int ServeOthers(const std::string& file, const std::string& address, int port);
