/*
 * Runs the client against a real server on the loopback interface, plain or with TLS, whose thread
 * serves one connection after another with a function the test supplies. That function usually
 * agrees on the WebSocket first and then echoes, misbehaves or leaves, while the test's own thread
 * checks what the client reports. The server's destructor waits for the function to return, and
 * many of these functions return only when the client is gone. So a test declares its Server
 * before its WebSocket, which is then destroyed first.
 */
#include "engine/network/WebSocket.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>
#include <sys/socket.h>
#include <unistd.h>

#include <future>
#include <thread>

namespace {

constexpr double kLong = 20;  // no test waits so long unless something is wrong

struct Certificate {
  // Signed by itself; `days` below 0 for one that has expired.
  Certificate(const char* host, int days) {
    X509* c = certificate.get();
    ASN1_INTEGER_set(X509_get_serialNumber(c), 1);
    // Valid from ten days ago, so that even `days` = -5 gives a period that ends after it began:
    // it ran out five days ago.
    X509_gmtime_adj(X509_getm_notBefore(c), -10L * 86400);
    X509_gmtime_adj(X509_getm_notAfter(c), days * 86400L);
    X509_set_pubkey(c, key.get());
    X509_NAME* name = X509_get_subject_name(c);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>(host), -1, -1, 0);
    // Issuer and subject are the same name, and the key below signs its own certificate: that
    // makes it self-signed.
    X509_set_issuer_name(c, name);
    // The host is checked against this alternative name; the common name counts at best where
    // there is none.
    X509_EXTENSION* extension =
        X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, fmt::format("DNS:{}", host).c_str());
    // X509_add_ext() adds a copy, so the extension made here still has to be freed.
    X509_add_ext(c, extension, -1);
    X509_EXTENSION_free(extension);
    // The signature covers all the fields above, so it comes last. A later change would make it
    // invalid.
    X509_sign(c, key.get(), EVP_sha256());
  }
  // Each call overwrites the same file, so only the certificate saved last can be trusted through
  // it.
  std::string Save() const {
    const std::string path = testing::TempDir() + "/trusted.pem";
    FILE* file = fopen(path.c_str(), "w");
    PEM_write_X509(file, certificate.get());
    fclose(file);
    return path;
  }
  std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key{EVP_EC_gen("P-256"), EVP_PKEY_free};
  std::unique_ptr<X509, decltype(&X509_free)> certificate{X509_new(), X509_free};
};

class Connection {
 public:
  // Without a context the connection stays plain. With one, the TLS handshake runs here and blocks
  // the server's thread until it has succeeded or failed.
  Connection(int newSocket, SSL_CTX* context) : socket(newSocket), tls(context ? SSL_new(context) : nullptr) {
    if (!tls) return;
    SSL_set_fd(tls, socket);
    SSL_accept(tls);
  }
  ~Connection() {
    // SSL_set_fd() doesn't hand over the socket, so it's closed separately, after the TLS object
    // that uses it.
    if (tls) SSL_free(tls);
    close(socket);
  }
  std::string Read() {  // empty when the other end is gone; errno then tells of a reset
    // An orderly end leaves errno as it was, so an older error has to be cleared or it would pass
    // for a reset.
    errno = 0;
    char buffer[16384];
    const long got = tls ? SSL_read(tls, buffer, sizeof buffer) : recv(socket, buffer, sizeof buffer, 0);
    return got > 0 ? std::string(buffer, static_cast<size_t>(got)) : "";
  }
  void Write(std::string_view bytes) {
    if (tls) {
      SSL_write(tls, bytes.data(), static_cast<int>(bytes.size()));
    } else {
      // Without MSG_NOSIGNAL, writing to a client that has left would raise SIGPIPE and end the
      // whole test program.
      send(socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    }
  }
  std::string Agree() {  // to the WebSocket; the extension
    std::string head, extension;
    // The request may arrive in pieces, so it's collected up to the empty line. A client that
    // leaves earlier gives an empty extension.
    while (head.find("\r\n\r\n") == std::string::npos) {
      const std::string more = Read();
      if (more.empty()) return "";
      head += more;
    }
    Write(WebSocketHandshake::Answer(head, extension));
    return extension;
  }
  // Until the client is gone.
  void Echo(WebSocketFrames frames) {
    for (std::string bytes; !(bytes = Read()).empty();) {
      frames.Read(bytes);
      for (std::string text; frames.NextMessage(text);) frames.Write(text);
      // Sent even when no text was whole yet, because the output may also hold answers to pings or
      // a close.
      Write(frames.TakeOutput());
    }
  }

 private:
  int socket;
  SSL* tls;
};

// Does with each connection what the test says, one after another.
class Server {
 public:
  explicit Server(std::function<void(Connection&)> serve, const Certificate* certificate = nullptr) {
    if (certificate) {
      context = SSL_CTX_new(TLS_server_method());
      SSL_CTX_use_certificate(context, certificate->certificate.get());
      SSL_CTX_use_PrivateKey(context, certificate->key.get());
    }
    // The port is left at 0, so the system picks a free one, and getsockname() then reads it back
    // for the URL.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(listener, reinterpret_cast<sockaddr*>(&address), size);
    getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
    // Listening starts before the thread does, so a client can connect as soon as the constructor
    // returns, even if nobody accepts yet.
    listen(listener, 8);
    url = fmt::format("{}://localhost:{}/a", certificate ? "wss" : "ws", ntohs(address.sin_port));
    thread = std::thread([this, serve] {
      for (int client; (client = accept(listener, nullptr, nullptr)) >= 0;) {
        Connection connection(client, context);
        serve(connection);
      }
    });
  }
  ~Server() {
    // shutdown() makes the waiting accept() fail, which ends the loop. The socket is closed only
    // after the join, as the thread uses it until then.
    shutdown(listener, SHUT_RDWR);
    thread.join();
    close(listener);
    SSL_CTX_free(context);
  }
  std::string url;

