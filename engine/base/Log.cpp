#include "Log.h"

#include <iostream>

void LogNote(std::string_view text) {
    std::clog << text << std::endl;
}

void LogError(std::string_view text) {
    std::clog << "error: " << text << std::endl;
}
