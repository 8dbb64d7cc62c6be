// The grounds on which battles are fought: one picture each, with the fighters' place from y -150 down to 260.
import {draw, png} from './lib/image.mjs';
import {at, circle, clip, dark, gradient, light, path, rect, starPath} from './lib/svg.mjs';
import {
  area,
  band,
  barrel,
  bones,
  bush,
  clouds,
  coral,
  crate,
  crystal,
  flag,
  glints,
  glow,
  house,
  lantern,
  palm,
  pine,
  planks,
  put,
  random,
  ridge,
  rock,
  ship,
  stars,
  torch,
  tree,
  weed,
} from './scenery.mjs';

const W = 1280,
  H = 1440,
  L = -W / 2,
  R = W / 2,
  TOP = -H / 2,
  BOTTOM = H / 2;
const HORIZON = -180,
  EDGE = -140; // where sky meets land or sea, and where the ground begins

const sky = stops => area(L, TOP, W, HORIZON - TOP + 60, stops);
const sun = (x, y, r, color, halo) => glow(x, y, r * 6, halo ?? color, 0.8) + circle(x, y, r, `fill="${color}"`);
const sea = (top, bottom, shine = '#d9f6fb') =>
  area(L, HORIZON, W, 120, [top, bottom]) + glints(L, R, HORIZON + 6, EDGE, 22, shine, 4, 0.8);
const soil = (stops, spots, seed, edge = 14) => {
  const next = random(seed);
  const marks = Array.from({length: 70}, () => {
    const d = next(),
      y = EDGE + 30 + d * (BOTTOM - EDGE - 30),
      x = L + next() * W,
      w = 8 + d * 30;
    return (
      `<ellipse cx="${x.toFixed(0)}" cy="${y.toFixed(0)}" rx="${w.toFixed(0)}" ` +
      `ry="${(w * 0.26).toFixed(1)}" fill="${next() > 0.5 ? '#ffffff' : spots}" ` +
      `opacity="${next() > 0.5 ? 0.1 : 0.16}"/>`
    );
  }).join('');
  const shape = band(L, R, EDGE, edge, 320, BOTTOM, 'url(#none)');
  const [d] = shape.match(/d="[^"]+"/);
  return (
    clip(`<path ${d}/>`, area(L, EDGE - 30, W, BOTTOM - EDGE + 30, stops) + marks) +
    path(
      d.slice(3, -1).replace(/ V.*/, ''),
      `fill="none" stroke="${light(stops[0][0][0] === '#' ? stops[0][0] : stops[0], 0.35)}" ` +
        'stroke-width="5" opacity=".7"',
    )
  );
};
// Things at the sides, mirrored with a little difference, so that the middle stays free for the fighters.
const sides = (things, seed = 1) => {
  const next = random(seed);
  return things
    .map(
      ([body, x, y, k = 1]) =>
        put(-x, y, body, k) + put(x + next() * 40 - 20, y + next() * 16 - 8, body, k * (0.85 + next() * 0.25), 'flip'),
    )
    .join('');
};
const overcast = (color, shade, opacity = 0.9) =>
  clouds(
    [
      [-420, -470, 1.2],
      [-150, -380, 0.8],
      [190, -440, 1],
      [470, -370, 1.1],
      [60, -600, 0.9],
      [-330, -620, 0.8],
    ],
    color,
    shade,
    opacity,
  );
