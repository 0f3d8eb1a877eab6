// The lines between the server and its callers. Each caller has one of his own, for a single request, which has to come
// to its end in time. When they hold too much, whoever holds most of it makes room, strangers long before
// guests; and only a few requests that are alike are worked on at a time: nobody keeps the others out.
#pragma once
#include <functional>
#include <memory>
#include <string>

class Lines {
public:
    struct Request {
        std::string path, form;
        std::string caller;  // his address, also when a web server before this one has passed the request on
    };
    struct Answer {
        int status = 200;
        std::string text = {};
        bool cut = false;      // the line breaks in the middle
        bool toGuest = false;  // who asks from that address is no stranger
    };
    // Port 0 is any free one. `work` runs in several threads at once.
    Lines(const std::string& address, int port, std::function<Answer(const Request&)> work);
    ~Lines();
    int Port() const;

private:
    class Switchboard;
    std::unique_ptr<Switchboard> mSwitchboard;
};
