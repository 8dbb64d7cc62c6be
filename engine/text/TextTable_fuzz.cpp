/*
 * Sends arbitrary bytes through CSV, table, formatting and UTF-8 helpers; calls without a Require
 * merely have to return.
 */
#include "engine/Fuzz.h"
#include "engine/files/Csv.h"
#include "engine/text/TextTable.h"
#include "engine/text/Utf8.h"

FUZZ_TARGET(input) {
  for (const auto& row : ParseCsv(input)) Require(!row.empty(), "a row has cells");
  // The header in front lets Load find its column and go on to the rows.
  TextTable::Load("KEY,English\n" + std::string(input));
  FillText(input, {5, -1.25f, 1e300, "tên", DateTime::Utc(0)});
  TextValue(1234.5).Format(input);

  size_t length = 0;
  for (const std::string_view letter : Letters(input)) length += letter.size();
  Require(length == input.size(), "letters cover the whole text");
  Require(IsUtf8(RepairUtf8(input)) && IsUtf8(ToNfc(input)) && IsUtf8(FoldCase(input)), "a repaired text is UTF-8");
  Trim(input);
}
