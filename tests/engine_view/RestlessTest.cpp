// Screens take each other away, put each other back and open others from wherever their code happens to run. This
// does so at random, from every hook, timer and action, and watches the order of the hooks.
#include <random>

#include "Action.h"
#include "Stage.h"

namespace {

struct Restless;

struct World {
    // Gives 0 to count - 1. A count of 0 would divide by zero, so callers check for an empty list
    // first.
    int Pick(size_t count) { return static_cast<int>(random() % count); }
    void ChangeSomething();
    // Has to stay the first member, because the test sets it by position.
    std::mt19937 random;
    std::vector<Restless*> all;
    // Declared after all and so destroyed before it: the nodes in here still take themselves out
    // of that list.
    std::vector<std::unique_ptr<Node>> taken;
    int changes = 0, faults = 0;
};

struct Restless : Node {
    enum State { Away, Entering, Here, Leaving };
    explicit Restless(World& world) : world(world) { world.all.push_back(this); }
    ~Restless() override { std::erase(world.all, this); }
    void OnEntering() override { Turn(state == Away, Entering); }
    void OnEntered() override { Turn(state == Entering, Here); }
    void OnLeaving() override { Turn(state != Leaving, Leaving); }  // also when it was removed before its turn to enter
    void OnGone() override { Turn(state == Leaving, Away); }
    void Turn(bool expected, State next) {
        world.faults += !expected;
        // Set before the change below, which can bring the next hook of this same node while this
        // one is still running.
        state = next;
        if (world.Pick(2)) world.ChangeSomething();
    }
    World& world;
    State state = Away;
};

void World::ChangeSomething() {
    // A change calls hooks, and these ask for further changes; the budget ends that recursion.
    if (changes-- <= 0) return;
    Node* node = Director::Instance().RunningScene();
    // The list also holds nodes that are detached, or removed but not yet destroyed, so those are
    // changed too.
    if (!all.empty() && Pick(4)) node = all[Pick(all.size())];
    // Runs from a timer or an action of the node, and both may fire just while it is on screen.
    const auto act = [this, node] {
        faults += !node->OnScreen();
        ChangeSomething();
    };
    switch (Pick(8)) {
        case 0:
            return node->Remove();
        case 1:
            return node->RemoveAllChildren();
        case 2:
            if (auto self = node->Detach()) taken.push_back(std::move(self));
            return;
        case 3: {
            if (taken.empty()) return;
            // Taken out of the list before Add, whose hooks may change the list themselves.
            auto back = std::move(taken.back());
            taken.pop_back();
            // A node put below itself or one of its descendants would close a circle, so it goes
            // to the scene instead.
            for (Node* above = node; above; above = above->Parent())
                if (above == back.get()) node = Director::Instance().RunningScene();
            node->Add(std::move(back));
            return;
        }
        case 4:
            return node->Schedule(
                "act", 0, [act](float) { act(); }, Pick(3));
        case 5:
            return node->Run(Sequence(Wait(0), Call(act), RemoveSelf()));
        default:
            auto added = std::make_unique<Restless>(*this);
            for (int i = Pick(3); i > 0; --i) added->Add(std::make_unique<Restless>(*this));
            node->Add(std::move(added), Pick(3) - 1);
    }
}

}  // namespace

TEST_F(Stage, EveryHookComesInTurnWhateverTheOthersDo) {
    // Three changes a frame start from here, the others from hooks, timers and actions. A seed
    // repeats the same choices, so its number is enough to replay a failure.
    for (int seed = 0; seed < 500; ++seed) {
        World world{std::mt19937(seed)};
        for (int frame = 0; frame < 10; ++frame) {
            world.changes = 30;
            for (int i = 0; i < 3; ++i) world.ChangeSomething();
            Frame();
            // What was removed is destroyed by now, so a node hangs either below the root or in a
            // detached tree.
            for (const Restless* node : world.all) {
                const Node* top = node;
                while (top->Parent()) top = top->Parent();
                EXPECT_EQ(node->state, top == Root() ? Restless::Here : Restless::Away);
                EXPECT_EQ(node->OnScreen(), top == Root());
            }
        }
        // With no changes left, clearing up cannot bring in new nodes.
        world.changes = 0;
        world.taken.clear();
        Root()->RemoveAllChildren();
        Frame();
        ASSERT_EQ(world.faults, 0) << "seed " << seed;
        ASSERT_TRUE(world.all.empty()) << "seed " << seed;
    }
}
