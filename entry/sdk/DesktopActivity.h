#pragma once
// Stands in for the publisher's SDK on the desktop. Accounts are the game's own there, and gold is bought on the
// operator's page, or in a shop that belongs to the practice server.

#include "entry/sdk/AndroidNativeCall.h"

class DesktopActivity : public NativeActivity {
 public:
  void Call(std::string_view method, const Arguments& arguments) override;

 private:
  void ShowPayment();
};
