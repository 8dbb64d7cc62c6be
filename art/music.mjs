// The tunes. Each is a row of parts; a part has chords (one a bar), a melody, who plays it, and who plays along.
import {master} from './lib/mastering.mjs';
import {Track} from './lib/synth.mjs';

const LOUDNESS = -17; // LUFS

const CHORDS = {
  D: 'D3 A3 D4 F#4',
  A: 'A2 E3 A3 C#4',
  G: 'G2 D3 G3 B3',
  C: 'C3 G3 C4 E4',
  F: 'F2 C3 F3 A3',
  Bb: 'Bb2 F3 Bb3 D4',
  E: 'E3 B3 E4 G#4',
  Ab: 'Ab2 Eb3 Ab3 C4',
  Eb: 'Eb3 Bb3 Eb4 G4',
  Bm: 'B2 F#3 B3 D4',
  'F#m': 'F#2 C#3 F#3 A3',
  Em: 'E2 B2 E3 G3',
  Am: 'A2 E3 A3 C4',
  Dm: 'D3 A3 D4 F4',
  Gm: 'G2 D3 G3 Bb3',
  Cm: 'C3 G3 C4 Eb4',
  Fm: 'F2 C3 F3 Ab3',
};
const words = text => text.trim().split(/\s+/);
const up = note => note.replace(/\d$/, n => +n + 1);
const down = note => note.replace(/\d$/, n => +n - 1);
const spread = k => k * 0.5 - 0.5;

// Who plays a melody: each gets the track, a start, a note and its seconds.
const LEADS = {
  flute: (t, at, n, s) => t.flute(at, n, s * 0.92, 0.13, 0.1),
  lowFlute: (t, at, n, s) => {
    t.flute(at, down(n), s * 0.95, 0.14, -0.1);
    t.bell(at, n, 0.04, 0.3, 1.2);
  },
  bells: (t, at, n, s) => {
    t.bell(at, n, 0.15, 0.15, Math.max(0.9, s));
    t.pad(at, down(n), s, 0.018, -0.2);
  },
  zither: (t, at, n, s) => {
    t.pluck(at, n, 0.26, 0.1, {ring: 0.9, bright: 0.6});
    t.flute(at, n, s * 0.5, 0.07);
  },
  horn: (t, at, n, s) => {
    t.brass(at, n, s * 0.8, 0.08, 0.1);
    t.pluck(at, n, 0.15, -0.2, {ring: 0.8, bright: 0.7});
  },
  lowHorn: (t, at, n, s) => {
    t.brass(at, down(n), s * 0.9, 0.09, -0.1);
    t.flute(at, n, s * 0.9, 0.05, 0.25);
  },
};

// Who plays along: each gets the track and one bar.
const strings = (t, {at, beat, beats, chord: [, ...notes]}, volume) =>
  notes.forEach((n, k) => t.pad(at, n, beat * beats, volume, spread(k)));
const strum = (t, at, [, ...notes], volume, ring) =>
  notes.forEach((n, k) => t.pluck(at + k * 0.012, up(n), volume, spread(k), {ring}));
const shaker = (t, {at, beat}, steps, volume) =>
  steps.forEach(k => t.hiss(at + k * beat, 0.05, volume, 0.35, {from: 6800}));
const roll = (t, {at, beat}) =>
  [2.5, 2.75, 3, 3.25, 3.5, 3.75].forEach((k, n) =>
    t.drum(at + k * beat, 240 - n * 14, 0.12 + n * 0.02, n % 2 ? 0.3 : -0.3, 0.16, 1),
  );
