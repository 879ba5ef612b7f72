// Runs tests side by side, each in a process and on a core of its own: it shares nothing with others but what stood
// before all of them, and nobody waits for a program to start 3,000 times.
#pragma once

#include <string>

// Those with this word in their names or parameters, or all of them. Each is run by `run`, which sees no other test,
// and has failed unless that answers 0. So has this if any has.
int runSideBySide(const std::string& word, int (*run)());
