#include "app/Game.h"

#include "app/SceneManager.h"
#include "dev/Robot.h"
#include "engine/Application.h"
#include "engine/Object.h"
#include "engine/World.h"

int Game::Play(const Options& options) {
  Application::Open(options.window);
  auto& manager = World::Root().NewChild("SceneManager").Add<SceneManager>();
  manager.m_FirstSceneName = options.first.empty() ? "StartScene" : options.first;
  if (!options.robot.empty()) World::Root().NewChild("Robot").Add<Robot>(options.robot);
  const int exitCode = Application::Run();
  Application::Close();
  return exitCode;
}
