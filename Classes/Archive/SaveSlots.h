// What the player does with the save slots. A new town, a repair and a deletion are stored whole or not at all.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "Damage.h"

inline constexpr int SlotsOnOffer = 2;

bool EnterSlot(int slot);                           // false when it can't be read: then no town is open
bool FoundTown(int slot, const std::string& name);  // false when the slot is taken
// Opens what can be read of a damaged town. The store is set aside first. A sound town stays as it is. Answers the
// damage that there was; nothing when the disk is full.
std::optional<Damage> RepairSlot(int slot);

void DelArchive(int slot);
void DelAllArchive();

// All towns of this machine, its purple diamonds and what was decided about guests as a text for another one; empty
// when there is no town, or when one can't be read. The other machine takes them over in place of all that it has:
// true, or nothing has changed there.
std::string PackTowns();
bool UnpackTowns(const std::string& towns);
bool AreFromNewerGame(std::string_view towns);  // then they are not taken over: this one would lose part of them

// Each slot may be sent to the server once a day, and be fetched from there every third day, a damaged one at once.
// Until the server has told the time, nobody knows.
bool MayUpload(int slot);
bool MayDownload(int slot);
