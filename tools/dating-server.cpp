// The stand-in of the dating servers on its own, so that several games on this machine can meet.
//
//     tools/dating-server --port 8480 --data DIR
//     LIFE_DATA=ONE ./play --dating-server http://127.0.0.1:8480

#include "engine/time/Loop.h"
#include "game/dating/model/Numbers.h"
#include "game/dating/standin/StandIn.h"

#include <csignal>
#include <iostream>
#include <thread>

namespace {

// A signal handler may do very little; setting a flag of this type is allowed, and the loop in
// Serve reads it.
volatile std::sig_atomic_t stopped = 0;

int Serve(const std::string& folder, int port) {
    using namespace std::chrono;
    engine::Runtime runtime;
    auto& clock = engine::Single<engine::Clock>();
    auto takeDate = [&] { clock.SetUtcNow(time_point_cast<milliseconds>(system_clock::now())); };
    // The clock gets the real date before the server is made, and again after every step of the
    // loop.
    takeDate();
    LocalizationProvider::Init();
    DatingSim::StandIn server(folder, port);
    std::cout << "Serving at " << server.Url() << (folder.empty() ? ", keeping nothing" : "") << std::endl;

    for (int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { stopped = 1; });
    for (auto last = steady_clock::now(); !stopped;) {
        std::this_thread::sleep_for(milliseconds(5));
        const auto now = steady_clock::now();
        // exchange hands over the old time and stores the new one, so each step passes the real
        // time gone by: waking after 7 ms advances the loop by 0.007 seconds.
        engine::Single<engine::Loop>().Advance(duration<double>(now - std::exchange(last, now)).count());
        takeDate();
    }
    return 0;
}

} // namespace

int main(int argc, char** argv) {
    std::string folder;
    std::optional<std::uint16_t> port = 8480;
    // Words are read in pairs. An unknown option, or --data without a value, empties the port,
    // which ends the loop and leads to the usage text with exit code 2.
    for (int i = 1; i < argc && port; i += 2) {
        const std::string option = argv[i], value = i + 1 < argc ? argv[i + 1] : "";
        if (option == "--data" && !value.empty())
            folder = value;
        else
            port = option == "--port" ? DatingSim::ToNumber<std::uint16_t>(value) : std::nullopt;
    }
    if (!port) {
        std::cerr << "Use: dating-server [--port 8480] [--data FOLDER]\n";
        return 2;
    }
    try {
        return Serve(folder, *port);
    } catch (const std::runtime_error& failure) {
        std::cerr << failure.what() << "\n";
        return 1;
    }
}
