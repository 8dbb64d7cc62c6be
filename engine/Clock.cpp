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
std::atomic<double> manualReal{0};
std::atomic<int64_t> manualUtc{0};
int manualZone = 0;

double game = 0;
double lastFrame = 0;
float frameTime = 0;
float realFrameTime = 0;
float speed = 1;

// A frame that took longer (a breakpoint, a sleeping laptop) doesn't make the game jump.
constexpr float kLongestFrame = 0.25f;

}  // namespace

double Clock::Real() { return manual ? manualReal.load() : SinceBoot() - start; }
double Clock::Game() { return game; }
float Clock::FrameTime() { return frameTime; }
float Clock::RealFrameTime() { return realFrameTime; }

int64_t Clock::UtcMilliseconds() {
  if (manual) return manualUtc + static_cast<int64_t>(manualReal * 1000);
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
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

void Clock::BeginFrame() {
  const double now = Real();
  realFrameTime = static_cast<float>(now - lastFrame);
  if (!manual && realFrameTime > kLongestFrame) realFrameTime = kLongestFrame;
  lastFrame = now;
  frameTime = realFrameTime * speed;
  game += frameTime;
}

void Clock::UseManual(int64_t utcMilliseconds, int zoneMinutes) {
  manualReal = 0;
  manualUtc = utcMilliseconds;
  manualZone = zoneMinutes;
  manual = true;
  lastFrame = 0;
  game = 0;
}

void Clock::Step(double seconds) { manualReal = manualReal + seconds; }
