/*
 * Runs the list of friends, requests, visiting heroes and the town's own heroes who wait to set
 * out, and the dialog that sends a hero to a friend. Greet asks for the list once the user id is
 * known, OnList turns the answer into rows, and ShowRows adds the town's emigrants and fills the
 * grid. A press in a cell returns by index to Answer. For sending, Answer keeps the friend in
 * mHost and opens UIFriendHero, which comes back to this dialog for HostName and Dispatch.
 */
#include "UIFriend.h"

#include <charconv>
#include <functional>
#include <utility>

#include "Fill.h"
#include "Format.h"
#include "Hero.h"
#include "HttpHelper.h"
#include "KeepUp.h"
#include "Market.h"
#include "Messages.h"
#include "Names.h"
#include "News.h"
#include "OpenScreen.h"
#include "ServerReply.h"
#include "Store.h"
#include "TownState.h"
#include "TypeName.h"
#include "UIConfirmDlg.h"
#include "UITextTip.h"
#include "UITown.h"
#include "Visits.h"

namespace {

constexpr int kDeleted = 2231, kNobody = 2232, kCrowded = 3540, kNobodyElse = 3091;

std::string IdOf(int user) {
    return Format("ID:%d", user);
}

// Some have never had a town.
std::string NameOf(const std::string& town, int user) {
    return town.empty() ? IdOf(user) : Format("%s (%s)", town, IdOf(user));
}

// From what he types, which may be all that the screen shows: "ID:9".
int ReadId(const std::string& text) {
    int user = 0;
    // Without a digit the search gives npos, which min cuts to the length, so that nothing is read
    // and the result stays 0. "ID:9" starts at 3 and gives 9; a number too large for an int also
    // leaves 0.
    const std::size_t digits = std::min(text.find_first_of("0123456789"), text.size());
    std::from_chars(text.data() + digits, text.data() + text.size(), user);
    return user;
}

}  // namespace

std::size_t UIFriend::Row::Id() const {
    // The visit is part of it, so two heroes sent by the same user are two rows. The name is not,
    // so a renamed friend keeps his id.
    return std::hash<std::string>()(Format("%d %d %s", static_cast<int>(kind), user, visit));
}

void UIFriend::Bind(Binder<UIFriend>& layout) {
    layout.Member("mContainer", &UIFriend::mContainer);
    layout.Member("mUserID", &UIFriend::mUserID);
    layout.Member("mFound", &UIFriend::mFound);
    layout.Member("mText", &UIFriend::mText);
    layout.Press("OnInput", &UIFriend::OnInput);
    layout.Press("OnAdd", &UIFriend::OnAdd);
    layout.Press("OnClose", [](UIFriend& dialog, Node*, int) { dialog.Remove(); });
}

void UIFriend::OnEntered() {
    mContainer->SetCells<UIFriendItem>("UIFriendItem.ccbi",
                                       [this](UIFriendItem& cell, int index) { cell.UpdateInfo(mRows[index], index); });
    Hear(Answers::Friends, [this](const Event& answer) { OnList(answer); });
    Hear(Answers::FriendFound, [this](const Event& answer) { OnFound(answer); });
    Hear(Answers::FriendAdded, [this](const Event& answer) {
        constexpr int asked = 3295;
        // The answer's agreed is looked at before hidden, so it decides when both are 1.
        OnDone(answer, [](const Json& data) {
            return data["agreed"].Int(0) == 1 ? Helper::kAdded : data["hidden"].Int(0) == 1 ? kCrowded : asked;
        });
    });
    Hear(Answers::FriendDeleted, [this](const Event& answer) { OnDone(answer, [](const Json&) { return kDeleted; }); });
    Hear(Answers::VisitSent, [this](const Event& answer) {
        ReadReply(answer, [this](int code, const Json&) {
            if (code && code != kServerSuccess) Ask();  // whoever refuses a hero may be no friend any more
        });
        // Drawn again even when the reply can't be read, since ShowRows takes the emigrants afresh
        // from the town.
        ShowRows(mRows);
    });
    ShowRows({});
    // ShowRows has just shown this if there are no rows, but nobody has answered yet. Greet, a few
    // lines on, shows it again with the reason while there is no user id.
    mText->Parent()->SetVisible(false);
    // The layout's own text has to be kept now, because later messages overwrite the label.
    mNobodyYet = HttpHelper::isServerHere ? Helper::TextFromCode(kNobodyElse) : mText->Text();
    UpdateLable(mUserID, "");
    Greet();
    // Runs each second, but asks for the list only when the id differs from the one in mUser.
    Schedule("greet", 1, [this](float) { Greet(); });
}

