// The named animations of a figure. Angles are degrees counter-clockwise, so a lean forward is negative.
export const REST = {arm: 40, weapon: -20, off: -14};

const round = v => Math.round(v * 100) / 100;
const table = tracks =>
  Object.fromEntries(Object.entries(tracks).filter(([, channels]) => channels && Object.keys(channels).length));

// The weapon arm by world angles: 0 hangs down, 90 points ahead, 180 up; the weapon: 0 points up, -90 ahead.
const arm = keys => ({
  armMain: {angle: keys.map(([t, a, , way]) => [t, round(a - REST.arm), ...(way ? [way] : [])])},
  weapon: {angle: keys.map(([t, a, w, way]) => [t, round(w - a - (REST.weapon - REST.arm)), ...(way ? [way] : [])])},
});
// Which face shows when: [[from, to, name]...]; the usual one for the rest of the time.
const faces = (...spans) => {
  const tracks = {};
  for (const [from, to, name] of spans) {
    for (const f of ['face', name]) {
      const on = f === 'face' ? 0 : 1;
      // The rest pose hides the other faces, so alpha is added to it here: see `alpha` in puppets.mjs.
      tracks[f] ??= {alpha: [[0, 1 - on]]};
      tracks[f].alpha.push([from, on, 'step'], [to, 1 - on, 'step']);
    }
  }
  for (const track of Object.values(tracks)) if (track.alpha[1][0] === 0) track.alpha.shift();
  return tracks;
};
const merge = (...many) => {
  const out = {};
  for (const tracks of many)
    for (const [part, channels] of Object.entries(tracks)) out[part] = {...out[part], ...channels};
  return table(out);
};

