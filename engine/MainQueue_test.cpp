#include "engine/MainQueue.h"

#include <gtest/gtest.h>

#include <thread>

namespace {

using namespace std::chrono_literals;

TEST(MainQueue, BetweenFramesAnswersRunAsTheyComeAndTheNextFramesWorkWaits) {
  MainQueue::Clear();
  struct Owner : Referable {};
  const Owner owner;
  auto gone = std::make_unique<Owner>();
  std::string ran;
  MainQueue::PostNextFrame(&owner, [&] { ran += "frame "; });
  MainQueue::Post(gone.get(), [&] { ran += "ownerless "; });
  gone = nullptr;

  // The second answer is asked for by the first: it comes in time only if that one has woken the wait.
  std::jthread second;
  const std::jthread first([&] {
    std::this_thread::sleep_for(10ms);
    MainQueue::Post([&] {
      ran += "first ";
      second = std::jthread([&] {
        std::this_thread::sleep_for(10ms);
        MainQueue::Post(&owner, [&] { ran += "second "; });
      });
    });
  });
  const auto start = std::chrono::steady_clock::now();
  MainQueue::Serve(0.5);
  EXPECT_GE(std::chrono::steady_clock::now() - start, 499ms);  // else each answer would speed the game up
  EXPECT_EQ(ran, "first second ");
  MainQueue::Drain();
  EXPECT_EQ(ran, "first second frame ");
}

}  // namespace
