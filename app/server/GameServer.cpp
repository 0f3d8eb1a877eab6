/*
 * Answers what Lines hands in: a path has to begin with kPlace, the time is told before any seal
 * is opened, and everything else has to be opened by Seals before Operations carries it out. The
 * answer goes back sealed by the question it belongs to. Requests that fail on the way there get
 * the same text for strangers.
 */
#include "GameServer.h"

#include <thread>

#include "Format.h"
#include "Log.h"

static const std::string kPlace = "/app", kToStrangers = Operations::Refuse(Refusal::NotInvited);

std::unique_ptr<GameServer> GameServer::Start(const std::string& path) {
    try {
        return std::make_unique<GameServer>(path);
    } catch (const std::exception& problem) {
        LogError("The game goes on without its server: " + path + ": " + problem.what());
        return nullptr;
    }
}

GameServer::GameServer(const std::string& path, const std::string& address, int port)
    : mOperations(path), mLines(address, port, [this](const Lines::Request& request) { return Answer(request); }) {}

std::string GameServer::AddressOf(const std::string& machine) const {
    return Format("http://%s:%d%s#%s", machine, mLines.Port(), kPlace, mSeals.Invitation());
}

Lines::Answer GameServer::Answer(const Lines::Request& request) {
    if (!request.path.starts_with(kPlace)) return {.text = kToStrangers};
    const std::string operation = request.path.substr(kPlace.size());
    if (operation == "/api/gettime") return {.text = mSeals.TellTime(request.form).value_or(kToStrangers)};
    const auto sealed = mSeals.Open(operation, request.form);
    if (!sealed) return {.text = kToStrangers};
    Trouble trouble;
    {
        // Held only for mTroubles and onRequest, so a slow operation or a delay keeps no other
        // request waiting here. onRequest must not call Disturb, which locks the same mutex.
        const std::scoped_lock lock(mMutex);
        // Taken out of the map, so it spoils one answer only.
        if (const auto planned = mTroubles.extract(operation)) trouble = planned.mapped();
        if (onRequest) onRequest(operation, sealed->form);
    }
    // A wrong answer skips the operation; one that is just late or cut still carries it out.
    std::string text = trouble.wrong
                           ? trouble.text
                           : mOperations.Answer(operation, sealed->form, {request.caller, sealed->question.Sender()});
    std::this_thread::sleep_for(trouble.delay);
    if (text.empty()) return {.status = trouble.wrong ? 200 : 404};
    return {.text = sealed->question.Seal(text), .cut = trouble.cut, .toGuest = true};
}

void GameServer::Disturb(const std::string& operation, Trouble trouble) {
    const std::scoped_lock lock(mMutex);
    mTroubles[operation] = std::move(trouble);
}
