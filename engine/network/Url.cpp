#include "engine/network/Url.h"

#include <arpa/inet.h>
#include <curl/curl.h>

namespace {

constexpr std::pair<std::string_view, int> kPorts[] = {{"http", 80}, {"https", 443}, {"ws", 80},
                                                       {"wss", 443}, {"mqtt", 1883}, {"mqtts", 8883}};

std::string Part(CURLU* url, CURLUPart part) {
  char* text = nullptr;
  if (curl_url_get(url, part, &text, 0) != CURLUE_OK) return {};
  std::string result = text;
  curl_free(text);
  return result;
}

std::string LowerCase(std::string text) {
  for (char& c : text) {
    if (c >= 'A' && c <= 'Z') c = static_cast<char>(c + 32);
  }
  return text;
}

}  // namespace

// The transport's own parser, so that both always see the same host in an address.
std::optional<Url> Url::Parse(std::string_view text) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> parser(curl_url(), curl_url_cleanup);
  constexpr unsigned rules = CURLU_NON_SUPPORT_SCHEME | CURLU_DISALLOW_USER;
  if (curl_url_set(parser.get(), CURLUPART_URL, std::string(text).c_str(), rules) != CURLUE_OK) return std::nullopt;

  Url url;
  url.scheme = LowerCase(Part(parser.get(), CURLUPART_SCHEME));
  url.host = LowerCase(Part(parser.get(), CURLUPART_HOST));
  url.path = Part(parser.get(), CURLUPART_PATH);
  url.query = Part(parser.get(), CURLUPART_QUERY);
  if (url.host.starts_with('[')) url.host = url.host.substr(1, url.host.size() - 2);
  const std::string port = Part(parser.get(), CURLUPART_PORT);
  if (!port.empty()) url.port = std::atoi(port.c_str());
  for (const auto& [scheme, standard] : kPorts) {
    if (port.empty() && url.scheme == scheme) url.port = standard;
  }
  if (url.host.empty()) return std::nullopt;
  return url;
}

bool Url::IsLoopback() const {
  in_addr v4;
  in6_addr v6;
  if (inet_pton(AF_INET, host.c_str(), &v4) == 1) return ntohl(v4.s_addr) >> 24 == 127;
  if (inet_pton(AF_INET6, host.c_str(), &v6) == 1) return IN6_IS_ADDR_LOOPBACK(&v6);
  return host == "localhost";
}

std::string Url::ForLog() const { return fmt::format("{}://{}:{}{}", scheme, host, port, path); }