const stands = (color, people) => {
  const next = random(77);
  let out = '';
  for (let row = 0; row < 4; row++) {
    const y = -330 + row * 48;
    out +=
      rect(L, y, W, 56, 0, `fill="${light(color, 0.12 - row * 0.04)}"`) +
      rect(L, y, W, 7, 0, `fill="${light(color, 0.3)}"`);
    for (let x = L + (row % 2) * 20; x < R; x += 40)
      out += put(
        x + next() * 8,
        y,
        circle(0, -12, 10, `fill="${['#d9a27a', '#a8704a', '#f0cfa8', '#7a4a2a'][Math.floor(next() * 4)]}"`) +
          path('M-14 8 Q-12 -4 0 -4 Q12 -4 14 8Z', `fill="${people[Math.floor(next() * people.length)]}"`),
      );
  }
  return (
    out +
    rect(L, HORIZON + 18, W, 40, 0, `fill="${dark(color, 0.25)}"`) +
    rect(L, HORIZON + 12, W, 10, 0, `fill="${light(color, 0.25)}"`)
  );
};
const rope = y =>
  Array.from({length: 18}, (_, i) =>
    put(
      L + 20 + i * 75,
      y,
      path('M-8 52 V0 H8 V52Z', 'fill="#9a6538"') + path('M-4 4 V50', 'stroke="#c48a52" stroke-width="3"'),
    ),
  ).join('') +
  rect(L, y - 12, W, 15, 5, 'fill="#7a4a2a"') +
  rect(L, y - 11, W, 4, 2, 'fill="#b9814a"') +
  rect(L, y + 46, W, 14, 0, 'fill="#5d3a1e"');

