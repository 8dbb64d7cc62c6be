/*
 * Checks which posts end a wait for news, and that what an action holds may post while it is
 * destroyed.
 */
#include "engine/MainQueue.h"

#include <gtest/gtest.h>

#include <thread>

namespace {

TEST(MainQueue, OnlyOtherThreadsEndTheWaitForTheNextFrame) {
  MainQueue::BecomeMainThread();
  MainQueue::Drain();
  std::string ran;
  MainQueue::Post([&] { ran += "own "; });
  EXPECT_FALSE(MainQueue::WaitForNews(0)) << "who posts in each frame would speed the game up";

  std::jthread socket([&] { MainQueue::Post([&] { ran += "answer"; }); });
  // Returns as soon as the other thread has posted; the minute is only the limit.
  EXPECT_TRUE(MainQueue::WaitForNews(60));
  EXPECT_EQ(ran, "") << "actions run in a frame, never between two";
  MainQueue::Drain();
  EXPECT_EQ(ran, "own answer");
  EXPECT_FALSE(MainQueue::WaitForNews(0));
}

TEST(MainQueue, WhatAnActionHoldsMayPostAsItGoes) {
  MainQueue::BecomeMainThread();
  std::string ran;
  const auto farewell = [&](void*) { MainQueue::Post([&] { ran += "bye"; }); };
  // The deleter runs when this action is let go of, before "again " but with its post queued
  // behind it, so "bye" comes last.
  MainQueue::Post([&, held = std::shared_ptr<void>(&ran, farewell)] { ran += "hello "; });
  MainQueue::Post([&] { ran += "again "; });
  MainQueue::Drain();
  EXPECT_EQ(ran, "hello again bye");
}

}  // namespace
