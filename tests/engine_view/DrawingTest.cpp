/*
 * Draws small scenes in an offscreen window and checks the pixels that come out, along with the
 * caches and families that pictures are found in. The fixture opens the window, starts a Scene in
 * the shared Director and keeps its root; a test hangs nodes on that root and reads colours back
 * through At, which runs frames before it reads. Some tests leave the window aside and ask the
 * picture classes directly, often with files written to a scratch folder. Director, Frames,
 * Textures and Files outlive a test, so the fixture's destructor resets them for the next one.
 */
#include <SDL.h>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/statvfs.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>
#include <sstream>
#include <thread>

#include "ClipNode.h"
#include "ColorLayer.h"
#include "Director.h"
#include "Files.h"
#include "NineSlice.h"
#include "PictureCache.h"
#include "PictureFamily.h"
#include "PictureFile.h"
#include "Progress.h"
#include "ScratchFolder.h"
#include "SdlCanvas.h"
#include "Sprite.h"
#include "Touches.h"
#include "Window.h"

// Read by statvfs below. It is global, so a test that sets it has to clear it again.
static bool diskIsFull = false;

// Being defined in the program itself, this takes the place of the C library's statvfs, and code
// that asks for free space gets its answer here. The true figures come from fstatvfs, which has
// another name and so does not lead back into this function; it needs a descriptor, hence the
// open. With diskIsFull set, the blocks free to ordinary users read as 0 and the other figures
// stay true. A path that cannot be opened gives -1.
extern "C" int statvfs(const char* path, struct statvfs* about) noexcept {
    const int file = open(path, O_RDONLY | O_CLOEXEC);
    const int result = fstatvfs(file, about);
    close(file);
    if (diskIsFull) about->f_bavail = 0;
    return result;
}

namespace {
constexpr Color kBrown{107, 74, 47}, kCream{243, 227, 192};  // panel.svg: the frame and what it holds

// The design area is 1280 x 720 units with y growing upwards, and the window has half as many
// pixels each way. Two neighbouring units therefore share a pixel, which is why tests probe a few
// units away from an edge.
struct DrawingTest : testing::Test {
    DrawingTest() {
        Files::Instance().SetFolders({"tests/engine_view/pictures"});
        window = Window::Open({.width = 640, .height = 360, .offscreen = true});  // half a pixel for each unit
        Director::Instance().Run(std::make_unique<Scene>());
        // Borrowed: the Director owns the scene, so root must not be used after Quit.
        root = Director::Instance().RunningScene();
    }
    ~DrawingTest() override {
        // The scene goes before the caches, so that its sprites have let go of their frames and
        // textures when those are cleared. The window is a member and is destroyed after this
        // body, so its renderer is still there while the textures go.
        Director::Instance().Quit();
        Frames::Instance().Clear();
        Textures::Instance().Clear();
        Files::Instance().SetFolders({"assets"});
    }
    // What the player sees at this point of the design area.
    Color At(float x, float y, int frames = 5) {
        window->Run(frames);  // by then panels are put together and scaled pictures have their own pixels
        Uint8 rgb[3];
        // SDL counts rows from the top, the design area from the bottom: the point (100, 100) is
        // read at pixel (50, 309), as 359 - 50 = 309.
        const SDL_Rect pixel{static_cast<int>(x / 2), 359 - static_cast<int>(y / 2), 1, 1};
        // The last argument is the length of a row in bytes, here one pixel of three.
        SDL_RenderReadPixels(window->Renderer().get(), &pixel, SDL_PIXELFORMAT_RGB24, rgb, 3);
        return {rgb[0], rgb[1], rgb[2]};
    }
    std::unique_ptr<Window> window;
    Node* root;
};

// A frame of one colour under a made-up name.
FramePtr Plain(Color color) {
    // The size matters to the tests: unscaled, such a frame covers 10 x 10 units, and they reckon
    // with that. The image is moved into the drawing, which the texture then holds.
    Image image = NewImage(10, 10);
    SDL_FillRect(image.get(), nullptr, SDL_MapRGB(image->format, color.r, color.g, color.b));
    return WholeFrame(std::make_shared<Texture>(DrawingOf(std::move(image))));
}
}  // namespace

