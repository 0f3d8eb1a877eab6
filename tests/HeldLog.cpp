// What the game logs while a test runs is shown only when the test fails: many tests want something to go wrong.
// And Ctrl+C ends a test that hangs, as SDL leaves it alone.
#include <gtest/gtest.h>

#include <cstdlib>
#include <iostream>
#include <sstream>

namespace {

class HeldLog : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { mShown = std::clog.rdbuf(mHeld.rdbuf()); }
    void OnTestEnd(const testing::TestInfo& test) override {
        std::clog.rdbuf(mShown);
        if (test.result()->Failed()) std::clog << mHeld.str();
        mHeld.str({});
    }
    std::ostringstream mHeld;
    std::streambuf* mShown = nullptr;
};

[[maybe_unused]] const bool isHeld = [] {
    setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);
    testing::UnitTest::GetInstance()->listeners().Append(new HeldLog);
    return true;
}();

}  // namespace
