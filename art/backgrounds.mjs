// Backgrounds of screens, in layers that move on their own. The reader's side is described in README.md.
import {crop, draw, png} from './lib/image.mjs';
import {packSparse} from './lib/sparse.mjs';
import {circle, gradient, path, rect} from './lib/svg.mjs';
import {
  area,
  band,
  barrel,
  clouds,
  crate,
  glints,
  glow,
  gull,
  lantern,
  palm,
  planks,
  put,
  random,
  ridge,
  ship,
  stars,
} from './scenery.mjs';

export const W = 1320; // What repeats does so after this width; a wider window sees the rest mirrored at its ends.
export const WIDE = 1720; // a window of 16 to 9, for scenes with depth, where a mirrored end would show as a kink

// A layer is drawn in its own box: x, y is the middle of its upper edge, y downwards from the middle of the screen.
export const layer = (name, y, h, body, {w = W, x = 0, scale = 1.25, ...moves} = {}) => ({
  name,
  x,
  y,
  w,
  h,
  body,
  scale,
  moves,
});

// The crest of a wave that fades into the water below it.
const swellOf = (y, size, color) => {
  const [def, fill] = gradient([
      [color, 0, 0.5],
      [color, 1, 0],
    ]),
    step = W / Math.round(66 / size);
  const crests = ` q${step / 2} ${size * 2.4} ${step} 0`.repeat(Math.round(W / step));
  return def + path(`M${-W / 2} ${y - 14}${crests} v78 H${-W / 2}Z`, `fill="${fill}"`);
};

