// The command line of the client.
#include "client/program.h"

#include "engine/base/log.h"
#include "engine/base/places.h"
#include "engine/base/read_file.h"
#include "session/server_settings.h"
#include "session/socket/try_server.h"

#include <cstdio>
#include <iostream>
#include <stdexcept>

namespace {

constexpr const char* usage = R"(game [OPTION ...]

  --scene NAME         opens that scene directly
  --script FILE        plays unseen, driven by a script
  --content FOLDER     where the content lies (that of the source tree)
  --data FOLDER        where settings and downloads are kept (CLIENT_DATA, or ~/.local/share/client)
  --pictures FOLDER    takes the place of the user's pictures folder
  --rough WEATHER      tells a script how rough the practice service is
  --size WIDTHxHEIGHT  of the window (1280x720)
  --log                prints everything that is logged

game --connect HOST:PORT ROUTE JSON --for SECONDS
  sends one request to a game server and prints what comes, without a window
)";

// The first variable that has a value decides: CLIENT_DATA is taken as it stands, XDG_DATA_HOME
// and HOME get a folder added.
std::filesystem::path dataOfUser() {
  const auto variable = [](const char* name) -> std::string {
    const char* value = std::getenv(name);
    // getenv gives null for an unset variable, which must not be made into a string; unset and
    // empty thus count as the same.
    return value ? value : "";
  };
  if (!variable("CLIENT_DATA").empty()) return variable("CLIENT_DATA");
  if (!variable("XDG_DATA_HOME").empty()) return variable("XDG_DATA_HOME") + "/client";
  return variable("HOME") + "/.local/share/client";
}

// Throws std::invalid_argument, saying which word is wrong.
ProgramOptions optionsFrom(int count, char** words) {
  // These defaults hold until an option replaces them. If an option comes twice, the later value
  // wins.
  ProgramOptions options{.content = sourceFolder() / "content", .data = dataOfUser(), .drawn = buildFolder() / "pictures"};
  for (int at = 1; at < count; ++at) {
    const std::string name = words[at];
    // Moves on to the next word and gives it, so it may be called only once for an option. For
    // "--scene NAME", `at` goes from 1 to 2 here, and the loop continues at 3. When the option is
    // the last word, `at` reaches count and it throws.
    const auto value = [&]() -> std::string {
      if (++at == count) throw std::invalid_argument(name + " needs a value");
      return words[at];
    };
    if (name == "--scene") options.scene = value();
    else if (name == "--script") options.script = value();
    else if (name == "--content") options.content = value();
    else if (name == "--data") options.data = value();
    else if (name == "--pictures") options.pictures = value();
    else if (name == "--rough") options.weather = value();
    else if (name == "--log") setLogPrinting(true);
    else if (name == "--size") {
      // sscanf tells how many numbers it has read: 800x600 gives 2, while 800 alone gives 1 and is
      // refused.
      if (std::sscanf(value().c_str(), "%dx%d", &options.width, &options.height) != 2) {
        throw std::invalid_argument("a size looks like 1280x720");
      }
    } else throw std::invalid_argument("unknown option " + name);
  }
  return options;
}

// As the client has it, for the settings of the servers.
JSON configuration() {
  return JSON::Parse(readFile(sourceFolder() / "content/app/Config/app.json").value_or(""));
}

}  // namespace

int main(int count, char** words) {
  // Only the first word can ask for this, and it is handled before the options are read, as
  // "--connect" is none of them. The comparison needs a std::string, because two char pointers
  // would be compared by address.
  if (count > 1 && words[1] == std::string("--connect"))
    return tryServer({words + 1, words + count}, readServerSettings(configuration()).tls);
  try {
    return runProgram(optionsFrom(count, words));
  } catch (const std::invalid_argument& mistake) {
    // invalid_argument is a kind of logic_error, so it has to be caught first; otherwise a
    // mistyped option would end with status 1 and without the usage. A script that can't be read
    // ends here too.
    std::cerr << mistake.what() << "\n" << usage;
    return 2;
  } catch (const std::logic_error& mistake) {
    std::cerr << "The client can't start: " << mistake.what() << "\n";
    return 1;
  }
}
