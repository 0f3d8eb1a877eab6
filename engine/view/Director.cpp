#include "Director.h"

#include <utility>

#include "Canvas.h"
#include "Timers.h"
#include "Touches.h"

Director& Director::Instance() {
    // Never destroyed: nodes that end with the process still find it.
    static Director* director = new Director;
    return *director;
}

void Director::Run(std::unique_ptr<Scene> scene) {
    mNext = std::move(scene);
    if (!mScene) ChangeScene();
}

void Director::ChangeScene() {
    if (mScene) {
        Touches::Instance().CancelAll();
        mScene->StartLeaving();
        mScene->FinishLeaving();
        mScene.reset();
    }
    mScene = std::move(mNext);
    if (!mScene) return;
    mScene->Enter();
    mScene->FinishEntering();
}

void Director::Post(std::function<void()> call) {
    const std::lock_guard lock(mPostedLock);
    mPosted.push_back(std::move(call));
}

void Director::Step(float dt) {
    ++mFrame;
    std::vector<std::function<void()>> posted;
    {
        const std::lock_guard lock(mPostedLock);
        posted.swap(mPosted);
    }
    for (const auto& call : posted) call();
    Timers::Instance().Tick(dt);
    // By index: a step may start actions on other nodes, which puts them at the end of the list.
    for (size_t i = 0; i < mActing.size(); ++i)
        if (mActing[i]) mActing[i]->StepActions(dt);
    std::erase(mActing, nullptr);
}

void Director::Draw(Canvas& canvas) {
    if (mScene) mScene->Visit(canvas);
}

void Director::Draw(Canvas& canvas, Node& node) {
    canvas.mSpace = canvas.mSpace * node.ToParent().Inverse();
    node.Visit(canvas);
}

void Director::EndFrame() {
    while (!mRemoved.empty()) std::exchange(mRemoved, {});  // what a node held may remove others as it goes
    if (mNext) ChangeScene();
}

void Director::Quit() {
    mNext.reset();
    if (mScene) ChangeScene();
    mRemoved.clear();
    Timers::Instance().Clear();
}
