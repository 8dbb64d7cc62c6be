// Effects. Names with capitals or "sfx_" are those that the game's rules ask for.
import {bounded} from './lib/mastering.mjs';
import {Track} from './lib/synth.mjs';

// name: [seconds, what is played, its peak]
const EFFECTS = {
  click: [
    0.16,
    t => {
      t.slide(0, 620, 940, 0.06, 0.4);
      t.hiss(0, 0.03, 0.25, 0, {from: 5200});
      t.bell(0.01, 1320, 0.08, 0, 0.12);
    },
    0.42,
  ],
  tab: [
    0.16,
    t => {
      t.slide(0, 500, 640, 0.07, 0.4);
      t.hiss(0, 0.03, 0.2, 0, {from: 3600});
    },
    0.36,
  ],
  open: [
    0.42,
    t => {
      t.hiss(0, 0.3, 0.35, 0, {from: 700, to: 3400, attack: 0.08, fall: 2});
      t.bell(0.04, 'E5', 0.14, -0.2, 0.35);
      t.bell(0.1, 'A5', 0.14, 0.2, 0.32);
    },
    0.45,
  ],
  close: [
    0.36,
    t => {
      t.hiss(0, 0.26, 0.32, 0, {from: 3000, to: 600, attack: 0.02, fall: 3});
      t.bell(0.02, 'A5', 0.11, 0.2, 0.25);
      t.bell(0.08, 'E5', 0.11, -0.2, 0.26);
    },
    0.4,
  ],
  coin: [
    0.6,
    t => {
      [
        ['B5', 0],
        ['E6', 0.075],
      ].forEach(([n, at]) => t.bell(at, n, 0.3, 0.1, 0.5));
      t.bell(0.075, 4150, 0.06, -0.2, 0.2);
    },
    0.5,
  ],
  claim: [
    1.1,
    t => {
      ['D5', 'F#5', 'A5', 'D6'].forEach((n, i) => {
        t.bell(i * 0.075, n, 0.24, i * 0.2 - 0.3, 0.7);
        t.pluck(i * 0.075, n, 0.16, 0, {ring: 0.6});
      });
      t.hiss(0.22, 0.5, 0.07, 0, {from: 7000, fall: 4});
    },
    0.55,
  ],
  error: [
    0.4,
    t => {
      t.slide(0, 232, 208, 0.14, 0.4, 0, {edge: 0.5});
      t.slide(0.15, 196, 168, 0.2, 0.4, 0, {edge: 0.5});
    },
    0.42,
  ],
  swipe: [0.3, t => t.hiss(0, 0.26, 0.6, 0, {from: 900, to: 4200, attack: 0.06, fall: 3}), 0.38],
  card: [0.12, t => t.hiss(0, 0.08, 0.6, 0, {from: 2600, to: 5200, width: 0.5}), 0.32],
  knock: [
    0.2,
    t => {
      t.drum(0, 320, 0.5, 0, 0.07);
      t.hiss(0, 0.025, 0.4, 0, {from: 1800, width: 0.4});
    },
    0.45,
  ],
  smash: [
    0.7,
    t => {
      t.drum(0, 130, 0.6, 0, 0.16);
      t.hiss(0, 0.4, 0.6, 0, {from: 4200, to: 1400});
      [2310, 3170, 1830, 2740, 3620].forEach((hz, i) => t.bell(0.03 + i * 0.055, hz, 0.14, (i % 2) - 0.5, 0.1));
    },
    0.6,
  ],
  select: [
    0.3,
    t => {
      t.pluck(0, 'A4', 0.4, 0, {ring: 0.3});
      t.bell(0, 'A5', 0.12, 0, 0.25);
    },
    0.45,
  ],
  equip: [
    0.5,
    t => {
      t.hiss(0, 0.06, 0.5, 0, {from: 2400});
      t.bell(0.015, 1870, 0.2, 0.2, 0.3);
      t.bell(0.02, 2790, 0.12, -0.2, 0.24);
      t.drum(0, 150, 0.4, 0, 0.12);
    },
    0.48,
  ],
  upgrade: [
    1.2,
    t => {
      t.slide(0, 260, 1040, 0.4, 0.16, 0, {attack: 0.1, fall: 1});
      ['A5', 'C#6', 'E6'].forEach((n, i) => t.bell(0.36 + i * 0.05, n, 0.24, i * 0.4 - 0.4, 0.8));
      t.hiss(0.34, 0.6, 0.1, 0, {from: 6400, fall: 4});
    },
    0.52,
  ],
  levelup: [
    1.9,
    t => {
      [
        ['D5', 0],
        ['F#5', 0.12],
        ['A5', 0.24],
        ['D6', 0.36],
      ].forEach(([n, at], i) => {
        t.brass(at, n, i === 3 ? 0.8 : 0.1, 0.13);
        t.bell(at, n, 0.13, 0.2, 0.9);
      });
      t.brass(0.36, 'A5', 0.8, 0.08, -0.4);
      t.brass(0.36, 'F#5', 0.8, 0.08, 0.4);
      t.drum(0.36, 80, 0.5, 0, 0.4);
    },
    0.6,
  ],
  recruit: [
    1.3,
    t => {
      ['A4', 'C#5', 'E5', 'A5', 'C#6'].forEach((n, i) => t.pluck(i * 0.06, n, 0.26, i * 0.25 - 0.5, {ring: 1}));
      t.bell(0.34, 'E6', 0.2, 0, 0.9);
    },
    0.55,
  ],
  dice: [
    0.5,
    t =>
      [0, 0.06, 0.13, 0.19, 0.28, 0.4].forEach((at, i) => {
        t.hiss(at, 0.035, 0.6 - i * 0.07, i % 2 ? 0.3 : -0.3, {from: 1500 + ((i * 370) % 900), width: 0.3});
      }),
    0.5,
  ],
  star: [
    0.7,
    t => {
      t.bell(0, 'E6', 0.26, 0, 0.6);
      t.bell(0.05, 'B6', 0.15, 0.2, 0.5);
      t.drum(0, 120, 0.3, 0, 0.14);
    },
    0.5,
  ],
  chest: [
    1,
    t => {
      t.hiss(0, 0.25, 0.25, 0, {from: 300, to: 800, attack: 0.05, width: 0.3});
      t.drum(0.2, 110, 0.5, 0, 0.2);
      ['G5', 'B5', 'D6', 'G6'].forEach((n, i) => t.bell(0.26 + i * 0.05, n, 0.18, i * 0.3 - 0.4, 0.6));
    },
    0.55,
  ],
  gull: [
    0.9,
    t =>
      [
        [0, 1500, 2100, 0.2],
        [0.2, 2100, 1350, 0.26],
        [0.5, 1700, 1300, 0.24],
      ].forEach(([at, a, b, s]) => t.slide(at, a, b, s, 0.1, 0.3, {edge: 0.5, attack: 0.03, fall: 1})),
    0.3,
  ],
  // With an alert that the player likes to read: three steps up, and the gull agrees.
  good_news: [
    1.3,
    t => {
      ['G5', 'B5', 'D6'].forEach((n, i) => {
        t.bell(i * 0.1, n, 0.24, i * 0.3 - 0.3, 0.7);
        t.pluck(i * 0.1, n, 0.2, 0, {ring: 0.7});
      });
      t.slide(0.5, 1500, 2000, 0.12, 0.05, 0.3, {edge: 0.5, attack: 0.03, fall: 1});
      t.slide(0.64, 2000, 1400, 0.22, 0.05, 0.3, {edge: 0.5, attack: 0.03, fall: 1});
    },
    0.5,
  ],
  sfx_slash1: [
    0.42,
    t => {
      t.hiss(0, 0.16, 0.8, -0.1, {from: 1400, to: 6500, attack: 0.03, fall: 3});
      t.hiss(0.1, 0.1, 0.8, 0.1, {from: 2600, to: 700, fall: 5});
      t.drum(0.1, 120, 0.7, 0, 0.18);
    },
    0.62,
  ],
  hit1: [
    0.3,
    t => {
      t.drum(0, 135, 0.9, 0, 0.18, 1.8);
      t.hiss(0, 0.09, 0.7, 0, {from: 1900, to: 600});
    },
    0.6,
  ],
  hit2: [
    0.34,
    t => {
      t.drum(0, 100, 0.9, 0, 0.24, 1.4);
      t.hiss(0, 0.12, 0.8, 0, {from: 1200, to: 380, width: 0.5});
    },
    0.62,
  ],
  crit: [
    0.8,
    t => {
      t.hiss(0, 0.12, 0.7, 0, {from: 1200, to: 7000, attack: 0.05, fall: 2});
      t.drum(0.1, 76, 1, 0, 0.5, 2.2);
      t.hiss(0.1, 0.3, 0.8, 0, {from: 2600, to: 300});
      t.bell(0.1, 1760, 0.14, 0.2, 0.5);
      t.bell(0.1, 2490, 0.09, -0.2, 0.4);
    },
    0.72,
  ],
  miss: [0.3, t => t.hiss(0, 0.26, 0.6, 0.2, {from: 3200, to: 900, attack: 0.05, fall: 3, width: 0.5}), 0.36],
  heal: [
    1.1,
    t =>
      ['F5', 'A5', 'C6', 'F6'].forEach((n, i) => {
        t.bell(i * 0.09, n, 0.18, i * 0.3 - 0.45, 0.9);
        t.flute(i * 0.09, n, 0.2, 0.05);
      }),
    0.5,
  ],
  skill: [
    1.1,
    t => {
      t.slide(0, 130, 780, 0.55, 0.22, 0, {edge: 0.5, attack: 0.15, fall: 0.5, way: 1.6});
      t.hiss(0, 0.6, 0.4, 0, {from: 400, to: 5200, attack: 0.4, fall: 0.5});
      t.drum(0.56, 64, 1, 0, 0.5, 2);
      t.hiss(0.56, 0.5, 0.7, 0, {from: 4200, to: 300});
    },
    0.7,
  ],
  sfx_water1: [
    0.8,
    t => {
      t.hiss(0, 0.6, 0.8, 0, {from: 600, to: 2600, attack: 0.08, fall: 3, width: 0.5});
      for (let i = 0; i < 7; i++)
        t.slide(0.06 + i * 0.06, 420 + ((i * 211) % 500), 900 + ((i * 307) % 700), 0.07, 0.12, i % 2 ? 0.4 : -0.4);
      t.drum(0.08, 95, 0.5, 0, 0.25);
    },
    0.6,
  ],
  sfx_saint1: [
    0.9,
    t => {
      t.drum(0, 70, 0.8, 0, 0.4, 1);
      t.hiss(0, 0.5, 0.7, 0, {from: 500, to: 160, width: 0.4});
      ['C5', 'G5', 'C6'].forEach((n, i) => t.bell(0.03 * i, n, 0.15, i * 0.3 - 0.3, 0.8));
    },
    0.6,
  ],
  sfx_action: [
    0.3,
    t => {
      t.pluck(0, 'D4', 0.4, 0, {ring: 0.26});
      t.drum(0, 130, 0.5, 0, 0.12);
      t.hiss(0, 0.05, 0.3, 0, {from: 3000});
    },
    0.5,
  ],
  sfx_buff: [
    1,
    t => {
      t.slide(0, 330, 990, 0.34, 0.14, 0, {attack: 0.08, fall: 1.2});
      ['D5', 'A5', 'D6'].forEach((n, i) => t.bell(0.16 + i * 0.08, n, 0.18, i * 0.4 - 0.4, 0.7));
      t.hiss(0.1, 0.6, 0.12, 0, {from: 5200, to: 8000, attack: 0.15});
    },
    0.55,
  ],
  thunder: [
    2.6,
    t => {
      t.hiss(0, 0.2, 0.8, -0.2, {from: 4200, to: 700});
      t.hiss(0.08, 2.3, 0.9, 0.2, {from: 320, to: 70, attack: 0.1, fall: 3, width: 0.6});
      [0.05, 0.4, 0.75].forEach((at, i) => t.drum(at, 48, 0.9 - i * 0.25, 0, 0.9, 0.8));
    },
    0.7,
  ],
  'OpenStory/open_danhnhau': [
    2.2,
    t => {
      [0, 0.3, 0.6].forEach(at => t.drum(at, 62, 0.8, 0, 0.5, 1.5));
      ['D3', 'A3', 'D4', 'F4'].forEach((n, i) => t.brass(0.6, n, 1.2, 0.1, i * 0.4 - 0.6));
    },
    0.66,
  ],
  'OpenStory/open_ketthuc': [
    6,
    t => {
      [
        ['A4', 0.4, 0.7],
        ['D5', 1.2, 0.7],
        ['E5', 2, 0.7],
        ['F#5', 2.8, 2],
      ].forEach(([n, at, s]) => t.flute(at, n, s, 0.18));
      [
        ['Bb2', 'F3', 'D4', 0],
        ['D3', 'A3', 'F#4', 2.6],
      ].forEach(([a, b, c, at]) => [a, b, c].forEach((n, i) => t.pad(at, n, 2.6, 0.07, i * 0.4 - 0.4)));
    },
    0.55,
  ],
  Victory: [
    3.6,
    t => {
      [
        ['D4', 'A4', 'D5', 0, 0.24],
        ['D4', 'A4', 'D5', 0.3, 0.12],
        ['D4', 'A4', 'F#5', 0.45, 0.3],
        ['E4', 'B4', 'E5', 0.9, 0.24],
        ['F#4', 'C#5', 'F#5', 1.2, 0.24],
        ['G4', 'B4', 'G5', 1.5, 0.24],
        ['A4', 'D5', 'A5', 1.8, 1.5],
      ].forEach(([a, b, c, at, s]) => {
        t.brass(at, a, s, 0.09, -0.4);
        t.brass(at, b, s, 0.09, 0.4);
        t.brass(at, c, s, 0.13);
      });
      [0, 0.3, 0.45, 0.9, 1.2, 1.5, 1.8].forEach(at => t.drum(at, 82, 0.5, 0, 0.35));
      t.hiss(1.8, 1.4, 0.22, 0, {from: 6000, fall: 5});
      ['A5', 'D6', 'F#6', 'A6'].forEach((n, i) => t.bell(1.95 + i * 0.09, n, 0.1, i * 0.3 - 0.4, 1.2));
    },
    0.7,
  ],
  Lost: [
    3.6,
    t => {
      [
        ['D5', 0, 0.45],
        ['C5', 0.5, 0.45],
        ['Bb4', 1, 0.45],
        ['A4', 1.5, 1.4],
      ].forEach(([n, at, s]) => t.flute(at, n, s, 0.2));
      [
        ['D3', 'F3', 'A3', 0, 0.9],
        ['Bb2', 'D3', 'F3', 1, 0.4],
        ['A2', 'C#3', 'E3', 1.5, 1.5],
      ].forEach(([a, b, c, at, s]) => [a, b, c].forEach((n, i) => t.pad(at, n, s, 0.09, i * 0.4 - 0.4)));
      t.drum(1.5, 58, 0.5, 0, 0.8, 0.6);
    },
    0.6,
  ],
  Call_Heroes: [
    2.6,
    t => {
      t.hiss(0, 2.2, 0.4, 0, {from: 260, to: 4800, attack: 1.8, fall: 0.2});
      t.slide(0, 98, 392, 2.1, 0.14, 0, {attack: 0.8, fall: 0.2, edge: 0.5});
      for (let i = 0; i < 12; i++) t.drum(2.1 * (1 - (1 - i / 12) ** 1.5), 92, 0.2 + i * 0.035, 0, 0.2);
      t.drum(2.12, 62, 0.9, 0, 0.45, 1.5);
    },
    0.66,
  ],
  Open_Heroes: [
    2.3,
    t => {
      t.drum(0, 60, 0.9, 0, 0.6, 2);
      t.hiss(0, 1.6, 0.4, 0, {from: 7000, to: 2500, fall: 5});
      [
        ['D4', 'A4', 'D5', 'F#5'],
        ['G4', 'B4', 'D5', 'G5'],
        ['A4', 'D5', 'F#5', 'A5'],
      ].forEach((chord, i) =>
        chord.forEach((n, k) => t.brass([0, 0.35, 0.7][i], n, i === 2 ? 1.3 : 0.24, 0.08, k * 0.4 - 0.6)),
      );
      ['D6', 'F#6', 'A6', 'D7'].forEach((n, i) => t.bell(0.76 + i * 0.08, n, 0.1, i * 0.3 - 0.4, 1.2));
    },
    0.7,
  ],
};

// The nth of `parts` shares of all effects.
export const effects = async (nth, parts) => {
  const files = {};
  for (const [name, [seconds, play, peak]] of Object.entries(EFFECTS).filter((_, i) => i % parts === nth)) {
    const track = new Track(seconds);
    play(track);
    track.room(seconds > 0.9 ? 0.16 : 0.07, 0.6).level(peak, 1.3);
    files[`resources/Sounds/${name.includes('/') ? '' : 'FX/'}${name}.ogg`] = await bounded(track).encoded('ogg', 4);
  }
  return files;
};
