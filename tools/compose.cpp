// Plays a score on a few instruments of its own and writes it down as a WAV file. tools/compose makes the game's music
// and sounds from the scores in tools/scores/.
//
//   tempo 76                      beats a minute
//   loop                          what rings on at the end is heard at the beginning
//   echo 0.3                      how much of a small hall is heard, from 0 (none) to some 0.4
//   voice lead flute 0.3 0.2      name, instrument, volume, side from -1 to 1
//   lead  A4:1.5 F#4:.5 - D5:2    notes with their beats (1 where none are given); "-" is a rest, "|" only for the eye
//   harp  Em G:4 D                chords, major or minor: strings hold them, harp and lute play a pattern over them
//
// Instruments: flute, horn, strings, harp, lute, bell, drum, wood, iron, and wind, a rush of air for blades and magic.
#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <fstream>
#include <functional>
#include <iostream>
#include <map>
#include <numbers>
#include <random>
#include <sstream>
#include <string>
#include <vector>

namespace {
constexpr int kRate = 44100;
constexpr double kTurn = 2 * std::numbers::pi;
std::minstd_rand gRandom;

double Noise() {
    return std::uniform_real_distribution(-1.0, 1.0)(gRandom);
}

double Fade(double t, double length, double attack, double release) {
    return std::clamp(std::min(t / attack, (length - t) / release), 0.0, 1.0);
}

using Sound = std::vector<double>;
Sound Shape(double seconds, const std::function<double(double)>& at) {
    Sound sound(static_cast<size_t>(seconds * kRate));
    for (size_t i = 0; i < sound.size(); ++i) sound[i] = at(static_cast<double>(i) / kRate);
    return sound;
}

// A string: a burst of noise that runs round and loses its edge on the way.
Sound Pluck(double pitch, double seconds, double softness) {
    const auto length = static_cast<size_t>(kRate / pitch);
    Sound string(length);
    double before = 0, peak = 0;
    for (double& value : string) {
        before = value = before * softness + Noise() * (1 - softness);
        peak = std::max(peak, std::abs(value));
    }
    // A round takes half a sample less than its length: read a little slower or faster, the note is in tune.
    const double step = pitch * (static_cast<double>(length) - 0.5) / kRate;
    size_t round = 0;
    double now = 0, next = 0, way = 2;
    return Shape(seconds + 1.5, [&](double t) {
        for (; way >= 1; --way) {
            now = next;
            double& value = string[round % length];
            next = value / peak;
            value = 0.499 * (value + string[(round + 1) % length]);
            ++round;
        }
        const double sound = now + (next - now) * way;
        way += step;
        return sound * Fade(t, seconds + 1.5, 0.002, 0.8);
    });
}

Sound Play(const std::string& instrument, double pitch, double seconds) {
    auto partials = [&](double t, std::initializer_list<std::array<double, 3>> parts) {
        double sum = 0;  // each: times the pitch, how loud, how fast it dies away
        for (const auto& [times, loud, decay] : parts)
            sum += loud * std::sin(kTurn * pitch * times * t) * std::exp(-decay * t);
        return sum;
    };
    if (instrument == "harp") return Pluck(pitch, seconds, 0.6);
    if (instrument == "lute") return Pluck(pitch, seconds * 0.7, 0.2);
    if (instrument == "bell")
        return Shape(seconds + 1.6, [&](double t) {
            return partials(t, {{1, .6, 2.2}, {2.0, .25, 3.5}, {3.01, .12, 6}, {5.43, .05, 11}}) *
                   Fade(t, seconds + 1.6, .002, .3);
        });
    if (instrument == "flute")
        return Shape(seconds + 0.12, [&, breath = 0.0](double t) mutable {
            breath = breath * 0.9 + Noise() * 0.1;
            const double phase = kTurn * pitch * t + 0.3 * std::min(t * 2, 1.0) * std::sin(kTurn * 4.8 * t);
            return (0.75 * std::sin(phase) + 0.16 * std::sin(2 * phase) + 0.06 * std::sin(3 * phase) + 0.05 * breath) *
                   Fade(t, seconds + 0.12, 0.06, 0.14);
        });
    if (instrument == "strings")
        return Shape(seconds + 0.7, [&](double t) {
            double sum = 0;
            for (double detune : {0.997, 1.0, 1.0035})
                for (int n = 1; n <= 5; ++n)
                    sum += std::sin(kTurn * pitch * detune * n * t + n * detune) / (n * n * 1.2);
            return sum / 3 * Fade(t, seconds + 0.7, 0.5, 0.9);
        });
    if (instrument == "horn")
        return Shape(seconds + 0.1, [&](double t) {
            double sum = 0;
            for (int n = 1; n <= 7; ++n)
                sum += std::sin(kTurn * pitch * n * t) / n * std::exp(-0.25 * n * std::max(0.0, 1 - t * 8));
            return 0.5 * sum * Fade(t, seconds + 0.1, 0.025, 0.12);
        });
    if (instrument == "drum")  // the pitch falls, as a skin's does
        return Shape(0.35, [&](double t) {
            return (std::sin(kTurn * (pitch * t + pitch * 0.04 * (1 - std::exp(-t * 40)))) +
                    0.25 * Noise() * std::exp(-t * 90)) *
                   std::exp(-t * 14) * Fade(t, 0.35, 0.001, 0.05);
        });
    if (instrument == "wood")
        return Shape(0.12, [&](double t) {
            return partials(t, {{1, .7, 50}, {2.7, .3, 80}}) * Fade(t, .12, .0008, .02);
        });
    if (instrument == "wind")  // a rush of air around the pitch: blades, cloth, magic
        return Shape(seconds, [&, low = 0.0, band = 0.0](double t) mutable {
            const double arc = std::sin(std::numbers::pi * t / seconds),
                         cut = 2 * std::sin(std::numbers::pi * pitch * (0.6 + arc) / kRate);
            low += cut * band;
            band += cut * (Noise() - low - 0.35 * band);
            return band * arc * arc * 0.6;
        });
    if (instrument == "iron")
        return Shape(0.5, [&](double t) {
            return partials(t, {{1, .4, 12}, {1.47, .3, 14}, {2.09, .3, 18}, {2.56, .2, 22}, {3.9, .15, 30}}) *
                   Fade(t, .5, .0005, .1);
        });
    throw std::runtime_error("no instrument " + instrument);
}

double PitchOf(int semitones) {  // from A4
    return 440 * std::pow(2, semitones / 12.0);
}

// "F#4" or "Bb3", in semitones from A4. Without an octave it is the one below middle C.
int Note(const std::string& name, size_t& read) {
    constexpr std::array steps{0, 2, -9, -7, -5, -4, -2};  // A to G
    int note = steps.at(name.at(0) - 'A');
    read = 1;
    for (; read < name.size() && (name[read] == '#' || name[read] == 'b'); ++read) note += name[read] == '#' ? 1 : -1;
    const bool octave = read < name.size() && std::isdigit(name[read]);
    return note + 12 * ((octave ? name[read++] - '0' : 3) - 4);
}

struct Voice {
    std::string instrument;
    double volume = 0.3, side = 0, time = 0;
};

struct Band {
    double beat = 0.5;
    bool loop = false;
    std::map<std::string, Voice> voices;
    std::array<Sound, 2> sides;