 private:
  SSL_CTX* context = nullptr;
  int listener = socket(AF_INET, SOCK_STREAM, 0);
  std::thread thread;
};

void EchoAll(Connection& connection) {
  const std::string extension = connection.Agree();
  connection.Echo(WebSocketFrames(WebSocketFrames::Role::Server, extension));
}

std::string NextText(WebSocket& socket) {
  std::string text;
  EXPECT_EQ(socket.Receive(text, kLong), WebSocket::Event::Message) << socket.Problem();
  return text;
}

}  // namespace

TEST(WebSocket, CarriesMessagesLargeAndSmall) {
  Server server(EchoAll);
  WebSocket socket;
  ASSERT_TRUE(socket.Open(server.url, kLong)) << socket.Problem();
  std::string large;
  // Changing digits pack far worse than one repeated letter, so the message stays large on the
  // wire. The products pass 2.4 billion, too much for a 32-bit int, hence the LL.
  for (int i = 0; large.size() < 3'000'000; ++i) large += std::to_string(i * 7919LL);
  for (const std::string& text : {std::string("2::"), large, std::string("Thuyền")}) {
    EXPECT_TRUE(socket.Send(text));
    EXPECT_EQ(NextText(socket), text);
  }
  std::string text;
  // Each text came back exactly once, so nothing may be left. A wait of 0 only looks.
  EXPECT_EQ(socket.Receive(text, 0), WebSocket::Event::None);
}

TEST(WebSocket, ChecksTheCertificate) {
  // `good` and `foreign` have the same name and dates but different keys, so only the missing
  // trust can tell them apart.
  const Certificate good("localhost", 5), foreign("localhost", 5), expired("localhost", -5), other("example.com", 5);
  // Gives the echoed text when the connection opens, else the problem, so one string shows both
  // outcomes.
  const auto opens = [](const Certificate& shown, const Certificate& trusted) {
    WebSocket::TrustOnly(trusted.Save());
    Server server(EchoAll, &shown);
    WebSocket socket;
    if (!socket.Open(server.url, kLong)) return socket.Problem();
    socket.Send("hello");
    return NextText(socket);
  };
  EXPECT_EQ(opens(good, good), "hello");
  EXPECT_NE(opens(foreign, good).find("certificate"), std::string::npos);
  // This one and the next trust the very certificate they are shown, which leaves the date, and
  // then the host name, as the reason to refuse.
  EXPECT_NE(opens(expired, expired).find("certificate"), std::string::npos);
  EXPECT_NE(opens(other, other).find("certificate"), std::string::npos);
  WebSocket::TrustOnly("");
  EXPECT_FALSE(WebSocket().Open("ws://example.com/", kLong)) << "plain text never leaves this machine";
}

