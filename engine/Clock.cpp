#include "engine/Clock.h"

#include <atomic>
#include <chrono>
#include <ctime>

namespace {

// Unlike the steady clock, this one goes on while the computer sleeps, as the server's does.
double SinceBoot() {
  timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}
const double start = SinceBoot();

std::atomic<bool> manual{false};
std::atomic<double> stepped{0};  // seconds
std::atomic<int64_t> manualUtc{0};
int manualZone = 0;

double game = 0;
double lastFrame = 0;
float frameTime = 0;
float realFrameTime = 0;
float speed = 1;
bool isStanding = false;

// A frame that took longer (a breakpoint, a sleeping laptop) doesn't make the game jump.
constexpr float kLongestFrame = 0.25f;

}  // namespace

double Clock::Real() { return stepped + (manual ? 0 : SinceBoot() - start); }
double Clock::Game() { return game; }
float Clock::FrameTime() { return frameTime; }
float Clock::RealFrameTime() { return realFrameTime; }

int64_t Clock::UtcMilliseconds() {
  const auto ahead = static_cast<int64_t>(stepped * 1000);
  if (manual) return manualUtc + ahead;
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(now).count() + ahead;
}

int Clock::ZoneMinutes() {
  if (manual) return manualZone;
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  return static_cast<int>(local.tm_gmtoff / 60);
}

float Clock::Speed() { return speed; }
void Clock::SetSpeed(float newSpeed) { speed = newSpeed; }
void Clock::SetStanding(bool stands) { isStanding = stands; }

void Clock::BeginFrame() {
  const double now = Real();
  realFrameTime = static_cast<float>(now - lastFrame);
  if (!manual && realFrameTime > kLongestFrame) realFrameTime = kLongestFrame;
  lastFrame = now;
  frameTime = isStanding ? 0 : realFrameTime * speed;
  game += frameTime;
}

void Clock::UseManual(int64_t utcMilliseconds, int zoneMinutes) {
  stepped = 0;
  manualUtc = utcMilliseconds;
  manualZone = zoneMinutes;
  manual = true;
  lastFrame = 0;
  game = 0;
}

// A clock that runs by itself jumps ahead, as if the computer had slept.
void Clock::Step(double seconds) { stepped = stepped + seconds; }
