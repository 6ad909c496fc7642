# Precompiled headers. CMake's own never hit the compiler cache from another checkout, so they are compiled here,
# outside the cache, and the cache compares the hash of their preprocessed text instead (CCACHE_PCH_EXTSUM).
#
# Without optimisation nothing is inlined. There the inline functions and templates of such a header are also compiled
# once, into an object of their own, instead of in every file that uses them.

# Headers of Debian packages keep their old dates when they are upgraded. The packages' lists of files get the time of the upgrade.
set(packages /var/lib/dpkg/info)
file(GLOB package_lists
    ${packages}/libc6-dev[.:]*list ${packages}/linux-libc-dev[.:]*list ${packages}/libstdc++-*-dev[.:]*list
    ${packages}/libclang-common-*-dev[.:]*list ${packages}/libgtest-dev[.:]*list ${packages}/libgmock-dev[.:]*list)

# Further arguments are flags.
function(add_precompiled name)
    set(source ${CMAKE_SOURCE_DIR}/cmake/${name}.h)
    set(output ${CMAKE_BINARY_DIR}/${name}.pch)
    set(compile ${CMAKE_SOURCE_DIR}/tools/queue ${CMAKE_CXX_COMPILER} ${all_flags} -std=c++20 ${ARGN} -I${CMAKE_SOURCE_DIR} -I${CMAKE_BINARY_DIR}/generated
        -x c++-header ${source})
    add_library(${name}-code INTERFACE)
    if(build_type STREQUAL "CHECK")
        set(codegen -fpch-codegen)
        add_custom_command(
            OUTPUT ${output}.o
            COMMAND ${CMAKE_SOURCE_DIR}/tools/queue ${CMAKE_CXX_COMPILER} ${all_flags} -std=c++20 -Wno-unused-command-line-argument -c ${output} -o ${output}.o
            DEPENDS ${output}
            COMMENT "Compiling the inline code of ${name}.h"
            VERBATIM)
        add_custom_target(${name}-object DEPENDS ${output}.o)
        add_dependencies(${name}-object ${name})
        add_dependencies(${name}-code ${name}-object)
        target_link_libraries(${name}-code INTERFACE ${output}.o)
    endif()
    add_custom_command(
        OUTPUT ${output}
        COMMAND ${compile} -fpch-instantiate-templates ${codegen} -Xclang -fno-pch-timestamp
            -MD -MF ${output}.d -MT ${output} -o ${output}
        COMMAND sh -c "\"$@\" -E -P -dD | sha256sum > ${output}.sum" sh ${compile}
        DEPFILE ${output}.d
        DEPENDS ${source} ${package_lists}
        COMMENT "Precompiling ${name}.h"
        VERBATIM)
    add_custom_target(${name} DEPENDS ${output})
endfunction()

add_precompiled(precompiled)
add_precompiled(precompiled_tests -DGTEST_HAS_PTHREAD=1)
add_precompiled(precompiled_client)
add_precompiled(precompiled_client_tests -DGTEST_HAS_PTHREAD=1)

function(use_precompiled target name)
    add_dependencies(${target} ${name})
    target_compile_options(${target} PRIVATE "SHELL:-include-pch ${CMAKE_BINARY_DIR}/${name}.pch")
    target_link_libraries(${target} PUBLIC ${name}-code)
endfunction()