TEST(WebSocket, EndsInAPlainResultWhateverTheServerDoes) {
  using Event = WebSocket::Event;
  struct Case {
    const char* what;
    std::function<void(Connection&)> serve;
    bool opens;
    // Counts only when `opens` is true; after a failed Open() the loop below expects Closed.
    Event event;
  };
  // Builds one packed message and leaves off its last `cut` bytes, so that its header promises
  // more than arrives.
  const auto frame = [](size_t size, size_t cut) {
    WebSocketFrames frames(WebSocketFrames::Role::Server, "permessage-deflate");
    frames.Write(std::string(size, 'a'));
    const std::string bytes = frames.TakeOutput();
    return bytes.substr(0, bytes.size() - cut);
  };
  const Case cases[] = {
      {"hangs up", [](Connection&) {}, false, {}},
      {"never answers",
       [](Connection& c) {
         // Holds the line open without a word until the client gives up, which it does after 0.2
         // seconds here.
         while (!c.Read().empty()) {
         }
       },
       false,
       {}},
      {"speaks HTML",
       [](Connection& c) {
         c.Read();
         c.Write("HTTP/1.1 200 OK\r\n\r\n<html>");
       },
       false,
       {}},
      {"talks without end",
       [](Connection& c) {
         c.Read();
         // No empty line ever ends this head, so the client has to give up on its size rather than
         // wait for the rest.
         c.Write(std::string(100'000, 'x'));
         c.Read();
       },
       false,
       {}},
      {"drops the line", [](Connection& c) { c.Agree(); }, true, Event::Closed},
      {"cuts a frame",
       [&](Connection& c) {
         c.Agree();
         c.Write(frame(1000, 3));
       },
       true, Event::Closed},
      {"sends nonsense",
       [](Connection& c) {
         c.Agree();
         c.Write("\xff\xff\xff\xff\xff\xff");
         c.Read();
       },
       true, Event::Error},
      {"packs 100 MB of a",
       [&](Connection& c) {
         c.Agree();
         // Unpacked this is 104,857,600 bytes, over three times the default limit of 32 MB, though
         // it's small on the wire.
         c.Write(frame(100 << 20, 0));
         c.Read();
       },
       true, Event::Error},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    Server server(c.serve);
    WebSocket socket;
    const bool never = std::string_view(c.what) == "never answers";
    EXPECT_EQ(socket.Open(server.url, never ? 0.2 : kLong), c.opens);
    std::string text;
    EXPECT_EQ(socket.Receive(text, kLong), c.opens ? c.event : Event::Closed);
    EXPECT_FALSE(socket.Problem().empty());
  }
}

// The system would deliver it even after the end, when whoever sent it has long been back by another way.
TEST(WebSocket, WhatWasNeverAnsweredIsNotDeliveredLater) {
  for (const bool answers : {true, false}) {
    std::promise<bool> wasReset;
    Server server([&](Connection& connection) {
      connection.Agree();
      WebSocketFrames frames(WebSocketFrames::Role::Server, "");
      frames.Write("2::");
      // Read() stands first so that the entry is taken in both cases; only the answer depends on
      // `answers`.
      if (!connection.Read().empty() && answers) connection.Write(frames.TakeOutput());
      while (!connection.Read().empty()) {
      }
      // errno still comes from the last Read(), so nothing that might change it may stand between.
      wasReset.set_value(errno == ECONNRESET);
    });
    WebSocket socket;
    ASSERT_TRUE(socket.Open(server.url, kLong));
    socket.Send("an entry");
    if (answers) {
      EXPECT_EQ(NextText(socket), "2::");
    }
    socket.Close();
    // An answered entry allows an orderly close. An unanswered one needs a reset, with which the
    // system drops what it has not delivered yet.
    EXPECT_EQ(wasReset.get_future().get(), !answers);
  }
}

TEST(WebSocket, AnotherThreadCanWakeAndEndIt) {
  Server server(EchoAll);
  WebSocket socket;
  ASSERT_TRUE(socket.Open(server.url, kLong));
  std::string text;
  // Nobody is waiting yet, so the wake has to be remembered for the next Receive().
  socket.Wake();
  EXPECT_EQ(socket.Receive(text, kLong), WebSocket::Event::None);
  std::thread ender([&] { socket.Abort(); });
  // Abort() may come before or during a Receive(), and either way one of them has to return None.
  while (socket.Receive(text, kLong) != WebSocket::Event::None) {
  }
  ender.join();
  EXPECT_FALSE(socket.Open(server.url, kLong)) << "after the end nothing opens";
}