const BANDS = {
  harp: (t, bar) => {
    const {
      at,
      beat,
      beats,
      chord: [low, a, b, c],
    } = bar;
    t.bass(at, low, beat * (beats - 0.4), 0.17);
    [a, b, c, up(a), c, b, up(a), c]
      .slice(0, beats * 2)
      .forEach((n, k) =>
        t.pluck(at + (k * beat) / 2, n, k ? 0.11 : 0.14, k % 2 ? 0.35 : -0.3, {ring: 1.2, bright: 0.3}),
      );
    strings(t, bar, 0.016);
  },
  waltz: (t, bar) => {
    t.bass(bar.at, bar.chord[0], bar.beat * 1.6, 0.17);
    [1, 2].forEach(k => strum(t, bar.at + k * bar.beat, bar.chord, 0.075, 0.55));
    strings(t, bar, 0.014);
  },
  voyage: (t, bar) => {
    BANDS.harp(t, bar);
    shaker(t, bar, [1, 3], 0.06);
    if (bar.number % 2 === 0) t.drum(bar.at, 110, 0.16, 0, 0.35, 0.6);
  },
  market: (t, bar) => {
    const {at, beat, chord} = bar;
    [0, 1].forEach(k => t.bass(at + k * 2 * beat, chord[k], beat, 0.1));
    [0, 1].forEach(k => t.pluck(at + k * 2 * beat, up(chord[k]), 0.12, 0, {ring: 0.6}));
    [1, 3].forEach(k => strum(t, at + k * beat, chord, 0.11, 0.35));
    shaker(t, bar, [0.5, 1.5, 2.5, 3.5], 0.05);
  },
  fair: (t, bar) => {
    BANDS.market(t, bar);
    [0, 1.5, 2, 3].forEach((k, n) => t.drum(bar.at + k * bar.beat, n % 2 ? 620 : 410, 0.09, (n % 2) - 0.5, 0.07, 0.3));
  },
  march: (t, bar) => {
    const {at, beat, chord} = bar;
    [0, 1].forEach(k => t.bass(at + k * 2 * beat, chord[k], beat * 1.2, 0.12));
    [0, 2].forEach(k => t.drum(at + k * beat, 120, 0.2, 0, 0.25, 1));
    [1, 1.75, 3, 3.5, 3.75].forEach(k => t.hiss(at + k * beat, 0.1, 0.15, -0.1, {from: 2400, to: 1600}));
    [1, 3].forEach(k => chord.slice(1).forEach((n, v) => t.brass(at + k * beat, n, beat * 0.3, 0.022, spread(v))));
    if (bar.number % 8 === 7) roll(t, bar);
  },
  battle: (t, bar) => {
    const {at, beat, chord} = bar;
    for (let k = 0; k < 8; k++) {
      const note = chord[k === 3 || k === 6 ? 1 : 0];
      t.bass(at + (k * beat) / 2, note, beat * 0.46, k % 4 ? 0.06 : 0.1);
      t.pluck(at + (k * beat) / 2, up(note), 0.13, -0.15, {ring: 0.3, bright: 0.8});
    }
    [0, 1.5, 2, 3.5].forEach((k, n) => t.drum(at + k * beat, n === 2 ? 190 : 115, n % 2 ? 0.14 : 0.24, 0, 0.22, 1.4));
    shaker(t, bar, [0.5, 1.5, 2.5, 3.5], 0.09);
    [1, 3].forEach(k => t.hiss(at + k * beat, 0.12, 0.2, -0.1, {from: 2100, to: 1400}));
    [0, 1.5].forEach(k => strum(t, at + k * beat, chord, 0.09, 0.45));
    strings(t, bar, 0.015);
    if (bar.number % 4 === 3) roll(t, bar);
  },
  // The drums draw breath.
  lull: (t, bar) => {
    BANDS.harp(t, bar);
    [0, 2.5].forEach(k => t.drum(bar.at + k * bar.beat, 130, 0.18, 0, 0.3, 1));
    shaker(t, bar, [0, 1, 2, 3], 0.06);
    if (bar.number % 8 === 7) roll(t, bar);
  },
  deep: (t, bar) => {
    const {at, beat, chord} = bar;
    t.bass(at, chord[0], beat * 3, 0.12);
    [0, 0.5].forEach(k => t.drum(at + k * beat, 105, 0.26 - k * 0.2, 0, 0.5, 0.8));
    [2, 2.5, 3, 3.5].forEach((k, n) =>
      t.pluck(at + k * beat, up(chord[1 + (n % 3)]), 0.1, (n % 2) - 0.5, {bright: 0.2}),
    );
    strings(t, bar, 0.024);
    if (bar.number % 4 === 3) t.hiss(at, beat * 4, 0.1, 0, {from: 300, to: 1400, attack: beat * 3, fall: 1});
  },
};

