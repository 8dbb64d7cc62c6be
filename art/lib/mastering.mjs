// The last steps of a tune: every one gets the same loudness, and no more bass than small loudspeakers can give. An
// effect or a fanfare gets a limit, so that none stands out of the music.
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

// The loudness of any stretch of a track, in LUFS. A stretch may reach over the end of a loop to its start.
const meter = track => {
  const sides = [track.left, track.right].map(side => filter(filter(side.slice(), HEAD), highPass(38.1, 0.5))),
    sums = new Float64Array(track.length + 1);
  for (let i = 0; i < track.length; i++) sums[i + 1] = sums[i] + sides[0][i] ** 2 + sides[1][i] ** 2;
  const sumTo = i => sums[i - track.length * Math.floor(i / track.length)] + sums.at(-1) * Math.floor(i / track.length);
  return (from, to) => -0.691 + 10 * Math.log10((sumTo(to) - sumTo(from)) / (to - from) + 1e-12);
};
const ratio = decibels => 10 ** (decibels / 20);
const louder = (track, gainAt) => {
  for (const side of [track.left, track.right]) for (let i = 0; i < side.length; i++) side[i] *= gainAt(i);
  return track;
};

// Whoever has set the volume in a soft passage isn't startled by the next one: most of the difference goes.
const levelled = track => {
  const step = RATE / 2,
    window = 3 * RATE,
    loudness = meter(track),
    whole = loudness(0, track.length),
    count = Math.ceil(track.length / step),
    gains = Array.from({length: count + 1}, (_, i) => {
      const middle = Math.round((i % count) * step);
      return 0.85 * (whole - loudness(middle - window / 2, middle + window / 2));
    });
  return louder(track, i => {
    const at = i / step,
      k = Math.floor(at);
    return ratio(gains[k] + (gains[k + 1] - gains[k]) * (at - k));
  });
};

export const master = (track, lufs) => {
  for (const side of [track.left, track.right]) filter(side, highPass(110, 0.55));
  track.level(0.5, 1.2);
  levelled(track);
  const gain = ratio(lufs - meter(track)(0, track.length));
  return louder(track, () => gain);
};

const LOUDEST = -16; // LUFS of any moment of an effect; the tunes have -17

// Lowers an effect that is louder for a moment (0.4 s). A short one may be all one moment.
export const bounded = track => {
  const moment = 0.4 * RATE,
    loudness = meter(track);
  let loudest = loudness(0, Math.max(moment, track.length));
  for (let from = 0; from + moment <= track.length; from += moment / 4)
    loudest = Math.max(loudest, loudness(Math.round(from), Math.round(from + moment)));
  const gain = ratio(Math.min(0, LOUDEST - loudest));
  return louder(track, () => gain);
};
