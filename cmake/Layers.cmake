# A layer is an object library: component classes register themselves, and a linker drops such files from an archive.

function(add_layer name)
    cmake_parse_arguments(ARG "" "FROM" "USES" ${ARGN})
    if(NOT ARG_FROM)
        set(ARG_FROM ${name})
    endif()
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARG_FROM}/*.cpp ${ARG_FROM}/*.h)
    list(FILTER sources EXCLUDE REGEX /main.cpp$) # the program's, see below
    group_sources(sources)
    add_library(${name} OBJECT ${sources})
    set_target_properties(${name} PROPERTIES LINKER_LANGUAGE CXX) # a layer may begin with headers alone
    target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
    target_link_libraries(${name} PUBLIC ${ARG_USES})
    use_precompiled(${name} precompiled${PRECOMPILED_${name}})
endfunction()

# Named texts that the code of a layer and of all above it knows by name.
function(add_texts layer)
    cmake_parse_arguments(ARG "" "FROM" "" ${ARGN})
    set(folder ${CMAKE_BINARY_DIR}/generated/${layer})
    add_custom_command(
        OUTPUT ${folder}/TextNames.inc ${folder}/Texts.inc
        COMMAND ${CMAKE_SOURCE_DIR}/tools/name-texts ${CMAKE_SOURCE_DIR}/${ARG_FROM} ${folder}
        DEPENDS ${ARG_FROM} tools/name-texts
        VERBATIM)
    add_custom_target(${layer}-texts DEPENDS ${folder}/TextNames.inc ${folder}/Texts.inc)
    add_dependencies(${layer} ${layer}-texts)
    target_include_directories(${layer} PUBLIC ${CMAKE_BINARY_DIR}/generated)
endfunction()

# The objects of a layer and of every layer below it.
function(link_layers target)
    foreach(library ${ARGN})
        target_link_libraries(${target} PRIVATE ${library})
        get_target_property(type ${library} TYPE)
        if(type STREQUAL "OBJECT_LIBRARY")
            get_target_property(below ${library} LINK_LIBRARIES)
            link_layers(${target} ${below})
        endif()
    endforeach()
endfunction()

function(add_program name)
    cmake_parse_arguments(ARG "" "FROM" "USES" ${ARGN})
    if(IS_DIRECTORY ${CMAKE_SOURCE_DIR}/${ARG_FROM})
        file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARG_FROM}/*.cpp)
        group_sources(sources)
    else()
        set(sources ${ARG_FROM})
    endif()
    add_executable(${name} ${sources})
    link_layers(${name} ${ARG_USES})
    use_precompiled(${name} precompiled)
endfunction()

# One test program a layer, run in eight parts side by side. It may use layers that the layer itself does not.
function(add_layer_tests layer)
    cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS tests/${layer}/*.cpp)
    if(ONLY_TESTS) # see docs/building.md
        list(FILTER sources INCLUDE REGEX "${ONLY_TESTS}|/AssetsTest|/FeatureTest|/support/|tests/(engine|framework|shared|content)/")
    endif()
    group_sources(sources)
    add_executable(${layer}-tests ${sources})
    if(NOT CMAKE_BUILD_TYPE STREQUAL Check) # some of them count allocations with the help of the sanitizers
        set_target_properties(${layer}-tests PROPERTIES EXCLUDE_FROM_ALL ON)
    endif()
    link_layers(${layer}-tests ${layer} ${ARG_USES} GTest::gmock GTest::gtest_main)
    use_precompiled(${layer}-tests precompiled${PRECOMPILED_${layer}}_tests)
    foreach(part RANGE 7)
        add_test(NAME ${layer}-${part} COMMAND ${layer}-tests --gtest_brief=1 --gtest_shuffle
            WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
        set_tests_properties(${layer}-${part} PROPERTIES
            ENVIRONMENT "GTEST_TOTAL_SHARDS=8;GTEST_SHARD_INDEX=${part}" TIMEOUT 1200)
    endforeach()
endfunction()

# The program that plays journeys, and one test for each `.do` file. They share the packed sample content.
function(add_journeys)
    cmake_parse_arguments(ARG "" "FROM" "" ${ARGN})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARG_FROM}/*.cpp)
    group_sources(sources)
    add_executable(zav-journey ${sources})
    link_layers(zav-journey client)
    use_precompiled(zav-journey precompiled_client)
    add_dependencies(zav-journey zav-server)

    add_test(NAME pack-content COMMAND zav-pack content content build/content WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(pack-content PROPERTIES FIXTURES_SETUP content)
    # A failure ends the program even if its picture cannot be written.
    add_test(NAME failing-journey COMMAND zav-journey NoSuchScreen --headless --pictures /proc WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
    set_tests_properties(failing-journey PROPERTIES FIXTURES_REQUIRED content TIMEOUT 300
        PASS_REGULAR_EXPRESSION "cannot write /proc/failed.png")
    file(GLOB_RECURSE journeys CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/${ARG_FROM} ${ARG_FROM}/*.do)
    foreach(file ${journeys})
        string(REGEX REPLACE "\\.do$" "" name journey/${file})
        add_test(NAME ${name} COMMAND zav-journey ${ARG_FROM}/${file} --headless WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
        set_tests_properties(${name} PROPERTIES FIXTURES_REQUIRED content TIMEOUT 1200)
    endforeach()
endfunction()

# A program that feeds damaged data to the folders FROM which it is built (`./fuzz NAME`). It is only built on request, and
# compiles their sources itself, with coverage instrumentation. The libraries that it USES are not instrumented.
# When those folders are only a PART_OF a library, the rest of that library is linked as it is.
function(add_fuzzer name)
    cmake_parse_arguments(ARG "" "PART_OF" "FROM;USES" ${ARGN})
    list(JOIN ARG_FROM "|" folders)
    list(TRANSFORM ARG_FROM APPEND /*.cpp)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARG_FROM})
    list(FILTER sources EXCLUDE REGEX /main.cpp$)
    group_sources(sources)
    add_executable(${name}-fuzz EXCLUDE_FROM_ALL tests/fuzz/${name}.cpp ${sources})
    target_include_directories(${name}-fuzz PRIVATE ${CMAKE_SOURCE_DIR})
    target_compile_options(${name}-fuzz PRIVATE -O1 -fsanitize=fuzzer
        "SHELL:-include ${CMAKE_SOURCE_DIR}/cmake/precompiled.h") # other flags, so it cannot be the compiled one
    target_link_options(${name}-fuzz PRIVATE -fsanitize=fuzzer)
    link_layers(${name}-fuzz packages ${ARG_USES})
    if(ARG_PART_OF)
        add_dependencies(${name}-fuzz ${ARG_PART_OF})
        target_link_libraries(${name}-fuzz PRIVATE "$<FILTER:$<TARGET_OBJECTS:${ARG_PART_OF}>,EXCLUDE,/(${folders})/>")
    endif()
endfunction()
