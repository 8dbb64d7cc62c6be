#include "engine/drawing/Particles.h"

#include <gtest/gtest.h>

TEST(ParticlesTest, BurstsAndStreamsComeToAnEnd) {
  ParticleStyle style;
  style.burst = 10;
  style.rate = 100;
  style.life = {0.5f, 0.5f};
  Particles particles(style);
  EXPECT_TRUE(particles.IsOver());

  particles.Play();
  EXPECT_EQ(particles.Count(), 10u);
  for (int i = 0; i < 100; ++i) particles.Advance(0.01f);
  EXPECT_NEAR(static_cast<double>(particles.Count()), 50, 2);  // as many as come in half a second
  particles.StopEmitting();
  particles.Advance(0.3f);
  EXPECT_FALSE(particles.IsOver());
  particles.speed = 3;
  particles.Advance(0.1f);
  EXPECT_TRUE(particles.IsOver());

  style.duration = 0.2f;
  Particles brief(style);
  brief.Play();
  brief.Advance(5);  // a slow frame makes no more than the stream would
  EXPECT_NEAR(static_cast<double>(brief.Count()), 20, 1);
}
