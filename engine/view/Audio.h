// Music and sounds by file name: "click.mp3" finds click.ogg, click.mp3 or click.wav; a missing one is silence.
//
// Volumes go from 0 to 1 and take effect at once, also for what is playing. Without a sound card all of it is silent.
#pragma once
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

struct Mix_Chunk;

class Audio {
public:
    static Audio& Instance();

    // One music at a time, looped, from the beginning; it replaces the one before.
    void PlayMusic(std::string_view file);
    void StopMusic();
    void Preload(std::string_view file);
    // Pitch 1 is the sound as it is; pan goes from -1, left, to 1. Answers a number to stop it by, 0 for silence.
    int Play(std::string_view file, bool loop = false, float pitch = 1, float pan = 0, float gain = 1);
    void Stop(int sound);  // one that has ended or never was: nothing

    void SetMusicVolume(float volume);
    void SetSoundVolume(float volume);

    std::function<void(std::string_view file)> onPlay;  // hears of every sound and music, also without a sound card

    void Close();  // before the process ends

private:
    template <class T>
    using Owned = std::unique_ptr<T, void (*)(T*)>;
    static constexpr int Channels = 24;  // sounds at a time; one more than that is not heard

    bool Open();
    Mix_Chunk* Load(std::string_view file, float pitch);

    enum class State { Closed, Open, Silent } mState = State::Closed;
    float mMusicVolume = 1, mSoundVolume = 1;
    std::array<float, Channels> mGains{};
    std::array<int, Channels> mPlaying{};  // the number of the last sound there
    int mLast = 0;
    std::shared_ptr<void> mMusic;  // a Mix_Music, which may be any type
    std::map<std::string, Owned<Mix_Chunk>, std::less<>> mSounds;
};