// As soon as the server has told who we are.
void UIFriend::Greet() {
    const HttpHelper& server = *HttpHelper::Instance();
    if (server.userID == -1) {
        UpdateLable(mText, HttpHelper::isServerHere ? mNobodyYet : Helper::TextFromCode(server.WhyNobody()));
        mText->Parent()->SetVisible(mRows.empty());
    } else if (std::exchange(mUser, server.userID) != server.userID) {
        UpdateLable(mUserID, HttpHelper::isServerHere ? "" : IdOf(mUser));
        Ask();
    }
}

void UIFriend::Ask() {
    // Tells OnList that this dialog waits for the answer, so that a failure is shown.
    mAwaited = true;
    HttpHelper::Instance()->GetFriendList(OpenTown().townName);
}

// Leaves mAwaited alone: if this fails, the rows stay and nothing is said, unless an answer to Ask
// is still due.
void UIFriend::AskAside() {
    HttpHelper::Instance()->GetFriendList(OpenTown().townName, false);
}

// What lies below asks each minute, too.
void UIFriend::OnList(const Event& answer) {
    const bool awaited = std::exchange(mAwaited, false);
    std::vector<Row> rows;
    const auto row = [](Row::Kind kind, const Json& person) {
        return Row{.kind = kind, .user = person["userID"].Int(), .name = Helper::ReadName(person["name"].Text())};
    };
    const bool read = ReadSuccess(answer, [&](const Json& data) {
        for (const Json& guest : data["visits"]) {
            rows.push_back(row(Row::Visit, guest));
            rows.back().visit = guest["visitID"].Text();
            rows.back().hero = guest["hero"].Text();
        }
        for (const Json& person : data["requests"]) rows.push_back(row(Row::Request, person));
        for (const Json& person : data["friends"]) {
            rows.push_back(row(Row::Friend, person));
            rows.back().agreed = person["agreed"].Int() == 1;
        }
    });
    // A failed answer to a question this dialog is not waiting for changes nothing; a good one is
    // taken whoever asked.
    if (!read && !awaited) return;
    if (!read) rows.clear();  // nobody decides on what may have changed
    UpdateLable(mText, read ? mNobodyYet : Helper::TextFromCode(HttpHelper::Instance()->WhyNobody()));
    ShowRows(std::move(rows));
    // Emigrants may still fill the list, which hides mText, so the reason is told as a tip, unless
    // one is up already.
    if (!read && !mRows.empty() && !UITextTip::Self()) UITextTip::Say(HttpHelper::Instance()->WhyNobody());
}

// Who still waits to set out is listed whether a server answers or not: the town knows him. It also knows whom it has
// let in or sent back.
void UIFriend::ShowRows(std::vector<Row> rows) {
    // Callers pass mRows back in, which holds the emigrants already; without this they would be
    // listed twice.
    std::erase_if(rows, [](const Row& row) { return row.kind == Row::Emigrant || Visits::IsDecided(row.visit); });
    for (const auto& hero : OpenTown().emigrants)
        rows.push_back(
            {.kind = Row::Emigrant, .user = hero.friendId, .name = hero.host, .visit = hero.visit, .hero = hero.hero});
    mRows = InPlace(std::move(mRows), rows);
    // Each row is replaced by its equal from the new list, to show the newest data. This needs
    // InPlace to return just rows that have an equal in there.
    for (Row& row : mRows) row = *std::ranges::find(rows, row);
    mText->Parent()->SetVisible(mRows.empty());
    mContainer->Show(mRows, &Row::Id);
}

void UIFriend::OnInput(Node* sender, int) {
    constexpr int longest = 12;  // "ID:" and nine digits
    TypeLine(*this, *sender, mFound, longest, [this](const std::string& text) {
        if (text.empty()) return;
        // Whoever was found before is forgotten at once, or OnAdd would add him while the new
        // search is under way.
        mStranger = -1;
        UpdateLable(mFound, text);
        HttpHelper::Instance()->SearchFriend(ReadId(text));
    });
}

void UIFriend::OnFound(const Event& answer) {
    mStranger = -1;
    ReadSuccess(answer, [this](const Json& data) {
        const std::string name = Helper::ReadName(data["name"].Text());
        mStranger = data["userID"].Int();
        UpdateLable(mFound, NameOf(name, mStranger));
    });
    // Set again only by a successful answer, so -1 here means that nobody was found.
    if (mStranger != -1) return;
    UITextTip::Say(HttpHelper::isServerHere ? kNobodyElse
                   : answer.Text().empty()  ? HttpHelper::Instance()->WhyNobody()
                                            : kNobody);
}

