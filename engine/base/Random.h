// The random source of the rules: a 32-bit Mersenne twister. Every call takes exactly one draw, a range of one value
// too, because the order of draws is part of the rules. What screens draw (a picture, a delay, a tune) comes from Whim,
// so that a watched town lives as an unwatched one.
#pragma once
#include <cstdint>
#include <vector>

namespace Random {

int Int(int from, int to);  // both ends included
float Real();               // from 0 to 1; can round to exactly 1
float Real(float from, float to);
int Whole(double amount);  // what is left of a whole one is the chance of one more

// For tests: the same seed gives the same draws, and scripted draws come before the twister's. A script holds the
// numbers that Int shall answer and, for Real, the draw from 0 to 1.
void Seed(std::uint32_t seed);
void Script(const std::vector<double>& draws);
int Scripted();  // how many are left

}  // namespace Random

namespace Whim {

int Int(int from, int to);
float Real(float from = 0, float to = 1);

}  // namespace Whim
