// The lines between the server and its callers. Each caller has one of his own, for a single request, which has to come
// to its end in time. When too many are open, the oldest makes room: whoever holds lines without using them keeps
// nobody else out.
#pragma once
#include <httplib.h>

#include <list>
#include <mutex>

class Lines : public httplib::Server {
public:
    Lines();
    // Answers the port that it listens on, for 0 a free one; -1 when it can't.
    int Open(const std::string& address, int port);

private:
    class Threads;
    bool process_and_close_socket(socket_t caller) override;
    void HangUp();  // on everybody, as the server ends

    std::mutex mMutex;
    std::list<socket_t> mOpen;  // the oldest first
    bool mEnding = false;
};
