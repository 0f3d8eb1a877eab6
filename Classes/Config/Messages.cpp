#include "Messages.h"

#include "warningConfig.h"

std::string Helper::TextFromCode(int code) {
    return std::string(warningConfigMgr::Instance()[code].text);
}
