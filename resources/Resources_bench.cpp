// What a player waits for: new resources, pictures, models. Run it on a quiet machine.

#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "engine/Background.h"
#include "engine/Clock.h"
#include "engine/MainQueue.h"
#include "engine/drawing/Graphics.h"
#include "engine/drawing/Puppet.h"
#include "engine/drawing/Texture.h"
#include "engine/files/Archive.h"
#include "engine/files/Cipher.h"
#include "engine/files/Files.h"
#include "engine/scene/Application.h"
#include "engine/scene/Object.h"
#include "engine/scene/World.h"
#include "engine/widgets/Image.h"
#include "resources/TextureManager.h"
#include "resources/download/ResDownloadItem.h"
#include "resources/download/ResourceDownload.h"

namespace {

using Time = std::chrono::steady_clock;
// Counts in double, so that a wait of 0.4 ms doesn't become 0.
double Milliseconds(Time::time_point since) {
  return std::chrono::duration<double, std::milli>(Time::now() - since).count();
}

// The user's id keeps the runs of two users on one machine out of each other's folder.
const std::string folder =
    std::filesystem::temp_directory_path() / fmt::format("gullwake-resources-bench-{}", getuid());

// All that the game brings along, as one archive.
std::string PackGame() {
  const std::filesystem::path data = Files::Asset("data");
  std::vector<std::pair<std::string, std::string>> files;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(data)) {
    if (!entry.is_regular_file()) continue;
    // Names are relative to the data folder, as in "g/shop.png", so the archive unpacks to the
    // same layout anywhere. A file that can't be read throws here, instead of making the archive
    // smaller unnoticed.
    files.emplace_back(entry.path().lexically_relative(data).string(), Files::Read(entry.path().string()).value());
  }
  return Archive::Pack(files);
}

// Checks, unpacks and settles an archive that is fetched already, while the main thread goes on with its frames.
// "wait" is the longest that one of them was held up, in milliseconds; "of unzip" is the time beside that of `unzip`.
void Unpack(benchmark::State& state) {
  Files::SetDataFolder(folder);
  const std::string archive = PackGame();
  const JsonNode entry = {{"name", "a"}, {"size", archive.size()}, {"md5_file", Md5Sum(archive)}};
  JsonNode list = JsonNode::NewList();
  list.Add(entry);
  // The fetched archive is put where the download keeps it, under the MD5 sum of the entry's name,
  // so that no network time is measured. The copy for `unzip` lies beside the folder, since the
  // folder is deleted in each round.
  const std::string fetched = Files::DataPath("RD/" + Md5Sum("a") + ".d"), copy = folder + ".zip";
  Files::Write(copy, archive);
  double longest = 0, unzip = 0, ours = 0;
  for (auto _ : state) {
    // Both the run of `unzip` and the preparation of the folder stay out of the measured time.
    state.PauseTiming();
    Files::Delete(folder);
    const auto start = Time::now();
    Files::MakeFolder(folder);
    // The sync makes `unzip` pay for bringing its files to the disk too, not just into the
    // system's cache.
    const std::string command = fmt::format("unzip -q -o {} -d {}/unzip && sync -f {}/unzip", copy, folder, folder);
    // Where the command fails, its time isn't added. If it never succeeds, the sum stays 0 and the
    // counter is left out below.
    if (std::system(command.c_str()) == 0) unzip += Milliseconds(start);
    // Deletes what `unzip` has written, so that the download begins with nothing but the fetched
    // archive.
    Files::Delete(folder);
    Files::Write(fetched, archive);
    state.ResumeTiming();

    bool isDone = false, hasFailed = false;
    ResourceDownload download(
        list, {.show = [](float, const std::string&) {},
               .notice = [&](const std::string&, const std::string&, const Action&) { hasFailed = true; },
               .done = [&] { isDone = true; }});
    const auto begun = Time::now();
    download.Start();
    // Stands in for the main thread: it sleeps for a millisecond, then runs what the download has
    // queued. Only the draining is timed for "wait", as that is what would delay a frame.
    while (!isDone) {
      if (hasFailed) return state.SkipWithError("it can't be unpacked");
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      const auto frame = Time::now();
      MainQueue::Drain();
      // Kept over all rounds, so that one slow frame in any of them shows.
      longest = std::max(longest, Milliseconds(frame));
    }
    ours += Milliseconds(begun);
  }
  Files::Delete(folder);
  Files::Delete(copy);
  state.counters["wait"] = longest;
  // Both are sums over the rounds: 900 ms against 600 ms gives 1.5, which means half as long again
  // as `unzip`.
  if (unzip > 0) state.counters["of unzip"] = ours / unzip;
}
// Real time, because the work of other threads would be missing from the processor time of this
// one.
BENCHMARK(Unpack)->Unit(benchmark::kMillisecond)->Iterations(5)->UseRealTime();