const scenes = {
  // seen from above, without a horizon
  open_sea: () => [
    layer('water', -760, 1520, area(-W / 2, -760, W, 1520, ['#1d5f93', '#2f93b5', '#4fbccb']), {
      scale: 0.25,
      fill: 'both',
    }),
    ...[0, 1].map(i =>
      layer(
        `waves${i}`,
        -760,
        1520,
        Array.from({length: 10}, (_, row) =>
          glints(
            -W / 2,
            W / 2 - 80,
            -750 + row * 150,
            -600 + row * 150,
            6,
            '#d9f6fb',
            10 * i + row,
            0.8,
            0.2 + 0.14 * i,
          ),
        ).join(''),
        {scale: 1, drift: [i ? 9 : -5, 0], sway: [0, 5, 4 + i]},
      ),
    ),
  ],
  home: () => {
    const next = random(3),
      rail = 20;
    const posts = Array.from({length: 18}, (_, i) => i)
      .map(i =>
        put(
          -W / 2 + 30 + i * 75,
          rail,
          path(
            'M-8 66 V14 Q-12 8 -8 0 H8 Q12 8 8 14 V66Z',
            'fill="#a66f3f" stroke="#1b2333" stroke-width="3" stroke-linejoin="round"',
          ) + path('M-4 16 V62', 'stroke="#d9a061" stroke-width="3" opacity=".7"'),
        ),
      )
      .join('');
    return [
      layer(
        'sky',
        -760,
        840,
        area(-W / 2, -760, W, 840, ['#14427a', '#2f7fb8', ['#8fd0e6', 0.82], ['#ffe9b8', 1]]) +
          glow(-130, -170, 330, '#fff3c4', 0.95) +
          circle(-130, -170, 44, 'fill="#fffbe6"'),
        {scale: 0.5, fill: 'up'},
      ),
      layer(
        'clouds-far',
        -420,
        300,
        clouds(
          [
            [-560, -240, 0.7],
            [-330, -330, 0.9],
            [-70, -210, 0.55],
            [150, -300, 0.8],
            [390, -230, 0.66],
            [560, -340, 0.5],
          ],
          '#cfe8f5',
          '#b2d8ec',
          0.8,
        ),
        {drift: [-5, 0]},
      ),
      layer(
        'clouds',
        -400,
        330,
        clouds([
          [-480, -160, 1.15],
          [-200, -300, 0.95],
          [120, -180, 0.8],
          [440, -290, 1.25],
        ]),
        {drift: [-11, 0]},
      ),
      layer(
        'land',
        -120,
        160,
        ridge(-W / 2, W / 2, 0, 90, 210, 40, '#7fb3b0', 12, true) +
          ridge(-W / 2, W / 2, 6, 60, 260, 40, '#4f9482', 31, true) +
          put(-250, -14, palm('#2c6b55'), 0.36) +
          put(-222, -10, palm('#2c6b55'), 0.28, 'flip') +
          put(420, -12, palm('#2c6b55'), 0.32) +
          put(
            -300,
            -30,
            path('M-9 0 L-6 -54 H6 L9 0Z', 'fill="#fff6df"') +
              path('M-8 -16 L-7.4 -30 H7.4 L8 -16Z', 'fill="#d94b3d"') +
              path('M-9 -54 H9 L0 -68Z', 'fill="#c8402f"'),
            0.8,
          ),
      ),
      layer(
        'sea',
        -4,
        200,
        area(-W / 2, -4, W, 200, ['#6fd0dc', ['#2f93b5', 0.25], '#12466f']) +
          glow(-130, 10, 220, '#fff3c4', 0.5) +
          glints(-W / 2, W / 2, 6, 150, 26, '#d9f6fb', 5),
      ),
      layer(
        'waves-far',
        18,
        170,
        band(-W / 2, W / 2, 34, 7, 110, 190, '#2d8fb0', 0.75) +
          glints(-W / 2 + 20, W / 2 - 60, 44, 70, 12, '#bfe8f2', 8, 0.8, 0.5),
        {drift: [7, 0], sway: [0, 2.5, 5]},
      ),
      layer('ship', -220, 280, put(0, 26, ship(), 0.92), {w: 330, x: 40, scale: 2, sway: [4, 4, 6], tilt: [1.6, 7]}),
      layer(
        'waves',
        34,
        160,
        band(-W / 2, W / 2, 56, 10, 165, 200, '#217aa0', 0.92) +
          band(-W / 2, W / 2, 84, 10, 220, 200, '#195f88', 0.9) +
          glints(-W / 2 + 30, W / 2 - 90, 66, 130, 12, '#bfe8f2', 18, 1, 0.5),
        {drift: [-13, 0], sway: [0, 3, 4]},
      ),
      layer(
        'gulls',
        -300,
        160,
        put(-180, -230, gull(), 1) + put(-120, -262, gull(), 0.7) + put(260, -200, gull(), 0.8),
        {drift: [16, 0], sway: [0, 8, 7]},
      ),
      layer(
        'deck',
        6,
        760,
        planks(-W / 2, W / 2, 80, 766, 13, '#b9804a', 4, 1.06) +
          rect(-W / 2, 80, W, 16, 0, 'fill="#000" opacity=".22"') +
          posts +
          rect(-W / 2 - 6, 68, W + 12, 20, 0, 'fill="#6b4326" stroke="#1b2333" stroke-width="3"') +
          rect(-W / 2 - 6, 10, W + 12, 17, 6, 'fill="#8a5a33" stroke="#1b2333" stroke-width="3"') +
          path(`M${-W / 2} 14.6 H${W / 2}`, 'stroke="#d9a061" stroke-width="3" opacity=".8"') +
          [-630, -480, 470, 620].map((x, i) => put(x, 150 + next() * 12, i % 2 ? barrel() : crate(), 1.5)).join('') +
          put(-292, 62, lantern(), 1) +
          put(292, 62, lantern(), 1),
        {fill: 'down'},
      ),
    ];
  },
  sea: () => [
    layer(
      'sky',
      -760,
      860,
      area(-W / 2, -760, W, 860, ['#1b2a5e', '#5a4a8f', ['#e0826b', 0.72], ['#ffd08a', 1]]) +
        stars(-W / 2, W / 2, -740, -340, 90, 5) +
        glow(0, 60, 420, '#fff0b8', 0.9) +
        circle(0, 52, 78, 'fill="#fff6d0"'),
      {scale: 0.6, fill: 'up'},
    ),
    layer(
      'clouds',
      -330,
      330,
      clouds(
        [
          [-520, -60, 1.2],
          [-250, -190, 0.9],
          [40, -250, 0.7],
          [280, -110, 1.1],
          [560, -220, 0.9],
        ],
        '#f7b79a',
        '#c97f8f',
        0.85,
      ),
      {drift: [-7, 0]},
    ),
    layer(
      'land',
      -10,
      130,
      ridge(-W / 2, W / 2, 92, 70, 240, 112, '#7a5a8a', 9, true) +
        put(-360, 78, palm('#4a3a6b', '#4a3a5b'), 0.5) +
        put(-330, 82, palm('#4a3a6b', '#4a3a5b'), 0.36, 'flip') +
        put(470, 80, palm('#4a3a6b', '#4a3a5b'), 0.42),
    ),
    layer(
      'sea',
      94,
      680,
      area(-W / 2, 94, W, 680, [
        ['#ffc98a', 0],
        ['#b0708f', 0.08],
        ['#3f5a9a', 0.3],
        ['#15264f', 1],
      ]) +
        glow(0, 100, 300, '#ffe9b0', 0.75) +
        glints(-W / 2, W / 2, 110, 420, 60, '#ffe3c0', 21, 1.3, 0.45),
      {scale: 0.9, fill: 'down'},
    ),
    layer(
      'waves-far',
      150,
      320,
      band(-W / 2, W / 2, 176, 9, 132, 470, '#46599c', 0.7) +
        glints(-W / 2 + 20, W / 2 - 60, 186, 230, 14, '#ffd9b0', 8, 1, 0.5),
      {drift: [9, 0], sway: [0, 3, 5]},
    ),
    layer('ship', -330, 610, put(0, 250, ship({sail: '#fff0d6'}), 2.1), {
      w: 720,
      x: 0,
      sway: [6, 7, 7],
      tilt: [1.8, 8],
    }),
    layer(
      'waves',
      210,
      420,
      band(-W / 2, W / 2, 240, 13, 165, 630, '#2f4788', 0.95) +
        band(-W / 2, W / 2, 300, 15, 220, 630, '#243a75', 0.95) +
        band(-W / 2, W / 2, 380, 17, 264, 630, '#1b2d61', 0.97) +
        glints(-W / 2 + 30, W / 2 - 120, 260, 420, 20, '#c9d4ff', 18, 1.4, 0.4),
      {drift: [-16, 0], sway: [0, 5, 4.4]},
    ),
    layer(
      'front',
      430,
      340,
      band(-W / 2, W / 2, 464, 19, 330, 770, '#14234f', 1) +
        glints(-W / 2 + 30, W / 2 - 160, 480, 600, 10, '#8fa3e0', 28, 1.9, 0.35),
      {drift: [24, 0], sway: [0, 6, 5.2], fill: 'down'},
    ),
    layer(
      'gulls',
      -300,
      170,
      put(-200, -210, gull(), 1.1) + put(-130, -250, gull(), 0.8) + put(240, -180, gull(), 0.9),
      {drift: [18, 0], sway: [0, 9, 7]},
    ),
  ],
  // Behind lists and panels: a quiet sea in slanting light. One full layer; what moves is narrow, and so cheap to draw.
  plain: () => {
    const horizon = -130,
      [beamDef, beam] = gradient([
        ['#fff3c4', 0, 0.3],
        ['#fff3c4', 1, 0],
      ]);
    const beams = [
      [-520, 90],
      [-310, 50],
      [-150, 110],
      [70, 46],
      [220, 96],
      [430, 60],
    ]
      .map(([x, w]) => path(`M${x * 0.55} -760 h${w * 0.5} L${x * 1.15 + w * 1.3} 260 h${-w * 1.6}Z`, `fill="${beam}"`))
      .join('');
    const swell = (i, y, size, color) =>
      layer(`swell-${i}`, y - 24, 90, swellOf(y, size, color), {
        scale: 1,
        drift: [i % 2 ? -4 - 2 * i : 4 + 2 * i, 0],
        sway: [0, 2 + i, 5 + i],
      });
    return [
      layer(
        'water',
        -760,
        1520,
        area(-W / 2, -760, W, 760 + horizon, ['#173463', ['#2c69a0', 0.6], '#86c3d6']) +
          glow(0, horizon, 420, '#ffe9b8', 0.4) +
          ridge(-W / 2, W / 2, horizon, 46, 230, horizon + 8, '#4f8fae', 12, true) +
          area(-W / 2, horizon, W, 760 - horizon, ['#4fa6c0', ['#276f9c', 0.16], ['#19466f', 0.55], '#0f2747']) +
          beamDef +
          beams,
        {scale: 0.6, fill: 'both'},
      ),
      layer(
        'clouds',
        -390,
        150,
        clouds(
          [
            [-520, -290, 0.7],
            [-210, -310, 0.55],
            [190, -280, 0.8],
            [480, -315, 0.5],
          ],
          '#9cc8e2',
          '#7fb0d2',
          0.45,
        ),
        {scale: 0.8, drift: [-4, 0]},
      ),
      // Beside the widest panel: behind one, only its flag would show.
      layer('ship', horizon - 72, 96, put(0, horizon + 12, ship(), 0.24), {
        w: 110,
        x: 735,
        scale: 2,
        sway: [14, 1.5, 19],
        tilt: [2, 6],
      }),
      swell(0, horizon + 40, 4, '#9fdcec'),
      swell(1, 30, 7, '#62b4d6'),
      swell(2, 210, 10, '#4590bd'),
      swell(3, 410, 13, '#3573a3'),
    ];
  },
};

