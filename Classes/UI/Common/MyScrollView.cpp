/*
 * Turns numbers from a layout into the settings of a scroll view, and gives the view the size that
 * the layout gives the node.
 */
#include "MyScrollView.h"

void MyScrollView::Bind(Binder<MyScrollView>& layout) {
    layout.Property("direction", &MyScrollView::ReadDirection);
    layout.Property("bounces", &MyScrollView::ReadBounces);
    layout.Property("clipsToBounds", &MyScrollView::ReadClips);
}

void MyScrollView::SetContentSize(Size size) {
    SetViewSize(size);
    ScrollView::SetContentSize(size);
}

bool MyScrollView::ReadDirection(int direction) {
    SetDirection(direction == 0 ? Direction::Horizontal : direction == 1 ? Direction::Vertical : Direction::Both);
    return true;
}

// Any number but 0 switches this on, and none is refused, as the result is true either way.
bool MyScrollView::ReadBounces(int bounces) {
    SetBounces(bounces != 0);
    return true;
}

bool MyScrollView::ReadClips(int clips) {
    SetClips(clips != 0);
    return true;
}
