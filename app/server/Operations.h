// What the game server knows, and how it answers each operation: {"reCode": 200, "data": {...}}, or another code when
// it refuses. Many may ask at the same time.
#pragma once
#include <map>
#include <mutex>
#include <string>
#include <vector>

#include "Form.h"
#include "Json.h"
#include "Sealed.h"
#include "ServerRecords.h"

class Operations {
public:
    explicit Operations(const std::string& path);  // empty: in memory
    const DatabaseFile::Accident& Damage() const { return mFile.Damage(); }

    KeyPair OwnKeys();  // the same wherever the file goes
    static std::string Refuse(Refusal code);

    // An operation that doesn't exist, or whose outcome could not be kept, gets an empty text.
    std::string Answer(const std::string& operation, const std::string& form, const Caller& caller);

    // Says that an order was paid for. No one else does: there is no store behind this server.
    void Pay(const std::string& orderId);

    struct Limits {
        int playersADay = 100;  // new ones from one address
        std::int64_t sizeADay = 100 << 20;
        std::int64_t size = std::int64_t{4} << 30;  // of all that is kept
    } limits;

private:
    struct Operation {
        JsonObject (Operations::*answer)(const Form&);
        // Of a form with a password: a digest that it shall be like. The operation then gets the password's digest.
        std::string (Operations::*digest)(const Form&) = nullptr;
        bool always = false;  // however full it is: it keeps little, and sees to that itself
    };
    static const std::map<std::string, Operation> kOperations;
    // A refusal that is kept as well; any other leaves nothing behind.
    struct KeptRefusal {
        Refusal code;
    };
    // Its outcome is kept as a whole, or not at all.
    template <class Result>
    Result Do(Result (Operations::*work)(const Form&), const Form& form, bool always);

    JsonObject Register(const Form& form);
    JsonObject Version(const Form& form);
    JsonObject State(const Form& form);
    JsonObject UpdateState(const Form& form);

    JsonObject PlaceOrder(const Form& form);
    JsonObject Orders(const Form& form);
    JsonObject CheckPurchase(const Form& form);
    JsonObject Reward(const Form& form);
    JsonObject Record(const Form& form);
    std::string AddOrder(const Form& form);
    int Product(const Form& form);

    JsonObject Redeem(const Form& form);

    JsonObject ArchiveCode(const Form& form);
    void EndFormerCodes(int user, const std::string& key);
    std::string NewPassword(const Form& form);
    JsonObject TransferArchive(const Form& form);
    bool TakeNumbers(const Form& form, const std::string& code);
    std::string GuessedPassword(const Form& form);
    JsonObject UploadArchive(const Form& form);
    JsonObject DownloadArchive(const Form& form);

    JsonObject Friends(const Form& form);
    JsonObject SearchFriend(const Form& form);
    JsonObject AddFriend(const Form& form);
    JsonObject DeleteFriend(const Form& form);
    JsonObject SendVisit(const Form& form);
    JsonObject EndVisit(const Form& form);
    JsonObject Person(std::int64_t number);
    std::string KeyOf(int number);
    std::string Friend(const Form& form);
    std::vector<std::int64_t> Requests(const std::string& key);
    bool AreFriends(const std::string& key, const std::string& other);

    // Of passwords for a code, and of codes from an address.
    struct Guesses {
        std::int64_t count = 0, last = 0;  // the latter in seconds since 1970
        bool Rest() const;
    };

    // Who asks: what he has stands under this number in most tables. He gets one when he comes for the first time.
    int User(const Form& form);
    int FindUser(const std::string& key);  // 0: nobody yet
    int Enter(const std::string& key);
    // By which his friends know him.
    int Number(const std::string& key);
    int NewNumber(const std::string& key);

    // The limits: what is kept in all, and what one address has added today.
    std::int64_t Size();
    struct Added {
        int players = 0, fetched = 0;  // new ones; the latter came for their towns
        std::int64_t size = 0;
        Guesses wrongCodes;
    };
    Added& AddedBy(const std::string& caller);
    bool HasRoomForPlayer(const std::string& caller);
    void TakeRoom(const std::string& caller, std::int64_t size);  // raises a DatabaseError where there is none

    std::mutex mMutex;  // for what follows
    DatabaseFile mFile;
    Database& mDatabase = *mFile;
    std::map<std::string, Added> mAdded;
    std::int64_t mDay = 0;
    bool mToldFull = false;
};
