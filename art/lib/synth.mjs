// A small synthesizer: instruments write into a stereo track, which ends as an Ogg Vorbis file.
import {createRequire} from 'node:module';

export const RATE = 44100;
const TAU = 2 * Math.PI,
  STEPS = {C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11};
const pitch = name => {
  const [, step, sharp, octave] = name.match(/^([A-G])([#b]?)(-?\d)$/);
  return 440 * 2 ** ((STEPS[step] + (sharp === '#') - (sharp === 'b') + (octave - 4) * 12 - 9) / 12);
};

const made = {};

// One swing of a tone with these overtones, to be read at a phase from 0 to 1.
const SIZE = 2048;
const wave = overtones =>
  Float32Array.from({length: SIZE + 1}, (_, i) =>
    overtones.reduce((sum, v, h) => sum + v * Math.sin((TAU * (h + 1) * i) / SIZE), 0),
  );
const STRINGS = wave([1, 0.33, 0.14]),
  HORN = [1, 0.55].map(edge => wave([1, 2, 3, 4, 5, 6, 7].map(h => edge ** h / h ** 0.8)));

// A loop goes on at its start where a note rings past its end, so that it joins without a seam.
export class Track {
  constructor(seconds, loop = false) {
    this.length = Math.round(seconds * RATE);
    this.loop = loop;
    this.left = new Float32Array(this.length);
    this.right = new Float32Array(this.length);
    this.seed = 12345;
  }
  noise() {
    this.seed = (Math.imul(this.seed, 1664525) + 1013904223) | 0;
    return this.seed / 2147483648;
  }
  // voice(t, i) gives the sample t seconds after the start; pan from -1 to 1.
  add(start, seconds, volume, pan, voice) {
    const count = Math.round(seconds * RATE),
      first = Math.round(start * RATE);
    const l = volume * Math.cos(((pan + 1) * Math.PI) / 4),
      r = volume * Math.sin(((pan + 1) * Math.PI) / 4);
    for (let i = 0; i < count; i++) {
      let at = first + i;
      if (at >= this.length) {
        if (!this.loop) break;
        at %= this.length;
      }
      const v = voice(i / RATE, i);
      this.left[at] += v * l;
      this.right[at] += v * r;
    }
  }

  // A plucked string (after Karplus and Strong): zither, lute.
  pluck(start, note, volume = 0.3, pan = 0, {ring = 1.6, bright = 0.5} = {}) {
    // The mean of two neighbours damps the string and shortens it by half a sample; an all-pass filter tunes the rest.
    const period = RATE / pitch(note) + 0.5,
      size = Math.floor(period - 0.1),
      d = period - size,
      tune = (1 - d) / (1 + d);
    const line = new Float32Array(size),
      loss = Math.pow(0.02, period / RATE / ring);
    let low = 0,
      at = 0,
      into = 0,
      out = 0;
    for (let i = 0; i < size; i++) line[i] = low += (this.noise() * 1.6 - low) * (0.25 + bright * 0.75);
    const middle = line.reduce((sum, v) => sum + v, 0) / size;
    for (let i = 0; i < size; i++) line[i] -= middle;
    this.add(start, ring, volume, pan, t => {
      const next = line[at],
        mean = (next + line[at + 1 === size ? 0 : at + 1]) * 0.5 * loss;
      out = tune * mean + into - tune * out;
      into = mean;
      line[at] = out;
      at = at + 1 === size ? 0 : at + 1;
      return next * Math.min(1, (ring - t) * 12);
    });
  }
  flute(start, note, seconds, volume = 0.16, pan = 0) {
    const f = pitch(note);
    let phase = 0,
      air = 0;
    this.add(start, seconds + 0.18, volume, pan, t => {
      const env = Math.min(1, t / 0.07) * Math.min(1, Math.max(0, (seconds + 0.18 - t) / 0.2)),
        vibrato = 1 + 0.0045 * Math.min(1, t * 2.2) * Math.sin(TAU * 5.1 * t);
      phase += (TAU * f * vibrato) / RATE;
      air += (this.noise() - air) * 0.16;
      return env * (Math.sin(phase) + 0.24 * Math.sin(2 * phase) + 0.08 * Math.sin(3 * phase) + 0.09 * air);
    });
  }
  // Soft strings, one note of a chord.
  pad(start, note, seconds, volume = 0.05, pan = 0) {
    const step = (pitch(note) / RATE) * SIZE,
      end = seconds + 0.7;
    let a = 0,
      b = SIZE / 3,
      c = SIZE / 1.5;
    this.add(start, end, volume, pan, t => {
      a = (a + step * 0.9965) % SIZE;
      b = (b + step) % SIZE;
      c = (c + step * 1.0038) % SIZE;
      return (STRINGS[a | 0] + STRINGS[b | 0] + STRINGS[c | 0]) * Math.min(1, t / 0.55) * Math.min(1, (end - t) / 0.8);
    });
  }
  bass(start, note, seconds, volume = 0.22) {
    const f = pitch(note);
    this.add(
      start,
      seconds,
      volume,
      0,
      t =>
        Math.min(1, t / 0.012) *
        Math.min(1, (seconds - t) / 0.06) *
        Math.exp(-t * 1.4) *
        (Math.sin(TAU * f * t) + 0.35 * Math.sin(TAU * 2 * f * t) + 0.1 * Math.sin(TAU * 3 * f * t)),
    );
  }
  bell(start, note, volume = 0.14, pan = 0, ring = 1.4) {
    const f = typeof note === 'number' ? note : pitch(note);
    this.add(
      start,
      ring,
      volume,
      pan,
      t =>
        Math.min(1, t / 0.003) *
        Math.exp((-t * 4.4) / ring) *
        Math.min(1, (ring - t) * 20) *
        (Math.sin(TAU * f * t + 1.4 * Math.exp(-t * 9) * Math.sin(TAU * 3.01 * f * t)) +
          0.25 * Math.sin(TAU * 2 * f * t)),
    );
  }
  // A horn-like tone with edge, for signals.
  brass(start, note, seconds, volume = 0.12, pan = 0) {
    const step = (pitch(note) / RATE) * SIZE,
      end = seconds + 0.1,
      [bright, soft] = HORN;
    let phase = 0,
      edge = 1;
    this.add(start, end, volume, pan, t => {
      phase = (phase + step * (1 + 0.003 * Math.sin(34 * t))) % SIZE;
      edge *= 0.99989;
      return (
        (soft[phase | 0] + (bright[phase | 0] - soft[phase | 0]) * edge) *
        Math.min(1, t / 0.035) *
        Math.min(1, (end - t) / 0.12)
      );
    });
  }
  drum(start, hz = 90, volume = 0.5, pan = 0, ring = 0.35, drop = 1.2) {
    let phase = 0;
    this.add(start, ring, volume, pan, t => {
      phase += (TAU * hz * (1 + drop * Math.exp(-t * 38))) / RATE;
      return Math.exp((-t * 5) / ring) * Math.sin(phase) + 0.35 * Math.exp(-t * 160) * this.noise();
    });
  }
  // Noise through a band whose middle goes from one frequency to another: shakers, wind, water, blows.
  hiss(start, seconds, volume, pan = 0, {from = 3000, to = from, width = 0.8, attack = 0.005, fall = 5} = {}) {
    let low = 0,
      band = 0;
    this.add(start, seconds, volume, pan, t => {
      const f = 2 * Math.sin(Math.PI * Math.min(0.2, (from * (to / from) ** (t / seconds)) / RATE));
      for (let k = 0; k < 2; k++) {
        low += f * band * 0.5;
        band += f * (this.noise() - low - width * band) * 0.5;
      }
      return band * Math.min(1, t / attack) * Math.exp((-t * fall) / seconds) * Math.min(1, (seconds - t) * 60);
    });
  }
  // A tone that slides.
  slide(start, from, to, seconds, volume = 0.2, pan = 0, {edge = 0.2, attack = 0.004, fall = 3, way = 1} = {}) {
    let phase = 0;
    this.add(start, seconds, volume, pan, t => {
      phase += (TAU * from * (to / from) ** ((t / seconds) ** way)) / RATE;
      return (
        Math.min(1, t / attack) *
        Math.exp((-t * fall) / seconds) *
        Math.min(1, (seconds - t) * 80) *
        (Math.sin(phase) + edge * Math.sin(2 * phase) + edge * 0.6 * Math.sin(3 * phase))
      );
    });
  }

  // A room around the sound (after Schroeder).
  room(wet = 0.2, size = 1) {
    const run = (input, delays, passes) => {
      const out = new Float32Array(this.length),
        combs = delays.map(d => ({line: new Float32Array(Math.round(d * size)), at: 0, low: 0}));
      const alls = [556, 225].map(d => ({line: new Float32Array(d), at: 0}));
      // A loop goes through the room twice: the second time it meets its own tail.
      for (let pass = 0; pass < passes; pass++)
        for (let i = 0; i < this.length; i++) {
          let v = 0;
          for (const c of combs) {
            const y = c.line[c.at];
            c.low = y * 0.72 + c.low * 0.28;
            c.line[c.at] = input[i] * 0.3 + c.low * 0.8;
            if (++c.at === c.line.length) c.at = 0;
            v += y;
          }
          for (const a of alls) {
            const y = a.line[a.at],
              into = v + y * 0.5;
            a.line[a.at] = into;
            if (++a.at === a.line.length) a.at = 0;
            v = y - into * 0.5;
          }
          out[i] = v;
        }
      return out;
    };
    const passes = this.loop ? 2 : 1,
      l = run(this.left, [1557, 1617, 1491, 1422], passes),
      r = run(this.right, [1580, 1640, 1514, 1445], passes);
    for (let i = 0; i < this.length; i++) {
      this.left[i] += wet * l[i];
      this.right[i] += wet * r[i];
    }
    return this;
  }

  // Brings the loudest sample to `peak`, gently bent before that so that a single hit doesn't make the rest quiet.
  level(peak = 0.8, drive = 1) {
    let top = 0;
    for (const side of [this.left, this.right]) for (const v of side) top = Math.max(top, Math.abs(v));
    const bend = v => (Math.tanh((v / top) * drive) / Math.tanh(drive)) * peak;
    for (const side of [this.left, this.right]) for (let i = 0; i < side.length; i++) side[i] = bend(side[i]);
    return this;
  }

  // Ogg Vorbis for the game's own sounds; MP3 for songs, whose player asks for it.
  async encoded(kind, quality) {
    const encoders = createRequire(import.meta.url)('wasm-media-encoders'),
      parts = [],
      step = RATE * 4;
    const encoder = await (made[kind] ??= encoders[kind === 'mp3' ? 'createMp3Encoder' : 'createOggEncoder']());
    encoder.configure({sampleRate: RATE, channels: 2, vbrQuality: quality});
    for (let i = 0; i < this.length; i += step) {
      parts.push(Buffer.from(encoder.encode([this.left.subarray(i, i + step), this.right.subarray(i, i + step)])));
    }
    return Buffer.concat([...parts, Buffer.from(encoder.finalize())]);
  }

  // Twice through, then softly out.
  song() {
    const out = new Track((2 * this.length) / RATE),
      fade = 5 * RATE;
    for (const side of ['left', 'right']) {
      out[side].set(this[side]);
      out[side].set(this[side], this.length);
      for (let i = 0; i < fade; i++) out[side][out.length - 1 - i] *= i / fade;
    }
    return out;
  }
}