// Rows at an edge that are clear, or that the game repeats there anyway, cost memory and time. Some remain, since a small
// window shows copies of a half and a quarter of the size, in which the last row is mixed from several. What tilts keeps
// its middle.
const KEPT_ROWS = 8;
const rowsInUse = ({w, h, data}, {tilt, fill}) => {
  if (tilt) return [0, h];
  const row = y => data.subarray(y * w * 4, (y + 1) * w * 4);
  const spare = (isRepeated, fromEdge) => {
    const edge = fromEdge(0);
    let equal = 1;
    while (equal < h && edge.equals(fromEdge(equal))) equal++;
    return isRepeated || edge.every(byte => byte === 0) ? Math.max(0, equal - KEPT_ROWS) : 0;
  };
  const top = spare(fill === 'up' || fill === 'both', row);
  return [top, Math.max(2, h - top - spare(fill === 'down' || fill === 'both', y => row(h - 1 - y)))];
};

export const layered = (name, drawn) => {
  const files = {},
    layers = drawn.map(({name: image, x, y, w, h, body, scale, moves}) => {
      // A single figure is drawn around x 0 and put to its place by the table.
      const whole = draw(body, w, h, scale, [-w / 2, y]),
        [top, rows] = rowsInUse(whole, moves),
        unit = h / whole.h;
      const used = crop(whole, [0, top, whole.w, rows]),
        sparse = !moves.tilt && !moves.fill && packSparse(used);
      files[`backgrounds/${name}/${image}.png`] = sparse ? sparse.png : png(used);
      return {
        image: `${image}.png`,
        x,
        y: -(y + (top + rows / 2) * unit),
        w,
        h: rows * unit,
        ...moves,
        ...sparse?.table,
      };
    });
  files[`backgrounds/${name}/background.json`] =
    JSON.stringify({layers}, null, 1).replace(
      /\[\s+([^[\]{}]+?)\s+\]/g,
      (_, inner) => `[${inner.replace(/\s+/g, ' ')}]`,
    ) + '\n';
  return files;
};
export const background = name => layered(name, scenes[name]());
