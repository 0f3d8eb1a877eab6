#include "GameServer.h"

#include "Format.h"
#include "Lines.h"
#include "Log.h"

std::unique_ptr<GameServer> GameServer::Start(const std::string& path) {
    try {
        return std::make_unique<GameServer>(path);
    } catch (const std::exception& problem) {
        LogError("The game goes on without its server: " + path + ": " + problem.what());
        return nullptr;
    }
}

GameServer::GameServer(const std::string& path, const std::string& address, int port)
    : mOperations(path), mServer(std::make_unique<Lines>()) {
    // The body is read here: the library takes no form above 8 KB, and a saved game is larger.
    mServer->Post("/app(/.*)", [this](const httplib::Request& request, httplib::Response& response,
                                      const httplib::ContentReader& read) {
        std::string form;
        const bool whole = read([&form](const char* data, std::size_t size) {
            form.append(data, size);
            return form.size() <= Form::Longest;
        });
        if (!whole) return void(response.status = 400);
        Trouble trouble;
        const std::string answer = Answer(request, form, trouble);
        std::this_thread::sleep_for(trouble.delay);
        if (answer.empty() && !trouble.wrong) response.status = 404;
        if (!trouble.cut) return response.set_content(answer, "application/json");
        response.set_content_provider(answer.size() + 1, "application/json",
                                      [answer](std::size_t offset, std::size_t, httplib::DataSink& sink) {
                                          return offset == 0 && sink.write(answer.data(), answer.size() / 2);
                                      });
    });
    mPort = mServer->Open(address, port);
    if (mPort < 0) throw std::runtime_error(Format("The game server can't listen at %s, port %d", address, port));
    mThread = std::jthread([this] { mServer->listen_after_bind(); });
}

GameServer::~GameServer() {
    while (!mServer->is_running()) std::this_thread::yield();  // before that, stopping does nothing
    mServer->stop();
}

std::string GameServer::Address() const {
    return "http://127.0.0.1:" + std::to_string(mPort) + "/app";
}

std::string GameServer::Answer(const httplib::Request& request, const std::string& form, Trouble& trouble) {
    const std::string operation = request.matches[1];
    {
        const std::scoped_lock lock(mMutex);
        if (const auto planned = mTroubles.extract(operation)) trouble = planned.mapped();
        if (onRequest) onRequest(operation, form);
    }
    return trouble.wrong ? trouble.text : mOperations.Answer(operation, form, Lines::CallerOf(request));
}

void GameServer::Disturb(const std::string& operation, Trouble trouble) {
    const std::scoped_lock lock(mMutex);
    mTroubles[operation] = std::move(trouble);
}
