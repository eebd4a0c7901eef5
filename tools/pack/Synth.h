#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Makes a sound from its recipe: 44,100 samples a second, one channel. Throws std::runtime_error where the recipe makes
// no sense. A recipe is JSON:
//
//   {"loudness": 0.1, "room": 0.2, "layers": [
//     {"voice": "mallet", "notes": "C5 E5 G5", "every": 0.08, "decay": 0.6},
//     {"voice": "noise", "notes": "2400", "to": 900, "width": 0.8, "attack": 0.02, "decay": 0.1, "volume": 0.5}]}
//
// loudness  how strong its loudest twentieth of a second is, 1 being full scale
// room      how much of it rings on in a small room
// voice     "sine", "mallet" (struck wood), "bell", or "noise" around its note
// notes     names or hertz, one after another; with times, from the start again
// to        hertz that each note slides to while it fades
// width     of noise: 0.1 whistles, 2 hisses
// at        when its first note begins; every: seconds to the next; times: how many notes in all
// vary      by what share notes differ from each other, so that a hundred cards don't sound like a machine
// attack, decay   seconds until it is full, then until it can't be heard
// volume    against the other layers
std::vector<std::int16_t> RenderSound(const std::string& recipe);
