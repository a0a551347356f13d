/*
 * Drives the real client against a practice server for whole play sessions. Device::Play forks a
 * process, sets up client, server and web service in the device's folder, and hands a Gamer to the
 * session. His actions wait in Until, which runs Frame again and again until a condition holds or
 * time is up; Frame moves the client and calls HearServer when needed. _isServed tells whether the
 * server exists at the moment, and has to be asked before the server is touched.
 */
#include "Gamer.h"
#include "actors/Player.h"
#include "app/Settings.h"
#include "engine/device.h"
#include "engine/widgets.h"
#include "net/HttpClient.h"
#include "net/ServerList.h"
#include "net/actions/Road.h"
#include "tests/hear_server.h"
#include "tests/noon.h"
#include "tests/server_program.h"
#include "ui/framework/guiManager.h"
#include <filesystem>
#include <optional>

namespace game {

// Follows the path name by name through active objects, so an inactive one counts as not there. A
// name that isn't found ends the walk with an empty reference.
static Ref<SceneObject> Seen(std::string_view path) {
    Ref<SceneObject> at = Scenes::At(0);
    while (at && !path.empty()) {
        const std::string_view name = path.substr(0, path.find('/'));
        path.remove_prefix(std::min(path.size(), name.size() + 1));
        at = at->FindBelow(name, Inactive::Skip);
    }
    // A faded window hides what is in it, so the parents are looked at as well.
    for (Ref<SceneObject> above = at; above; above = above->Parent())
        if (!above->Alpha()) return {};  // faded out
    return at;
}

bool Gamer::Frame() {
    // Must be taken before the client's frame: comparing it afterwards shows whether a request
    // came in meanwhile.
    const auto last = [&] { return !_isServed || server.Requests().empty() ? nullptr : &server.Requests().back(); };
    const auto before = last();
    if (!_client.Frame()) return false;
    if (!_client.GetDisplay())  // frames may be quicker than answers
        while (HttpClient::Unanswered() && _client.Frame(0)) usleep(1000);
    // Without a display the server is heard at every frame until somebody plays.
    const bool isEntering = _isServed && !_client.GetDisplay() && std::ranges::none_of(server.Sessions(), &Session::isPlaying);
    if (last() != before || isEntering) HearServer(server);
    return true;
}

bool Gamer::Sees(std::string_view path) { return bool(Seen(path)); }

std::string Gamer::Situation() const {
    std::string all = "\nopen windows:";
    for (int type = 0; type < eUITypeMAX; type++)
        if (guiManager::IsOpen(eUIGameWndType(type))) all += ' ' + std::to_string(type);
    if (!_isServed) return all;
    std::string asked;  // without what is asked all the time
    int left = 8;
    // Goes from the newest request back and puts each in front, so the list reads from old to new.
    // left is counted down only for requests that pass the filter, which gives up to eight of
    // them.
    for (const auto& [command, action] : server.Requests() | std::views::reverse)
        if (action.usAction && action.usAction != actionC2SFinishRound && left-- > 0) asked = ' ' + std::to_string(action.usAction) + asked;
    return all + "\nlast requests:" + asked;
}

// The condition is asked before the clock, so what already holds never fails. The default of 60
// seconds means up to 300 of real time. The throw leaves the whole session, as later steps would
// build on something that didn't happen.
bool Gamer::Until(std::string_view what, const std::function<bool()>& isSo, double seconds) {
    constexpr double patience = 5;  // times: all the machine's other work may come before this
    for (const double end = Clock::RealTime() + patience * seconds; !isSo();) {
        if (Clock::RealTime() > end || !Frame()) {
            ADD_FAILURE() << "waited in vain: " << what << Situation();
            Picture("failure");
            throw std::runtime_error("the rest of this run makes no sense");
        }
    }
    return true;
}

Ref<SceneObject> Gamer::See(std::string_view path, double seconds) {
    Until(path, [&] { return bool(Seen(path)); }, seconds);
    return Seen(path);
}

void Gamer::Wait(double seconds) {  // for the server, and for what moves here: a slow frame moves it by a part of its time only
    const double real = Clock::RealTime() + seconds, shown = Clock::Time() + seconds;
    while ((Clock::RealTime() < real || Clock::Time() < shown) && Frame()) {}
}

// The target is looked up again after the pause and after closing results, since both run frames
// in which it may vanish; Until then starts over. Between its success and the tap no frame passes.
void Gamer::Tap(std::string_view path) {
    Until(path, [&] {
        if (!Seen(path)) return false;
        Wait(.3);  // as a player would: windows pop up, and what moves can't be hit
        if (Seen(path)->Path().find("Dialog(CommonShow)") == std::string::npos) CloseResults();
        return Sees(path);  // the rows of a window that opens vanish once more before they appear
    });
    EXPECT_TRUE(Input::Tap(Seen(path)->Path())) << path;
    Frame();
}

// Several results may follow one another, hence the loop; its limit of 20 keeps a window that
// won't close from holding the run for ever.
void Gamer::CloseResults() {
    for (int i = 0; i < 20 && (guiManager::IsOpen(eDlgCommonShow) || Sees("image(Result)")); ++i) {
        const bool takesTap = Sees("image(Result)") || guiManager::GetWnd(eDlgCommonShow)->Get<Image>()->IsEnabled();
        if (takesTap) Input::Tap({20, 20, 0});  // more power is told without, and the tap would close what lies below
        Wait(.3);
    }
}

// The tap gives the field its focus; then the old text is erased until nothing is left, as typing
// would add to it.
void Gamer::Write(std::string_view field, std::string_view text) {
    Tap(field);
    while (TextField::Focused() && !TextField::Focused()->Text().empty()) TextField::Erase();
    TextField::Type(text);
    Frame();
}

std::string Gamer::Read(std::string_view path) {
    const auto labels = See(path)->GetBelow<Label>(Inactive::Skip);
    return labels.empty() ? "" : labels[0]->Text();
}

void Gamer::Picture(const std::string& name) {
    if (!_client.GetDisplay()) return;
    Wait(.5);
    const std::filesystem::path folder = InSource("build/pictures");
    std::filesystem::create_directories(folder);
    Screen::Capture(folder / (name + ".png"));
    Frame();
}

Session& Gamer::EnterAsNewcomer() {
    SignInAsGuest();
    StartAsAda();
    return *server.Sessions().at(0);
}

void Gamer::SignInAsGuest() {
    Tap("Page(SignIn)/Toggle(Agree)");
    Tap("Page(SignIn)/Main/Button(GUEST)");
    Tap("Dialog(QVAccount)/Dialog/Button(Ok)");
}

void Gamer::AwaitServers() {
    Until("the servers", [] { return ServerList::Instance().GetServerAmount() > 0; });
}

void Gamer::StartAsAda() {
    Tap("Window(Login)/Button(Start)");
    Write("Page(Create)/Input(RoleName)", "Ada");
    Tap("Page(Create)/Button(New)");
    StandOnTheRoad();
    if (!_client.GetDisplay()) Clock::Pass(0);  // or the server's day would stand still while he fights for hours
}

// An open road isn't enough: the loading window and the cloud must be gone, and the first session
// must be playing. With the server stopped, the windows alone decide.
void Gamer::StandOnTheRoad() {
    Until("the road", [this] {
        // Who comes back sees the road before the server has him.
        const auto sessions = _isServed ? server.Sessions() : std::vector<Session*>();
        const bool isServed = !_isServed || (!sessions.empty() && sessions[0]->isPlaying);
        return isServed && guiManager::IsOpen(eUIFight) && !guiManager::IsOpen(eUILoadingType) && !guiManager::IsOpen(eUICloud);
    });
}

// Folder and ports are chosen once per device, so a later Play finds the accounts and heroes of
// the one before. mkdtemp writes the name it found into the string itself.
Device::Device(Display display) : _display(display), _linkPort(FreePort()), _webPort(FreePort()) {
    std::string folder = testing::TempDir() + "device.XXXXXX";
    if (!mkdtemp(folder.data())) throw std::runtime_error("no folder for the device");
    _folder = folder;
}
Device::~Device() { std::filesystem::remove_all(_folder); }

void Device::Play(const std::function<void(Gamer&)>& session) {
    // The child's failed expectations don't reach this process; its exit status is what carries
    // them over.
    const pid_t child = fork();
    if (child) {
        int status = 0;
        waitpid(child, &status, 0);
        EXPECT_TRUE(WIFEXITED(status) && !WEXITSTATUS(status)) << "the run failed";
        return;
    }
    Application::SetDataFolder(_folder);
    if (_display == Off && !std::getenv("PICTURES")) unsetenv("DISPLAY");
    bool isGood = Engine::Guard("playthrough", [&] {
        Client client(InBuild("game"));
        Accounts accounts(_folder + "/accounts.json");
        std::optional<PracticeServer> server;
        // emplace builds the server inside the same optional, so the gamer's reference names the
        // new one after a restart.
        const auto start = [&] { BeginAtNoon(server.emplace(accounts, _linkPort, _folder + "/heroes")); };
        start();
        PracticeWeb web(accounts, _webPort, server->Port());
        Settings::Set("web.global", web.Root());
        Settings::Set("web.china", web.Root());
        Gamer gamer(client, *server, web);
        gamer._restart = [&](bool on) {
            // Set before the server goes, so that no later frame asks a server that is gone.
            gamer._isServed = on;
            if (on) return start();
            server.reset();
            while (SocketManager::Instance().IsConnected()) usleep(1000);  // or he would fight on for long where frames are quick
        };
        session(gamer);
    });
    std::cout.flush();
    // _exit runs no destructors, or the child's copy of the Device would delete the folder that
    // the parent still needs. It doesn't flush streams either, hence the flush before it.
    _exit(!isGood || testing::Test::HasFailure());  // nothing of the test program around it runs twice
}

}
