/*
 * Makes a line of guild news from a server record or on the spot with the server's time, and finds
 * the title for its kind.
 */
#include "model/guild/NewsGuild.h"

#include "core/ServerTime.h"
#include "engine/text/TextTable.h"

NewsGuild NewsGuild::Now(int uguildId, int typeNews, std::string message) {
  // Cut to whole seconds before it is stored: 1999 ms gives 1.
  const int64_t seconds = ServerTime::NowMs() / 1000;
  return {uguildId, typeNews, std::move(message), static_cast<double>(seconds)};
}

void NewsGuild::ParseData(const JsonNode& node) {
  uguildId = node["uguild_id"].Int();
  typeNews = node["type_news"].Int();
  message = node["message"].Text();
  timeCreate = node["time_create"].Double();
}

std::string NewsGuild::header() const {
  constexpr const char* headers[] = {"ui_tin_noi_chinh", "ui_quyen_gop_tu_bao_bon", "ui_quyen_gop"};
  return typeNews >= kInternal && typeNews <= kDonation ? Text(headers[typeNews]) : std::string();
}