// One blow of each way to fight, from 0 to its end: {length, hit, tracks}.
// `arm` holds the weapon arm by world angles, `shout` the time with an open mouth.
const STRIKES = {
  slash: {
    length: 0.72,
    hit: 0.34,
    shout: [0.2, 0.52],
    arm: [
      [0, 40, -20],
      [0.22, 116, 30],
      [0.27, 121, 36],
      [0.36, 62, -112, 'in'],
      [0.48, 50, -126, 'out'],
      [0.72, 40, -20],
    ],
    moves: {
      hips: {
        x: [
          [0, 0],
          [0.24, -6],
          [0.35, 16, 'in'],
          [0.5, 14],
          [0.72, 0],
        ],
        y: [
          [0, 0],
          [0.24, 3],
          [0.35, -3, 'in'],
          [0.72, 0],
        ],
      },
      body: {
        angle: [
          [0, 0],
          [0.24, 11],
          [0.36, -16, 'in'],
          [0.5, -12],
          [0.72, 0],
        ],
      },
      head: {
        angle: [
          [0, 0],
          [0.24, -5],
          [0.36, 8, 'in'],
          [0.72, 0],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [0.24, 24],
          [0.36, -46, 'in'],
          [0.72, 0],
        ],
      },
      legFront: {
        angle: [
          [0, 0],
          [0.24, 10],
          [0.35, -24, 'in'],
          [0.5, -22],
          [0.72, 0],
        ],
      },
      legBack: {
        angle: [
          [0, 0],
          [0.24, 12],
          [0.35, 26, 'in'],
          [0.5, 22],
          [0.72, 0],
        ],
      },
      cape: {
        angle: [
          [0, 0],
          [0.24, 8],
          [0.4, -22, 'out'],
          [0.72, 0],
        ],
      },
    },
  },
  thrust: {
    length: 0.68,
    hit: 0.3,
    shout: [0.18, 0.48],
    arm: [
      [0, 40, -20],
      [0.2, -28, -80],
      [0.24, -32, -82],
      [0.31, 84, -92, 'in'],
      [0.44, 80, -90],
      [0.68, 40, -20],
    ],
    moves: {
      hips: {
        x: [
          [0, 0],
          [0.22, -9],
          [0.31, 26, 'in'],
          [0.45, 24],
          [0.68, 0],
        ],
        y: [
          [0, 0],
          [0.22, -2],
          [0.31, -5, 'in'],
          [0.45, -5],
          [0.68, 0],
        ],
      },
      body: {
        angle: [
          [0, 0],
          [0.22, 12],
          [0.31, -18, 'in'],
          [0.45, -16],
          [0.68, 0],
        ],
      },
      head: {
        angle: [
          [0, 0],
          [0.31, 10, 'in'],
          [0.68, 0],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [0.22, 20],
          [0.31, -62, 'in'],
          [0.68, 0],
        ],
      },
      legFront: {
        angle: [
          [0, 0],
          [0.31, -34, 'in'],
          [0.45, -32],
          [0.68, 0],
        ],
      },
      legBack: {
        angle: [
          [0, 0],
          [0.31, 34, 'in'],
          [0.45, 32],
          [0.68, 0],
        ],
      },
      cape: {
        angle: [
          [0, 0],
          [0.34, -26, 'in'],
          [0.68, 0],
        ],
      },
    },
  },
  slam: {
    length: 0.92,
    hit: 0.48,
    shout: [0.24, 0.7],
    arm: [
      [0, 40, -20],
      [0.28, 118, 20],
      [0.4, 124, 28],
      [0.5, 66, -104, 'in'],
      [0.66, 60, -108],
      [0.92, 40, -20],
    ],
    moves: {
      hips: {
        x: [
          [0, 0],
          [0.28, -8],
          [0.5, 14, 'in'],
          [0.68, 14],
          [0.92, 0],
        ],
        y: [
          [0, 0],
          [0.18, -4],
          [0.36, 26, 'out'],
          [0.5, -6, 'in'],
          [0.66, -5],
          [0.92, 0],
        ],
      },
      body: {
        angle: [
          [0, 0],
          [0.36, 14],
          [0.5, -22, 'in'],
          [0.68, -18],
          [0.92, 0],
        ],
        scaleY: [
          [0, 1],
          [0.36, 1.05],
          [0.5, 0.92, 'in'],
          [0.62, 1],
          [0.92, 1],
        ],
      },
      head: {
        angle: [
          [0, 0],
          [0.36, -6],
          [0.5, 12, 'in'],
          [0.92, 0],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [0.36, 60],
          [0.5, -30, 'in'],
          [0.92, 0],
        ],
      },
      legFront: {
        angle: [
          [0, 0],
          [0.36, -20],
          [0.5, -20, 'in'],
          [0.92, 0],
        ],
      },
      legBack: {
        angle: [
          [0, 0],
          [0.36, 20],
          [0.5, 24, 'in'],
          [0.92, 0],
        ],
      },
      cape: {
        angle: [
          [0, 0],
          [0.4, 24],
          [0.56, -18],
          [0.92, 0],
        ],
      },
    },
  },
  cast: {
    length: 0.84,
    hit: 0.46,
    shout: [0.26, 0.62],
    arm: [
      [0, 40, -20],
      [0.26, 108, 6],
      [0.38, 112, 9],
      [0.48, 96, -44, 'in'],
      [0.62, 92, -40],
      [0.84, 40, -20],
    ],
    moves: {
      hips: {
        y: [
          [0, 0],
          [0.3, 8],
          [0.48, 0, 'in'],
          [0.84, 0],
        ],
        x: [
          [0, 0],
          [0.3, -4],
          [0.48, 7, 'in'],
          [0.84, 0],
        ],
      },
      body: {
        angle: [
          [0, 0],
          [0.3, 7],
          [0.48, -9, 'in'],
          [0.84, 0],
        ],
      },
      head: {
        angle: [
          [0, 0],
          [0.3, 5],
          [0.48, -3, 'in'],
          [0.84, 0],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [0.3, -40],
          [0.48, 34, 'in'],
          [0.62, 30],
          [0.84, 0],
        ],
      },
      aura: {
        alpha: [
          [0, 0],
          [0.3, 0.85],
          [0.5, 0.7],
          [0.8, 0],
        ],
        scaleX: [
          [0, 0.5],
          [0.3, 1],
          [0.8, 1.2],
        ],
        scaleY: [
          [0, 0.5],
          [0.3, 1],
          [0.8, 1.2],
        ],
      },
      cape: {
        angle: [
          [0, 0],
          [0.3, 12],
          [0.5, -10],
          [0.84, 0],
        ],
      },
    },
  },
  throw: {
    length: 0.7,
    hit: 0.4,
    shout: [0.22, 0.5],
    arm: [
      [0, 40, -20],
      [0.2, -44, 40],
      [0.26, -48, 44],
      [0.34, 104, -70, 'in'],
      [0.46, 88, -80],
      [0.7, 40, -20],
    ],
    moves: {
      weapon: {
        alpha: [
          [0, 1],
          [0.36, 0, 'step'],
          [0.56, 0],
          [0.68, 1],
        ],
      },
      hips: {
        x: [
          [0, 0],
          [0.24, -7],
          [0.34, 9, 'in'],
          [0.7, 0],
        ],
      },
      body: {
        angle: [
          [0, 0],
          [0.24, 14],
          [0.34, -14, 'in'],
          [0.48, -11],
          [0.7, 0],
        ],
      },
      head: {
        angle: [
          [0, 0],
          [0.24, -6],
          [0.34, 7, 'in'],
          [0.7, 0],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [0.24, 40],
          [0.34, -36, 'in'],
          [0.7, 0],
        ],
      },
      legFront: {
        angle: [
          [0, 0],
          [0.34, -16, 'in'],
          [0.7, 0],
        ],
      },
      legBack: {
        angle: [
          [0, 0],
          [0.34, 14, 'in'],
          [0.7, 0],
        ],
      },
    },
  },
  shoot: {
    length: 0.8,
    hit: 0.36,
    shout: [0.34, 0.56],
    arm: [
      [0, 40, -20],
      [0.2, 62, -88],
      [0.35, 62, -88],
      [0.4, 50, -66, 'out'],
      [0.56, 60, -84],
      [0.8, 40, -20],
    ],
    moves: {
      hips: {
        x: [
          [0, 0],
          [0.34, 2],
          [0.4, -13, 'out'],
          [0.8, 0],
        ],
      },
      body: {
        angle: [
          [0, 0],
          [0.3, -5],
          [0.4, 13, 'out'],
          [0.8, 0],
        ],
      },
      head: {
        angle: [
          [0, 0],
          [0.4, -7, 'out'],
          [0.8, 0],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [0.22, 66],
          [0.42, 50],
          [0.8, 0],
        ],
      },
      flash: {
        alpha: [
          [0, 0],
          [0.35, 1, 'step'],
          [0.5, 0],
        ],
        scaleX: [
          [0.35, 0.5],
          [0.42, 1.15, 'out'],
          [0.5, 1.3],
        ],
        scaleY: [
          [0.35, 0.5],
          [0.42, 1.15, 'out'],
          [0.5, 1.3],
        ],
      },
    },
  },
  punch: {
    length: 0.74,
    hit: 0.44,
    shout: [0.1, 0.6],
    arm: [
      [0, 40, -20],
      [0.1, 0, 0],
      [0.17, 92, -90, 'in'],
      [0.28, 20, 0],
      [0.74, 40, -20],
    ],
    moves: {
      hips: {
        x: [
          [0, 0],
          [0.17, 10, 'in'],
          [0.3, 4],
          [0.44, 24, 'in'],
          [0.56, 22],
          [0.74, 0],
        ],
      },
      body: {
        angle: [
          [0, 0],
          [0.17, -10, 'in'],
          [0.32, 10],
          [0.44, -18, 'in'],
          [0.56, -15],
          [0.74, 0],
        ],
      },
      head: {
        angle: [
          [0, 0],
          [0.44, 9, 'in'],
          [0.74, 0],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [0.32, -50],
          [0.44, 104, 'in'],
          [0.56, 100],
          [0.74, 0],
        ],
      },
      legFront: {
        angle: [
          [0, 0],
          [0.44, -24, 'in'],
          [0.74, 0],
        ],
      },
      legBack: {
        angle: [
          [0, 0],
          [0.44, 26, 'in'],
          [0.74, 0],
        ],
      },
    },
  },
};
for (const strike of Object.values(STRIKES))
  strike.tracks = merge(arm(strike.arm), strike.moves, faces([...strike.shout, 'faceShout']));

