#pragma once
// Which version of the resources the operator offers, and which one lies unpacked on this machine.

class ResourceRecord {
 public:
  static int Offered();
  static void SetOffered(int version);
  static int Unpacked();
  static void SetUnpacked(int version);
};
