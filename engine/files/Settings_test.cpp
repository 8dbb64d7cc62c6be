/*
 * Checks that settings change by name, that unknown names and missing signs are refused, and that
 * a secret's value isn't listed.
 */
#include "engine/files/Settings.h"

#include <gtest/gtest.h>

TEST(Settings, ChangeByNameAndHideSecrets) {
  const Setting port("test-port", "7010", "a port");
  const Setting key("test-key", "s3cret", "a key", Setting::Secret);
  EXPECT_TRUE(Settings::Set("test-port=7011"));
  EXPECT_TRUE(Settings::Set("test-key=a=b"));
  EXPECT_FALSE(Settings::Set("test-prot=1"));
  EXPECT_FALSE(Settings::Set("test-port"));
  EXPECT_EQ(port.Int(), 7011);
  EXPECT_EQ(key(), "a=b");
  EXPECT_NE(Settings::List().find("test-port=7011"), std::string::npos);
  // The changed value is looked for, not the default.
  EXPECT_EQ(Settings::List().find("a=b"), std::string::npos);
}
