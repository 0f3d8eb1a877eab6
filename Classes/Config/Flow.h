// Whether an amount comes in or goes out. What is spent may be given with either sign.
#pragma once

enum class Flow { Gain, Spend };
