/*
 * Plays looped music and short sounds through SDL_mixer. The device is opened when the first file
 * is found, and mState remembers a failed attempt. Play gets its sound from Load, which keeps
 * decoded sounds in mSounds by name and pitch, then takes a free channel; mGains and mPlaying hold
 * the gain and the number of the last sound on each channel. Close frees the music and the sounds,
 * and a later play may open the device again.
 */
#include "Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>
#include <cstring>

#include "Files.h"
#include "Log.h"

namespace {
int Level(float volume) {
    return static_cast<int>(std::lround(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME));
}

std::string Find(std::string_view file) {
    return Files::Instance().Find(file, {".ogg", ".mp3", ".wav"});
}

// Played faster a sound is higher: it is taken for one of another rate.
void Bend(Mix_Chunk& sound, float pitch) {
    int rate, channels;
    Uint16 format;
    Mix_QuerySpec(&rate, &format, &channels);
    SDL_AudioCVT change;
    // At pitch 2 a sound of rate 44100 is declared to be of 88200; converted back to 44100 it has
    // half the samples and lasts half as long.
    const int from = static_cast<int>(static_cast<float>(rate) * pitch);
    if (from <= 0 || SDL_BuildAudioCVT(&change, format, channels, from, format, channels, rate) <= 0) return;
    change.len = static_cast<int>(sound.alen);
    // The conversion works in place and may lengthen the data, so the buffer has room for len_mult
    // times the input. It comes from SDL_malloc because Mix_FreeChunk will release it.
    change.buf = static_cast<Uint8*>(SDL_malloc(sound.alen * change.len_mult));
    std::memcpy(change.buf, sound.abuf, sound.alen);
    SDL_ConvertAudio(&change);
    SDL_free(sound.abuf);
    sound.abuf = change.buf;
    sound.alen = change.len_cvt;
}
}  // namespace

Audio& Audio::Instance() {
    static Audio* audio = new Audio;
    return *audio;
}

bool Audio::Open() {
    if (mState != State::Closed) return mState == State::Open;
    // Set before the attempt, so that after a failure no later call tries again until Close.
    mState = State::Silent;
    if (Mix_OpenAudioDevice(44100, MIX_DEFAULT_FORMAT, 2, 1024, nullptr, SDL_AUDIO_ALLOW_ANY_CHANGE) != 0) {
        LogNote(std::string("no sound: ") + Mix_GetError());
        return false;
    }
    Mix_AllocateChannels(Channels);
    mState = State::Open;
    return true;
}

void Audio::PlayMusic(std::string_view file) {
    if (onPlay) onPlay(file);
    // The old music ends even if the new file is not found.
    StopMusic();
    const std::string path = Find(file);
    if (path.empty() || !Open()) return;
    Mix_Music* const music = Mix_LoadMUS(path.c_str());
    if (!music) return;
    mMusic.reset(music, Mix_FreeMusic);
    Mix_VolumeMusic(Level(mMusicVolume));
    Mix_PlayMusic(music, -1);
}

void Audio::StopMusic() {
    mMusic.reset();
}

Mix_Chunk* Audio::Load(std::string_view file, float pitch) {
    std::string name(file);
    if (pitch != 1) name += ' ' + std::to_string(pitch);
    if (const auto known = mSounds.find(name); known != mSounds.end()) return known->second.get();
    const std::string path = Find(file);
    if (path.empty() || !Open()) return nullptr;
    Owned<Mix_Chunk> sound{Mix_LoadWAV(path.c_str()), Mix_FreeChunk};
    if (sound && pitch != 1) Bend(*sound, pitch);
    // A file that could not be decoded is kept as null, so it is not read a second time.
    return mSounds.emplace(std::move(name), std::move(sound)).first->second.get();
}

void Audio::Preload(std::string_view file) {
    Load(file, 1);
}

int Audio::Play(std::string_view file, bool loop, float pitch, float pan, float gain) {
    if (onPlay) onPlay(file);
    Mix_Chunk* sound = Load(file, pitch);
    const int channel = sound ? Mix_GroupAvailable(-1) : -1;
    if (channel < 0) return 0;
    mGains[channel] = gain;
    Mix_Volume(channel, Level(gain * mSoundVolume));
    const float right = (std::clamp(pan, -1.f, 1.f) + 1) / 2;
    // Pan 0.5 makes `right` 0.75: the left side gets 127 and the right one 255. In the middle both
    // are at 255.
    auto side = [](float share) { return static_cast<Uint8>(std::min(1.f, 2 * share) * 255); };
    Mix_SetPanning(channel, side(1 - right), side(right));
    Mix_PlayChannel(channel, sound, loop ? -1 : 0);
    // The new number replaces that of the sound before, so a Stop with the old number no longer
    // hits this channel.
    return mPlaying[channel] = ++mLast;
}

void Audio::Stop(int sound) {
    const auto at = std::ranges::find(mPlaying, sound);
    // Channels not used yet hold 0, which is also the answer for silence, so 0 must not match.
    if (mState == State::Open && sound > 0 && at != mPlaying.end())
        Mix_HaltChannel(static_cast<int>(at - mPlaying.begin()));
}

void Audio::SetMusicVolume(float volume) {
    mMusicVolume = volume;
    if (mState == State::Open) Mix_VolumeMusic(Level(volume));
}

void Audio::SetSoundVolume(float volume) {
    mSoundVolume = volume;
    if (mState != State::Open) return;
    for (int channel = 0; channel < Channels; ++channel) Mix_Volume(channel, Level(mGains[channel] * volume));
}

void Audio::Close() {
    if (mState == State::Open) {
        // Channels stop before their sounds are freed, and all of it is freed before the mixer
        // closes.
        Mix_HaltChannel(-1);
        mMusic.reset();
        mSounds.clear();
        Mix_CloseAudio();
    }
    mState = State::Closed;
}
