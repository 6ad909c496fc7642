# Two precompiled headers: one for everything, one for tests. CMake's own never hit the compiler cache from another
# checkout, so they are compiled here, outside the cache, and the cache compares the hash of their preprocessed text
# instead (CCACHE_PCH_EXTSUM).

# Further arguments are flags.
function(add_precompiled name)
    set(source ${CMAKE_SOURCE_DIR}/cmake/${name}.h)
    set(output ${CMAKE_BINARY_DIR}/${name}.pch)
    set(compile ${CMAKE_CXX_COMPILER} ${all_flags} -std=c++20 ${ARGN} -I${CMAKE_SOURCE_DIR} -x c++-header ${source})
    add_custom_command(
        OUTPUT ${output}
        COMMAND ${compile} -fpch-instantiate-templates -Xclang -fno-pch-timestamp -MD -MF ${output}.d -MT ${output} -o ${output}
        COMMAND sh -c "\"$@\" -E -P -dD | sha256sum > ${output}.sum" sh ${compile}
        DEPFILE ${output}.d
        DEPENDS ${source}
        COMMENT "Precompiling ${name}.h"
        VERBATIM)
    add_custom_target(${name} DEPENDS ${output})
endfunction()

add_precompiled(precompiled)
add_precompiled(precompiled_tests -DGTEST_HAS_PTHREAD=1)

function(use_precompiled target name)
    add_dependencies(${target} ${name})
    target_compile_options(${target} PRIVATE "SHELL:-include-pch ${CMAKE_BINARY_DIR}/${name}.pch")
endfunction()
