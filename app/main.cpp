// Gullwake: the program. "gullwake --help" tells what it takes.

#include <cstdio>
#include <cstring>
#include <stdexcept>

#include "app/Game.h"
#include "engine/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/scene/Application.h"

namespace {

// Nothing ties this text to ReadArguments, so a new option needs a line here and a branch there.
constexpr const char* kHelp = R"(gullwake [options]
  --robot FILE       play a script, and end with 0 if all of it worked
  --offscreen        without a window
  --every-frame      a robot without a window draws every frame, not just two a second and its pictures
  --size 640x960     of the window, in pixels
  --data DIR         the writable folder
  --scene NAME       go there instead of the home screen after the login
  --first NAME       open this screen at once, without a login
  --as NAME          enter as this player of the practice server; --first then opens after the login
  --set NAME=VALUE   change a setting
  --settings         list the settings with their values
)";

// Fills the options, and returns whether the game is to start.
bool ReadArguments(int count, char** arguments, Game::Options& options) {
  bool drawsAll = false;
  for (int i = 1; i < count; ++i) {
    const std::string_view name = arguments[i];
    // The comma prints the text and then yields false, which main turns into exit code 0.
    // Arguments are handled in order, so a wrong option before --help throws first.
    if (name == "--help" || name == "-h") return std::fputs(kHelp, stdout), false;
    // The list shows what an earlier --set has changed, but not a later one.
    if (name == "--settings") return std::fputs(Settings::List().c_str(), stdout), false;
    if (name == "--offscreen") {
      options.window.offscreen = true;
      continue;
    }
    if (name == "--every-frame") {
      drawsAll = true;
      continue;
    }
    // This moves i on to the value, so the loop continues behind it. A missing value and an empty
    // one are both refused.
    const auto takeValue = [&]() -> std::string {
      if (++i >= count || !*arguments[i]) throw std::runtime_error(fmt::format("{} needs a value", name));
      return arguments[i];
    };
    if (name == "--robot") options.robot = takeValue();
    else if (name == "--data") Files::SetDataFolder(takeValue());
    else if (name == "--scene") options.scene = takeValue();
    else if (name == "--first") options.first = takeValue();
    else if (name == "--as") options.as = takeValue();
    else if (name == "--size") {
      // Both numbers must be read: 800x600 gives 2, while 800 alone gives 1 and throws.
      if (std::sscanf(takeValue().c_str(), "%dx%d", &options.window.width, &options.window.height) != 2)
        throw std::runtime_error("--size wants 640x960");
    } else if (name == "--set") {
      // The message names only the part before the equals sign: fog=1 is reported as fog. Without
      // the sign, find returns npos and the whole text is named.
      if (const std::string value = takeValue(); !Settings::Set(value))
        throw std::runtime_error(fmt::format("there is no setting '{}'", value.substr(0, value.find('='))));
    } else {
      throw std::runtime_error(fmt::format("there is no option {}; --help lists them", name));
    }
  }
  // This waits until all arguments are read, so --every-frame may stand before or after --robot.
  if (!options.robot.empty() && !drawsAll) options.window.drawsEvery = 30;
  return true;
}

}  // namespace

int main(int count, char** arguments) {
  Application::SetUpMemory();
  try {
    Game::Options options;
    if (!ReadArguments(count, arguments, options)) return 0;
    return Game::Play(options);
  } catch (const std::exception& error) {
    // Errors from the arguments and from the game itself both end here, with exit code 2.
    LogError("{}", error.what());
    return 2;
  }
}