    void Put(const Voice& voice, double time, const Sound& sound, double volume = 1) {
        const auto start = static_cast<size_t>(time * kRate);
        for (int side : {0, 1}) {
            const double loud =
                volume * voice.volume * (side ? 1 + voice.side : 1 - voice.side) / (1 + std::abs(voice.side));
            if (sides[side].size() < start + sound.size()) sides[side].resize(start + sound.size());
            for (size_t i = 0; i < sound.size(); ++i) sides[side][start + i] += loud * sound[i];
        }
    }

    void Token(Voice& voice, const std::string& token) {
        const size_t colon = token.find(':');
        const std::string name = token.substr(0, colon);
        const double beats = colon == token.npos ? 1 : std::stod(token.substr(colon + 1));
        if (name != "-") {
            size_t read;
            const int root = Note(name, read);
            const bool chord = !std::isdigit(name.back());
            if (!chord) Put(voice, voice.time, Play(voice.instrument, PitchOf(root), beats * beat));
            if (chord) Chord(voice, root, name.substr(read) == "m", beats);
        }
        voice.time += beats * beat;
    }

    void Chord(const Voice& voice, int root, bool minor, double beats) {
        const int third = minor ? 3 : 4;
        if (voice.instrument == "strings") {
            for (int step : {0, 7, 12 + third})
                Put(voice, voice.time, Play("strings", PitchOf(root + step), beats * beat), 0.5);
            return;
        }
        // Half beats up and down the chord, a little uneven, as fingers are.
        const std::array steps{0, 7, 12, 12 + third, 19, 12 + third, 12, 7};
        for (int i = 0; i < static_cast<int>(beats * 2); ++i) {
            const double late = 0.006 * (Noise() + 1);
            Put(voice, voice.time + i * beat / 2 + late, Play(voice.instrument, PitchOf(root + steps[i % 8]), beat),
                i % 8 == 0 ? 1 : 0.65 + 0.1 * Noise());
        }
    }