void UIFriend::OnAdd(Node*, int) {
    HttpHelper& server = *HttpHelper::Instance();
    if (mStranger != -1) return server.AddFriend(mStranger);
    const int typed = ReadId(mFound->Text());
    // Text without digits reads as 0 and ends here.
    if (typed < 1) return UITextTip::Say(Helper::kWrongInput);
    server.SearchFriend(typed);  // nobody has answered yet, or nobody is there: it says which
}

void UIFriend::OnDone(const Event& answer, int (*outcome)(const Json& data)) {
    // Stands if the reply can't be read, as the code below doesn't run then.
    int message = HttpHelper::Instance()->WhyNobody();
    ReadReply(answer, [&](int code, const Json& data) {
        message = code == kServerSuccess ? outcome(data) : code == Refusal::LimitReached ? kCrowded : kNobody;
    });
    UITextTip::Say(message);
    // Asks whatever the outcome, since a refusal may also mean that the list is out of date.
    Ask();
}

void UIFriend::Answer(int index, bool yes) {
    HttpHelper& server = *HttpHelper::Instance();
    const Row row = mRows[index];
    // The row stays until the server answers; OnDone then asks for the new list.
    if (row.kind == Row::Request) return yes ? server.AddFriend(row.user) : server.DeleteFriend(row.user);
    if (!yes) {
        // Has to be set first: both methods work on mHost, also when the confirmation calls them
        // again later.
        mHost = row;
        return row.kind == Row::Friend ? Forget(this, Released) : SendBack(this, Released);
    }
    if (!UITown::Self()) return UITextTip::Say(Helper::kEnterFirst);
    if (row.kind == Row::Friend) {
        mHost = row;
        OpenScreen("UIFriendHero.ccbi");
        return;
    }
    // Welcome gives 0 when it worked, else the code of the message to show.
    if (const int problem = Visits::Welcome(row.visit, row.hero)) return UITextTip::Say(problem);
    Store::OnceSafe([] { UITextTip::Say(Helper::kAdded); });
    // Takes the guest off the list without waiting for the server, since his visit now counts as
    // decided. The rows are passed as a copy, so replacing mRows meanwhile does no harm.
    ShowRows(mRows);
    AskAside();
}

void UIFriend::SendBack(Node* sender, int) {
    constexpr int question = 3448, sentBack = 3034;
    const std::unique_ptr<Hero> guest = Visits::Read(mHost.hero, 0);
    // While Asks returns true the question is still open and nothing happens yet; the confirmation
    // runs this method a second time. A guest who can't be read makes the question empty.
    if (UIConfirmDlg::Asks(sender, guest ? Helper::TextFromCode(question, guest->GetTitle()) : "", this,
                           &UIFriend::SendBack))
        return;
    Visits::SendBack(mHost.visit);
    UITextTip::Say(sentBack);
    ShowRows(mRows);
    AskAside();
}

void UIFriend::Forget(Node* sender, int) {
    constexpr int question = 3186;
    // With a sender it only asks; the call without one deletes.
    if (sender) return UIConfirmDlg::Ask(Helper::TextFromCode(question, HostName()), this, &UIFriend::Forget);
    HttpHelper::Instance()->DeleteFriend(mHost.user);
}

std::string UIFriend::HostName() const {
    return NameOf(mHost.name, mHost.user);
}

void UIFriend::Dispatch(Hero& hero) {
    constexpr int refused = 2235;
    // Checked again although the strip offers only those who may go: he may have become busy while
    // the question was open.
    if (!Visits::MaySetOut(hero)) return UITextTip::Say(Helper::TextFromCode(Helper::kBusy, hero.GetName(false)));
    if (!Visits::SetOut(hero, mHost.user, HostName())) UITextTip::Say(refused);
}

bool UIFriend::SomebodyWaits(const Event& answer) {
    bool waits = false;
    ReadSuccess(answer, [&waits](const Json& data) {
        waits = data["requests"].Size() > 0;
        // One undecided visit is enough: with no requests and two visits, one of them decided, the
        // result is true. An answer that can't be read counts as nobody.
        for (const Json& guest : data["visits"]) waits |= !Visits::IsDecided(guest["visitID"].Text());
    });
    return waits;
}

