#pragma once

class Hero;

// A rested hero grows a crop that the town has asked for, and is paid for it.
void WorkInFields(Hero& hero);
