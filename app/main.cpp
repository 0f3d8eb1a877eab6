// Lanternfell on a desktop: opens what the player keeps, starts the small game server where no other is named, and
// runs the game frame by frame.
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <memory>

#include "Damage.h"
#include "DataManager.h"
#include "Desktop.h"
#include "Director.h"
#include "Files.h"
#include "GameApp.h"
#include "GameServer.h"
#include "Http.h"
#include "HttpHelper.h"
#include "Log.h"
#include "Messages.h"
#include "Options.h"
#include "PictureCache.h"
#include "SdkHelper.h"
#include "ServeOthers.h"
#include "ServerScreens.h"
#include "Store.h"
#include "StoreFile.h"
#include "SystemFonts.h"
#include "TownOnServer.h"
#include "TownScreens.h"
#include "UITextTip.h"
#include "ZLibHelper.h"

namespace fs = std::filesystem;

namespace {
std::string Setting(const char* name, const std::string& otherwise = {}) {
    const char* value = std::getenv(name);
    return value && *value ? value : otherwise;
}

// "http://MACHINE:8080/app#KEY": a slash before the "#" or at the end does no harm.
std::string Server(const char* name, const std::string& otherwise = {}) {
    const std::string address = Setting(name, otherwise);
    const std::size_t end = std::min(address.find('#'), address.size());
    return address.substr(0, address.find_last_not_of('/', end - 1) + 1) + address.substr(end);
}

fs::path Folder(const char* setting, const char* underHome) {
    return fs::path(Setting(setting, Setting("HOME", ".") + '/' + underHome)) / "lanternfell";
}

constexpr int kUpdateFirst = 3084, kRunsAlready = 3270;

// Answers 0, or the message that says why the towns can't be opened.
int OpenTowns(const fs::path& file) {
    constexpr int diskFull = 3271;
    constexpr Helper::Message<std::string_view> writeProtected = 3272, unreadable = 3273;  // name the file
    try {
        Store::Open(file, SettleRescue);
        return 0;
    } catch (const DatabaseInUse&) {
        return kRunsAlready;
    } catch (const NewerStore&) {
        return kUpdateFirst;
    } catch (const DiskFull&) {
        return diskFull;
    } catch (const WriteProtected& problem) {
        LogError(problem.what());
        return writeProtected.code;
    } catch (const DatabaseError& problem) {
        LogError(problem.what());
        return unreadable.code;
    }
}

// The drawings and sounds lie beside the folder that the program was built into, else where it was started.
bool EnterGameFolder() {
    std::error_code error;
    const fs::path home = fs::read_symlink("/proc/self/exe", error).parent_path().parent_path();
    if (fs::exists(home / "assets", error)) fs::current_path(home, error);
    if (fs::exists("assets", error)) return true;
    LogError("The game's folder assets/ is missing in " + home.string());
    return false;
}

// What has become of the player's files, if he has to know.
void TellOfFiles(Desktop& desktop, const GameServer* server) {
    constexpr int withoutServer = 3094;
    constexpr Helper::Message<std::string_view> serverBeginsAnew = 3093, serverRescued = 3274;
    if (TellOfRescue()) return;
    const DatabaseFile::Accident records = server ? server->Damage() : DatabaseFile::Accident();
    if (HttpHelper::gameServer.empty())
        desktop.ShowMessage(Helper::TextFromCode(withoutServer), {});
    else if (!records.keptAs.empty())
        desktop.ShowMessage(Helper::TextFromCode(records.allLost ? serverBeginsAnew : serverRescued,
                                                 fs::path(records.keptAs).filename().string()),
                            {});
}

// A terminal that is closed ends the game as Ctrl+C does.
void EndWithTerminal() {
    if (std::signal(SIGHUP, [](int) { std::raise(SIGTERM); }) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
}

double SecondsSince(std::chrono::steady_clock::time_point start) {
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}
}  // namespace

int main(int count, char** arguments) {
    const auto start = std::chrono::steady_clock::now();
    auto options = Options::Read({arguments + 1, static_cast<size_t>(count - 1)});
    if (!options) return 2;
    if (options->help) return std::cout << Options::kHelp, 0;
    if (options->version) return std::cout << "Lanternfell " << SdkHelper::VersionText() << '\n', 0;
    if (!options->screenshot.empty()) options->screenshot = fs::absolute(options->screenshot);
    if (!EnterGameFolder()) return 1;
    const fs::path data = Folder("XDG_DATA_HOME", ".local/share");
    std::error_code refused;  // it is told where the files are opened
    if (fs::create_directories(data, refused)) fs::permissions(data, fs::perms::owner_all, refused);
    CloseFilesToOthers(data);  // the player's key is there, and the server's
    if (!options->serveAt.empty()) return ServeOthers(data / "shared.db", options->serveAt, options->servePort);
    PictureCache::Instance().SetFolder(Folder("XDG_CACHE_HOME", ".cache").string());
    Font::others = SystemFonts::Find;
    Desktop desktop;
    if (const std::string key = Setting("LANTERNFELL_KEY"); !key.empty()) {
        auto& [a, b, c] = ZLibHelper::key;
        if (key.size() != 6 || std::sscanf(key.c_str(), "%2hhx%2hhx%2hhx", &a, &b, &c) != 3) {
            LogError("LANTERNFELL_KEY has to be six digits from 0 to f");
            return 1;
        }
    }
    const fs::path ofTowns = data / "towns.db";
    // Once that is read, what was in the way may be gone: a disk is there again, or has room. Else it is said again,
    // unless only another game can change it.
    for (int told = 0; const int problem = OpenTowns(ofTowns); told = problem) {
        const bool isLastWord = problem == kRunsAlready || problem == kUpdateFirst;
        if (isLastWord && told == problem) return 1;
        if (!GameApp().ShowProblem(options->window, problem, ofTowns)) return 1;
    }

    std::unique_ptr<GameServer> server;
    PlayerKey::file = data / "player.key";
    HttpHelper::gameServer = Server("LANTERNFELL_SERVER");
    if (HttpHelper::gameServer.empty()) {
        HttpHelper::isServerHere = true;
        server = GameServer::Start(data / "server.db");
        if (server) HttpHelper::gameServer = server->Address();
    }
    HttpHelper::timeServer = Server("LANTERNFELL_TIME_SERVER", HttpHelper::gameServer);

    ServerScreens screens;
    TownScreens townScreens;
    TownOnServer town;
    GameApp app;
    if (options->language) Store::SetInt("lg", *options->language);
    if (!options->hasSize) GameApp::RecallWindow(options->window);
    if (!app.FinishLaunching(options->window)) return 1;
    // In the first frame: so what is told counts as told once it can be seen.
    Director::Instance().Post([&] { TellOfFiles(desktop, server.get()); });
    Window& window = app.View();
    window.onBackground = [&] { app.EnterBackground(); };
    window.onForeground = [&] { app.EnterForeground(); };
    window.onWake = GameApp::WakeAfter;
    window.onBackKey = [&] { app.PressBack(); };
    Store::Batch* running = nullptr;
    window.onCutOff = [&] {
        DataManager::Instance()->Save(true);
        if (running) running->End();
    };
    EndWithTerminal();

    for (int frame = 0; frame != options->frames; ++frame) {
        Store::Batch wholeFrame(Store::Batch::Remember);
        running = &wholeFrame;
        Http::Deliver();
        if (!window.Frame()) break;
        if (!wholeFrame.End() && !UITextTip::Self()) screens.ShowTip(Helper::TextFromCode(Helper::kSavingFailed));
        if (frame == 0 && options->times) LogNote("first frame after " + std::to_string(SecondsSince(start)) + " s");
        window.Wait();
    }
    running = nullptr;
    DataManager::Instance()->Save(true);
    if (!options->screenshot.empty() && !window.SavePng(options->screenshot)) {
        LogError("cannot write " + options->screenshot);
        return 1;
    }
    return 0;
}
