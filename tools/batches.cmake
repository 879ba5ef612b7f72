# Four fifths of what a source costs to compile is the reading of its headers. So a fresh build compiles the sources of
# each folder in batches, where they share it, and what has changed since then by itself: whoever edits a file waits for
# that file, and once for the rest of its batch.
#
# A list in the build folder tells what the batches were made of, and its age what has changed since then.
function(target_batches target)
    set(batch_size 12)
    set(most_changes 40) # with more of them, all goes into batches again

    set(list ${CMAKE_BINARY_DIR}/batches/${target}.txt)
    set(changed)
    foreach(source IN LISTS ARGN)
        if(NOT ${list} IS_NEWER_THAN ${source})
            list(APPEND changed ${source})
        endif()
    endforeach()
    list(LENGTH changed changes)
    if(NOT EXISTS ${list} OR changes GREATER most_changes)
        file(WRITE ${list} "${ARGN}")
        set(changed)
    endif()

    file(READ ${list} listed)
    set(batched)
    set(batches)
    set(folder)
    foreach(source IN LISTS listed)
        file(RELATIVE_PATH name ${CMAKE_SOURCE_DIR} ${source})
        get_filename_component(its_folder ${name} DIRECTORY)
        if(NOT its_folder STREQUAL folder OR size EQUAL batch_size)
            set(batch ${CMAKE_BINARY_DIR}/batches/${name}) # named after its first source
            list(APPEND batches ${batch})
            set(folder ${its_folder})
            set(size 0)
        endif()
        math(EXPR size "${size} + 1")
        if(source IN_LIST ARGN AND NOT source IN_LIST changed)
            list(APPEND batched ${source})
            string(APPEND "lines_${batch}" "#include \"${name}\"\n")
        endif()
    endforeach()
    foreach(batch IN LISTS batches)
        file(CONFIGURE OUTPUT ${batch} CONTENT "${lines_${batch}}" @ONLY) # which leaves it alone if it stays the same
    endforeach()

    set(single ${ARGN})
    list(REMOVE_ITEM single ${batched})
    target_sources(${target} PRIVATE ${batches} ${single})
    target_include_directories(${target} PRIVATE ${CMAKE_SOURCE_DIR})
    # A batch includes sources as if they were headers.
    set_source_files_properties(${batches} PROPERTIES COMPILE_OPTIONS -Wno-subobject-linkage)
    # GCC 12 crashes on the long sequences of the lessons when it clears its memory up amid them. So it does so later.
    set(lessons ${batches} ${single})
    list(FILTER lessons INCLUDE REGEX "/src/tutorial/")
    set_property(SOURCE ${lessons} APPEND PROPERTY COMPILE_OPTIONS --param=ggc-min-heapsize=1048576)
    # The first change of a source changes the batches.
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${batched})
endfunction()