const later = (tracks, by) =>
  Object.fromEntries(
    Object.entries(tracks).map(([part, channels]) => [
      part,
      Object.fromEntries(
        Object.entries(channels).map(([channel, keys]) => [
          channel,
          keys.map(([t, ...rest]) => [round(t + by), ...rest]),
        ]),
      ),
    ]),
  );

// Several blows follow each other quickly. An effect starts just before the first.
const blows = (at, effect, count = 1) => [
  ...(effect ? [[round(at - 0.03), 'effect', effect]] : []),
  ...Array.from({length: count}, (_, i) => [round(at + i * 0.09), 'Hit', '']),
];

// The skill: power gathers, the fighter rises, then strikes.
const skill = (strike, effect, count) => {
  const wait = 0.62,
    length = round(wait + strike.length + 0.1),
    hit = round(wait + strike.hit),
    blow = later(strike.tracks, wait);
  const before = {
    hips: {
      x: [[0, 0]],
      y: [
        [0, 0],
        [0.14, -5],
        [0.42, 15, 'out'],
        [0.58, 15],
      ],
    },
    body: {
      angle: [
        [0, 0],
        [0.14, -6],
        [0.42, 6],
      ],
      scaleY: [
        [0, 1],
        [0.14, 0.95],
        [0.42, 1.04],
      ],
    },
    head: {
      angle: [
        [0, 0],
        [0.42, 7],
      ],
    },
    armMain: {
      angle: [
        [0, 0],
        [0.42, 74, 'out'],
        [0.56, 78],
      ],
    },
    weapon: {
      angle: [
        [0, 0],
        [0.42, -56, 'out'],
        [0.56, -54],
      ],
    },
    armOff: {
      angle: [
        [0, 0],
        [0.42, -52, 'out'],
      ],
    },
    cape: {
      angle: [
        [0, 0],
        [0.42, 20],
      ],
    },
  };
  const tracks = {...blow};
  for (const [part, channels] of Object.entries(before)) {
    tracks[part] = {...blow[part]};
    for (const [channel, keys] of Object.entries(channels)) {
      // The blow starts from rest; here it starts from the raised pose.
      const rest = (blow[part]?.[channel] ?? [[length, channel.startsWith('scale') ? 1 : 0]]).filter(
        ([t]) => t > wait + 0.02,
      );
      tracks[part][channel] = [...keys, ...rest];
    }
  }
  const glow = [
    [0, 0.3],
    [0.4, 1.15, 'out'],
    [hit, 1],
    [length, 1.5],
  ];
  tracks.aura = {
    alpha: [
      [0, 0],
      [0.24, 1],
      [hit, 1],
      [length, 0],
    ],
    scaleX: glow,
    scaleY: glow,
  };
  return {
    length,
    tracks: merge(tracks, faces([0.3, round(hit + 0.2), 'faceShout'])),
    events: blows(hit, effect, count),
  };
};

