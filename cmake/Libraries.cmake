# The libraries behind the engine. Each is used by a few .cpp files only; no header of ours includes theirs.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(ZLIB REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(CURL REQUIRED)
find_package(fmt REQUIRED)
find_package(pugixml REQUIRED)
find_package(GTest REQUIRED)
pkg_check_modules(SDL REQUIRED IMPORTED_TARGET sdl2 SDL2_ttf SDL2_image SDL2_mixer)
pkg_check_modules(ZIP REQUIRED IMPORTED_TARGET libzip)
find_library(WSLAY wslay REQUIRED)
pkg_check_modules(MOSQUITTO REQUIRED IMPORTED_TARGET libmosquitto)
pkg_check_modules(UTF8PROC REQUIRED IMPORTED_TARGET libutf8proc)

add_library(gw_libraries INTERFACE)
target_link_libraries(gw_libraries INTERFACE
  fmt::fmt pugixml::pugixml CURL::libcurl OpenSSL::Crypto OpenSSL::SSL ZLIB::ZLIB Threads::Threads
  PkgConfig::SDL PkgConfig::ZIP ${WSLAY} PkgConfig::MOSQUITTO PkgConfig::UTF8PROC)