// Melodies: "F#5:2 A5 -" are notes and rests with their beats, one if it isn't said.
const ANCHOR = [
  'D A Bm F#m G D Em A D A Bm F#m G A D D G A F#m Bm Em A D D',
  `
  F#5:2 A5 E5:2 C#5 D5:2 F#5 C#5:3 B4 D5 G5 F#5:2 D5 E5 G5 F#5 E5:3
  F#5 A5:2 E5:2 A5 F#5:2 D5 A4 C#5 F#5 G5:2 D5 C#5 E5 C#5 D5:3 -:3
  B5:2 A5 A5 E5:2 A5:2 F#5 F#5 D5:2 G5 F#5 E5 C#5:2 E5 D5:3 -:3`,
];
const MOON = [
  'Bm G D A Bm G Em F#m G A D Bm Em G A A',
  `
  B4 D5 F#5 G5:2 B5 A5:1.5 F#5:.5 D5 E5:3 D5 F#5 B5 B5:1.5 A5:.5 G5 G5 E5 B4 C#5:3
  D5 G5 B5 A5:2 E5 F#5 A5 D6 B5:3 G5:1.5 F#5:.5 E5 D5 G5 B5 A5:3 -:3`,
];
const TIDE = [
  'G D Em Bm G D Em A G A F#m Bm G A D A',
  `
  D5:3 F#5:2 A5 G5:3 F#5:2 D5 B4:2 D5 A4:2 F#5 G5 F#5 E5 E5:3
  G5:2 B5 A5:2 C#6 A5:2 F#5 D5:2 F#5 G5 B5 G5 E5:2 C#5 D5:3 -:3`,
];
const SAILS = [
  'D G D A Bm G A A D G Bm F#m G A D D',
  `
  A4 D5 F#5:1.5 E5:.5 D5 G5 B5:2 A5:1.5 F#5:.5 D5 F#5 E5:3 - F#5 B5 A5 F#5 G5:1.5 A5:.5 B5:2 A5 E5 C#5 E5 A5:3 -
  A4 D5 F#5 A5 B5:1.5 A5:.5 G5 B5 D6:2 B5 F#5 A5:3 F#5 G5 B5 D6 B5 A5:1.5 G5:.5 E5 C#5 D5:4 -:4`,
];
const HORIZON = [
  'G A F#m Bm Em G A A',
  `
  B5:2 G5 D5 C#5:2 E5 A5 A5:2 F#5 C#5 D5:3 F#5 G5:2 E5 B4 D5 G5 B5 G5 A5:4 -:4`,
];
const GULLS = [
  'Em C G D Em C Am D G D Em C Am D G G',
  `
  E5:1.5 G5:.5 B5:2 G5 E5 C5:2 D5:1.5 B4:.5 D5 G5 F#5:3 - E5 G5 B5 D6 C6 B5 G5:2 A5:1.5 G5:.5 E5 C5 D5:3 -
  B5:1.5 A5:.5 G5 D5 F#5 A5 D5:2 G5:1.5 F#5:.5 E5:2 C5 E5 G5:2 E5 C5 A4 C5 D5 F#5 A5 F#5 G5:4 -:4`,
];
const ISLANDS = [
  'C D Bm Em C G Am Bm',
  `
  G5:2 E5 G5 A5:2 F#5 D5 F#5:1.5 D5:.5 B4 D5 E5:3 - E5 G5 C6:2 B5 G5 D5:2 C5 E5 A5 G5 F#5:3 -`,
];
const STALLS = [
  'G C D G Em Am D G C D G Em Am D G G',
  `
  D5:.5 G5:.5 B5 A5:.5 G5:.5 D5 E5:.5 G5:.5 C6 B5:.5 A5:.5 G5 F#5 A5:.5 D6:.5 C6:.5 A5:.5 F#5 G5:2 -:2
  B5 G5:.5 E5:.5 G5 B5 A5 E5:.5 C5:.5 E5 A5 F#5:.5 G5:.5 A5 D5:2 G5:3 -
  C6 G5:.5 E5:.5 G5:2 A5:.5 B5:.5 C6:.5 A5:.5 F#5:2 B5 G5 D5:2 E5:.5 G5:.5 B5 G5:2
  C6 A5 E5 C5 D5:.5 F#5:.5 A5 C6 A5 G5:4 -:4`,
];
const BARGAIN = [
  'Em Bm C G Am Em C D',
  `
  G5 E5 B4 E5 F#5 D5 B4:2 E5:.5 G5:.5 C6 G5 E5 D5:3 - C5 E5 A5 E5 G5:.5 F#5:.5 E5 B4:2 C5 E5 G5 E5 D5:2 -:2`,
];
const BOARDING = [
  'Dm Dm Bb C Dm Dm Bb A F C Gm Dm Bb C Dm A',
  `
  D5 -:.5 D5:.5 F5 A5 G5:.5 F5:.5 E5:.5 F5:.5 D5:2 Bb4 D5 F5:1.5 G5:.5 E5:2 C5 E5
  D5 -:.5 D5:.5 F5 A5 C6 A5 G5 F5 D5:1.5 F5:.5 Bb5 A5 A5 G5:.5 E5:.5 C#5:2
  A5:2 C6 A5 G5:1.5 E5:.5 C5:2 Bb4 D5 G5 Bb5 A5:3 - F5:1.5 D5:.5 Bb4 D5 E5 G5 C6 G5 A5 F5 D5:2 E5 C#5 A4:2`,
];
const SMOKE = [
  'Gm Dm Bb F Gm Dm Bb A Bb F C Dm Gm Bb A A',
  `
  G5:3 Bb5 A5:2 F5:2 F5:3 D5 C5:4 D5:2 G5 Bb5 A5:3 D6 D6:2 Bb5 F5 E5:4
  F5:2 Bb5:2 A5:3 F5 G5:2 E5 G5 F5:2 D5:2 D5 G5 Bb5:2 Bb5 F5 D5:2 C#5:2 E5:2 A5:3 -`,
];
const BROADSIDE = [
  'F C Dm Bb F C Bb C Dm Am Bb F Gm Bb C A A A',
  `
  F5:.5 F5:.5 A5 C6:1.5 A5:.5 G5:.5 G5:.5 E5 C5:2 D5:.5 D5:.5 F5 A5:1.5 F5:.5 Bb5 A5 G5 F5
  F5:.5 F5:.5 A5 C6:1.5 D6:.5 C6 G5 E5:2 D5 F5 Bb5 D6 C6:3 -
  D6:1.5 A5:.5 F5 A5 C6:1.5 A5:.5 E5:2 Bb5:1.5 F5:.5 D5 F5 A5:3 - G5 Bb5 D6 Bb5 F5 Bb5 D6:2 C6 G5 E5 G5 A5:4
  E5:.5 E5:.5 - E5:.5 E5:.5 - A4 C#5 E5 C#5`,
];
const LAST_WAVE = [
  'Dm F C Gm Dm F Gm A Bb C Am Dm Bb Gm A A',
  `
  A5:1.5 F5:.5 D5 F5 A5 C6 A5:2 G5 E5 C5 E5 G5:1.5 Bb5:.5 D5:2 A5:1.5 F5:.5 D5 F5 C6 A5 F5:2 Bb5 A5 G5 F5 E5:3 -
  D5 F5 Bb5:2 C6 G5 E5:2 C6 A5 E5:2 F5 E5 D5:2 D5:.5 F5:.5 Bb5 A5 F5 G5 F5 D5 Bb4 C#5 E5 A5:2 A5:.5 G5:.5 E5 C#5:2`,
];
const GALE = [
  'Gm Gm Dm Dm Eb Eb A A Gm Bb Dm F Gm Eb A A',
  `
  G5:2 D5 G5 Bb5:3 A5 A5:2 F5 D5 A5:4 G5:2 Eb5 G5 Bb5:3 G5 A5:2 E5 C#5 E5:4
  D5 G5 Bb5 D6 D6:2 Bb5:2 A5 F5 D5 F5 A5:2 C6:2 Bb5 G5 D5 G5 G5:2 Bb5:2 A5:4 E5 C#5 A4:2`,
];
const BANNERS = [
  'Am Am F G Am C Dm E F G C Am Dm E Am E',
  `
  A4:.75 A4:.25 C5 E5:2 A5:1.5 G5:.5 E5:2 F5:.75 F5:.25 A5 C6 A5 G5:3 -
  A4:.75 A4:.25 C5 E5 A5 G5:1.5 E5:.5 C5:2 D5 F5 A5 F5 E5:3 -
  A5:1.5 F5:.5 C5 F5 B5:1.5 G5:.5 D5 G5 C6:2 G5 E5 A5:3 - F5 A5 D6 A5 B5 G#5 E5 G#5 A5:4 -:2 E5 B4`,
];
const LAURELS = [
  'C G Am Em F C Dm G C G F E',
  `
  E5:2 G5 C6 B5:2 G5 D5 C5 E5 A5:2 G5:3 - A5:2 F5 A5 G5:2 E5 C5 D5 F5 A5 F5 G5:3 -
  C6:2 G5 E5 D5 G5 B5:2 A5 F5 C5 F5 E5:3 -`,
];
const LEVIATHAN = [
  'Cm Cm Ab G Cm Eb Fm G',
  `
  C5:3 D5 Eb5:2 G5:2 Ab5:3 Eb5 D5:4 C5:2 Eb5 G5 Bb5:3 G5 Ab5:2 F5 C5 B4:3 -`,
];
const UNDERTOW = [
  'Ab Eb Fm Cm Ab Fm G G',
  `
  C6:2 Ab5:2 Bb5:2 G5:2 Ab5 G5 F5:2 G5:3 - Eb5:2 Ab5 C6 C6:2 Ab5 F5 G5:2 D5 B4 D5:3 -`,
];
const TANKARDS = [
  'F F Bb F Dm Gm C C F Am Bb F Gm C F F',
  `
  C5 F5 F5 A5:2 F5 D5 F5 Bb5 A5:3 A5 F5 D5 G5:2 Bb5 G5 E5 C5 G5:3
  C5 F5 A5 C6:2 A5 Bb5 A5 G5 A5:2 F5 G5 Bb5 G5 E5:2 G5 F5:3 -:3`,
];
const BROTHERS = [
  'Dm Am Bb F Gm Dm Bb C Dm Am Bb F Gm Bb C C',
  `
  D5:2 F5 E5:2 A5 F5:1.5 G5:.5 F5 C5:3 Bb4 D5 G5 F5:2 A5 Bb5 F5 D5 E5:3
  A5:2 F5 C6:2 A5 D6:1.5 C6:.5 Bb5 A5:3 G5 Bb5 D6 D6 Bb5 F5 G5:3 -:3`,
];
const LANTERNS = [
  'C Am F G C Am G C F C Dm G Am F G C',
  `
  G5:.5 A5:.5 G5:.5 E5:.5 C5 E5 A5:.5 C6:.5 A5:.5 G5:.5 E5:2 A5 C6 A5:.5 G5:.5 A5 G5:3 -
  G5:.5 A5:.5 G5:.5 E5:.5 G5 C6 C6:.5 D6:.5 C6 A5:2 G5 D5:.5 E5:.5 G5 D5 C5:3 -
  C6 A5:.5 G5:.5 A5:2 G5 E5:.5 D5:.5 E5:2 D5:.5 E5:.5 A5 A5 D5 G5:3 -
  E5:.5 G5:.5 A5 C6 A5 C6:.5 D6:.5 C6 A5:2 G5 E5:.5 D5:.5 G5 D5 C5:3 -`,
];
const KITES = [
  'Am Em F C Dm Am F G Am Em F C Dm F G G',
  `
  A5:2 E5 A5 G5:3 E5 C5 D5 C5 A4 G4:3 - D5:2 A5 D5 E5:3 C5 A4 C5 D5 C5 D5:3 -
  A5:2 C6 A5 G5:2 E5 G5 A5 C6 D6 C6 G5:3 - A5:2 D5 E5 C5 D5 A5:2 G5:4 -:4`,
];

