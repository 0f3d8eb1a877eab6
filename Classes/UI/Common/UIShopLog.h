// The town's log.
#pragma once
#include "BuildingLog.h"
#include "buildingConfig.h"

// Shows the town hall's log as soon as it is entered; binding and drawing it are left to
// BuildingLog.
class UIShopLog : public Screen<UIShopLog, BuildingLog> {
public:
    static void Bind(Binder<UIShopLog>& layout) {
        BindLog(layout);
        layout.Press("OnBack", &UIShopLog::OnBack);
    }
    void OnBack(Node*, int) { Remove(); }

private:
    void OnEntered() override { ShowLog(Building::TownHall); }
};
