# Two builds: "Check" runs the tests under sanitizers, "Fast" is the program that people play.
# The flags are in one variable, because the precompiled header must be compiled with exactly the same ones.

# A popup's `ShowAsync(what)` and a screen's `InitializeAsync(what)` hide those without arguments, on purpose.
set(CMAKE_CXX_FLAGS "-Wall -Wextra -Werror -Wno-missing-field-initializers -Wno-overloaded-virtual -pthread")
set(CMAKE_CXX_FLAGS_FAST "-O2 -g1")
# null and alignment would bring the sanitized program near the 2 GB that one program can address. vptr sometimes takes the standard
# library's threads for invalid objects, and object-size finds nothing without optimisation.
set(CMAKE_CXX_FLAGS_CHECK
    "-O0 -g1 -fno-omit-frame-pointer -fsanitize=address,undefined -fno-sanitize=null,alignment,vptr,object-size -fno-sanitize-recover=all")
# A precompiled header's object holds unused inline functions that call what the system libraries do not export. What runs before
# `main` lies side by side, so that a start reads few pages of the program.
set(CMAKE_EXE_LINKER_FLAGS "-fuse-ld=mold -Wl,--as-needed,--gc-sections,-z,keep-text-section-prefix")

if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE Fast)
endif()
string(TOUPPER ${CMAKE_BUILD_TYPE} build_type)
separate_arguments(all_flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${build_type}}")

set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/tools/compile)
set_property(GLOBAL PROPERTY RULE_LAUNCH_LINK ${CMAKE_SOURCE_DIR}/tools/queue)

# Loops over every pixel, sample or character take most of a test's time when they are not optimised. These files are optimised in
# every build, and keep their sanitizers. The precompiled header differs only in the optimisation level, which is harmless.
function(optimize_always)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${ARGN})
    set_source_files_properties(${sources} PROPERTIES COMPILE_OPTIONS "-O2;-Xclang=-fno-validate-pch")
    set_property(GLOBAL APPEND PROPERTY optimized ${sources})
endfunction()

# Folders whose code waits for taps need no speed. With fewer functions inlined, they compile in two thirds of the time.
function(optimize_less)
    if(build_type STREQUAL "FAST")
        list(TRANSFORM ARGN APPEND /*.cpp)
        file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARGN})
        set_source_files_properties(${sources} PROPERTIES
            COMPILE_OPTIONS "-O1;-mllvm=-inline-threshold=50;-mllvm=-inlinehint-threshold=50")
    endif()
endfunction()
