// A disk may refuse a read now and then, and give the same page at the next try. SQLite takes the first refusal for
// damage; through this it asks again. What it writes is closed to other users of the machine.
#pragma once

constexpr int kReadTries = 4;  // a sector that is gone for good may take seconds each time

const char* PatientDisk();  // its name for sqlite3_open_v2
