// The one list of classes that layouts may name; it stands in Screens.cpp.
#pragma once

// Before the first layout is read.
void RegisterScreens();
