// The harbour when it celebrates: its backdrop, and a picture for each event and game.
import {W, layer, layered} from './backgrounds.mjs';
import {thing} from './icons.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {draw, png} from './lib/image.mjs';
import {at, circle, gradient, light, line, path, rect, starPath, text} from './lib/svg.mjs';
import {pile} from './money.mjs';
import {area, band, glints, glow, house, planks, put, random, ridge, ship, stars} from './scenery.mjs';
import {
  BLUE,
  COPPER,
  GOLD,
  GREEN,
  IRON,
  NAVY,
  PAPER,
  PINK,
  PURPLE,
  RED,
  TEAL,
  WHITE,
  WOOD,
  around,
  bit,
  box,
  flat,
  oval,
  rod,
  seam,
  skull,
  solid,
  spark,
  star,
  turned,
} from './things/brush.mjs';

const HORIZON = -40,
  QUAY = 250;
const BUNTING = [RED, GOLD, TEAL, WHITE, PURPLE, GREEN];

const firework = (x, y, r, color) =>
  glow(x, y, r * 1.5, color, 0.3) +
  at(
    x,
    y,
    around(14, seam(`M0 ${-r * 0.35} V${-r * 0.8}`, color, 2.4) + circle(0, -r, 3, `fill="${light(color, 0.6)}"`)) +
      turned(13, around(14, circle(0, -r * 0.62, 2, 'fill="#fff6df"'))),
  );
const paperLantern = color =>
  glow(0, 24, 64, '#ffc46b', 0.55) +
  seam('M0 44 V60', GOLD, 3) +
  solid(oval(0, 24, 21, 19), color, seam('M-9 4 Q-17 24 -9 44 M9 4 Q17 24 9 44 M0 4 V44', '#ffe9b0', 1.2)) +
  bit(box(-9, 1, 18, 6), GOLD) +
  bit(box(-9, 41, 18, 5), GOLD);

// A rope that sags between posts `span` apart, with `count` things on each stretch.
const garland = (y, span, sag, count, hang) =>
  Array.from({length: W / span}, (_, stretch) => {
    const left = -W / 2 + stretch * span;
    return (
      seam(`M${left} ${y} q${span / 2} ${sag * 2} ${span} 0`, '#2a2320', 3) +
      Array.from({length: count}, (_, i) => {
        const t = (i + 0.5) / count;
        return hang(left + t * span, y + 4 * sag * t * (1 - t), stretch * count + i, (0.5 - t) * 40);
      }).join('')
    );
  }).join('');
const pennant = (x, y, i, angle) => at(x, y, bit('M-15 0 H15 L0 36Z', BUNTING[i % BUNTING.length], 2), 1, angle);

const town = () => {
  const next = random(5);
  return Array.from({length: 19}, (_, i) => {
    const x = -W / 2 + 20 + i * 72,
      tall = 50 + next() * 60;
    return Math.abs(x) < 110
      ? ''
      : glow(x, HORIZON - 16, 60, '#ffb04a', 0.35) +
          put(x, HORIZON + 2, house(i % 2 ? '#54406e' : '#63477a', '#33264f', 96, tall), 0.62);
  }).join('');
};