// name: [beats a minute, beats a bar, echo, ...parts]
const TUNES = {
  Main_Music_4: [96, 4, 0.3, [SAILS, 'lowHorn', 'voyage'], [HORIZON, 'flute', 'harp']],
  Home: [104, 3, 0.3, [ANCHOR, 'flute', 'harp'], [MOON, 'bells', 'waltz'], [TIDE, 'lowFlute', 'harp']],
  StoryScene: [92, 4, 0.28, [GULLS, 'flute', 'voyage'], [ISLANDS, 'bells', 'harp']],
  ShopScene: [112, 4, 0.2, [STALLS, 'zither', 'market'], [BARGAIN, 'bells', 'market']],
  Combat: [132, 4, 0.2, [BOARDING, 'horn', 'battle'], [SMOKE, 'lowHorn', 'lull'], [BROADSIDE, 'horn', 'battle']],
  Combat2: [148, 4, 0.2, [LAST_WAVE, 'horn', 'battle'], [GALE, 'lowHorn', 'battle']],
  Arena: [116, 4, 0.24, [BANNERS, 'horn', 'march'], [LAURELS, 'flute', 'march']],
  Boss: [72, 4, 0.38, [LEVIATHAN, 'lowHorn', 'deep'], [UNDERTOW, 'bells', 'deep']],
  Guild: [112, 3, 0.26, [TANKARDS, 'lowHorn', 'waltz'], [BROTHERS, 'flute', 'harp']],
  Fair: [124, 4, 0.2, [LANTERNS, 'zither', 'fair'], [KITES, 'flute', 'fair']],
};

