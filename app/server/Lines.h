// The lines between the server and its callers. Each caller has one of his own, for a single request, which has to come
// to its end in time. When too many are open, or too much waits to be read, the oldest makes room: whoever holds lines
// without using them keeps nobody else out.
#pragma once
#include <httplib.h>

#include <list>
#include <mutex>

class Lines : public httplib::Server {
public:
    Lines();
    // Answers the port that it listens on, for 0 a free one; -1 when it can't.
    int Open(const std::string& address, int port);

    // The address that a request comes from, also when a web server before this one has passed it on.
    static std::string CallerOf(const httplib::Request& request);

private:
    class Line;
    class Threads;
    struct Caller {
        socket_t line;
        std::size_t held = 0;  // of his request or his answer, in memory
    };
    bool process_and_close_socket(socket_t caller) override;
    void Hold(socket_t caller, std::size_t size);
    void HangUp();  // on everybody, as the server ends

    std::mutex mMutex;
    std::list<Caller> mOpen;  // the oldest first
    bool mEnding = false;
};