export const festival = () =>
  layered('festival', [
    layer(
      'harbour',
      -760,
      1520,
      area(-W / 2, -760, W, 760 + HORIZON, ['#120f38', ['#35246b', 0.55], ['#8a3f86', 0.85], '#ee8a72']) +
        stars(-W / 2, W / 2, -740, -200, 110, 7) +
        firework(-470, -250, 70, PINK) +
        firework(-150, -520, 84, TEAL) +
        firework(240, -230, 54, GOLD) +
        firework(500, -300, 78, '#8fb6ff') +
        firework(330, -590, 64, PINK) +
        ridge(-W / 2, W / 2, HORIZON, 110, 260, HORIZON + 4, '#472e6b', 12, true) +
        town() +
        area(-W / 2, HORIZON, W, QUAY - HORIZON, ['#a8567e', ['#45357e', 0.3], '#1c1f52']) +
        glints(-W / 2, W / 2, HORIZON + 8, QUAY - 60, 70, '#ffd08a', 3, 1, 0.5) +
        band(-W / 2, W / 2, QUAY - 50, 9, 165, QUAY, '#1c1f52', 0.8) +
        planks(-W / 2, W / 2, QUAY, 760, 8, '#6e4630', 4, 1.1) +
        rect(-W / 2 - 4, QUAY - 12, W + 8, 20, 0, `fill="#4b2f1f" ${line()}`) +
        area(-W / 2, QUAY, W, 760 - QUAY, [
          ['#120f38', 0, 0.1],
          ['#120f38', 1, 0.6],
        ]),
      {scale: 0.9, fill: 'both'},
    ),
    layer('ship', HORIZON - 110, 170, put(0, HORIZON + 40, ship({sail: '#ffd9b8'}), 0.52), {
      w: 200,
      scale: 1.5,
      sway: [8, 2, 9],
      tilt: [1.6, 7],
    }),
    layer(
      'garlands',
      -430,
      190,
      garland(-420, 330, 44, 8, pennant) +
        garland(-400, 440, 56, 3, (x, y, i) => at(x, y, paperLantern(i % 2 ? GOLD : RED), 0.9)),
      {sway: [0, 3, 5], hangs: 960},
    ),
  ]);

export const decorations = () =>
  themeAtlas('events', [sprite('events_bunting', 580, 70, at(W / 2 - 40, 0, garland(8, 330, 22, 8, pennant)))]);

// What the games are played with, as icons: around 0,0, and 26 units to each side.
export const cardBack = (color = NAVY) =>
  solid(
    box(-16, -23, 32, 46, 4),
    color,
    seam(box(-12.4, -19.4, 24.8, 38.8, 2), GOLD, 1.2) +
      flat(starPath(0, 0, 12, 0.42, 8), GOLD) +
      flat(oval(0, 0, 6.4), color) +
      skull(0, 0.3, 0.66) +
      spark(0, -15.6, 2.4) +
      spark(0, 15.6, 2.4),
    2,
  );
export const knight = (color = WHITE) =>
  solid(
    'M-11 16 Q-12 6 -2 -3 L-11 1 Q-18 0 -17 -6 L-6 -18 L-4 -26 L2 -20 ' + 'Q17 -16 15 4 L13 16Z',
    color,
    seam('M4 -17 Q12 -10 10 8', GOLD, 3) + flat(oval(-6, -11, 1.7), '#1b2333'),
  ) + solid(box(-16, 15, 33, 9, 3), GOLD, '', 2);
const JAR = 'M-9 -17 H9 Q8 -12 13 -9 Q22 -3 20 8 Q18 19 11 24 H-11 Q-18 19 -20 8 Q-22 -3 -13 -9 Q-8 -12 -9 -17Z';
export const CLAY = '#a8623a';
export const jar = () =>
  solid(
    JAR,
    CLAY,
    seam('M-22 -2 Q0 4 22 -2', '#6e3a22', 1) +
      at(0, 10, bit(box(-7, -7, 14, 14, 1), RED, 1) + flat(oval(0, 0, 3.4), GOLD), 1, 45),
  ) +
  solid('M-14 -12 L-11 -18 Q-12 -25 0 -25 Q12 -25 11 -18 L14 -12 Q7 -9 0 -12 Q-7 -9 -14 -12Z', RED, '', 1.6) +
  rod('M-10.5 -17.5 Q0 -15 10.5 -17.5', GOLD, 1.4);
export const axe = () =>
  rod('M0 25 V-22', WOOD, 4) +
  rod('M0 22 V14', RED, 4.4) +
  solid(
    'M5 -19 H-5 Q-11 -20 -16 -26 Q-27 -12 -16 2 Q-11 -6 -5 -7 H5Z',
    IRON,
    seam('M-16 -26 Q-26 -12 -16 2', WHITE, 5),
    2,
  );

