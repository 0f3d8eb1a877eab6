// The log of the building whose room it opens in.
#pragma once
#include "BuildingLog.h"

class UILog : public Screen<UILog, BuildingLog> {
public:
    static void Bind(Binder<UILog>& layout) { BindLog(layout); }

private:
    void OnEntered() override { ShowLog(Data()); }
};
