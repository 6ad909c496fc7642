# The system libraries, as one target. Layers do not list which of them they use.
find_package(PkgConfig REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)

pkg_check_modules(system REQUIRED IMPORTED_TARGET
    sdl2 egl glesv2 freetype2 harfbuzz libpng libdeflate libjpeg icu-uc icu-i18n
    sndfile ogg vorbisfile kissfft-float vpx
    libcurl openssl liblz4 sqlite3 libsystemd)

# gRPC consists of 47 libraries. To load them takes a third of what the dynamic linker needs for a start, so they become part of the
# program. They are listed here, because pkg-config takes 15 s for them.
file(GLOB abseil /usr/lib/${CMAKE_LIBRARY_ARCHITECTURE}/libabsl_*.a)
set(grpc -l:libgrpc++.a -l:libgrpc.a -l:libgpr.a -l:libupb.a -l:libaddress_sorting.a -l:libcares.a -l:libre2.a ${abseil} z)

add_library(packages INTERFACE)
target_link_libraries(packages INTERFACE ${grpc} PkgConfig::system)
