/*
 * Keeps both version numbers in one small file of the data folder and reads it again at each call,
 * holding no copy in memory.
 */
#include "resources/download/ResourceRecord.h"

#include "engine/JsonNode.h"
#include "engine/files/Files.h"
#include "engine/files/Saving.h"

namespace {

std::string Path() { return Files::DataPath("r_s"); }

JsonNode Read() {
  const JsonNode record = JsonNode::Parse(Saving::Read(Path(), 1 << 16).value_or(""));
  return {{"resv", record["resv"].Int()}, {"resd", record["resd"].Int()}};
}

// The file is written whole, so the other number is read first and goes back with it. Setting 7
// over 7 writes nothing.
void Change(const char* name, int version) {
  JsonNode record = Read();
  if (record[name].Int() == version) return;
  record.Set(name, version);
  Saving::Write(Path(), fmt::format(R"({{"resv":"{}", "resd":"{}"}})", record["resv"].Int(), record["resd"].Int()));
}

}  // namespace

int ResourceRecord::ResourceVersion() { return Read()["resv"].Int(); }
void ResourceRecord::SetResourceVersion(int version) { Change("resv", version); }
int ResourceRecord::ResourceDownloaded() { return Read()["resd"].Int(); }
void ResourceRecord::SetResourceDownloaded(int version) { Change("resd", version); }
