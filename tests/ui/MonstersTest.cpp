// Every monster of the table can be drawn as a fight and the monster book ask for it.
#include <gtest/gtest.h>

#include "Format.h"
#include "Frame.h"
#include "PosePictures.h"
#include "SkeletonFile.h"
#include "monsterConfig.h"
#include "monstermenuConfig.h"

TEST(Monsters, EachHasItsMotionsItsSkinAndAFaceForEveryMood) {
    for (const monsterConfig& monster : monsterConfigMgr::Instance()) {
        const std::string name = Format("monster_%.2d", monster.skeleton);
        SCOPED_TRACE(name);
        const auto file = SkeletonFile::Find(name);
        ASSERT_TRUE(file);
        for (const char* motion : {"attack", "death", "hurt", "levelup", "stand", "walk"})
            EXPECT_TRUE(file->animations.contains(motion)) << motion;
        const std::string skin = monster.skin ? Format("V%.d", monster.skin) : "default";
        ASSERT_TRUE(file->skins.contains(skin)) << skin;
        // A body may do without some slots, but none may show one face and lack the next.
        const std::string dressed = name + file->skins.at(skin).word + '_';
        EXPECT_TRUE(PosePictures::Exists(dressed + "body.png"));
        for (const SkeletonFile::Slot& slot : file->slots)
            for (const std::string& shown : slot.shows)
                EXPECT_TRUE(slot.shows.size() == 1 || shown.empty() || PosePictures::Exists(dressed + shown + ".png"))
                    << shown;
    }
}

TEST(Monsters, EachEntryOfTheBookHasAPortrait) {
    for (const monstermenuConfig& entry : monstermenuConfigMgr::Instance())
        EXPECT_TRUE(FindPicture(Format("tx_%d.png", entry.id))) << entry.id;
}
