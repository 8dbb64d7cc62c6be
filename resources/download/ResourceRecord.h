#pragma once
// Which version of the resources the operator offers, and which one lies unpacked on this machine.

class ResourceRecord {
 public:
  static int ResourceVersion();
  static void SetResourceVersion(int version);
  static int ResourceDownloaded();
  static void SetResourceDownloaded(int version);
};