const drawn = (name, ...args) => at(-28, -28, thing(`drawn:${name}`, ...args));
const coins = heights => at(-28, -28, pile('gold', heights));
const page = word =>
  solid(box(-20, -19, 40, 42, 5), PAPER, flat(box(-22, -22, 44, 15), RED)) +
  rod('M-10 -24 V-15 M10 -24 V-15', IRON, 2) +
  text(word, 0, 18, 30, {fill: RED, weight: 800, ink: ''});
const hand = () =>
  [PURPLE, NAVY, RED].map((color, i) => at(0, 22, at(0, -22, cardBack(color), 0.86), 1, 24 * (i - 1))).join('');

// By the key of an event or the name of a game: the colour of its rosette, what stands in it, and two things beside.
const PICTURES = () => ({
  1: [PURPLE, drawn('trident'), drawn('present', RED), coins([5, 3])],
  101: [GREEN, drawn('ascent'), drawn('present', BLUE), star(0, 0, 20)],
  102: [BLUE, drawn('chart'), drawn('spyglass'), drawn('compass')],
  103: [RED, drawn('lineUp'), drawn('dumbbell'), drawn('swords')],
  201: [GOLD, page('7'), drawn('present', GREEN), drawn('ticket', GOLD, RED)],
  202: [TEAL, drawn('anchor'), drawn('calendar'), drawn('key', GOLD, RED)],
  11: [TEAL, drawn('galleon'), drawn('coconut'), drawn('crate')],
  12: [BLUE, drawn('bottle'), drawn('ticket', BLUE, GOLD), drawn('friends')],
  13: [GREEN, drawn('purse', RED, 'gold'), drawn('present', PURPLE), drawn('gemChest')],
  14: [RED, drawn('moneyBox', '#c23a34', 'gold'), coins([4, 6]), coins([5, 3])],
  15: [PINK, drawn('present', RED), page('1'), coins([5, 3])],
  21: [COPPER, drawn('stall'), drawn('planks'), drawn('sailcloth')],
  22: [NAVY, drawn('furnace'), drawn('coralCrown'), drawn('dragonMail')],
  31: [GOLD, drawn('captainChest'), coins([4, 6]), drawn('calendar')],
  41: [GREEN, drawn('podium'), drawn('ascent'), drawn('brightStar')],
  42: [RED, drawn('swords'), drawn('jollyRoger'), drawn('trophy')],
  43: [BLUE, drawn('captain'), drawn('wheel'), drawn('trophy')],
  44: [PURPLE, drawn('trophy'), drawn('swords'), drawn('crown')],
  rutthe: [TEAL, hand(), drawn('pearl'), drawn('treasureChest')],
  kycuoc: [PURPLE, knight(), knight(RED), drawn('gemChest')],
  dapruou: [GREEN, jar(), drawn('tankard'), turned(20, axe())],
  dauco: [BLUE, coins([4, 7, 5]), drawn('galleon'), drawn('moneyBox', '#c23a34', 'gold')],
});

const picture = ([color, main, left, right]) => {
  const [def, fill] = gradient([light(color, 0.75), color], 'radial');
  const rays = around(12, flat('M0 0 L-6 -47 H6Z', '#ffffff', 0.22));
  return (
    def +
    at(
      64,
      62,
      path(starPath(0, 0, 58, 0.9, 20), `fill="${GOLD}" ${line(2.6)}`) +
        circle(0, 0, 47, `fill="${fill}" ${line(2)}`) +
        rays +
        at(0, -3, main, 1.5) +
        at(-39, 39, left, 0.8, -8) +
        at(39, 39, right, 0.8, 8) +
        spark(-38, -36, 8) +
        spark(42, -26, 5.4),
    )
  );
};

// An event of another operator has no picture of its own here, and gets that of the first event of its kind.
export const pictures = kinds => {
  const files = {};
  for (const [name, parts] of Object.entries(PICTURES())) {
    files[`data/e/${name in kinds ? 'k' : 't'}/${name}.png`] = png(draw(picture(parts), 128, 128, 3.5));
  }
  for (const [key, kind] of Object.entries(kinds)) files[`data/e/t/${kind}.png`] ??= files[`data/e/k/${key}.png`];
  return files;
};
