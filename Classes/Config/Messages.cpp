#include "Messages.h"

#include "bmftextConfig.h"
#include "guideConfig.h"
#include "warningConfig.h"

std::string Helper::TextFromCode(int code) {
    return std::string(warningConfigMgr::Instance()[code].text);
}

std::string Helper::BmfFromCode(int code) {
    return std::string(bmftextConfigMgr::Instance()[code].text);
}

std::string Helper::TextFromCode2(int code) {
    return std::string(guideConfigMgr::Instance()[code].text);
}

std::string Helper::SavingFailed() {
    static constexpr TextGroup text{
        {"保存失败！请检查存储空间。", "儲存失敗！請檢查儲存空間。", "Saving failed! Is the disk full?",
         "保存できませんでした。空き容量を確認してください。", "저장하지 못했어요. 저장 공간을 확인해 주세요."}};
    return std::string(text.Text());
}
