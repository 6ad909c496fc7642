# Neighbouring files are compiled together. They share the work on their headers, which halves the time of a whole build. A file that
# has changed since the groups were formed is compiled alone, so that an edit stays cheap. Without optimisation most time goes to the
# headers, so larger groups pay.

set(changes ${CMAKE_BINARY_DIR}/changes.txt) # from tools/prepare
set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${changes} tools/group-files)
if(EXISTS ${changes})
    get_property(optimized GLOBAL PROPERTY optimized)
    set(bytes_FAST 27000)
    set(bytes_CHECK 60000)
    execute_process(COMMAND tools/group-files ${CMAKE_BINARY_DIR} ${bytes_${build_type}} ${optimized}
        WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_VARIABLE lines COMMAND_ERROR_IS_FATAL ANY)
    string(REGEX MATCHALL "[^\n]+" lines "${lines}")
endif()
foreach(line IN LISTS lines)
    string(REGEX MATCH "(.+) (.+)" _ ${line})
    set(group_of_${CMAKE_SOURCE_DIR}/${CMAKE_MATCH_1} ${CMAKE_MATCH_2})
endforeach()

# Replaces the files in a list by their groups.
function(group_sources list)
    set(result)
    foreach(file IN LISTS ${list})
        set(group ${group_of_${file}})
        if(group)
            get_source_file_property(options ${file} COMPILE_OPTIONS)
            if(options)
                set_source_files_properties(${group} PROPERTIES COMPILE_OPTIONS "${options}")
            endif()
            list(APPEND result ${group})
        else()
            list(APPEND result ${file})
        endif()
    endforeach()
    list(REMOVE_DUPLICATES result)
    set(${list} ${result} PARENT_SCOPE)
endfunction()