const GROUNDS = {
  // the Gullwake's own deck
  boongtau: () =>
    sky(['#1f6aa8', '#6fc0e0', '#dff3f2']) +
    overcast('#ffffff', '#dcebf5') +
    sea('#5cc4d6', '#1f7a9e') +
    put(30, HORIZON + 18, ship({sail: '#f3e6cc'}), 0.5) +
    rope(EDGE - 46) +
    planks(L, R, EDGE + 8, BOTTOM, 18, '#b9804a', 9, 1.05) +
    sides([
      [barrel(), 285, -78, 1],
      [crate(), 345, -70, 1.1],
      [barrel(), 600, -60, 1.2],
      [lantern(), 230, EDGE - 22, 1],
    ]),
  // the bay under the moon
  vinhtrang: () =>
    sky(['#0f1740', '#27357a', '#6a6fb8']) +
    stars(L, R, TOP, HORIZON - 60, 120, 3) +
    sun(150, -400, 52, '#fff8dc', '#c9d0ff') +
    overcast('#5a66a8', '#46529a', 0.55) +
    ridge(L, R, HORIZON + 4, 80, 240, HORIZON + 20, '#2c3470', 5, true) +
    sea('#5a6ec0', '#24306e', '#e6e9ff') +
    glow(150, HORIZON + 20, 150, '#fff8dc', 0.5) +
    soil(['#a9a3c9', '#7f7cb0', '#4d4d8a'], '#2a2a5a', 5) +
    sides(
      [
        [palm('#27446e', '#3a3560'), 290, -96, 1.5],
        [palm('#2c4c78', '#3a3560'), 520, -70, 1.9],
        [rock('#5a5a94'), 230, -84, 1],
        [lantern(), 330, -40, 1.2],
      ],
      4,
    ),
  dolua: () =>
    sky(['#3a1430', '#a83a2e', '#ffb05a']) +
    path('M-300 -160 L-90 -440 Q-60 -456 -30 -430 Q10 -460 50 -440 L280 -160Z', 'fill="#4a2036"') +
    glow(-18, -440, 210, '#ff8a3a', 0.9) +
    path(
      'M-60 -440 Q-44 -390 -66 -340 Q-40 -300 -58 -250 L-34 -250 Q-16 -310 -36 -350 Q-10 -400 -22 -436Z ' +
        'M20 -440 Q34 -400 22 -370 Q44 -330 60 -290 L40 -290 Q22 -330 4 -366 Q10 -410 -4 -436Z',
      'fill="#ff8a3a"',
    ) +
    overcast('#7a3040', '#5b2236', 0.7) +
    ridge(L, R, HORIZON + 20, 90, 130, EDGE + 20, '#33182c', 8) +
    soil(['#7a4640', '#55303a', '#2f1c2c'], '#180c16', 6) +
    [
      [-210, 20, 1],
      [170, 120, 1.3],
      [-60, 300, 1.6],
      [330, -30, 1],
      [-440, 160, 1.5],
    ]
      .map(([x, y, k]) =>
        put(
          x,
          y,
          path('M-60 0 L-20 -8 L0 4 L34 -6 L70 4 L30 8 L2 12 L-24 4Z', 'fill="#ff8a3a"') +
            path('M-30 -1 L-16 -4 L0 6 L34 0', 'stroke="#ffe27a" stroke-width="3" fill="none"'),
          k,
        ),
      )
      .join('') +
    sides(
      [
        [rock('#4a2a38', 90, 60), 300, -86, 1.2],
        [rock('#3d2230', 120, 90), 500, -60, 1.4],
      ],
      2,
    ),
  rungngap: () =>
    sky(['#2a6a5a', '#6fae86', '#dbe9b0']) +
    sun(-60, -340, 60, '#fdfbd2') +
    [0.35, 0.55]
      .map((t, i) =>
        Array.from({length: 9}, (_, k) =>
          put(
            L + 60 + k * 150 + i * 70,
            HORIZON + 24 + i * 10,
            tree(['#5d9a78', '#3f7f62'][i], ['#5a7a62', '#47604a'][i]),
            1.3 + i * 0.3,
          ),
        ).join(''),
      )
      .join('') +
    area(L, HORIZON + 20, W, 60, ['#7fc0a0', '#3f7f70']) +
    soil(['#8fae5a', '#5f8a48', '#345f3a'], '#1f4028', 7) +
    sides(
      [
        [tree('#2f6b48', '#4a3a28'), 310, -70, 1.6],
        [tree('#27593d', '#3f3222'), 540, -30, 2],
        [bush('#4a8f50'), 220, -92, 0.9],
        [weed('#3f8a4a'), 370, -40, 0.6],
      ],
      6,
    ),
  // sunset beach
  bg5: () =>
    sky(['#2a3f78', '#8a5a8a', '#f3a66b']) +
    sun(60, -250, 54, '#fff0c0', '#ffcf8a') +
    overcast('#f7b08f', '#d98a8a', 0.75) +
    ridge(L, R, HORIZON + 10, 190, 200, HORIZON + 30, '#6b4a72', 21) +
    ridge(L, R, HORIZON + 14, 80, 160, HORIZON + 30, '#57406a', 4) +
    sea('#e0a08a', '#2f7fa0', '#ffe9c8') +
    soil(['#f3d79e', '#e0b878', '#b98850'], '#7a5230', 8) +
    sides(
      [
        [palm(), 290, -86, 1.5],
        [palm('#2c6b4c'), 480, -56, 1.9],
        [rock('#a8836a'), 240, -70, 0.8],
      ],
      9,
    ) +
    put(10, 210, bones(), 1.2),
  // noon on the islands
  bg6: () =>
    sky(['#1f86c8', '#7fd0ea', '#e9fbf2']) +
    sun(-170, -480, 48, '#fffbe0') +
    overcast('#ffffff', '#d6ecf7') +
    ridge(L, R, HORIZON + 8, 100, 260, HORIZON + 30, '#6fb08a', 14, true) +
    sea('#4fd0d0', '#2a9ac0') +
    soil(['#fff0c4', '#f3d896', '#dcb46c'], '#b98a4a', 9) +
    sides(
      [
        [palm('#3fa860'), 300, -90, 1.6],
        [bush('#4fb86c'), 250, -92, 0.9],
        [palm('#359a55'), 520, -50, 2],
        [rock('#c9b08a'), 350, -50, 0.9],
      ],
      3,
    ),
  // the harbour
  bg8: () =>
    sky(['#3a5a9a', '#8ab0d9', '#ffe0b0']) +
    overcast('#fff3e0', '#e6cdbb', 0.85) +
    sea('#6fb0c8', '#2f7fa0') +
    [
      [-560, '#e8c9a0', '#c8553a'],
      [-440, '#d9e0d0', '#3f7fa8'],
      [-325, '#f0d9b0', '#b5813f'],
      [-215, '#e0b8a0', '#c8402f'],
      [215, '#e8dcc0', '#3b8a6a'],
      [330, '#f0cfa8', '#c8553a'],
      [445, '#d0d9e0', '#5a5a9a'],
      [560, '#e8c9a0', '#b5813f'],
    ]
      .map(([x, wall, roof], i) => put(x, EDGE + 6, house(wall, roof, 96, 90 + ((i * 37) % 50)), 1.12))
      .join('') +
    put(0, HORIZON + 22, ship(), 0.62) +
    soil(['#c9b9a0', '#a8967f', '#7a6a5c'], '#4a4038', 10, 2) +
    Array.from({length: 9}, (_, r) =>
      Array.from({length: 14}, (_, c) => {
        const k = 1 + r * 0.22,
          y = EDGE + 30 + r * r * 6 + r * 34;
        return rect(L + c * 100 * k - 100 + (r % 2) * 50, y, 84 * k, 24 * k, 9, 'fill="#5a4c40" opacity=".14"');
      }).join(''),
    ).join('') +
    sides(
      [
        [barrel(), 290, -70, 1],
        [crate(), 350, -56, 1.1],
        [lantern(), 240, -90, 1.3],
      ],
      5,
    ),
  // the cold north
  bg9: () =>
    sky(['#2a4a8a', '#7fb0dc', '#eef6ff']) +
    path(`M${L} -560 Q-300 -680 0 -580 T${R} -600 V-520 Q300 -600 0 -500 T${L} -480Z`, 'fill="#8ff0d0" opacity=".35"') +
    ridge(L, R, HORIZON + 10, 220, 190, HORIZON + 30, '#a9c6e6', 31) +
    ridge(L, R, HORIZON + 16, 110, 170, HORIZON + 40, '#d3e4f5', 12) +
    sea('#8fc6e0', '#4a8ab5', '#ffffff') +
    soil(['#ffffff', '#dbeaf7', '#a3c0dd'], '#6f94bb', 11) +
    sides(
      [
        [pine('#3f7a72'), 280, -96, 1.1],
        [pine('#35696a'), 370, -70, 1.4],
        [pine('#2f5f66'), 520, -40, 1.8],
        [crystal('#9fdcf5'), 225, -78, 0.8],
      ],
      8,
    ),
  // a cave of crystals
  bg11: () =>
    area(L, TOP, W, 620, ['#141230', '#2f2a66', '#5a4fa8']) +
    glow(0, -260, 360, '#a48aff', 0.6) +
    path(
      `M${L} ${TOP} H${R} V-300 L560 -420 L500 -330 L430 -520 L350 -400 L270 -580 L170 -470 L90 -610 ` +
        `L0 -500 L-90 -620 L-170 -480 L-260 -570 L-340 -390 L-430 -510 L-510 -330 L-570 -430 L${L} -290Z`,
      'fill="#1a1738"',
    ) +
    ridge(L, R, HORIZON + 14, 130, 120, EDGE + 20, '#2a2658', 6) +
    sides(
      [
        [crystal('#6fd0ff'), 190, EDGE, 1.2],
        [crystal('#c98bff'), 420, EDGE - 10, 2],
      ],
      3,
    ) +
    soil(['#7a70b8', '#574e94', '#2c2760'], '#15123a', 12) +
    sides(
      [
        [crystal('#c98bff'), 290, -70, 1.4],
        [crystal('#6fd0ff'), 370, -30, 1],
        [rock('#4a4288', 110, 70), 540, -40, 1.5],
      ],
      9,
    ),
  // ruins in the desert
  bg12: () =>
    sky(['#3f7fb8', '#f0cf9a', '#ffe9c0']) +
    sun(180, -470, 56, '#fff6cf') +
    ridge(L, R, HORIZON + 14, 90, 320, HORIZON + 50, '#e6b878', 14, true) +
    [
      [-410, 1],
      [-250, 0.7],
      [-150, 0.9],
      [170, 0.8],
      [300, 1.1],
      [470, 0.7],
    ]
      .map(([x, k]) =>
        put(
          x,
          EDGE + 8,
          path('M-22 0 V-150 L-12 -168 L0 -152 L14 -172 L22 -150 V0Z', 'fill="#c9955a"') +
            path('M8 0 V-160 L14 -172 L22 -150 V0Z', 'fill="#a8743f"') +
            path('M-28 0 H28 V-14 H-28Z M-22 -110 H22', 'fill="#b5844a" stroke="#a8743f" stroke-width="4"'),
          k,
        ),
      )
      .join('') +
    soil(['#f5d08c', '#e0ac62', '#b57a3c'], '#7a4a24', 13) +
    sides(
      [
        [rock('#b98850', 100, 60), 300, -80, 1],
        [bones(), 230, -60, 0.9],
        [rock('#a87843', 130, 90), 520, -40, 1.4],
      ],
      2,
    ),
  // a black ship in the storm
  bg14: () =>
    sky(['#10162b', '#2c3a58', '#66809a']) +
    overcast('#3a4866', '#2a3450', 0.95) +
    path(
      'M-200 -620 L-236 -500 L-206 -506 L-250 -380 L-176 -530 L-208 -524 L-170 -620Z ' +
        'M330 -560 L306 -470 L328 -474 L296 -390 L352 -492 L330 -488 L356 -560Z',
      'fill="#fff6b0"',
    ) +
    glow(-210, -500, 170, '#c9d6ff', 0.4) +
    sea('#4a6a86', '#1f3650', '#a9c0d6') +
    band(L, R, HORIZON + 20, 20, 160, EDGE + 40, '#2a4662') +
    rope(EDGE - 46) +
    planks(L, R, EDGE + 8, BOTTOM, 18, '#5f5560', 19, 1.05) +
    sides(
      [
        [barrel('#5d4a44'), 290, -74, 1],
        [crate('#6b5a52'), 350, -62, 1.1],
        [lantern('#c8f08a'), 230, EDGE - 22, 1],
      ],
      7,
    ),
  // the bottom of the sea
  bg15: () =>
    area(L, TOP, W, 640, ['#0f5a8f', '#1f8ab0', '#5fd0c8']) +
    [-420, -180, 60, 300, 520]
      .map((x, i) =>
        path(
          `M${x} ${TOP} L${x + 90} ${TOP} L${x - 60 + i * 10} ${EDGE} L${x - 200} ${EDGE}Z`,
          'fill="#ffffff" opacity=".08"',
        ),
      )
      .join('') +
    ridge(L, R, HORIZON + 24, 120, 180, EDGE + 20, '#1f7a96', 5, true) +
    put(
      -40,
      EDGE + 10,
      at(0, 0, ship({hull: '#2a6a80', trim: '#3f8a9a', sail: '#4aa0a8', mark: '#3f8a9a', flag: '#3f8a9a'}), 1, -9),
      0.85,
    ) +
    soil(['#f0e0b0', '#b9c8a0', '#4f8f96'], '#2a6070', 14) +
    sides(
      [
        [coral('#ff7a8a'), 280, -80, 1.3],
        [coral('#ffb04a'), 360, -50, 1],
        [weed('#3fae7a'), 230, -90, 0.9],
        [weed('#2f9a70'), 450, -40, 1.6],
        [coral('#c98bff'), 560, -30, 1.8],
      ],
      4,
    ) +
    Array.from({length: 26}, (_, i) =>
      circle(
        L + ((i * 283) % W),
        TOP + ((i * 417) % 900),
        4 + ((i * 7) % 10),
        'fill="none" stroke="#fff" stroke-width="2" opacity=".4"',
      ),
    ).join(''),
  // arenas
  combatpk: () =>
    sky(['#2f86c8', '#9fd8ee', '#fff3d0']) +
    overcast('#ffffff', '#dcebf5') +
    stands('#c48a52', ['#d94b3d', '#2f7fbf', '#3b9a5d', '#ffbd50', '#7a4bc0']) +
    soil(['#f3d89a', '#dcb070', '#b0803f'], '#7a5230', 15, 2) +
    `<ellipse cx="0" cy="70" rx="330" ry="150" fill="none" stroke="#fff6df" stroke-width="9" opacity=".5"/>` +
    sides(
      [
        [flag('#d94b3d'), 300, EDGE + 16, 1.25],
        [flag('#2f7fbf'), 500, EDGE + 16, 1.25],
        [barrel(), 270, -76, 0.9],
      ],
      1,
    ),
  combatpk2: () =>
    sky(['#10173a', '#2c2f6e', '#6a4a8a']) +
    stars(L, R, TOP, -360, 110, 9) +
    sun(-190, -500, 44, '#fff8dc', '#b9c4ff') +
    stands('#4a4470', ['#8a3a4a', '#2f5a8f', '#3f6a5a', '#a87a3a', '#5a3f8a']) +
    soil(['#9a80a0', '#6f5a86', '#3f3460'], '#1f1838', 16, 2) +
    `<ellipse cx="0" cy="70" rx="330" ry="150" fill="none" stroke="#ffbd50" stroke-width="8" opacity=".55"/>` +
    sides(
      [
        [torch(), 250, -84, 1.2],
        [torch(), 400, -70, 1.5],
        [flag('#7a4bc0'), 330, EDGE + 16, 1.25],
        [torch(), 590, -50, 1.7],
      ],
      1,
    ),
  combatpk3: () =>
    sky(['#5a3a7a', '#e0806a', '#ffd9a0']) +
    sun(0, -270, 60, '#fff3c8', '#ffd08a') +
    overcast('#ffc9a8', '#e09a90', 0.8) +
    sea('#f0b088', '#7a5a90', '#fff0d0') +
    Array.from(
      {length: 11},
      (_, i) =>
        rect(L + i * 124, EDGE - 70, 78, 60, 4, 'fill="#8a7a86"') +
        rect(L + i * 124, EDGE - 70, 78, 9, 4, 'fill="#b5a5ac"'),
    ).join('') +
    rect(L, EDGE - 24, W, 50, 0, 'fill="#75666f"') +
    soil(['#b5a5a8', '#8f8088', '#5a4e5c'], '#2f2836', 17, 2) +
    Array.from({length: 8}, (_, r) =>
      path(`M${L} ${EDGE + 40 + r * r * 8 + r * 36} H${R}`, 'stroke="#4a3f4a" stroke-width="4" opacity=".25"'),
    ).join('') +
    `<ellipse cx="0" cy="70" rx="330" ry="150" fill="none" stroke="#fff6df" stroke-width="8" opacity=".35"/>` +
    sides(
      [
        [flag('#c8402f'), 290, EDGE + 10, 1.3],
        [torch(), 350, -60, 1.2],
        [flag('#2f7fbf'), 520, EDGE + 10, 1.3],
      ],
      1,
    ),
};

