// How animals move. An animation is a few urges over time; each joint says in `moves` by how many degrees it answers an
// urge, and by `lag` how many seconds later, so that one animation flaps a wing, curls a tentacle and runs down a tail.
//
//   wave    the endless ripple of what hangs and floats      stride  legs or wings on the way, to and fro
//   rear    drawing itself up (1), or striking down (-1)     spread  wings, fins and arms opened
//   gape    the mouth open                                   bow     the head at the ground
//   x, y, tilt, squash: the whole body, in units, degrees and parts of its height
const TURN = 2 * Math.PI,
  KEYS_A_SECOND = 24;
const round = v => Math.round(v * 100) / 100;

// A smooth line through time, value, time, value, ...
const curve =
  (...keys) =>
  t => {
    const next = keys.findIndex((time, i) => i % 2 === 0 && time > t);
    if (next <= 0) return next ? keys.at(-1) : keys[1];
    const [t0, v0, t1, v1] = keys.slice(next - 2, next + 2),
      part = (t - t0) / (t1 - t0);
    return v0 + (v1 - v0) * part * part * (3 - 2 * part);
  };
const swing =
  (period, size = 1, middle = 0) =>
  t =>
    middle + size * Math.sin((TURN * t) / period);
const during = (envelope, urge) => t => envelope(t) * urge(t);
const held = value => () => value;

const hits = (effect, ...times) => [[round(times[0] - 0.03), 'effect', effect], ...times.map(t => [t, 'Hit', ''])];

// `rise` is how high it travels, `beat` the seconds of one stride, `leap` how high it jumps; `floats`: it never stands.
const acts = ({rise, beat, leap, floats, flaps}, effects) => {
  const flapping = envelope => (flaps ? {stride: during(envelope, swing(beat))} : {});
  const aloft = curve(0, 0, 0.3, 1, 1.2, 1, 1.5, 0);
  return {
    Stand: {
      length: 7.2,
      loop: true,
      face: [
        [1.5, 1.62, 'faceBlink'],
        [4.5, 5.5, 'faceBlink'],
      ],
      y: swing(2.4, floats ? 6 : 0),
      squash: swing(2.4, 0.018),
      bow: curve(1.9, 0, 2.3, 0.22, 2.9, 0.22, 3.3, 0),
      rear: curve(4.2, 0, 4.8, 0.45, 5.3, 0.45, 5.9, 0),
      gape: curve(4.4, 0, 4.9, 0.8, 5.2, 0.8, 5.5, 0),
      spread: curve(4.2, 0, 4.8, 0.6, 5.3, 0.6, 5.9, 0),
    },
    BM: {
      length: 0.12,
      y: curve(0, 0, 0.12, rise),
      tilt: curve(0, 0, 0.12, -10),
      spread: curve(0, 0, 0.12, flaps ? 0.6 : 0),
    },
    M: {
      length: beat,
      loop: true,
      y: swing(beat, 4, rise),
      tilt: held(-10),
      stride: swing(beat),
      spread: held(flaps ? 0.6 : 0),
    },
    EM: {
      length: 0.14,
      y: curve(0, rise, 0.14, 0),
      tilt: curve(0, 8, 0.14, 0),
      spread: curve(0, flaps ? 0.6 : 0, 0.14, 0),
    },
    Attack: {
      length: 0.8,
      face: [[0.15, 0.6, 'faceShout']],
      events: hits(effects.attack, 0.42),
      x: curve(0, 0, 0.28, -18, 0.42, 40, 0.52, 36, 0.8, 0),
      y: curve(0, 0, 0.28, leap * 0.4, 0.42, 0),
      tilt: curve(0, 0, 0.28, 12, 0.42, -12, 0.8, 0),
      rear: curve(0, 0, 0.26, 1, 0.38, -1, 0.5, -0.8, 0.72, 0),
      gape: curve(0.05, 0, 0.3, 1, 0.42, 0),
      spread: curve(0, 0, 0.26, 0.8, 0.44, 0.2, 0.7, 0),
    },
    Skill: {
      length: 1.6,
      face: [[0.3, 1.35, 'faceShout']],
      glow: curve(0, 0, 0.3, 1, 1.1, 1, 1.6, 0),
      x: curve(0.2, 0, 0.85, -16, 1.04, 24, 1.6, 0),
      y: curve(0.18, 0, 0.55, leap, 0.88, leap * 1.1, 1.04, 0),
      tilt: curve(0.18, 0, 0.6, 18, 0.88, 20, 1.04, -8, 1.6, 0),
      squash: curve(0, 0, 0.18, -0.12, 0.4, 0.07, 0.95, 0.04, 1.08, -0.13, 1.3, 0),
      rear: curve(0.1, 0, 0.55, 1, 0.86, 1.1, 1, -0.8, 1.25, -0.6, 1.5, 0),
      gape: curve(0.3, 0, 0.6, 1, 1.25, 1, 1.45, 0),
      spread: curve(0.1, 0, 0.5, 1, 1.1, 1, 1.5, 0),
      ...flapping(aloft),
    },
    Hurt: {
      length: 0.42,
      face: [[0, 0.34, 'faceHurt']],
      x: curve(0, 0, 0.08, -16, 0.42, 0),
      squash: curve(0, 0, 0.08, -0.1, 0.42, 0),
      rear: curve(0, 0, 0.08, 0.7, 0.34, 0),
      spread: curve(0, 0, 0.08, 0.5, 0.34, 0),
      gape: curve(0, 0, 0.08, 0.6, 0.4, 0),
    },
    Die: {
      length: 0.9,
      face: [[0, 2, 'faceHurt']],
      wave: held(0),
      y: curve(0, 0, 0.2, 14, 0.5, floats ? -18 : -8),
      squash: curve(0.3, 0, 0.55, -0.24, 0.7, -0.16, 0.9, -0.2),
      rear: curve(0, 0, 0.2, 0.8, 0.5, 0),
      bow: curve(0.25, 0, 0.6, 1),
    },
    Sit: {length: 2.4, loop: true, face: [[0, 3, 'faceBlink']], bow: held(0.6), squash: swing(2.4, 0.02, -0.08)},
    Eat: {
      length: 1.2,
      face: [[0.25, 1, 'faceBlink']],
      bow: curve(0, 0, 0.22, 1, 0.75, 0.9, 1.1, 0),
      tilt: curve(0, 0, 0.22, -9, 0.75, -9, 1.1, 0),
      gape: during(curve(0, 0, 0.1, 1, 1, 1, 1.2, 0), swing(0.24, 0.4, 0.4)),
    },
    Win: {
      length: 1.2,
      loop: true,
      face: [[0.15, 1, 'faceBlink']],
      y: curve(0.12, 0, 0.45, leap * 0.7, 0.7, leap * 0.7, 0.98, 0),
      squash: curve(0, 0, 0.12, -0.1, 0.35, 0.06, 0.9, 0, 1.02, -0.08, 1.2, 0),
      tilt: curve(0.1, 0, 0.5, 10, 1, 0),
      rear: curve(0.05, 0, 0.4, 0.7, 0.75, 0.7, 1.05, 0),
      gape: curve(0.15, 0, 0.4, 1, 0.75, 1, 1, 0),
      spread: curve(0.05, 0, 0.35, 1, 0.8, 1, 1.1, 0),
      ...flapping(curve(0.1, 0, 0.3, 1, 0.8, 1, 1.1, 0)),
    },
  };
};

