# The Debian packages we stand on (tools/packages.txt lists their names), grouped by the layers that use them.
find_package(PkgConfig REQUIRED)
find_package(CURL REQUIRED)
find_package(OpenSSL REQUIRED)
find_package(ZLIB REQUIRED)
pkg_check_modules(YAML REQUIRED IMPORTED_TARGET yaml-cpp)
pkg_check_modules(SDL REQUIRED IMPORTED_TARGET sdl2)
pkg_check_modules(GLES REQUIRED IMPORTED_TARGET glesv2)
pkg_check_modules(FREETYPE REQUIRED IMPORTED_TARGET freetype2)
pkg_check_modules(OPENAL REQUIRED IMPORTED_TARGET openal)
pkg_check_modules(SNDFILE REQUIRED IMPORTED_TARGET sndfile)
pkg_check_modules(PNG REQUIRED IMPORTED_TARGET libpng)
pkg_check_modules(ZSTD REQUIRED IMPORTED_TARGET libzstd)
pkg_check_modules(JPEG REQUIRED IMPORTED_TARGET libjpeg)
pkg_check_modules(RSVG REQUIRED IMPORTED_TARGET librsvg-2.0)
pkg_check_modules(CAIRO REQUIRED IMPORTED_TARGET cairo)
find_library(ENET enet REQUIRED)
pkg_check_modules(HTTPLIB REQUIRED cpp-httplib)
pkg_check_modules(IMGUI REQUIRED IMPORTED_TARGET imgui)

# Headers only: GLM, Boost.Describe, utf8cpp, nlohmann-json. tools/install may have unpacked a newer Boost.
find_path(BOOST boost/describe.hpp PATHS build/boost/include REQUIRED NO_CACHE)
include_directories(SYSTEM ${BOOST})
add_library(packages_core INTERFACE)
target_link_libraries(packages_core INTERFACE OpenSSL::Crypto Threads::Threads ${CMAKE_DL_LIBS})

add_library(packages_data INTERFACE)
target_link_libraries(packages_data INTERFACE CURL::libcurl OpenSSL::SSL OpenSSL::Crypto ZLIB::ZLIB
    PkgConfig::YAML ${HTTPLIB_LINK_LIBRARIES})
# The definitions that this library was built with: its classes change their size with them.
target_compile_definitions(packages_data INTERFACE ${HTTPLIB_CFLAGS_OTHER})

add_library(packages_engine INTERFACE)
target_link_libraries(packages_engine INTERFACE PkgConfig::SDL PkgConfig::GLES PkgConfig::FREETYPE
    PkgConfig::OPENAL PkgConfig::SNDFILE PkgConfig::PNG PkgConfig::JPEG PkgConfig::ZSTD
    PkgConfig::IMGUI)

add_library(packages_packer INTERFACE)
target_link_libraries(packages_packer INTERFACE PkgConfig::RSVG PkgConfig::CAIRO)