const ellipse = (x, y, rx, ry, fill, opacity = 1) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" opacity="${opacity}"/>`;
const flat = (x, y, body) => `<g transform="translate(${x} ${y}) scale(1 .42)">${body}</g>`;
const stroked = (d, color, width, opacity = 1) =>
  path(d, `fill="none" stroke="${color}" stroke-width="${width}" stroke-linecap="round" opacity="${opacity}"`);

// Low swells of the ground, each with a lit crest and a shaded foot; the nearer, the wider apart.
const swells = (shade, seed) => {
  const next = random(seed);
  return [-84, -8, 96, 232, 400, 590]
    .map((y, i) => {
      const high = 16 + i * 7,
        step = 330 + i * 70;
      let crest = `M${L - next() * step} ${y}`;
      for (let x = L - step, way = i % 2 ? 1 : -1; x < R + step; x += step, way = -way)
        crest += ` q${step / 2} ${way * high * (1 + next())} ${step} 0`;
      const [def, fill] = gradient([
        [shade, 0, 0.26],
        [shade, 1, 0],
      ]);
      return (
        def +
        path(`${crest} V${y + 110 + i * 16} H${L - step}Z`, `fill="${fill}"`) +
        stroked(crest, '#ffffff', 2.5 + i * 0.5, 0.22)
      );
    })
    .join('');
};
// Small things that lie about, larger towards the front, none of them close to another.
const litter = (things, seed) => {
  const next = random(seed);
  return Array.from({length: 63}, (_, i) => {
    const depth = (Math.floor(i / 7) + next() * 0.8) / 9,
      y = EDGE + 46 + depth ** 1.35 * (BOTTOM - EDGE - 60),
      x = L + (((i % 7) + next()) * W) / 7;
    return put(
      x,
      y,
      ellipse(2, 1, 15, 4, '#000000', 0.13) + things[i % things.length],
      0.55 + depth * 1.1,
      next() > 0.5 ? 'flip' : '',
    );
  }).join('');
};
const pebbles = color => rock(color, 22, 13) + put(15, 3, rock(light(color, 0.15), 12, 8));
const tuft = color => path('M-11 0 L-16 -15 L-6 -6 L-4 -24 L2 -7 L11 -19 L8 -4 L17 -8 L11 0Z', `fill="${color}"`);
const shell = color =>
  path('M-3 1 L-12 -9 Q0 -23 12 -9 L3 1Z', `fill="${color}"`) +
  stroked('M0 -1 V-14 M-2 -1 L-7 -11 M2 -1 L7 -11', dark(color, 0.2), 1.4);
