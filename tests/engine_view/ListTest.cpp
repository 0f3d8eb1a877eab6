/*
 * Exercises table and scroll views with a fixture that is itself the source of the rows. A table
 * asks it for the count, the sizes and the cells; rows and buttons report back through a shared
 * log and the index last pressed. Heights grow upwards, so in a vertical table row 0 lies highest
 * in the content and shows at the smallest offset. Tests scroll by offset, finger or wheel and
 * compare rows, offsets and presses. After changing the count they call Reload, which asks the
 * source again.
 */
#include "Button.h"
#include "Stage.h"
#include "TableView.h"

namespace {

// Rows of 40 with a button each; writes down which rows are filled, enter and leave.
struct ListTest : Stage, TableSource {
    struct Row : Node {
        explicit Row(std::string& log) : log(log) {}
        void OnEntered() override { log += "+" + std::to_string(Tag()) + " "; }
        void OnLeaving() override { log += "-" + std::to_string(Tag()) + " "; }
        std::string& log;
    };
    int numberOfCellsInTableView(TableView*) override { return count; }
    Size tableCellSizeForIndex(TableView*, int) override { return {100, 40}; }
    // A row from FreeRow keeps its button and callback, so these are set up just once, when there
    // is nothing to reuse.
    std::unique_ptr<Node> tableCellAtIndex(TableView* table, int index) override {
        auto row = table->FreeRow();
        if (!row) {
            ++made;
            row = std::make_unique<Row>(log);
            auto* button = row->Add(std::make_unique<Button>());
            button->SetContentSize({100, 40});
            button->SetPosition(50, 20);
            // The index is read from the tag when the button is pressed; a captured index would be
            // wrong once the row was reused for another one.
            button->On(Released, [this](Node* sender, int) { pressed = sender->Parent()->Tag(); });
        }
        // A leaving row logs its tag, so giving a new tag to one still on screen would write down
        // the wrong number.
        EXPECT_FALSE(row->OnScreen());
        row->SetTag(index);
        return row;
    }
    std::string Log() { return std::exchange(log, {}); }

    int count = 20, made = 0, pressed = -1;
    std::string log;
};

}  // namespace

TEST_F(ListTest, RowsAreThereAtOnceAndOnlyThoseInView) {
    auto made = std::make_unique<TableView>(this, Size{100, 100});
    EXPECT_EQ(this->made, 0);  // who makes a table has to know it before it asks for rows
    ASSERT_TRUE(made->RowAt(0));
    static_cast<Button*>(made->RowAt(0)->Children()[0])->Press();
    EXPECT_EQ(pressed, 0);
    EXPECT_EQ(made->Rows().size(), 3u);
    // 20 rows of 40 make 800, so a view of 100 starts at -700 and shows 700 to 800: rows 0 and 1
    // whole and half of row 2.
    EXPECT_EQ(made->Offset(), (Vec2{0, 100 - 800}));
    EXPECT_EQ(Log(), "");
    TableView* table = Root()->Add(std::move(made));
    EXPECT_EQ(Log(), "+0 +1 +2 ");

    table->RowAt(0)->Schedule("tick", 0, [this](float) { log += "tick "; });
    // 80 further on, the view shows 620 to 720, which is rows 2, 3 and 4. Row 2 stays and logs
    // nothing.
    table->SetOffset({0, table->MinOffset().y + 80});
    EXPECT_EQ(Log(), "-0 -1 +3 +4 ");
    EXPECT_EQ(table->RowAt(1), nullptr);
    Frame();
    EXPECT_EQ(Log(), "");  // a row that has left has lost its timers
    table->SetOffset({0, 1000});
    EXPECT_EQ(table->Offset().y, 0);
    EXPECT_TRUE(table->RowAt(19));
    // Without reuse the three places would have taken eight rows: three, two and three.
    EXPECT_LE(this->made, 5);

    count = 2;
    table->Reload();
    EXPECT_EQ(table->Rows().size(), 2u);
    // Two rows make 80 in a view of 100. Row 0 reaches from 60 to 100, and the gap of 20 is left
    // below row 1.
    EXPECT_EQ(table->RowAt(0)->Position().y + table->Offset().y, 60);  // short lists stand at the top
}