// The animations of a puppet whose parts carry `moves`, `lag` and, for a flame, `flickers`.
export const animalMotions = (parts, gait, effects) => {
  const made = Object.fromEntries(
    Object.entries(acts(gait, effects)).map(([name, {length, loop, events, face = [], ...given}]) => {
      const urges = {wave: swing(length / Math.max(1, Math.round(length / 2.4))), ...given},
        urge = (key, t) => urges[key]?.(t) ?? 0;
      const count = Math.max(8, Math.ceil((length * KEYS_A_SECOND) / (length > 2 ? 2 : 1)));
      const keys = value =>
        Array.from({length: count + 1}, (_, i) => [
          Math.round(((length * i) / count) * 1000) / 1000,
          round(value((length * i) / count)),
          'linear',
        ]);
      const tracks = {
        hips: {
          x: keys(t => urge('x', t)),
          y: keys(t => urge('y', t)),
          scaleY: keys(t => 1 + urge('squash', t)),
          scaleX: keys(t => 1 - urge('squash', t) / 2),
        },
        body: {angle: keys(t => urge('tilt', t))},
        shadow: {x: keys(t => urge('x', t)), scaleX: keys(t => 1 - urge('y', t) / 160)},
        aura: {alpha: keys(t => urge('glow', t))},
      };
      for (const {name: joint, moves, lag = 0, flickers} of parts) {
        if (moves)
          tracks[joint] = {
            angle: keys(t =>
              Object.entries(moves).reduce(
                (sum, [key, degrees]) => sum + degrees * urge(key, t - lag * (key === 'wave' ? 5 : 1)),
                0,
              ),
            ),
          };
        if (flickers)
          tracks[joint] = {...tracks[joint], scaleY: keys(t => swing(0.4, 0.1, 1)(t) + 1.1 * urge('spread', t))};
      }
      for (const [from, to, mood] of face) {
        for (const [part, on] of [
          ['face', 0],
          [mood, 1],
        ]) {
          tracks[part] ??= {alpha: [[0, 1 - on]]};
          tracks[part].alpha.push([from, on, 'step'], [to, 1 - on, 'step']);
        }
      }
      return [name, {length, loop, events, tracks}];
    }),
  );
  const skills = effects.skills.map((effect, i) => [
    `Attack${i + 2}`,
    {...made.Skill, events: hits(effect, 1.04, 1.13)},
  ]);
  return {...made, ...Object.fromEntries(skills)};
};