    // A small hall: echoes at lengths that do not meet, each one duller than the last.
    void Echo(double amount) {
        for (int side : {0, 1}) {
            Sound& dry = sides[side];
            dry.resize(dry.size() + kRate * 3 / 2);
            Sound wet(dry.size());
            for (int length : {1557 + 23 * side, 1617 + 23 * side, 1491 + 23 * side, 2053 + 23 * side}) {
                Sound comb(dry.size());
                double dull = 0;
                for (size_t i = length; i < dry.size(); ++i) {
                    dull = 0.6 * comb[i - length] + 0.4 * dull;
                    comb[i] = dry[i - length] + 0.8 * dull;
                    wet[i] += comb[i] / 4;
                }
            }
            for (size_t i = 0; i < dry.size(); ++i) dry[i] += amount * wet[i];
        }
    }

    void Write(const std::string& path) {
        double end = 0, peak = 0, power = 0;
        for (const auto& [name, voice] : voices) end = std::max(end, voice.time);
        auto length = static_cast<size_t>(end * kRate);
        if (!loop)
            for (length = sides[0].size(); length > 1 && std::abs(sides[0][length - 1]) < 0.001;) --length;
        for (Sound& side : sides) {
            for (size_t i = length; i < side.size(); ++i) side[i % length] += side[i];
            side.resize(length);
            for (double value : side) {
                peak = std::max(peak, std::abs(value));
                power += value * value / static_cast<double>(2 * length);
            }
        }
        // With its peak as the measure, a lullaby is louder than a fight. A sparse loop still mustn't wrap round.
        const double full = loop ? std::max(6 * std::sqrt(power), 0.6 * peak) : peak;
        std::ofstream file(path, std::ios::binary);
        auto number = [&](uint32_t value, int bytes) { file.write(reinterpret_cast<const char*>(&value), bytes); };
        const auto bytes = static_cast<uint32_t>(length * 4);
        file << "RIFF", number(36 + bytes, 4), file << "WAVEfmt ", number(16, 4), number(1, 2), number(2, 2);
        number(kRate, 4), number(kRate * 4, 4), number(4, 2), number(16, 2), file << "data", number(bytes, 4);
        for (size_t i = 0; i < length; ++i)
            for (const Sound& side : sides)
                number(static_cast<uint32_t>(
                           static_cast<int16_t>(std::lround(side[i] / full * (loop ? 0.6 : 0.8) * 32767))),
                       2);
        if (!file.flush()) throw std::runtime_error("cannot write " + path);
    }
};
}  // namespace

int main(int count, char** arguments) {
    if (count != 3) return std::cerr << "compose SCORE WAV\n", 1;
    try {
        std::ifstream score(arguments[1]);
        Band band;
        double echo = 0;
        for (std::string line, word; std::getline(score, line);) {
            std::istringstream row(line.substr(0, line.find("//")));
            if (!(row >> word)) continue;
            if (word == "tempo") {
                row >> band.beat, band.beat = 60 / band.beat;
            } else if (word == "loop") {
                band.loop = true;
            } else if (word == "echo") {
                row >> echo;
            } else if (word == "voice") {
                Voice voice;
                row >> word >> voice.instrument >> voice.volume >> voice.side;
                band.voices[word] = voice;
            } else {
                Voice& voice = band.voices.at(word);
                for (std::string token; row >> token;)
                    if (token != "|") band.Token(voice, token);
            }
        }
        band.Echo(echo);
        band.Write(arguments[2]);
    } catch (const std::exception& error) {
        return std::cerr << arguments[1] << ": " << error.what() << '\n', 1;
    }
}
