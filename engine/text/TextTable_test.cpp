/*
 * Covers the way of a text from the CSV file to the player, and the helpers on that way: loading
 * and looking up, filling in numbers and dates, UTF-8 and comparing versions. The table is shared
 * by the whole program, so the test that loads it also clears it.
 */
#include "engine/text/TextTable.h"

#include <gtest/gtest.h>

#include "engine/files/Csv.h"
#include "engine/text/Utf8.h"

TEST(TextTable, ReadsAndFillsTexts) {
  ASSERT_TRUE(TextTable::Load(
      "KEY,Other,English\r\nui_ok,x,Đồng ý\r\n\r\n,x,no key\nmsg,x,\"Còn {0} giờ, \"\"{1:D2}\"\" phút\\n{2}\"\nlast,x,"
      "\"two\r\nlines\""));
  EXPECT_EQ(Text("ui_ok"), "Đồng ý");
  // The file holds a backslash and an n, which become a line break. There is no third value, so
  // {2} stays as it stands.
  EXPECT_EQ(Text("msg", 5, 7), "Còn 5 giờ, \"07\" phút\n{2}");
  // A line end inside a quoted cell loses its carriage return.
  EXPECT_EQ(Text("last"), "two\nlines");
  EXPECT_EQ(Text("no_such_key"), "no_such_key");
  EXPECT_FALSE(TextTable::Has("no_such_key"));

  // A file that has no such column leaves the texts as they are.
  for (const char* csv : {"", "KEY\nui_ok", "<html>"}) EXPECT_FALSE(TextTable::Load(csv)) << csv;
  EXPECT_TRUE(TextTable::Has("ui_ok"));
  TextTable::Clear();
}

TEST(TextTable, FormatsNumbersAndDates) {
  struct Case {
    TextValue value;
    const char* format;
    const char* text;
  };
  // The cases worth knowing: 2.675 is slightly less in binary but rounds as it reads; -0.04 loses
  // its sign once it is rounded to zero; 9.999 gains a digit in front; INT64_MIN has no positive
  // counterpart in its own type.
  for (const auto& [value, format, text] :
       std::initializer_list<Case>{{5, "D2", "05"},
                                   {-5, "00", "-05"},
                                   {123, "D2", "123"},
                                   {61.7f, "", "61.7"},
                                   {0.1f + 0.2f, "", "0.3"},
                                   {16777216.f, "", "16777216"},
                                   {1e-7, "", "0.0000001"},
                                   {-0.0, "", "0"},
                                   {2.675, "0.00", "2.68"},
                                   {0.125f, "0.00", "0.13"},
                                   {9.999, "0.00", "10.00"},
                                   {0.04f, "0.0", "0.0"},
                                   {-0.04f, "0.0", "0.0"},
                                   {1.5f, "0.##", "1.5"},
                                   {0.996, "0.##", "1"},
                                   {0.5f, "F0", "1"},
                                   {0.4999f, "F0", "0"},
                                   {3, "0.0", "3.0"},
                                   {0.1234f, "0.0%", "12.3%"},
                                   {1, "0%", "100%"},
                                   {1234567, "N0", "1,234,567"},
                                   {999.5, "N0", "1,000"},
                                   {1234.5f, "#,##0.0", "1,234.5"},
                                   {100, "N0", "100"},
                                   {INT64_MIN, "", "-9223372036854775808"},
                                   {INT64_MAX, "N0", "9,223,372,036,854,775,807"},
                                   {"tên", "D2", "tên"},
                                   {DateTime{2027, 3, 9, 8, 5, 1}, "dd/MM/yyyy", "09/03/2027"},
                                   {DateTime{2027, 3, 9, 8, 5, 1}, "", "09/03/2027 08:05:01"}}) {
    EXPECT_EQ(value.Format(format), text) << format;
  }
  // What can't be filled stays: a number without a value, a name, and single brackets.
  EXPECT_EQ(FillText("{0}{3} {x} {0:00} } {", {1}), "1{3} {x} 01 } {");
}

TEST(DateTime, KnowsLeapYearsAndWeekdays) {
  const DateTime time = DateTime::Utc(1'709'164'799);  // a second before the end of 28 February 2024
  EXPECT_EQ(time.Format("yyyy-MM-dd HH:mm:ss"), "2024-02-28 23:59:59");
  EXPECT_EQ(DateTime::Utc(1'709'164'800).Format("d/M"), "29/2");
  // 28 February 2024 was a Wednesday, which counts as 3.
  EXPECT_EQ(time.Weekday(), 3);
  EXPECT_EQ(time.UtcSeconds(), 1'709'164'799);
  // Times before 1970 have to round down to the day before, not towards zero.
  EXPECT_EQ(DateTime::Utc(-1).Format(), "31/12/1969 23:59:59");
}

TEST(Utf8, LettersAndCase) {
  const std::string composed = "Hải", decomposed = "Ha\xCC\x89i";
  EXPECT_EQ(ToNfc(decomposed), composed);
  // The h, the a with its separate mark, the i and the emoji: four letters from five code points.
  EXPECT_EQ(Letters(decomposed + "👍").size(), 4u);
  // The emoji takes two units in UTF-16, the other three letters one each.
  EXPECT_EQ(Utf16Length(composed + "👍"), 5u);
  EXPECT_TRUE(EqualsIgnoreCase("ĐẶNG HẢI", "đặng ha\xCC\x89i"));
  EXPECT_TRUE(ContainsIgnoreCase("Thuyền Trưởng", "TRƯỞNG"));
  // Case is ignored, but marks on letters are not.
  EXPECT_FALSE(ContainsIgnoreCase("Thuyền Trưởng", "truong"));
  EXPECT_EQ(Trim(" \t\xC2\xA0 tên \r\n"), "tên");
  EXPECT_EQ(Trim("  "), "");

  EXPECT_TRUE(IsUtf8(composed));
  // In order: a byte that never occurs, a sequence cut short, half of a surrogate pair, a zero
  // written too long, and a code point beyond the last one.
  for (const char* damaged : {"\xff", "a\xC3", "\xED\xA0\x80", "\xC0\x80", "\xF5\x80\x80\x80"})
    EXPECT_FALSE(IsUtf8(damaged));
  EXPECT_EQ(RepairUtf8("a\xffz\xC3"), "a\xEF\xBF\xBDz\xEF\xBF\xBD");
  EXPECT_EQ(ToNfc("ă\xff"), "ă\xEF\xBF\xBD");
}

TEST(Utf8, VersionsCompareByNumber) {
  EXPECT_LT(CompareVersions("1.9", "1.10"), 0);
  // With equal parts, the version that has fewer of them comes first.
  EXPECT_LT(CompareVersions("1.2", "1.2.0"), 0);
  EXPECT_GT(CompareVersions("2.0", "1.9.9.9"), 0);
  // Anything but two to four numbers with points between them is no version and compares as equal.
  for (const char* none : {"", "2", "2.x", "2.", "2.-1", "1.2.3.4.5", "2.0 "})
    EXPECT_EQ(CompareVersions(none, "1.0"), 0) << none;
}
