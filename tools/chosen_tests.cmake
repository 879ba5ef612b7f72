# Builds only the sources that have tests with this word in their names, and those that have none but help others. The
# word may also be a whole name with its parameters, as a failed test shows it. One that is in no name, but perhaps in
# a parameter, needs all sources.
function(target_tests target word)
    foreach(source IN LISTS ARGN)
        file(STRINGS ${source} tests REGEX "^(TEST|BENCHMARK)")
        if(NOT tests)
            target_sources(${target} PRIVATE ${source})
        endif()
        foreach(test IN LISTS tests)
            string(REGEX REPLACE "^BENCHMARK[A-Z_]*\\(([^,)]+).*" "Benches.\\1" name ${test})
            string(REGEX REPLACE "^[A-Z_]+\\((.+), *(.+)\\)$" "\\1.\\2" name ${name})
            if(name MATCHES ${word} OR word MATCHES ${name})
                list(APPEND chosen ${source})
                break()
            endif()
        endforeach()
    endforeach()
    if(NOT chosen)
        set(chosen ${ARGN})
    endif()
    target_sources(${target} PRIVATE ${chosen})
    set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${ARGN}) # another test may get the word
endfunction()