// What every figure does alike. `face` is the one that shows for a while: from, to, which.
const COMMON = {
  Stand: {
    length: 2.4,
    loop: true,
    face: [1.7, 1.82, 'faceBlink'],
    moves: {
      body: {
        y: [
          [0, 0],
          [1.2, 0.9],
          [2.4, 0],
        ],
        scaleY: [
          [0, 1],
          [1.2, 1.018],
          [2.4, 1],
        ],
      },
      head: {
        angle: [
          [0, -0.8],
          [1.2, 1.6],
          [2.4, -0.8],
        ],
        y: [
          [0, 0],
          [1.3, 0.7],
          [2.4, 0],
        ],
      },
      armMain: {
        angle: [
          [0, 0],
          [1.2, 5],
          [2.4, 0],
        ],
      },
      weapon: {
        angle: [
          [0, 0],
          [1.2, -3],
          [2.4, 0],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [1.2, -5],
          [2.4, 0],
        ],
      },
      cape: {
        angle: [
          [0, -2],
          [1.2, 4],
          [2.4, -2],
        ],
      },
      pet: {
        angle: [
          [0, 0],
          [0.6, 5],
          [1.2, 0],
          [2.4, 0],
        ],
      },
    },
  },
  BM: {
    length: 0.12,
    moves: {
      hips: {
        y: [
          [0, 0],
          [0.12, -4],
        ],
      },
      body: {
        angle: [
          [0, 0],
          [0.12, -13],
        ],
      },
      head: {
        angle: [
          [0, 0],
          [0.12, 6],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [0.12, -30],
        ],
      },
      legFront: {
        angle: [
          [0, 0],
          [0.12, 16],
        ],
      },
      legBack: {
        angle: [
          [0, 0],
          [0.12, -14],
        ],
      },
    },
  },
  M: {
    length: 0.4,
    loop: true,
    moves: {
      hips: {
        y: [
          [0, 0],
          [0.1, 6],
          [0.2, 0],
          [0.3, 6],
          [0.4, 0],
        ],
      },
      body: {angle: [[0, -13]]},
      head: {
        angle: [
          [0, 7],
          [0.2, 4],
          [0.4, 7],
        ],
      },
      legFront: {
        angle: [
          [0, 40],
          [0.2, -40],
          [0.4, 40],
        ],
      },
      legBack: {
        angle: [
          [0, -40],
          [0.2, 40],
          [0.4, -40],
        ],
      },
      bootFront: {
        angle: [
          [0, -12],
          [0.2, 12],
          [0.4, -12],
        ],
      },
      bootBack: {
        angle: [
          [0, 12],
          [0.2, -12],
          [0.4, 12],
        ],
      },
      armMain: {
        angle: [
          [0, -18],
          [0.2, 18],
          [0.4, -18],
        ],
      },
      armOff: {
        angle: [
          [0, -38],
          [0.2, 38],
          [0.4, -38],
        ],
      },
      cape: {
        angle: [
          [0, -34],
          [0.2, -26],
          [0.4, -34],
        ],
      },
    },
  },
  EM: {
    length: 0.14,
    moves: {
      hips: {
        y: [
          [0, -3],
          [0.14, 0],
        ],
      },
      body: {
        angle: [
          [0, 8],
          [0.14, 0],
        ],
      },
      head: {
        angle: [
          [0, -5],
          [0.14, 0],
        ],
      },
      cape: {
        angle: [
          [0, 14],
          [0.14, 0],
        ],
      },
      legFront: {
        angle: [
          [0, -14],
          [0.14, 0],
        ],
      },
      legBack: {
        angle: [
          [0, 8],
          [0.14, 0],
        ],
      },
    },
  },
  Hurt: {
    length: 0.42,
    face: [0, 0.34, 'faceHurt'],
    moves: {
      hips: {
        x: [
          [0, 0],
          [0.08, -11, 'out'],
          [0.42, 0],
        ],
      },
      body: {
        angle: [
          [0, 0],
          [0.08, 17, 'out'],
          [0.42, 0],
        ],
      },
      head: {
        angle: [
          [0, 0],
          [0.1, 12, 'out'],
          [0.42, 0],
        ],
      },
      armMain: {
        angle: [
          [0, 0],
          [0.1, 36, 'out'],
          [0.42, 0],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [0.1, -46, 'out'],
          [0.42, 0],
        ],
      },
      cape: {
        angle: [
          [0, 0],
          [0.12, -18],
          [0.42, 0],
        ],
      },
    },
  },
  Die: {
    length: 0.9,
    face: [0, 2, 'faceHurt'],
    moves: {
      hips: {
        x: [
          [0, 0],
          [0.5, -26, 'out'],
          [0.9, -30],
        ],
        y: [
          [0, 0],
          [0.2, 10, 'out'],
          [0.5, -12, 'in'],
          [0.6, -9],
          [0.7, -12],
          [0.9, -12],
        ],
        angle: [
          [0, 0],
          [0.5, 82, 'in'],
          [0.6, 78],
          [0.7, 84],
          [0.9, 84],
        ],
      },
      head: {
        angle: [
          [0, 0],
          [0.5, 10],
        ],
      },
      armMain: {
        angle: [
          [0, 0],
          [0.5, 70],
        ],
      },
      armOff: {
        angle: [
          [0, 0],
          [0.5, -70],
        ],
      },
      shadow: {
        x: [
          [0, 0],
          [0.5, -50],
        ],
        scaleX: [
          [0, 1],
          [0.5, 1.4],
        ],
      },
    },
  },
  Sit: {
    length: 2.4,
    loop: true,
    face: [0, 3, 'faceHurt'],
    moves: {
      hips: {
        y: [
          [0, -21],
          [2.4, -21],
        ],
      },
      body: {
        angle: [
          [0, -5],
          [1.2, -9],
          [2.4, -5],
        ],
      },
      head: {
        angle: [
          [0, -9],
          [1.2, -14],
          [2.4, -9],
        ],
      },
      armMain: {
        angle: [
          [0, -8],
          [2.4, -8],
        ],
      },
      weapon: {
        angle: [
          [0, -50],
          [2.4, -50],
        ],
      },
      armOff: {
        angle: [
          [0, -16],
          [2.4, -16],
        ],
      },
      legFront: {
        angle: [
          [0, 78],
          [2.4, 78],
        ],
      },
      legBack: {
        angle: [
          [0, 88],
          [2.4, 88],
        ],
      },
    },
  },
  Win: {
    length: 0.8,
    loop: true,
    face: [0, 2, 'faceShout'],
    moves: {
      hips: {
        y: [
          [0, 0],
          [0.12, -4],
          [0.36, 20, 'out'],
          [0.6, 0, 'in'],
          [0.7, -3],
          [0.8, 0],
        ],
      },
      armMain: {
        angle: [
          [0, 70],
          [0.4, 82],
          [0.8, 70],
        ],
      },
      weapon: {
        angle: [
          [0, -56],
          [0.4, -40],
          [0.8, -56],
        ],
      },
      armOff: {
        angle: [
          [0, -130],
          [0.4, -150],
          [0.8, -130],
        ],
      },
      legFront: {
        angle: [
          [0, 0],
          [0.36, -16],
          [0.6, 0],
          [0.8, 0],
        ],
      },
      legBack: {
        angle: [
          [0, 0],
          [0.36, 16],
          [0.6, 0],
          [0.8, 0],
        ],
      },
    },
  },
};

export const motions = (fight, effects = {}, counts = {}) => {
  const strike = STRIKES[fight],
    {length, hit, tracks} = strike,
    again = later(tracks, length),
    power = skill(strike, effects.skill, counts.skill);
  const twice = {};
  for (const part of Object.keys(tracks)) {
    twice[part] = {};
    for (const [channel, keys] of Object.entries(tracks[part]))
      twice[part][channel] = [...keys, ...again[part][channel].slice(1)];
  }
  const all = {
    Attack: {length, tracks, events: blows(hit, effects.attack, counts.attack)},
    Attack2: power,
    Attack3: {
      length: round(length * 2),
      tracks: merge(twice, faces([0.2, round(length * 2 - 0.2), 'faceShout'])),
      events: [...blows(hit), ...blows(length + hit, effects.skill)],
    },
    Attack4: power,
    Attack5: power,
    Skill: power,
  };
  for (const [name, {face, moves, ...rest}] of Object.entries(COMMON))
    all[name] = {...rest, tracks: merge(moves, face ? faces(face) : {})};
  return all;
};