// A width that is no whole number has to be rounded up, with the last column fully covered. At
// 0.8333 the tile is 266.66 wide, so 266 pixels fail and 267 pass; at 0.972 it is 311.04, and the
// 0.1 of tolerance lets 311 do. A half covered border would fail IsOpaque and show as a seam
// between tiles.
TEST_F(DrawingTest, ADrawingFillsItsPixelsAtAnyScale) {
    const auto tile = SvgDrawing(R"(<svg width="320" height="484"><rect width="320" height="484" fill="#fff"/></svg>)");
    for (const float scale : {0.8f, 0.8333f, 0.972f, 1.31f}) {
        const Image image = tile->draw(scale);
        EXPECT_GE(image->w, 320 * scale - 0.1f);
        EXPECT_TRUE(IsOpaque(*image)) << scale;
    }
}

// The tiles cover -1 to 9 and 9 to 19 units, which is -0.5 to 4.5 and 4.5 to 9.5 pixels. The point
// (9, 5) is read from pixel column 4, which each tile covers by half. Two half transparent edges
// would let some of the black through there, so pure red shows that the edges were put on whole
// pixels.
TEST_F(DrawingTest, TilesMeetOnBothSidesOfTheWindowsEdge) {
    for (const float x : {-1.f, 9.f}) {  // half a pixel beside a whole one
        Node* tile = root->Add(Sprite::Create(Plain(Color::Red)));
        // Puts the tile's lower left corner, not its middle, at the position.
        tile->SetAnchor({});
        tile->SetPosition(x, 0);
    }
    EXPECT_EQ(At(9, 5), Color::Red);
}

TEST_F(DrawingTest, FindsPicturesByNameAndKeepsTheOldOneOtherwise) {
    const auto sprite = Sprite::Create("panel.png");
    EXPECT_EQ(sprite->ContentSize(), (Size{60, 48}));
    // A failed change reports false and leaves the sprite as it was, so a wrong name does not
    // blank a picture.
    EXPECT_FALSE(sprite->SetPicture("unknown.png"));
    EXPECT_EQ(sprite->ContentSize(), (Size{60, 48}));

    // The sprite above was made from the file, and that alone does not enter its name among the
    // frames.
    EXPECT_EQ(Frames::Instance().Find("panel.png"), nullptr);
    Frames::Instance().Add("panel.png", Plain(Color::Red));
    EXPECT_TRUE(sprite->SetPicture("panel.png"));  // a frame comes before the file
    EXPECT_EQ(sprite->ContentSize(), (Size{10, 10}));
}

// Of the files that are 40 days old, the two whose names begin like 12.3x4 and have at most a
// .new1 after it are deleted. The others are just as old, but their names differ from that form,
// if only by a .jpg at the end, and they have to stay.
TEST_F(DrawingTest, TheCacheDeletesNothingButOldPicturesOfItsOwn) {
    const ScratchFolder folder;
    const auto names = [&] {
        std::set<std::string> found;
        for (const auto& file : std::filesystem::directory_iterator(folder.path)) found.insert(file.path().filename());
        return found;
    };
    for (const char* name : {"12.3x4", "12.3x4.new1", "towns.db", "2024.10x15.jpg", "7"}) {
        // The stream is a temporary and closes at the end of this statement. Were it still open
        // below, its late write would make the file new again.
        std::ofstream(folder.path / name) << name;
        std::filesystem::last_write_time(folder.path / name,
                                         std::filesystem::file_time_type::clock::now() - std::chrono::days(40));
    }
    // Has the cache's kind of name but today's date, so age alone decides that it stays.
    std::ofstream(folder.path / "5.6x7");
    PictureCache::Instance().SetFolder(folder.path);
    PictureCache::Instance().SetFolder("");
    EXPECT_EQ(names(), (std::set<std::string>{"5.6x7", "towns.db", "2024.10x15.jpg", "7"}));

    std::ofstream(folder.path / "5.6x7") << "a recent picture";
    // With no space left even a recent picture goes, while files that are not the cache's own
    // still stay. The flag is up for this one SetFolder call.
    diskIsFull = true;
    PictureCache::Instance().SetFolder(folder.path);
    diskIsFull = false;
    PictureCache::Instance().SetFolder("");
    EXPECT_EQ(names(), (std::set<std::string>{"towns.db", "2024.10x15.jpg", "7"})) << "it makes room for the towns";
}

TEST_F(DrawingTest, DropsOnlyWhatNobodyHolds) {
    // Four cases: held has an owner in this test, free is known to the cache alone, panel.png is
    // in use by a sprite, and what Load returns for gem11.png is dropped at once.
    const FramePtr held = Plain(Color::Red);
    Frames::Instance().Add("held", held);
    Frames::Instance().Add("free", Plain(Color::Red));
    const auto sprite = Sprite::Create("panel.png");
    Textures::Instance().Load("gem11.png");
    // Frames come first, because a frame holds a texture, and one kept just by an unused frame
    // would still count as used.
    Frames::Instance().RemoveUnused();
    Textures::Instance().RemoveUnused();
    EXPECT_TRUE(Frames::Instance().Find("held"));
    EXPECT_FALSE(Frames::Instance().Find("free"));
    EXPECT_TRUE(Textures::Instance().Find("panel.png"));
    EXPECT_FALSE(Textures::Instance().Find("gem11.png"));
}

TEST_F(DrawingTest, ShowsAnotherPictureBehindACachedNameEverywhere) {
    root->Add(Sprite::Create("gem10.png"))->SetPosition(100, 100);
    EXPECT_EQ(At(100, 100), (Color{217, 80, 63}));
    // A replacement that cannot be found changes nothing, and the sprite goes on showing the old
    // picture.
    Textures::Instance().Replace("gem10.png", "unknown.png");
    EXPECT_EQ(At(100, 100), (Color{217, 80, 63}));
    Textures::Instance().Replace("gem10.png", "gem20.png");
    EXPECT_EQ(At(100, 100), (Color{74, 143, 217}));
    Textures::Instance().Replace("gem10.png", "panel.png");  // larger: all of it shows in the gem's place
    // 128 lies between the frame's red of 107 and the 217 of the gem or 243 of the panel's inside,
    // so this tells the frame from either.
    EXPECT_LT(At(100, 83).r, 128);                           // its dark lower edge
    // A name can be given its own file again after it has shown others.
    Textures::Instance().Replace("gem10.png", "gem10.png");
    EXPECT_EQ(At(100, 100), (Color{217, 80, 63}));
}

TEST_F(DrawingTest, DrawsAFamilyFromThePartsThatANameAsksFor) {
    root->Add(Sprite::Create("gem2341.png"))
        ->SetPosition(100, 100);  // tier 2, cut 341: the facet of cuts that end in 1
    EXPECT_EQ(At(100, 100), Color::White);
    EXPECT_EQ(At(110, 104), (Color{74, 143, 217}));
    for (int tier = 1; tier <= 7; ++tier) {  // tiers 3, 5 and 6 have a white rim above and below
        // The gems stand 50 units apart, the first at x = 150. Each is probed 17 units left of its
        // middle and 17 above and below it: tier 3 stands at 250 and is read at x = 233.
        root->Add(Sprite::Create("gem" + std::to_string(tier) + "2.png"))->SetPosition(100.f + 50.f * tier, 300);
        const Color rim = tier == 3 || tier == 5 || tier == 6 ? Color::White : Color::Black;
        EXPECT_EQ(At(83 + 50 * tier, 317), rim) << tier;
        EXPECT_EQ(At(83 + 50 * tier, 283), rim) << tier;
    }
    // A family answers just the names its pattern allows: no digits, a single digit, or a letter
    // after the digits gives null instead of some nearby gem.
    EXPECT_EQ(FindPicture("gem.png"), nullptr);
    EXPECT_EQ(FindPicture("gem1.png"), nullptr);
    EXPECT_EQ(FindPicture("gem11b.png"), nullptr);
}

TEST_F(DrawingTest, FindsNamesThatTwoDrawingsClaim) {
    const ScratchFolder scratch;
    const std::filesystem::path& folder = scratch.path;
    // Puts one plain drawing beside a family whose leading comment lists the names it draws, then
    // counts the names claimed twice. Both files are closed before the folder is set. The plain
    // drawing is removed afterwards and the family overwritten by the next call, so no case sees
    // the files of another.
    const auto claimed = [&](const char* file, const char* names) {
        std::ofstream(folder / file) << "<svg width=\"1\" height=\"1\"/>";
        std::ofstream(folder / "coat.family.svg") << "<!--\nnames " << names << "\n--><svg width=\"1\" height=\"1\"/>";
        Files::Instance().SetFolders({folder});
        const size_t twice = PictureFamilies::Instance().ClaimedTwice().size();
        std::filesystem::remove(folder / file);
        return twice;
    };
    EXPECT_EQ(claimed("hat.svg", "coat{tier:1}.png coat{tier:1}_small.png"), 0u);
    EXPECT_EQ(claimed("coat.svg", "coat.png"), 1u);
    // Without a range, {look} takes in the 7 of coat7; with 20..35 it does not, but it does take
    // in the 27 of coat27.
    EXPECT_EQ(claimed("coat7.svg", "coat{look}.png"), 1u);
    EXPECT_EQ(claimed("coat7.svg", "coat{look:20..35}.png"), 0u);
    EXPECT_EQ(claimed("coat27.svg", "coat{look:20..35}.png"), 1u);
    // Two patterns of one family can clash without a plain drawing: coat211.png is 21 before the
    // last 1, or 11 after the first 2.
    EXPECT_EQ(claimed("hat.svg", "coat{look}1.png coat2{look:2}.png"), 1u);
}

TEST_F(DrawingTest, NamesWhatADrawingLacks) {
    const ScratchFolder scratch;
    std::ofstream(scratch.path / "hat.svg") << "<svg width=\"1\" height=\"1\">{feather.svg}<g fill=\"{inkk}\"/></svg>";
    Files::Instance().SetFolders({scratch.path});
    const std::stringstream log;
    // The old buffer has to return before log goes out of scope, or later messages would be
    // written into a destroyed stream. Both gaps are expected from a single Draw, so the first
    // must not keep the second from being reported.
    std::streambuf* old = std::clog.rdbuf(log.rdbuf());
    PictureFamilies::Instance().Draw("hat.png");
    std::clog.rdbuf(old);
    for (const char* lacking : {"hat.svg: there is no drawing feather.svg", "hat.svg: {inkk} is no"})
        EXPECT_NE(log.str().find(lacking), std::string::npos) << log.str();
}

TEST_F(DrawingTest, DrawsTheShapeOfAPictureForTinting) {
    root->Add(Sprite::Create("gem_shape.png"))->SetPosition(100, 100);
    EXPECT_EQ(At(100, 100), Color::White);
    EXPECT_EQ(At(100, 79), Color::Black);   // the gem's lower tip is at 82 ...
    EXPECT_EQ(At(100, 117), Color::White);  // ... and its edges reach 4 further
    // A corner of the square around the gem stays empty: the shape follows the outline.
    EXPECT_EQ(At(82, 82), Color::Black);
}

TEST_F(DrawingTest, StretchesAPanelButNotItsBorders) {
    NineSlice* panel = root->Add(NineSlice::Create("panel.png"));
    panel->SetPreferredSize({400, 200});
    // The panel now covers 100 to 500 across and 100 to 300 upwards. Its frame is brown 2 units in
    // and over 8 units in; had it been stretched along with the middle, 400 / 60 times as wide, it
    // would still be brown there.
    panel->SetPosition(300, 200);
    EXPECT_EQ(panel->PictureSize(), (Size{60, 48}));
    EXPECT_EQ(panel->BorderInsets(), (Insets{14, 16, 14, 12}));
    EXPECT_EQ(At(102, 200), kBrown);
    EXPECT_EQ(At(108, 200), kCream);
    EXPECT_EQ(At(300, 103), kBrown);
    EXPECT_EQ(At(300, 110), kCream);
    EXPECT_EQ(At(101, 299), Color::Black);  // its corner is round
    // A panel without width draws nothing at all, not even its borders pushed together.
    panel->SetPreferredSize({0, 200});
    EXPECT_EQ(At(300, 200), Color::Black);
    // A new picture also resets the preferred size to its own.
    panel->SetPicture("panel.png");
    EXPECT_EQ(panel->PreferredSize(), (Size{60, 48}));
}

TEST_F(DrawingTest, FillsABarFromItsMidpoint) {
    Frames::Instance().Add("red", Plain(Color::Red));
    Progress* bar = root->Add(Progress::Create("red"));
    bar->SetScale(20);
    bar->SetPosition(200, 200);  // from 100 to 300
    // The bar grows from its top edge, and the rate lets just the height change. At 30 percent it
    // covers 60 of 200 units, from 240 to 300, so 290 is red and 200 still black. The values -5
    // and 180 have to act like 0 and 100.
    bar->SetMidpoint({0.5f, 1});
    bar->SetChangeRate({0, 1});
    const struct {
        float percent;
        Color bottom, middle, top;
    } cases[] = {{-5, Color::Black, Color::Black, Color::Black},
                 {30, Color::Black, Color::Black, Color::Red},
                 {180, Color::Red, Color::Red, Color::Red}};
    for (const auto& test : cases) {
        bar->SetPercentage(test.percent);
        EXPECT_EQ(At(200, 110), test.bottom) << test.percent;
        EXPECT_EQ(At(200, 200), test.middle) << test.percent;
        EXPECT_EQ(At(200, 290), test.top) << test.percent;
    }
}

// Straight into memory or through SDL: the same picture, but for the rounding of mixed colours.
TEST_F(DrawingTest, DrawsAlikeWithAndWithoutSdl) {
    // The pictures hang over the window's edges and corners, where clipping by hand could differ
    // from SDL's. Those with x above 400 are also mirrored.
    for (const Vec2 at : {Vec2{0, 0}, {1280, 0}, {15, 719}, {1270, 715}, {400, 300}}) {
        Node* panel = root->Add(Sprite::Create("panel.png"));
        panel->SetPosition(at);
        panel->SetScaleX(at.x > 400 ? -1 : 1);
        root->Add(Sprite::Create("gem10.png"))->SetPosition(at + Vec2{7, 9});
    }
    // The odd size makes the clip end within a pixel: 420 + 51 = 471 units is 235.5 pixels.
    Node* view = root->Add(std::make_unique<ClipNode>(Size{51, 33}));
    view->SetPosition(420, 310);
    view->Add(Sprite::Create("gem2341.png"))->SetPosition(10, 25);
    root->Add(ColorLayer::Create(Color::Blue, 90, {431, 301}))->SetPosition(3, 5);

    const Image image = NewImage(640, 360);
    const std::shared_ptr<SDL_Renderer> renderer(SDL_CreateSoftwareRenderer(image.get()), SDL_DestroyRenderer);
    std::vector<std::vector<Uint8>> drawn;
    // Without memory the canvas draws through the renderer, otherwise into the image's pixels. The
    // renderer draws on the same image, so both results are read from one place.
    for (SDL_Surface* memory : {static_cast<SDL_Surface*>(nullptr), image.get()}) {
        SdlCanvas canvas(renderer, memory);
        // The matrix halves both axes and turns y over: the unit (100, 100) lands on pixel (50,
        // 310).
        canvas.Begin({0.5f, 0, 0, -0.5f, 0, 360}, {{}, {640, 360}}, true);
        canvas.Clear({640, 360});
        Director::Instance().Draw(canvas);
        canvas.End();
        // SDL may hold drawing commands back; they have to be carried out before the bytes are
        // copied.
        SDL_RenderFlush(renderer.get());
        const auto* bytes = static_cast<const Uint8*>(image->pixels);
        drawn.emplace_back(bytes, bytes + image->h * image->pitch);
    }
    int most = 0;
    for (size_t i = 0; i < drawn[0].size(); ++i) most = std::max(most, std::abs(drawn[0][i] - drawn[1][i]));
    EXPECT_LE(most, 5);
    // Two blank pictures would be alike too, so there must be more bytes of 255 than there are
    // pixels.
    EXPECT_GT(std::ranges::count(drawn[1], 255), 640 * 360);
}

TEST_F(DrawingTest, TurnsEvenWhatIsLargerThanTheWindow) {
    Image image = NewImage(1200, 1200);
    const SDL_Rect left{0, 0, 600, 1200}, right{600, 0, 600, 1200};
    SDL_FillRect(image.get(), &left, SDL_MapRGB(image->format, 255, 0, 0));
    SDL_FillRect(image.get(), &right, SDL_MapRGB(image->format, 0, 255, 0));
    Node* const picture = root->Add(Sprite::Create(WholeFrame(std::make_shared<Texture>(DrawingOf(std::move(image))))));
    // White at 128 of 255 lifts a channel of 0 to 128 and leaves one of 255 alone, hence the
    // expected (255, 128, 128) and (128, 255, 128).
    Node* const veil = root->Add(ColorLayer::Create(Color::White, 128, {2000, 2000}));
    for (Node* node : {picture, veil}) {
        node->SetAnchor({0.5f, 0.5f});
        node->SetPosition(640, 360);
        node->SetRotation(20);
        node->SetScale(2);
    }
    window->Run(5);
    for (float x = 21; x < 1280; x += 103)
        for (float y = 11; y < 720; y += 67) {
            // Turns the point back into the picture's own units, where the seam between red and
            // green is at 600. Within 3 units of it the colours may mix, so those points are left
            // out.
            const float fromMiddle = picture->WorldToNode({x, y}).x - 600;
            if (std::abs(fromMiddle) < 3) continue;
            // With 0 frames the points are read from the picture that Run(5) left behind.
            const Color seen = At(x, y, 0), expected = fromMiddle < 0 ? Color{255, 128, 128} : Color{128, 255, 128};
            for (const int off : {seen.r - expected.r, seen.g - expected.g, seen.b - expected.b})
                EXPECT_LE(std::abs(off), 2) << x << ' ' << y;
        }
}

TEST_F(DrawingTest, CoversEachFrameWithTheNext) {
    root->Add(ColorLayer::Create(Color::Green));
    Node* moving = root->Add(ColorLayer::Create(Color::Red, 255, {100, 100}));
    Node* view = root->Add(std::make_unique<ClipNode>(Size{50, 50}));
    view->SetPosition(600, 300);
    view->Add(Sprite::Create("panel.png"))->SetOpacity(100);  // goes through SDL, which remembers the clip
    EXPECT_EQ(At(50, 50), Color::Red);
    // The square has left (50, 50), so the next frame must paint green over it. A clip left over
    // from the small view would keep the background from reaching that point.
    moving->SetPosition(200, 0);
    EXPECT_EQ(At(50, 50), Color::Green);
}

TEST_F(DrawingTest, ClipsPicturesAndTouches) {
    ClipNode* view = root->Add(std::make_unique<ClipNode>(Size{100, 100}));
    view->SetPosition(200, 200);
    // The content reaches from 200 to 700, the view ends at 300. The point (310, 250) is thus on
    // the content but outside the view, and must neither show it nor pass it a touch. The green
    // square comes after the view and shows that the clip ends with it.
    Node* content = view->Add(ColorLayer::Create(Color::Red, 255, {500, 500}));
    int touched = 0;
    content->Listen(TouchListener{.began = [&](const TouchPtr&) { return ++touched, true; }});
    root->Add(ColorLayer::Create(Color::Green, 255, {20, 20}))->SetPosition(400, 250);
    EXPECT_EQ(At(290, 250), Color::Red);
    EXPECT_EQ(At(310, 250), Color::Black);
    EXPECT_EQ(At(410, 260), Color::Green);
    Touches::Instance().Began(0, {310, 250});
    EXPECT_EQ(touched, 0);
    Touches::Instance().Began(1, {290, 250});
    EXPECT_EQ(touched, 1);
}

TEST_F(DrawingTest, WhatGrowsFromNothingIsThereFromTheStart) {
    Drawing light =
        *SvgDrawing(R"(<svg width="900" height="900"><circle cx="450" cy="450" r="90" fill="#fff"/></svg>)");
    // The capture copies the old function before the new one is assigned, so the call inside does
    // not lead back to itself.
    light.draw = [draw = light.draw](float scale) {
        if (scale > 0) std::this_thread::sleep_for(std::chrono::milliseconds(50));
        return draw(scale);
    };
    At(0, 0);
    Node* grows =
        root->Add(std::make_unique<Layer>())->Add(Sprite::Create(WholeFrame(std::make_shared<Texture>(light))));
    grows->SetPosition(640, 360);
    grows->SetScale(0);
    // At scale 0 nothing may show, however long the slow drawing takes. Once ShowsAll holds, a
    // single frame at 0.9 must already be white, so the pixels were made ready while the sprite
    // had no size.
    do EXPECT_EQ(At(640, 360), Color::Black);
    while (!window->ShowsAll());
    grows->SetScale(0.9f);
    EXPECT_EQ(At(640, 360, 1), Color::White);
}

TEST_F(DrawingTest, OpensAPanelWhenAllOfItHasBeenDrawn) {
    struct LargeScene : Node {
        // Makes a frame take at least 12 milliseconds before the panel gets its turn.
        void Draw(Canvas&) override { std::this_thread::sleep_for(std::chrono::milliseconds(12)); }
    };
    root->Add(std::make_unique<LargeScene>());  // which leaves the panel its time all the same
    // Opens a layer of pictures that each cost about 10 milliseconds to draw. They are centred on
    // the origin, so even the 20 unit ones reach over the point (5, 5).
    const auto open = [this](int pictures, float size, Color color) {
        auto panel = std::make_unique<Layer>();
        for (int i = 0; i < pictures; ++i) {
            const auto slowly = [color](float) {
                // std::clock counts the processor time of the process, so this loop keeps it busy,
                // where a sleep would not count.
                for (const auto start = std::clock(); std::clock() - start < CLOCKS_PER_SEC / 100;) {
                }
                Image image = NewImage(10, 10);
                SDL_FillRect(image.get(), nullptr, SDL_MapRGB(image->format, color.r, color.g, color.b));
                return image;
            };
            panel->Add(Sprite::Create(WholeFrame(std::make_shared<Texture>(Drawing{{size, size}, {}, slowly, true}))));
        }
        return root->Add(std::move(panel));
    };
    // Lies under the panels and would show as red if an old panel went before the new one was
    // ready.
    root->Add(ColorLayer::Create(Color::Red, 255, {200, 200}));
    Node* const first = open(1, 20, {0, 255, 0});
    EXPECT_EQ(At(5, 5), (Color{0, 255, 0}));

    first->Remove();
    // Six pictures are about 60 milliseconds of work, so after one frame the removed green panel
    // is still seen, and blue has followed nine frames later.
    Node* const second = open(6, 20, {0, 0, 255});
    EXPECT_EQ(At(5, 5, 1), (Color{0, 255, 0}));  // what it replaces stays as long
    EXPECT_EQ(At(5, 5, 9), (Color{0, 0, 255}));

    second->Remove();
    open(6, 900, {0, 255, 255});  // large pictures are drawn beside the frames
    EXPECT_EQ(At(5, 5, 1), (Color{0, 0, 255}));
    EXPECT_EQ(At(5, 5, 30), (Color{0, 255, 255}));
}