const play = name => {
  const [tempo, beats, echo, ...parts] = TUNES[name],
    beat = 60 / tempo;
  const track = new Track(parts.flatMap(([[chords]]) => words(chords)).length * beats * beat, true);
  let start = 0; // of a part, in beats
  for (const [[chords, melody], lead, band] of parts) {
    words(chords).forEach((chord, number) =>
      BANDS[band](track, {at: (start + number * beats) * beat, beat, beats, number, chord: words(CHORDS[chord])}),
    );
    let at = start;
    for (const [note, length = 1] of words(melody).map(word => word.split(':'))) {
      if (note !== '-') LEADS[lead](track, at * beat, note, length * beat);
      at += +length;
    }
    start += words(chords).length * beats;
    if (at !== start) throw new Error(`${name}: the melody over "${chords}" is ${at - start} beats too long`);
  }
  return master(track.room(echo), LOUDNESS);
};

// With a title, a tune can also be chosen in the player's own music box. The opening knows one by a second name.
export const music = async (name, title) => {
  const track = play(name),
    ogg = await track.encoded('ogg', 2),
    files = {[`resources/Sounds/Bg/${name}.ogg`]: ogg};
  if (name === 'StoryScene') files['resources/Sounds/OpenStory/open_bg.ogg'] = ogg;
  if (title) files[`data/n/${name.toLowerCase()}.mp3`] = await track.song().encoded('mp3', 5);
  return files;
};
export const titles = songs => ({
  'data/n/t.txt': Object.entries(songs)
    .map(([name, title]) => `${name.toLowerCase()}.mp3;${title}\n`)
    .join(''),
});
// The tracks that each group of music draws from.
export const groups = () => {
  const tracks = Object.fromEntries(Object.keys(TUNES).map(name => [name, [name]]));
  return {'resources/Sounds/groups.json': JSON.stringify(tracks, null, 1) + '\n'};
};
