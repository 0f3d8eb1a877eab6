// Draws what figures will soon show, a few pictures in each frame, so that a group of new monsters doesn't halt the
// game at its first blow.
#pragma once
#include <string>
#include <vector>

#include "Skeleton.h"

class PosesAhead : public Node {
public:
    void Want(Skeleton* figure, std::initializer_list<std::string_view> motions) {
        for (const std::string_view motion : motions) mWanted.push_back({figure, std::string(motion), 0});
    }

private:
    void Draw(Canvas& canvas) override;

    struct Wanted {
        NodeRef<Skeleton> figure;
        std::string motion;
        int pose;
    };
    std::vector<Wanted> mWanted;
};