TEST_F(ListTest, AHorizontalTableStartsAtTheLeft) {
    TableView* table = Root()->Add(std::make_unique<TableView>(this, Size{250, 40}));
    table->SetDirection(Direction::Horizontal);
    EXPECT_EQ(table->Rows().size(), 3u);
    EXPECT_EQ(table->RowAt(2)->Position(), (Vec2{200, 0}));
    // Sideways the smallest offset is the far end of the list, not its start as in a vertical
    // table.
    EXPECT_EQ(table->MinOffset(), (Vec2{250 - 2000, 0}));
}

TEST_F(ListTest, ATapPressesARowAndADragScrolls) {
    TableView* table = Root()->Add(std::make_unique<TableView>(this, Size{100, 100}));
    Tap({50, 50});
    EXPECT_EQ(pressed, 1);
    pressed = -1;
    Drag({50, 20}, {50, 90});
    EXPECT_EQ(pressed, -1);
    EXPECT_GT(table->Offset().y, table->MinOffset().y + 40);
    for (int i = 0; i < 200; ++i) Frame();
    EXPECT_LE(table->Offset().y, 0);
    const Vec2 rest = table->Offset();
    Frame();
    EXPECT_EQ(table->Offset(), rest);

    // A button of the list cannot be reached where the list is clipped, and a hidden list takes nothing.
    Tap({50, 110});
    table->SetVisible(false);
    Tap({50, 50});
    EXPECT_EQ(pressed, -1);
}

TEST_F(ListTest, ARowThatIsReplacedUnderTheFingerIsNotPressed) {
    TableView* table = Root()->Add(std::make_unique<TableView>(this, Size{100, 100}));
    Touches::Instance().Began(0, {50, 50});
    // The rows are filled anew between press and release, and the release must not count for
    // whichever row then stands there.
    table->Reload();
    Touches::Instance().Ended(0, {50, 50});
    EXPECT_EQ(pressed, -1);
}

TEST_F(ListTest, AScrollViewKeepsItsChildrenInItsContent) {
    ScrollView* view = Root()->Add(std::make_unique<ScrollView>(Size{100, 100}));
    Node* plain = view;  // whoever knows it only as a node does the same
    Node* child = plain->Add(std::make_unique<Node>(), 0, 7);
    view->SetContentSize({100, 400});
    view->SetOffset({0, -1000});
    // 400 of content in a view of 100 can move by 300, so -1000 stops at -300. The child stands at
    // 0 in the content and moves along with it.
    EXPECT_EQ(view->Offset().y, -300);
    EXPECT_EQ(view->Child(7), child);
    EXPECT_EQ(child->NodeToWorld({}), (Vec2{0, -300}));
    plain->RemoveAllChildren();
    EXPECT_EQ(view->ChildCount(), 0);
    EXPECT_EQ(view->ViewSize(), (Size{100, 100}));
    EXPECT_EQ(view->ContentSize(), (Size{100, 400}));
}

TEST_F(ListTest, TheWheelScrollsWhatLiesUnderIt) {
    auto* table = Root()->Add(std::make_unique<TableView>(this, Size{100, 100}));
    const float top = table->Offset().y;
    Touches::Instance().Wheel({50, 50}, -1);
    EXPECT_EQ(table->Offset().y, top + 60);
    Touches::Instance().Wheel({50, 50}, 5);
    EXPECT_EQ(table->Offset().y, top);
    Touches::Instance().Wheel({150, 50}, -1);
    EXPECT_EQ(table->Offset().y, top);
    // A layer on top that claims touches keeps the wheel from the table as well.
    Root()->Add(std::make_unique<Layer>())->Listen(TouchListener{.began = [](const TouchPtr&) { return true; }});
    Touches::Instance().Wheel({50, 50}, -1);
    EXPECT_EQ(table->Offset().y, top);
}

