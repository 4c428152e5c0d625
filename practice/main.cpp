// The practice service as a program.
//
// It writes lines NAME=VALUE with what the client's settings need to reach it, and an empty one. Then it serves until
// its standard input closes or it is told to end: so it never outlives the script that started it.
#include <poll.h>
#include <sys/signalfd.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <iostream>

#include "engine/base/places.h"
#include "practice/service.h"

namespace {

constexpr const char* usage =
    R"(practice_service [OPTION ...]: every server that the client talks to, on the loopback address

  --data DIR       certificates and players (~/.local/share/practice)
  --replies DIR    below which the sample replies lie (practice/ of the source tree)
  --bundles DIR    what the packer wrote
  --web-port N     0, the default, takes a free port
  --game-port N
  --heartbeat N    seconds between the game server's heartbeats (10); 0: none
  --dictionary     the game server's routes travel as numbers
  --gzip           its bodies are compressed
  --split          what it sends arrives in pieces
  --scripted       chance is seeded, and surprises come only on order
  --rough WEATHER  late answers, cut lines and the like: engine/script/weather.h
  --led-clock      time passes only as a client under a script tells it
)";

std::filesystem::path userData() {
  const char* home = std::getenv("HOME");
  const char* data = std::getenv("XDG_DATA_HOME");
  return (data && *data ? std::filesystem::path(data) : std::filesystem::path(home ? home : ".") / ".local/share") /
         "practice";
}

// Throws std::invalid_argument, saying which word is wrong.
practice::Options optionsFrom(int count, char** words) {
  practice::Options options{.data = userData(), .replies = sourceFolder() / "practice"};
  for (int at = 1; at < count; ++at) {
    const std::string name = words[at];
    const auto value = [&]() -> std::string {
      if (++at == count) throw std::invalid_argument(name + " needs a value");
      return words[at];
    };
    if (name == "--data") options.data = value();
    else if (name == "--replies") options.replies = value();
    else if (name == "--bundles") options.bundles = value();
    else if (name == "--web-port") options.webPort = std::stoi(value());
    else if (name == "--game-port") options.game.port = std::stoi(value());
    else if (name == "--heartbeat") options.game.heartbeat = std::stod(value());
    else if (name == "--dictionary") options.game.dictionary = true;
    else if (name == "--gzip") options.game.gzip = true;
    else if (name == "--split") options.game.split = true;
    else if (name == "--scripted") options.scripted = true;
    else if (name == "--rough") options.weather = value();
    else if (name == "--led-clock") options.ledClock = true;
    else throw std::invalid_argument("unknown option " + name);
  }
  return options;
}

// Returns when the standard input closes or one of the signals arrives.
void waitForTheEnd(const sigset_t& signals) {
  pollfd sources[] = {{STDIN_FILENO, POLLIN, 0}, {signalfd(-1, &signals, SFD_CLOEXEC), POLLIN, 0}};
  char ignored[256];
  do {
    if (poll(sources, 2, -1) < 0) return;
  } while (sources[1].revents == 0 && read(STDIN_FILENO, ignored, sizeof ignored) > 0);
}

}  // namespace

int main(int count, char** words) {
  // Before the first thread starts, so that all of them leave the signals to this one.
  sigset_t endings;
  sigemptyset(&endings);
  sigaddset(&endings, SIGTERM);
  sigaddset(&endings, SIGINT);
  pthread_sigmask(SIG_BLOCK, &endings, nullptr);

  try {
    const practice::Service service(optionsFrom(count, words));
    for (const auto& [name, value] : service.settings()) std::cout << name << "=" << value << "\n";
    std::cout << std::endl;
    waitForTheEnd(endings);
  } catch (const std::invalid_argument& mistake) {
    std::cerr << mistake.what() << "\n\n" << usage;
    return 2;
  } catch (const std::exception& error) {
    std::cerr << "practice: " << error.what() << "\n";
    return 1;
  }
}
