// Writes the heads of the town's people as pictures, for whoever needs them outside the game: tools/heads.
#include <filesystem>
#include <iostream>

#include "Format.h"
#include "Image.h"
#include "PictureFamily.h"

int main(int count, char** arguments) {
    constexpr int heads = 95, men = 55, size = 384;
    constexpr const char* frame = R"(<svg viewBox="-24 -12 144 144" width="144" height="144")";  // long hair included
    if (count != 3) {
        std::cerr << "tools/heads FOLDER FOLDER_OF_THE_SMILING\n";
        return 1;
    }
    for (const int smiling : {0, 1}) {
        const std::filesystem::path folder = arguments[1 + smiling];
        std::filesystem::create_directories(folder);
        const char* suffix = smiling ? "_3" : "";
        for (int head = 0; head < heads; ++head) {
            // Heads 0 to 54 are asked for as m001 to m055 and heads 55 to 94 as f001 to f040, so
            // the first f picture comes from head - 55 + 1 = 1. The second round adds "_3" before
            // the ending.
            const std::string look =
                head < men ? Format("m%.3d%s.png", head + 1, suffix) : Format("f%.3d%s.png", head - men + 1, suffix);
            std::string svg = PictureFamilies::Instance().Draw(look);
            // Only the text before the first '>' is exchanged. That '>' stays and closes the new
            // opening tag, which is why frame ends without one.
            svg.replace(0, svg.find('>'), frame);
            const Image drawn = DrawSvg(svg, size, size);
            const std::string file = folder / Format("%.3d%s.png", head, suffix);
            // The file carries the running number from 000 to 094, not the m or f name. The first
            // failure ends the run with 1, and pictures written before it stay in the folders.
            if (drawn && SavePng(*drawn, file)) continue;
            std::cerr << "error: cannot write " << file << '\n';
            return 1;
        }
    }
    return 0;
}