void UIFriendItem::Bind(Binder<UIFriendItem>& layout) {
    layout.Member("mIcon", &UIFriendItem::mIcon);
    layout.Member("mQulity", &UIFriendItem::mQulity);
    layout.Member("mLv", &UIFriendItem::mLv);
    layout.Member("mName", &UIFriendItem::mName);
    layout.Member("mFrom", &UIFriendItem::mFrom);
    layout.Member("mWaits", &UIFriendItem::mWaits);
    layout.Member("mYes", &UIFriendItem::mYes);
    layout.Member("mNo", &UIFriendItem::mNo);
    // The cell knows just its index, which UpdateInfo sets anew whenever the grid fills it.
    layout.Press("OnYes", [](UIFriendItem& cell, Node*, int) { UIFriend::Self()->Answer(cell.mIndex, true); });
    layout.Press("OnNo", [](UIFriendItem& cell, Node*, int) { UIFriend::Self()->Answer(cell.mIndex, false); });
}

void UIFriendItem::UpdateInfo(const UIFriend::Row& row, int index) {
    constexpr int accept = 28, reject = 27, dispatch = 168, remove = 88, waits = 3821;
    const bool isFriend = row.kind == UIFriend::Row::Friend, isHere = row.kind == UIFriend::Row::Emigrant;
    mIndex = index;
    UpdateLable(mYes, Helper::BmfFromCode(isFriend ? dispatch : accept));
    UpdateLable(mNo, Helper::BmfFromCode(isFriend ? remove : reject));
    // A friend who has not agreed yet can't be sent a hero, but can be removed. Requests and
    // visits can always be accepted.
    mYes->SetEnabled(!isFriend || row.agreed);
    for (Button* button : {mYes, mNo}) button->SetVisible(!isHere);
    UpdateLable(mWaits, isHere ? Helper::TextFromCode(waits, row.name) : "");

    const std::unique_ptr<Hero> guest = Visits::Read(row.hero, 0);
    // First the row is filled as for a person; a hero who can be read then overwrites picture,
    // quality, level and name, so ShowHero has to come last. The sender's name moves to mFrom.
    UpdateFrame(mIcon, "people.png");
    UpdateFrame(mQulity, "char_quality_01.png");
    // Without a name the id takes its place, and the line below stays empty so as not to repeat
    // it.
    UpdateLable(mName, row.name.empty() ? IdOf(row.user) : row.name);
    UpdateLable(mLv, row.name.empty() ? "" : IdOf(row.user));
    UpdateLable(mFrom, guest && !isHere ? NameOf(row.name, row.user) : "");
    if (guest) ShowHero(*guest, {.quality = mQulity, .icon = mIcon, .level = mLv, .name = mName});
}

void UIFriendHero::Bind(Binder<UIFriendHero>& layout) {
    layout.Member("mStrip", &UIFriendHero::mStrip);
    layout.Member("mName", &UIFriendHero::mName);
    layout.Member("mEmpty", &UIFriendHero::mEmpty);
    layout.Member("mBtnYes", &UIFriendHero::mBtnYes);
    layout.Press("OnYes", &UIFriendHero::OnYes);
    layout.Press("OnNo", [](UIFriendHero& dialog, Node*, int) { dialog.Remove(); });
}

void UIFriendHero::OnYes(Node* sender, int) {
    constexpr int forGood = 3111, withKeys = 3446;
    // Looked up on each call, so if he has left before the confirmation, nobody is sent and the
    // dialog just closes.
    Hero* hero = mStrip->Chosen();
    if (hero && UIFriend::Self()) {
        const std::string name = hero->GetTitle(), host = UIFriend::Self()->HostName();
        // The price is mentioned only if he has keys and the town can pay for them; otherwise the
        // plain question is asked.
        const int keys = hero->Tickets(), price = Helper::TicketPayment(keys);
        const std::string question = keys > 0 && OpenTown().IsEnoughCoin(price)
                                         ? Helper::TextFromCode(withKeys, name, host, keys, price)
                                         : Helper::TextFromCode(forGood, name, host);
        if (sender) return UIConfirmDlg::Ask(question, this, &UIFriendHero::OnYes);
        UIFriend::Self()->Dispatch(*hero);
    }
    Remove();
}

void UIFriendHero::OnEntered() {
    // Filter, order of preference and callback must be in place before Load, which uses all three
    // at once.
    mStrip->shows = Visits::MaySetOut;
    mStrip->givesAway = true;
    mStrip->onChoice = [this] {
        const Hero* hero = mStrip->Chosen();
        UpdateLable(mName, hero ? hero->GetTitle() : "");
        mBtnYes->SetVisible(hero);
    };
    mStrip->Load();
    // Known only after Load has filled the strip.
    mEmpty->Parent()->SetVisible(mStrip->IsEmpty());
}