// A hundred faces in a list that has just opened, until the last pixel is drawn; `first` reads them from their files.
// "frame" is what the same frame takes when nothing changes.
void HundredPortraits(benchmark::State& state) {
  const bool isFirst = state.range(0);
  Files::SetDataFolder(folder);
  // With a manual clock, frames follow each other as fast as they can be drawn, and not at the
  // pace of the display.
  Clock::UseManual();
  Application::Open({.offscreen = true});
  const TextureManager& textures = TextureManager::Instance();
  std::vector<std::string> paths;
  // Goes through the ids until a hundred pictures are found. There may be fewer, so the counter
  // "portraits" reports how many were shown.
  for (int id = 1; id < 600; ++id) {
    for (const std::string& path : {textures.HeroControlImgPath(id), textures.GateIconImgPath(id),
                                    textures.BossControlImgPath(id, 1), textures.PetControlImgPath(id)}) {
      if (paths.size() < 100 && Files::Exists(path)) paths.push_back(path);
    }
  }
  const auto frame = [] {
    Clock::Step(1 / 60.0);  // else it would wait for its time to come
    Application::KeepAwake();
    Application::Frame();
    uint32_t pixel = 0;
    const SDL_Rect corner{0, 0, 1, 1};
    // Reading back a single pixel makes the renderer finish what it has queued; otherwise the
    // drawing could still be under way when the time is taken.
    SDL_RenderReadPixels(graphics::Renderer(), &corner, SDL_PIXELFORMAT_ABGR8888, &pixel, 4);
  };
  const auto show = [&] {
    Object& all = World::Root().NewChild();
    for (size_t i = 0; i < paths.size(); ++i) {
      Object& cell = all.NewChild();
      // Ten to a row, 60 apart and centred: the first lies at -270, -270 and the hundredth at 270,
      // 270.
      cell.position = {static_cast<float>(i % 10) * 60 - 270, static_cast<float>(i / 10) * 60 - 270};
      auto& picture = cell.Add<Picture>();
      picture.size = {56, 56};
      textures.ShowImage(picture, paths[i]);
    }
    // At least one frame is drawn, even when the textures are in memory already; more follow until
    // none is awaited.
    do frame();
    while (Texture::IsAnyAwaited());
    return Ref(&all);
  };
  // The first list is shown outside the measure. It warms things up and gives the first round
  // something to destroy.
  Ref<Object> last = show();
  double still = 0;
  for (auto _ : state) {
    state.PauseTiming();
    const auto start = Time::now();
    // The list stands complete here, so this frame shows the plain cost of drawing it.
    frame();
    still += Milliseconds(start);
    last->Destroy();
    // A frame passes before the textures are dropped, as the pictures of the old list could
    // otherwise still hold them and nothing would be read anew.
    frame();
    if (isFirst) Texture::DropUnused();
    state.ResumeTiming();
    last = show();
  }
  state.counters["portraits"] = static_cast<double>(paths.size());
  state.counters["frame"] = still / static_cast<double>(state.iterations());
  Application::Close();
}
// Argument 1 reads the files each time, 0 finds the textures still in memory; the difference is
// the cost of loading.
BENCHMARK(HundredPortraits)->Arg(1)->Arg(0)->Unit(benchmark::kMillisecond)->Iterations(50)->UseRealTime();

void HeroModel(benchmark::State& state) {
  Application::Open({.offscreen = true});
  int hero = 0;
  for (auto _ : state) {
    // Runs from 1 to 30 and begins again: 29 gives 30, and 30 gives 1. The 60 iterations load each
    // model twice.
    hero = hero % 30 + 1;
    if (!PuppetModel::Load(Files::Asset(fmt::format("data/h/{}", hero)))) return state.SkipWithError("no model");
  }
  Application::Close();
}
BENCHMARK(HeroModel)->Unit(benchmark::kMillisecond)->Iterations(60);

}  // namespace
