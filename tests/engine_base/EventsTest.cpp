/*
 * Checks who hears an event when a listener sends, removes and adds during delivery.
 */
#include "Events.h"

#include <gtest/gtest.h>

TEST(EventsTest, RemovedListenersAreNotCalledAnyMore) {
    Events events;
    std::string heard;
    events.Listen({"day"}, [&](const Event& event) {
        heard += "a" + std::to_string(event.Number());
        // The nested send adds a "c" listener too, but the outer RemoveAll takes it away again, so
        // the last send reaches one.
        if (event.Number() == 1) events.Send({"day"}, 2);
        events.RemoveAll({"day"});
        events.Listen({"day"}, [&](const Event& later) { heard += "c" + std::string(later.Text()); });
    });
    events.Listen({"day"}, [&](const Event&) { heard += "b"; });
    events.Send({"day"}, 1);
    EXPECT_EQ(heard, "a1a2");
    heard.clear();
    events.Send({"day"}, std::string_view("x"));
    EXPECT_EQ(heard, "cx");
}
