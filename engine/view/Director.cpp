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
    if (mNext) mRemoved.push_back({std::move(mNext)});  // asked for twice in a frame: the last one counts
    mNext = std::move(scene);
    if (!mScene) ChangeScene();
}

void Director::LeaveScene() {
    if (!mScene) return;
    Touches::Instance().CancelAll();
    mScene->StartLeaving();
    mScene->FinishLeaving();
    mRemoved.push_back({std::move(mScene)});
}

void Director::ChangeScene() {
    LeaveScene();
    if (mNext && mSeen) mNext->ComeDrawn();
    mSeen = false;
    DestroyRemoved();
    if (!mNext) return;
    mScene = std::move(mNext);
    mScene->Enter();
    mScene->FinishEntering();
}

void Director::SetDesignSize(Size size) {
    const Size before = std::exchange(mDesignSize, size);
    if (mScene && size != before) mScene->Reshape(before);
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
    Touches::Instance().LetGoOfCovered();
}

void Director::Draw(Canvas& canvas) {
    if (mScene) mScene->Visit(canvas);
    mSeen = mScene != nullptr;
}

void Director::DestroyRemoved() {
    while (!mRemoved.empty()) std::exchange(mRemoved, {});  // what a node held may remove others as it goes
}

void Director::EndFrame() {
    DestroyRemoved();
    if (mNext) ChangeScene();
}

void Director::Quit() {
    LeaveScene();
    mNext.reset();  // a scene that leaves may have asked for another one
    DestroyRemoved();
    Timers::Instance().Clear();
}