TEST_F(ListTest, AFingerThatStopsARollingListPressesNothing) {
    count = 200;
    TableView* table = Root()->Add(std::make_unique<TableView>(this, Size{100, 100}));
    for (const int later : {1, 10}) {
        Drag({50, 10}, {50, 90});
        for (int i = 0; i < later; ++i) Frame();
        const Vec2 there = table->Offset();
        // Each tap takes two frames, so the fingers come down after 0, 2, 4 and 6 frames. The
        // first one stops the list, and not before the fourth is a row pressed.
        for (int frames = 0; frames < 8; frames += 2) {
            Touches::Instance().Began(0, {50, 50});
            Frame();
            Touches::Instance().Ended(0, {50, 50});
            Frame();
            EXPECT_EQ(table->Offset(), there) << frames;
            EXPECT_EQ(pressed != -1, frames == 6) << frames << ": whoever taps on is heard";
        }
        pressed = -1;
        Drag({50, 50}, {50, 90});
        EXPECT_GT(table->Offset().y, there.y) << "the next flick is heard";
        // Setting the offset leaves no roll behind that a finger would have to stop, so the next
        // tap presses at once.
        table->SetOffset(there);
        Tap({50, 50});
        EXPECT_NE(std::exchange(pressed, -1), -1);
    }
    table->SetOffset(table->MinOffset());
    // Pulls the list past its start, so that it is springing back when the next finger comes down.
    Drag({50, 90}, {50, 10});
    Frame();
    Drag({50, 50}, {50, 50});
    EXPECT_EQ(pressed, -1) << "it was springing back from its end";
    Drag({50, 10}, {50, 90});
    Root()->Add(table->Detach());
    Tap({50, 50});
    EXPECT_NE(pressed, -1) << "it rolls no more when it comes back";
}

TEST_F(ListTest, ADoubleTapBesideAnOpenMenuPressesNothingHoweverTheFingerWanders) {
    Root()->Add(std::make_unique<TableView>(this, Size{100, 100}));
    Node* menu = Root()->Add(std::make_unique<Node>());
    menu->FoldOutside();
    for (const float way : {0, 12}) {
        Pause();
        menu->SetVisible(true);
        Pause();
        Drag({50, 50}, {50, 50 - way});
        EXPECT_FALSE(menu->Visible());
        for (int i = 0; i < 2; ++i) Frame();
        Drag({50, 50 - way}, {50, 50 - way});
        EXPECT_EQ(pressed, -1) << way;
    }
}

TEST_F(ListTest, ADoubleTapOnARowThatHasJustChangedPressesNothing) {
    TableView* table = Root()->Add(std::make_unique<TableView>(this, Size{100, 100}));
    Touches::Instance().LetGoOf(*table->RowAt(0));
    for (const char* half : {"first", "second"}) {
        Drag({50, 90}, {50, 90});
        for (int i = 0; i < 3; ++i) Frame();
        EXPECT_EQ(pressed, -1) << half;
    }
    Tap({50, 90});
    EXPECT_EQ(pressed, 0);
}

TEST_F(ListTest, ASecondFingerThatDragsAlongPressesNothing) {
    Root()->Add(std::make_unique<TableView>(this, Size{100, 100}));
    for (const int finger : {0, 1}) Touches::Instance().Began(finger, {50, 20.0f + 10 * finger});
    for (const int finger : {0, 1}) Touches::Instance().Moved(finger, {50, 40.0f + 10 * finger});
    for (const int finger : {1, 0}) Touches::Instance().Ended(finger, {50, 40.0f + 10 * finger});
    EXPECT_EQ(pressed, -1);
}

TEST_F(ListTest, AListThatGrowsUnderTheFingerStaysThere) {
    TableView* table = Root()->Add(std::make_unique<TableView>(this, Size{100, 100}));
    Touches::Instance().Began(0, {50, 10});
    Touches::Instance().Moved(0, {50, 40});
    Touches::Instance().Moved(0, {50, 60});
    const auto fromStart = [&] { return table->Offset().y - table->MinOffset().y; };
    // The first move, of 30, is used up in recognising the drag; the second, from 40 to 60,
    // scrolls by 20.
    EXPECT_EQ(fromStart(), 20);
    count = 30;
    table->Reload();
    // Ten more rows lower the smallest offset from -700 to -1100, so the offset has to drop by 400
    // too if the same rows are to stay under the finger.
    EXPECT_EQ(fromStart(), 20);
    Touches::Instance().Moved(0, {50, 70});
    EXPECT_EQ(fromStart(), 30);
}

TEST_F(ListTest, ARowMayRemoveItself) {
    TableView* table = Root()->Add(std::make_unique<TableView>(this, Size{100, 100}));
    table->RowAt(1)->Remove();
    EXPECT_EQ(table->RowAt(1), nullptr);
    // The removed row is destroyed when the frame ends; scrolling and reloading after that must
    // not touch it any more.
    Frame();
    table->SetOffset({0, 0});
    table->Reload();
    EXPECT_EQ(table->Rows().size(), 3u);
}
