// The harbours that stand for the game servers in their list. Atlas theme/ports.
import {lighthouse, palace, peak, tower, volcano} from './landmarks.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {INK, clip, rect} from './lib/svg.mjs';
import {area, band, cloud, glints, glow, house, palm, pine, put, ridge, rock, ship, stars} from './scenery.mjs';

const W = 248,
  H = 92,
  SHORE = 64; // where the land meets the water

// Sky, what stands on the shore, and the water in front of it.
const scene = (sky, sea, behind, shore, boat = '') =>
  area(0, 0, W, SHORE + 4, sky) +
  behind +
  shore +
  area(0, SHORE, W, H - SHORE, sea) +
  glints(0, W, SHORE + 4, H, 9, '#ffffff', 7, 0.6, 0.5) +
  boat +
  band(-10, W + 30, 84, 5, 40, H, sea[1], 0.9);
const hills = (color, seed) => ridge(-10, W, SHORE + 4, 40, 70, SHORE + 6, color, seed, true);

const PORTS = [
  scene(
    ['#ffb06a', '#ffe3a8'],
    ['#3f8fa8', '#1f5f78'],
    glow(206, 40, 40, '#ffffff', 0.8) + put(120, 68, volcano(), 0.5),
    put(40, 66, palm('#3a6a4a'), 0.4) + put(196, 66, house('#f6dcb0', '#7a4bc0'), 0.32),
  ),
  scene(
    ['#8fd0e8', '#fff1cf'],
    ['#4a9ad8', '#235f9f'],
    cloud(196, 18, 0.28) + hills('#a8c48a', 5),
    put(118, 66, palace('#f6e7c6', '#4a86c8'), 0.62) + put(44, 66, palm(), 0.34) + put(212, 66, palm(), 0.4),
  ),
  scene(
    ['#2a3358', '#6a7fa8'],
    ['#2f4a78', '#1a2c52'],
    stars(0, W, 4, 40, 16, 3) + put(160, 68, peak('#55608a'), 0.66) + put(60, 68, peak('#465078'), 0.46),
    put(112, 66, tower('#8a92a8', '#c8402f'), 0.44) + put(26, 67, rock('#3a4262'), 0.5),
    put(206, 80, ship({sail: '#d8dcea'}), 0.16),
  ),
  scene(
    ['#9fc4dc', '#f2f8fc'],
    ['#6fa8c8', '#3f7898'],
    put(64, 68, peak('#8fa6bd', '#ffffff'), 0.56) + put(190, 68, peak('#a0b4c8', '#ffffff'), 0.46),
    put(128, 66, house('#d8c8b0', '#3f6a9a'), 0.36) +
      put(98, 66, pine('#3f7a5a'), 0.34) +
      put(162, 66, pine('#3f7a5a'), 0.28),
  ),
  scene(
    ['#6fc6ee', '#e6f7ff'],
    ['#35b6c4', '#1b7f9c'],
    cloud(60, 20, 0.3) + cloud(170, 14, 0.22) + hills('#7fc48a', 11),
    put(52, 66, palm(), 0.42) + put(80, 66, house('#f0dcb8', '#c8553a'), 0.34) + put(112, 66, palm(), 0.34),
    put(190, 80, ship({sail: '#ffd9a0'}), 0.17),
  ),
  scene(
    ['#6a5aa8', '#ffc08a'],
    ['#5a6ab8', '#2f4388'],
    glow(70, 60, 60, '#fff0a0') + hills('#8a5f94', 3),
    put(190, 66, lighthouse(), 0.5) + put(222, 67, palm('#4a5a6a', '#4a3a4a'), 0.3),
    put(78, 80, ship(), 0.17),
  ),
];

export const atlas = () =>
  themeAtlas(
    'ports',
    PORTS.map((picture, i) =>
      sprite(
        `port_${i}`,
        W,
        H,
        clip(rect(1, 1, W - 2, H - 2, 10, ''), picture) +
          rect(1, 1, W - 2, H - 2, 10, `fill="none" stroke="${INK}" stroke-width="2"`),
      ),
    ),
  );
