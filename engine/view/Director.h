// Runs the one scene that is shown, frame by frame, always in this order: what comes from outside (finished
// requests, touches, posted calls), timers and per-frame updates, actions and timelines, drawing, destruction of
// what was removed, change of scene.
#pragma once
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

#include "Node.h"

class Director {
public:
    static Director& Instance();

    // Shows the scene as soon as the running handler has returned: the old one has left completely before it enters.
    void Run(std::unique_ptr<Scene> scene);
    Scene* RunningScene() const { return mScene.get(); }
    int FrameNumber() const { return mFrame; }

    // The area that screens are laid out in: always shown whole, with bars where the window has another shape.
    Size DesignSize() const { return mDesignSize; }
    void SetDesignSize(Size size);

    // Runs on the main thread at the start of the next frame. May be called from any thread.
    void Post(std::function<void()> call);

    // One frame: Step, then Draw where there is something to draw on, then EndFrame. A test needs only Frame.
    void Step(float dt);
    void Draw(Canvas& canvas);
    void EndFrame();
    void Frame(float dt) {
        Step(dt);
        EndFrame();
    }

    // Ends the scene and all timers, so that nothing runs while the process comes to its end.
    void Quit();

private:
    friend class Node;
    void ChangeScene();
    void LeaveScene();
    void DestroyRemoved();

    std::unique_ptr<Scene> mScene, mNext;
    bool mSeen = false;  // the scene has been drawn
    struct Removed {
        std::unique_ptr<Node> node;
        const Node* from = nullptr;
    };
    std::vector<Removed> mRemoved;  // in this frame
    std::vector<Node*> mActing;     // the nodes on screen that run actions; null where one has stopped
    int mFrame = 0;
    std::mutex mPostedLock;
    std::vector<std::function<void()>> mPosted;
    Size mDesignSize{1280, 720};
};
