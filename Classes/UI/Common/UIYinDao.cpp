/*
 * Leads through the sentences of one subject, tap by tap. The tag picks the subject and mSentence
 * counts on within it; when TipSentence has no more, Next records the subject as read and closes
 * the screen.
 */
#include "UIYinDao.h"

#include <vector>

#include "Fill.h"
#include "Format.h"
#include "UserData.h"

std::string_view TipSentence(int subject, int sentence) {
    static const std::vector<std::vector<std::string_view>> tips = {
        {"镇长您好！欢迎您的到来！", "为了方便您对小镇的管理，我介绍一下小镇的情况。", "您可以随意点击最下方的按键。"},
        {"招募更多更强的冒险者，能让小镇越发蓬勃发展。",
         "在冒险者界面的列表里，点击“招募新冒险者”，就可以打开冒险者招募界面了。"},
        {"每隔一段时间可以获得一次免费刷新冒险者的机会，当然，也可以使用水晶立即刷新。"},
        {"选择副本，点击“派遣”，选择了冒险者后会自动探索副本。通关后会开启高级副本。"},
        {"将左侧雇佣的冒险者拖拽到右侧的队伍中，即可开始探索。",
         "如果没有可派遣的冒险者，可以去冒险者界面使用金币雇佣。"},
        {"选择冒险者，然后点击“雇佣”按键，就完成雇佣了, 雇佣后的冒险者可派遣到您指定的区域探索。"},
        {"满足相应的条件，就能建造或升级建筑。", "建造商店，可以制造和上架商店对应类型的装备。"},
        {"选择要制造的装备配方，点击制造，选择要制造的数量即可。。"},
        {"如果装备制造完成，请立马上架吧。", "上架后的装备会出现在对应商店的货架上，有需要的冒险者会前往购买。"},
        {"您可以发布任务，向冒险者收购材料。", "调节要收购的材料数量，点击“发布”按键，就只需等待冒险者来交纳材料啦。"},
        {"调节不同的研发点数数量，点击“研发”按键，就可以研发装备配方了。",
         "投入的研发点数类型和数量不同，研发出的装备配方也不同。"},
        {"选择任意一个职业建筑里的技能，满足研究条件，您就能研究技能了。",
         "冒险者达到指定等级，会自动前往对应职业建筑学习技能。"},
    };
    // The subject must be checked first, since the second test already reads tips[subject]. An
    // empty answer means there is nothing further to say, so no sentence in the table may be
    // empty.
    const auto within = [](int at, const auto& list) { return at >= 0 && at < static_cast<int>(list.size()); };
    return within(subject, tips) && within(sentence, tips[subject]) ? tips[subject][sentence] : std::string_view();
}

void UIYinDao::Bind(Binder<UIYinDao>& layout) {
    layout.Member("mText1", &UIYinDao::mText1);
}

UIYinDao::UIYinDao() {
    // Answering true claims the touch; without that its end would not arrive here.
    Listen(TouchListener{.began = [](const TouchPtr&) { return true; }, .ended = [this](const TouchPtr&) { Next(); }});
}

// At the end the last sentence stays on the label and the answer is false.
bool UIYinDao::ShowSentence() {
    const std::string_view sentence = TipSentence(Tag(), mSentence);
    if (!sentence.empty()) UpdateLable(mText1, sentence);
    return !sentence.empty();
}

void UIYinDao::Next() {
    ++mSentence;
    // Subject 0 has three sentences: the tap that raises mSentence to 3 finds none, stores "Tip0"
    // as 1 and closes.
    if (ShowSentence()) return Play("ShowFace");
    UserData::SetIntValue(Format("Tip%d", Tag()).c_str(), 1);  // "YD0" and the like belong to the tutorial
    UserData::Save();
    Remove();
}
