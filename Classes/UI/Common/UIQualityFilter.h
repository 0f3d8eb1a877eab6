// Narrows a list to one quality. Lists hear News::QualityChosen with a quality, or -1 for all when the same is chosen
// again.
#pragma once
#include "Screen.h"

class UIQualityFilter : public Screen<UIQualityFilter> {
public:
    static void Bind(Binder<UIQualityFilter>& layout);
    void OnSort(Node* sender, int event);   // opens and closes the choices
    void OnSort_(Node* sender, int event);  // by tag, 1 to 5

protected:
    void OnEntered() override;

private:
    Node* mFilterBk = nullptr;
    int mSent = -1;
};
