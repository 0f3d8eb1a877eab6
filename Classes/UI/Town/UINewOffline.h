// The balloon beside the town. It also answers for the teams that explore on foot: it waits for the first who are due.
#pragma once
#include "Voyager.h"

class UINewOffline : public Screen<UINewOffline, Voyager> {
public:
    static void Bind(Binder<UINewOffline>& layout);
    void OnClick(Node*, int);

private:
    void OnEntered() override;
    std::int64_t HomeAt() const override;
};
