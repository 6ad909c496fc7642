# The system libraries, as one target. Layers do not list which of them they use.
find_package(PkgConfig REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)

pkg_check_modules(system REQUIRED IMPORTED_TARGET
    sdl2 egl glesv2 freetype2 harfbuzz libpng libdeflate libjpeg icu-uc icu-i18n
    sndfile ogg vorbisfile kissfft-float vpx
    libcurl protobuf openssl liblz4 sqlite3)

add_library(packages INTERFACE)
# pkg-config takes 15 s for all that gRPC is made of.
target_link_libraries(packages INTERFACE PkgConfig::system grpc++ grpc gpr absl_synchronization)