const starfish = color =>
  flat(
    0,
    -3,
    path(starPath(0, 0, 17, 0.42), `fill="${color}" stroke="${color}" stroke-width="4" stroke-linejoin="round"`),
  );
const flower = color => tuft('#4f9a4a') + circle(-4, -23, 5, `fill="${color}"`) + circle(-4, -23, 2, 'fill="#ffd36b"');
const shard = color => put(0, 0, crystal(color), 0.36);
const pool = (x, y, k, water, rim) =>
  put(
    x,
    y,
    [
      [rim, 1.1],
      [water, 1],
    ]
      .map(
        ([color, size]) =>
          ellipse(0, 0, 78 * size, 19 * size + 2, color) + ellipse(48, 12, 52 * size, 13 * size + 2, color),
      )
      .join('') + stroked('M-44 -4 H-6 M14 6 H58 M-24 6 H-10', '#ffffff', 3, 0.55),
    k,
  );
const rose = (color, opacity) =>
  flat(
    0,
    70,
    `<g opacity="${opacity}">${
      circle(0, 0, 176, `fill="none" stroke="${color}" stroke-width="12"`) +
      circle(0, 0, 150, `fill="none" stroke="${color}" stroke-width="4"`) +
      path(starPath(0, 0, 136, 0.3, 4, 45), `fill="${color}" opacity=".6"`) +
      path(starPath(0, 0, 224, 0.2, 4), `fill="${color}"`)
    }</g>`,
  );
