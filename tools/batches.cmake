# Most of what a source costs to compile is the reading of its headers and the templates that others compile, too. So a
# fresh build compiles the sources of each feature in batches, where they share both, and what has changed since then by
# itself: whoever edits a file waits for that file, and once for the rest of its batch.
#
# A list tells what the batches were made of, and its age what has changed since then. With many changes, all goes into
# batches again. All builds share them, so that the compiler's cache knows them.
function(target_batches target) # and the sources, from the project's root
    set(root ${CMAKE_SOURCE_DIR}/build/batches)
    set(list ${root}/${target}.txt)
    foreach(source IN LISTS ARGN)
        if(NOT ${list} IS_NEWER_THAN ${CMAKE_SOURCE_DIR}/${source})
            list(APPEND changed ${source})
        endif()
    endforeach()
    list(LENGTH changed changes)
    if(NOT EXISTS ${list} OR changes GREATER 40)
        file(WRITE ${list} "${ARGN}")
        set(changed)
    endif()

    file(READ ${list} listed)
    foreach(source IN LISTS listed)
        get_filename_component(folder ${source} DIRECTORY)
        string(REGEX MATCH "^[^/]+(/[^/]+)?" folder ${folder}) # a feature with all its rooms
        list(APPEND folders ${folder})
        list(APPEND sources_in_${folder} ${source})
    endforeach()
    list(REMOVE_DUPLICATES folders)

    foreach(folder IN LISTS folders)
        list(LENGTH sources_in_${folder} size)
        math(EXPR parts "(${size} + 47) / 48")
        foreach(source IN LISTS sources_in_${folder})
            # Its name chooses the part, so that a new source leaves the others where they are.
            string(MD5 part ${source})
            string(SUBSTRING ${part} 0 4 part)
            math(EXPR part "0x${part} % ${parts}")
            set(batch ${root}/${folder}/${part}.cpp)
            list(APPEND batches ${batch})
            if(source IN_LIST ARGN AND NOT source IN_LIST changed)
                list(APPEND batched ${source})
                string(APPEND lines_${batch} "#include \"${source}\"\n")
            endif()
        endforeach()
    endforeach()
    list(REMOVE_DUPLICATES batches)
    foreach(batch IN LISTS batches)
        file(CONFIGURE OUTPUT ${batch} CONTENT "${lines_${batch}}" @ONLY) # which leaves it alone if it stays the same
    endforeach()

    set(single ${ARGN})
    list(REMOVE_ITEM single ${batched})
    target_sources(${target} PRIVATE ${batches} ${single})
    target_include_directories(${target} PRIVATE ${CMAKE_SOURCE_DIR})
    # A batch includes sources as if they were headers.
    set_source_files_properties(${batches} PROPERTIES COMPILE_OPTIONS $<$<CXX_COMPILER_ID:GNU>:-Wno-subobject-linkage>)
    # The first change of a source changes the batches.
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${batched} ${list})
endfunction()
