#include "Random.h"

#include <cmath>
#include <deque>
#include <random>
#include <stdexcept>

#include "Maths.h"

namespace Random {
namespace {

std::mt19937 twister{std::random_device{}()};
std::deque<double> script;

int Within(int from, int to, std::uint64_t draw) {
    const std::int64_t values = std::int64_t{to} - from + 1;
    return values < 1 ? from : static_cast<int>(from + static_cast<std::int64_t>(draw * values >> 32));
}

float Fraction(std::uint32_t draw) {
    return static_cast<float>(draw) * 0x1p-32f;
}

bool TakeScripted(double from, double to, double& draw) {
    if (script.empty()) return false;
    draw = script.front();
    if (draw < from || draw > to) throw std::out_of_range("a scripted draw is outside the range that was asked for");
    script.pop_front();
    return true;
}

}  // namespace

int Int(int from, int to) {
    if (double draw; TakeScripted(from, to, draw)) return static_cast<int>(draw);
    return Within(from, to, twister());
}

float Real() {
    if (double draw; TakeScripted(0, 1, draw)) return static_cast<float>(draw);
    return Fraction(twister());
}

float Real(float from, float to) {
    return from + (to - from) * Real();
}

int Whole(double amount) {
    const double whole = std::floor(amount);
    return Cut(whole + (Real() < amount - whole));
}

void Seed(std::uint32_t seed) {
    twister.seed(seed);
    script.clear();
}

void Script(const std::vector<double>& draws) {
    script.assign(draws.begin(), draws.end());
}

int Scripted() {
    return static_cast<int>(script.size());
}

}  // namespace Random

namespace Whim {

static std::mt19937 twister{std::random_device{}()};

int Int(int from, int to) {
    return Random::Within(from, to, twister());
}

float Real(float from, float to) {
    return from + (to - from) * Random::Fraction(twister());
}

}  // namespace Whim
