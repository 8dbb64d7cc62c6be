// What the four games of the events are played with and on. Atlas theme/games.
import {CLAY, axe, cardBack, jar, knight} from './festival.mjs';
import {sprite, themeAtlas} from './lib/atlas.mjs';
import {at, circle, clip, dark, line, rect, starPath} from './lib/svg.mjs';
import {area, glow, planks} from './scenery.mjs';
import {GOLD, PAPER, RED, WOOD, ball, bit, box, flat, oval, seam, solid} from './things/brush.mjs';

// An icon in a square of that side.
const token = (name, side, body) => sprite(name, side, side, at(side / 2, side / 2, body, side / 56));
// Twice as large as a layout shows it, because a single card comes close.
const card = (name, body) => sprite(name, 220, 320, at(110, 160, body, 6.4));

// A wooden frame with brass corners around what lies in it.
const framed = (w, h, inside) => {
  const inner = attributes => rect(22, 20, w - 44, h - 46, 14, attributes);
  return (
    rect(4, 12, w - 8, h - 14, 28, 'fill="#000" opacity=".3"') +
    rect(3, 3, w - 6, h - 12, 28, `fill="#8a5a33" ${line()}`) +
    rect(9, 8, w - 18, h - 23, 23, `fill="none" ${line(2.4, '#c48b50')}`) +
    clip(inner(''), inside + inner('fill="none" stroke="#000" stroke-width="14" opacity=".2"')) +
    inner(`fill="none" ${line()}`) +
    [
      [19, 18],
      [w - 19, 18],
      [19, h - 24],
      [w - 19, h - 24],
    ]
      .map(([x, y]) => ball(x, y, 8, GOLD))
      .join('')
  );
};

const felt = () =>
  framed(
    624,
    460,
    area(0, 0, 624, 460, ['#1f8a7a', '#0f4f55']) +
      glow(312, 200, 320, '#8fe8c8', 0.35) +
      rect(38, 36, 548, 382, 10, `fill="none" ${line(2, GOLD)} stroke-dasharray="2 9" opacity=".7"`),
  );

// Five by five squares of 112 units; the nine in the middle are one field.
const board = () => {
  const squares = Array.from({length: 25}, (_, i) =>
    rect(30 + (i % 5) * 112, 30 + Math.floor(i / 5) * 112, 112, 112, 0, `fill="${i % 2 ? '#b9814a' : '#f0dcb4'}"`),
  );
  const field = attributes => rect(144, 144, 332, 332, 12, attributes);
  return framed(
    620,
    620,
    rect(0, 0, 620, 620, 0, 'fill="#5d3a1e"') +
      squares.join('') +
      clip(
        field(''),
        area(144, 144, 332, 332, ['#5a3f9a', '#2c2262']) +
          glow(310, 300, 170, '#c9a6ff', 0.5) +
          flat(starPath(310, 310, 150, 0.22, 4), GOLD, 0.2) +
          flat(starPath(310, 310, 104, 0.3, 4, -45), GOLD, 0.14) +
          circle(310, 310, 90, `fill="none" ${line(3, GOLD)} opacity=".4"`),
      ) +
      field(`fill="none" ${line(8)}`) +
      field(`fill="none" ${line(3.4, GOLD)}`),
  );
};

// Three shelves, 168 units apart.
const rack = () =>
  framed(
    620,
    540,
    planks(0, 620, 0, 540, 9, '#5a3a24', 3) +
      [174, 342, 510]
        .map(
          y =>
            area(0, y - 150, 620, 80, [
              ['#0b1020', 0, 0.5],
              ['#0b1020', 1, 0],
            ]) +
            glow(310, y - 60, 250, '#ffb04a', 0.16) +
            rect(0, y - 12, 620, 14, 0, `fill="#c48b50" ${line(2.4)}`) +
            rect(0, y + 2, 620, 16, 0, `fill="#8a5a33" ${line(2.4)}`),
        )
        .join(''),
  );

const brokenJar = () =>
  flat(oval(0, 23.4, 26, 3.6), '#8e1f4a', 0.9) +
  bit(oval(0, 9, 18.6, 4), dark(CLAY, 0.6)) +
  solid('M-20 7 L-13 14 L-8 9 L-1 16 L6 10 L11 14 L20 6 Q18 19 11 24 H-11 Q-18 19 -20 7Z', CLAY) +
  bit('M-26 23 L-22 17 L-17 24Z', CLAY) +
  bit('M18 25 L24 19 L26 24Z', CLAY);

const pawn = () =>
  solid('M-5 -6 Q-4 8 -11 16 H11 Q4 8 5 -6Z', RED, '', 2) +
  solid(box(-15, 15, 30, 9, 3), GOLD, '', 2) +
  solid(oval(0, -14, 10), RED, '', 2) +
  bit(box(-10, -6, 20, 5), GOLD);

const stack = () =>
  rect(2, 2, 88, 66, 7, `fill="${dark(WOOD, 0.12)}" ${line()}`) +
  seam('M31 14 V56 M61 14 V56', dark(WOOD, 0.4), 2) +
  [2, 56].map(y => rect(2, y, 88, 12, 5, `fill="#d9a061" ${line()}`)).join('');

export const games = () =>
  themeAtlas('games', [
    sprite('game_felt', 624, 460, felt()),
    card('game_card_back', cardBack()),
    card(
      'game_card_face',
      rect(-16, -23, 32, 46, 4, `fill="${GOLD}" ${line(1)}`) +
        rect(-14.4, -21.4, 28.8, 42.8, 2.8, `fill="${PAPER}" ${line(0.4, WOOD)}`),
    ),
    token('game_knight', 168, knight()),
    token('game_pawn', 72, pawn()),
    token('game_jar', 190, jar()),
    token('game_jar_broken', 190, brokenJar()),
    token('game_axe', 168, axe()),
    token('game_shard', 40, solid('M-20 14 L-8 -20 L22 -6 L8 20Z', CLAY)),
    sprite('game_stack', 92, 70, stack(), {border: [10, 18, 10, 18]}),
  ]);

// Each is a page of its own, which only its game loads.
export const chessBoard = () => themeAtlas('chess_board', [sprite('game_board', 620, 620, board())]);
export const wineRack = () => themeAtlas('wine_rack', [sprite('game_rack', 620, 540, rack())]);
