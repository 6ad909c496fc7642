# One precompiled header for everything. CMake's own never hit the compiler cache from another checkout, so it is compiled
# here, outside the cache, and the cache compares the hash of its preprocessed text instead (CCACHE_PCH_EXTSUM).

set(pch_source ${CMAKE_SOURCE_DIR}/cmake/precompiled.h)
set(pch ${CMAKE_BINARY_DIR}/precompiled.pch)
set(pch_compile ${CMAKE_CXX_COMPILER} ${all_flags} -std=c++20 -I${CMAKE_SOURCE_DIR} -x c++-header ${pch_source})

add_custom_command(
    OUTPUT ${pch}
    COMMAND ${pch_compile} -Xclang -fno-pch-timestamp -MD -MF ${pch}.d -MT ${pch} -o ${pch}
    COMMAND sh -c "\"$@\" -E -P -dD | sha256sum > ${pch}.sum" sh ${pch_compile}
    DEPFILE ${pch}.d
    DEPENDS ${pch_source}
    COMMENT "Precompiling the standard library and engine/core"
    VERBATIM)
add_custom_target(precompiled DEPENDS ${pch})

function(use_precompiled target)
    add_dependencies(${target} precompiled)
    target_compile_options(${target} PRIVATE "SHELL:-include-pch ${pch}")
endfunction()