const coil = (x, y, k) =>
  put(
    x,
    y,
    flat(
      0,
      0,
      circle(3, 16, 42, 'fill="#000" opacity=".2"') +
        [38, 28, 18].map(r => circle(0, 0, r, 'fill="#8a6a3f" stroke="#e0c48e" stroke-width="7"')).join(''),
    ) + stroked('M36 2 Q62 16 86 4', '#e0c48e', 4),
    k,
  );
const deckGear = () =>
  coil(-470, 120, 1.2) +
  coil(500, 190, 1.4) +
  coil(-40, 400, 1.4) +
  sides(
    [
      [barrel(), 590, 120, 1.6],
      [crate(), 610, 210, 1.8],
    ],
    5,
  );

// What lies on each ground, and the colour of its shadows.
const FLOORS = {
  boongtau: ['#3a1c10', rose('#fff0cf', 0.26) + deckGear()],
  vinhtrang: [
    '#14143f',
    swells('#2a2a6a', 1) +
      pool(10, -40, 1, '#6f80d0', '#c3bfe0') +
      litter([shell('#d9d4f5'), pebbles('#6a68a0'), tuft('#41558a')], 1),
  ],
  dolua: [
    '#12040f',
    swells('#12040f', 2) +
      pool(-10, 190, 1, '#ff8a3a', '#3a1a24') +
      litter([pebbles('#4a2a38'), shard('#e0603a'), pebbles('#6a3c3c')], 2),
  ],
  rungngap: [
    '#0c2a20',
    swells('#1f4a30', 3) +
      pool(-14, 10, 1, '#7fc8b8', '#5a6a38') +
      pool(420, 260, 1.6, '#6fb8ac', '#4a5a32') +
      litter([tuft('#3f7f44'), flower('#fff6df'), tuft('#a3c96a'), pebbles('#7a8a6a'), flower('#ff9ab0')], 3),
  ],
  bg5: [
    '#4a2440',
    swells('#9a5a48', 4) + litter([shell('#ffe0d0'), pebbles('#b88f6f'), starfish('#e8704a'), tuft('#8a9450')], 4),
  ],
  bg6: [
    '#8a5a2a',
    swells('#c98f40', 5) +
      pool(-6, -50, 1, '#6fdcd8', '#e0c484') +
      litter([starfish('#ff8a5a'), shell('#ffffff'), tuft('#7fbf60'), pebbles('#d0b48a')], 5),
  ],
  bg8: ['#2a2030', rose('#fff0cf', 0.24) + pool(-440, 200, 1.3, '#9ab8d4', '#7f7060') + deckGear()],
  bg9: [
    '#2a4a8a',
    swells('#5f8cc8', 6) +
      pool(-20, 60, 1.5, '#a8dcf5', '#ffffff') +
      litter([pebbles('#8fa8c8'), shard('#9fdcf5'), tuft('#7f9fb0')], 6),
  ],
  bg11: [
    '#0a0824',
    swells('#15123a', 7) +
      pool(-14, 40, 1.1, '#6fb0f0', '#3f3880') +
      litter([shard('#c98bff'), pebbles('#5a5098'), shard('#6fd0ff')], 7),
  ],
  bg12: [
    '#6a3010',
    swells('#a85f24', 8) +
      litter([pebbles('#b98850'), tuft('#a89448'), pebbles('#d0a068'), put(0, -3, bones(), 0.55), tuft('#8f8a48')], 8),
  ],
  bg14: ['#060a18', rose('#c9d6ff', 0.16) + pool(-30, 200, 1.3, '#5f7694', '#4a4450') + deckGear()],
  bg15: [
    '#083a5a',
    swells('#2a7080', 9) +
      litter(
        [starfish('#ff7a8a'), put(0, 0, weed('#3fae7a'), 0.3), shell('#fff0e0'), put(0, 0, coral('#ffb04a'), 0.4)],
        9,
      ),
  ],
  combatpk: ['#5a3010', rose('#fff6df', 0.3) + litter([pebbles('#c9a068')], 10)],
  combatpk2: ['#0c0824', rose('#ffbd50', 0.3)],
  combatpk3: ['#2a1630', rose('#fff6df', 0.22)],
};

// The light lies on the fighters' place and falls off around it. The sky stays clear.
const whole = name => {
  const [shadow, floor] = FLOORS[name];
  const [def, fill] = gradient(
    [
      ['#fff6df', 0, 0.14],
      ['#fff6df', 0.17, 0.04],
      [shadow, 0.26, 0.05],
      [shadow, 0.52, 0.34],
      [shadow, 1, 0.56],
    ],
    'radial',
  );
  const sand = area(L, HORIZON - 60, W, 130, ['#000000', '#ffffff']) + rect(L, HORIZON + 69, W, H, 0, 'fill="#ffffff"');
  const below = `<mask id="below">${sand}</mask>`;
  return GROUNDS[name]() + floor + def + below + `<g mask="url(#below)">${ellipse(0, 10, 1060, 1060, fill)}</g>`;
};

// The nth of `parts` shares of all grounds.
export const grounds = (nth, parts) =>
  Object.fromEntries(
    Object.keys(GROUNDS)
      .filter((_, i) => i % parts === nth)
      .map(name => [`resources/CombatBG/${name}.png`, png(draw(whole(name), W, H, 1, [L, TOP]))]),
  );
