// Lists which messages are patterns and what each asks for, as Message.h includes it: {2001, "ds"},
#include <cstdio>
#include <fstream>
#include <string>

#include "Format.h"

int main(int, char** files) {
    std::ifstream table(files[1]);
    std::ofstream patterns(files[2]);
    std::string id, text, rest;
    std::getline(table, rest);
    while (std::getline(table, id, '\t') && std::getline(table, text, '\t') && std::getline(table, rest))
        if (const std::string kinds = Placeholders(text); !kinds.empty())
            patterns << '{' << id << ", \"" << kinds << "\"},\n";
    patterns.close();
    if (!patterns) std::perror(files[2]);
    return patterns ? 0 : 1;
}
