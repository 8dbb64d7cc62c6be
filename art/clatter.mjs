// The sounds of the harbour fair.
import {bounded} from './lib/mastering.mjs';
import {Track} from './lib/synth.mjs';

// name: [seconds, what is played, loudness]
const SOUNDS = {
  stamp: [
    0.35,
    t => {
      t.drum(0, 110, 0.9, 0, 0.16, 1.2);
      t.hiss(0, 0.05, 0.5, 0, {from: 1600});
    },
    0.6,
  ],
  cannon: [
    0.7,
    t => {
      t.drum(0, 58, 1, 0, 0.45, 2.2);
      t.hiss(0, 0.5, 0.8, 0, {from: 1500, to: 140, fall: 4});
    },
    0.6,
  ],
  gulp: [0.95, t => [0, 0.28, 0.56].forEach((at, i) => t.slide(at, 170 + i * 25, 420 + i * 50, 0.16, 0.5)), 0.5],
};

export const sounds = async () => {
  const files = {};
  for (const [name, [seconds, play, loudness]] of Object.entries(SOUNDS)) {
    const track = new Track(seconds);
    play(track);
    files[`resources/Sounds/FX/${name}.ogg`] = await bounded(track.room(0.07, 0.6).level(loudness, 1.3)).encoded(
      'ogg',
      4,
    );
  }
  return files;
};
