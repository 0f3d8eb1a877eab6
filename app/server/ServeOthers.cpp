/*
 * Runs a game server on the calling thread's watch and turns the outcome into an exit code: 0
 * after one of three signals, 1 after an exception. The server object lives inside the try block,
 * so it is destroyed before the function returns, whichever way that happens.
 */
#include "ServeOthers.h"

#include <malloc.h>
#include <signal.h>

#include "Format.h"
#include "GameServer.h"
#include "Log.h"

int ServeOthers(const std::string& file, const std::string& address, int port) {
    // Blocked before the server starts its threads, so that only sigwait gets them.
    sigset_t ends;
    sigemptyset(&ends);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&ends, signal);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);
    // Blocks from 64 KiB up get a mapping of their own, which free() unmaps. Setting the value
    // also stops glibc from raising it by itself as such blocks are freed.
    mallopt(M_MMAP_THRESHOLD, 64 << 10);  // what long answers have taken goes back to the system at once
    try {
        GameServer server(file, address, port);
        LogNote(
            Format("The game server answers at %s, port %d, and keeps what it knows in %s. Ctrl+C ends it.\n"
                   "Whoever has this address from you can play here, and nobody else. In place of MACHINE, put the\n"
                   "name or the IP address by which they reach this computer:\n%s",
                   address, port, file, server.AddressOf("MACHINE")));
        if (address.starts_with("127.") || address == "localhost" || address == "::1")
            LogNote("Only this computer reaches " + address + ". To let others in, serve at 0.0.0.0.");
        int signal = 0;
        // A signal that came while the server was being built is still pending, as it was blocked,
        // and ends the wait immediately.
        sigwait(&ends, &signal);
        return 0;
    } catch (const DatabaseInUse&) {
        LogError("A game server is running already: " + file + " is in use");
        return 1;
    } catch (const DatabaseError& problem) {
        LogError(file + ": " + problem.what());
        return 1;
    } catch (const std::exception& problem) {  // which names its place
        LogError(problem.what());
        return 1;
    }
}
