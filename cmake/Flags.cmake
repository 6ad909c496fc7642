# Two builds: "Check" runs the tests under sanitizers, "Fast" is the program that people play.
# The flags are in one variable, because the precompiled header must be compiled with exactly the same ones.

# A popup's `ShowAsync(what)` and a screen's `InitializeAsync(what)` hide those without arguments, on purpose.
set(CMAKE_CXX_FLAGS "-Wall -Wextra -Werror -Wno-missing-field-initializers -Wno-overloaded-virtual -pthread")
set(CMAKE_CXX_FLAGS_FAST "-O2 -g1")
# null and alignment would bring the sanitized program near the 2 GB that one program can address. vptr sometimes takes the standard
# library's threads for invalid objects, and object-size finds nothing without optimisation.
set(CMAKE_CXX_FLAGS_CHECK
    "-O0 -g1 -fno-omit-frame-pointer -fsanitize=address,undefined -fno-sanitize=null,alignment,vptr,object-size -fno-sanitize-recover=all")
# A precompiled header's object holds unused inline functions that call what the system libraries do not export.
set(CMAKE_EXE_LINKER_FLAGS "-fuse-ld=mold -Wl,--as-needed,--gc-sections")

if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE Fast)
endif()
string(TOUPPER ${CMAKE_BUILD_TYPE} build_type)
separate_arguments(all_flags UNIX_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${build_type}}")

set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/tools/compile)
set_property(GLOBAL PROPERTY RULE_LAUNCH_LINK ${CMAKE_SOURCE_DIR}/tools/queue)
