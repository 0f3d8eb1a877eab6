// Keeps something to one process: whoever else asks for the same name gets a DatabaseInUse. However a process ends, its
// locks end with it.
#pragma once
#include <string>

class FileLock {
public:
    explicit FileLock(const std::string& path);  // makes an empty file, which stays
    ~FileLock();
    FileLock(const FileLock&) = delete;
    FileLock& operator=(const FileLock&) = delete;

private:
    int mFile;
};
