// The last steps of a tune: every one gets the same loudness, and no more bass than small loudspeakers can give.
import {RATE} from './synth.mjs';

// Runs a filter of the second order over the samples, in place.
const filter = (samples, [b0, b1, b2, a1, a2]) => {
  let z1 = 0,
    z2 = 0;
  // A loop's start follows its end, so the filter hears the end first.
  for (let i = -Math.min(RATE, samples.length); i < samples.length; i++) {
    const x = samples.at(i),
      y = b0 * x + z1;
    z1 = b1 * x - a1 * y + z2;
    z2 = b2 * x - a2 * y;
    if (i >= 0) samples[i] = y;
  }
  return samples;
};
const highPass = (hz, q) => {
  const k = Math.tan((Math.PI * hz) / RATE),
    a0 = 1 + k / q + k * k;
  return [1 / a0, -2 / a0, 1 / a0, (2 * (k * k - 1)) / a0, (1 - k / q + k * k) / a0];
};
// The shelf of the K-weighting (ITU-R BS.1770), at 44.1 kHz.
const HEAD = [1.530841, -2.65098, 1.169079, -1.663655, 0.712595];

// In LUFS. Tunes have no pauses, so nothing is gated.
const loudness = track => {
  const power = side => filter(filter(side.slice(), HEAD), highPass(38.1, 0.5)).reduce((sum, v) => sum + v * v, 0);
  return -0.691 + 10 * Math.log10((power(track.left) + power(track.right)) / track.length);
};

export const master = (track, lufs) => {
  const sides = [track.left, track.right];
  for (const side of sides) filter(side, highPass(110, 0.55));
  track.level(0.5, 1.2);
  const gain = 10 ** ((lufs - loudness(track)) / 20);
  for (const side of sides) for (let i = 0; i < side.length; i++) side[i] *= gain;
  return track;
};
