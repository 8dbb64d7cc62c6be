#pragma once
// Two versions of the resources: `ResourceVersion` is the one that the operator offers, and `ResourceDownloaded` the
// one that lies unpacked on this machine.

class ResourceRecord {
 public:
  static int ResourceVersion();
  static void SetResourceVersion(int version);
  static int ResourceDownloaded();
  static void SetResourceDownloaded(int version);
};
