// Heroes: from a row of content/looks.json to a bundle and its pictures.
import {pack} from './lib/atlas.mjs';
import {head as avatar} from './lib/head.mjs';
import {blank, bounds, crop, draw, drawTight, halved, outlined, over, paste, png} from './lib/image.mjs';
import {INK, at, circle, dark, gradient, light, path, rect, starPath} from './lib/svg.mjs';
import {zip} from './lib/zip.mjs';
import {REST, motions} from './motions.mjs';
import {FACES, HATS, OUTFITS, PETS, arm, boot, cape, leg} from './wardrobe.mjs';
import {WEAPONS} from './weapons.mjs';

const ELEMENTS = {
  1: ['Kim', '#dfe6ee'],
  2: ['Hoa', '#ff7a3c'],
  3: ['Thuy', '#4fc3ff'],
  4: ['Tho', '#e0b060'],
  5: ['Moc', '#7adf65'],
};
const elementColor = element => ELEMENTS[element]?.[1] ?? '#ffe27a';

const face = (look, mood) => {
  const options = {
    skin: look.skin,
    hair: look.hair,
    hairColor: look.hairColor,
    eyes: `variant${look.eyes}`,
    eyebrows: `variant${look.brows}`,
    mouth: `variant${look.mouth}`,
    glasses: look.glasses && `variant${look.glasses}`,
    earrings: look.earrings && `variant${look.earrings}`,
    features: look.extras,
  };
  if (mood === 'blink') options.eyes = 'variant20';
  if (mood === 'shout') Object.assign(options, {mouth: 'variant26', eyebrows: 'variant02'});
  if (mood === 'hurt') Object.assign(options, {eyes: 'variant20', eyebrows: 'variant07', mouth: 'variant14'});
  const worn = (table, items = []) => items.map(([name, ...colors]) => table[name](...colors)).join('');
  // The avatar looks to the left; its face is a circle around 367,381 in a square of 762.
  return (
    `<g transform="scale(-0.1627 0.1627) translate(-367 -381)">${avatar(options)}</g>` +
    worn(FACES, look.face) +
    worn(HATS, look.hat && [look.hat])
  );
};

const card = () => {
  const [def, fill] = gradient(['#ffe9a8', '#ffbd50', '#f2a31b']);
  const rose = [0, 90, 180, 270]
    .map(
      a =>
        `<g transform="rotate(${a} 0 -66)">` +
        path('M0 -96 L7 -66 L-7 -66Z', `fill="#c8402f" stroke="${INK}" stroke-width="2"`) +
        path('M0 -96 L7 -66 L0 -66Z', 'fill="#8f2a1e"') +
        '</g>',
    )
    .join('');
  return (
    def +
    rect(-38, -122, 76, 108, 12, `fill="${fill}" stroke="${INK}" stroke-width="2.6"`) +
    rect(-30, -114, 60, 92, 8, 'fill="#fff6df" stroke="#b8741a" stroke-width="2.2"') +
    rose +
    circle(0, -66, 21, `fill="#fff0c2" stroke="${INK}" stroke-width="2.2"`) +
    [-7, 8].map(x => circle(x, -69, 3.4, `fill="${INK}"`) + circle(x + 1.2, -70.4, 1.2, 'fill="#fff"')).join('') +
    path('M-7 -61 Q1 -53 9 -61', `fill="#c8402f" stroke="${INK}" stroke-width="2.2" stroke-linejoin="round"`) +
    circle(-13, -62, 3, 'fill="#ff9a8a" opacity=".7"') +
    circle(14, -62, 3, 'fill="#ff9a8a" opacity=".7"')
  );
};

// A figure's shadow, and the light that a skill throws on the ground: their half widths and heights.
export const shadowAndLight = (color, [shadowW, shadowH], [lightW, lightH]) => {
  const ring = gradient(
    [
      [color, 0, 0],
      [color, 0.45, 0.15],
      [color, 0.8, 0.75],
      [light(color, 0.5), 0.9, 0.95],
      [color, 1, 0],
    ],
    'radial',
  );
  return [
    {
      name: 'shadow',
      parent: '',
      x: 0,
      y: 1,
      order: 0,
      flat: true,
      body: `<ellipse rx="${shadowW}" ry="${shadowH}" fill="#000" opacity=".28"/>`,
    },
    {
      name: 'aura',
      parent: '',
      x: 0,
      y: 2,
      order: 1,
      alpha: 0,
      flat: true,
      body: ring[0] + `<ellipse rx="${lightW}" ry="${lightH}" fill="${ring[1]}"/>`,
    },
  ];
};

// The figure's parts: places in y upwards, drawings in y downwards around the part's place.
export const figure = (look, color) => {
  const skin = look.skin && '#' + look.skin,
    dress = {...look, skin, inner: look.inner ?? skin, trim: look.trim ?? '#ffbd50'},
    boots = {boots: look.boots, skin};
  const ground = [...shadowAndLight(color, [40, 9], [58, 17]), {name: 'hips', parent: '', x: 0, y: 29}];
  if (look.kind === 'card') {
    return [...ground, {name: 'body', parent: 'hips', x: 0, y: -38, order: 6, body: card()}];
  }
  const heads = [
    ['face', ''],
    ['faceBlink', 'blink'],
    ['faceShout', 'shout'],
    ['faceHurt', 'hurt'],
  ];
  const gun = look.fight === 'shoot',
    side = look.off && ['bowShield', 'greatShield', 'potLid', 'drum'].includes(look.off);
  return [
    ...ground,
    ...(look.cape ? [{name: 'cape', parent: 'hips', x: -3, y: 42, order: 2, body: cape(look.cape)}] : []),
    {name: 'legBack', parent: 'hips', x: 10, y: 0, order: 3, body: leg({...look, skin})},
    {name: 'bootBack', parent: 'legBack', x: 0, y: -19, order: 3.5, body: boot(boots)},
    {name: 'legFront', parent: 'hips', x: -10, y: 0, order: 4, body: leg({...look, skin})},
    {name: 'bootFront', parent: 'legFront', x: 0, y: -19, order: 4.5, body: boot(boots)},
    {name: 'body', parent: 'hips', x: 0, y: 0, order: 6, body: OUTFITS[look.outfit](dress)},
    {name: 'armMain', parent: 'body', x: 19, y: 37, angle: REST.arm, order: 5.5, body: arm(dress)},
    {
      name: 'weapon',
      parent: 'armMain',
      x: 0,
      y: -28,
      angle: REST.weapon - REST.arm,
      order: 5,
      body: WEAPONS[look.weapon](),
    },
    ...(gun
      ? [
          {
            name: 'flash',
            parent: 'weapon',
            x: 0,
            y: 56,
            order: 5.2,
            alpha: 0,
            flat: true,
            body:
              path(starPath(0, 0, 26, 0.45, 7), 'fill="#ffd36b" stroke="#f2741b" stroke-width="3"') +
              path(starPath(0, 0, 13, 0.5, 7), 'fill="#fff"'),
          },
        ]
      : []),
    {name: 'armOff', parent: 'body', x: -19, y: 37, angle: side ? 16 : REST.off, order: 8, body: arm(dress)},
    ...(look.off
      ? [
          {
            name: 'off',
            parent: 'armOff',
            x: 0,
            y: -28,
            angle: side ? -16 : 24,
            order: side ? 8.5 : 7.5,
            body: WEAPONS[look.off](),
          },
        ]
      : []),
    {name: 'head', parent: 'body', x: 3, y: 43},
    ...heads.map(([name, mood], i) => ({
      name,
      parent: 'head',
      x: 0,
      y: 30,
      order: 10,
      alpha: i ? 0 : 1,
      body: face(look, mood),
    })),
    ...(look.pet ? [{name: 'pet', parent: 'body', x: -46, y: 44, order: 11, body: PETS[look.pet]()}] : []),
  ];
};

const LINE = 1.5; // the outline around every part, in units
// Cuts a drawing out of its sheet, outlined: the picture and where its top left corner was.
const cut = ([sheet, left, top], line) => {
  const room = Math.ceil(line) + 1,
    [x, y, w, h] = bounds(sheet),
    picture = blank(w + 2 * room, h + 2 * room);
  paste(picture, crop(sheet, [x, y, w, h]), room, room);
  return [line ? outlined(picture, line) : picture, left + x - room, top + y - room];
};
const render = (body, zoom, flat) => {
  const room = Math.ceil(156 * zoom),
    [picture, x, y] = cut(
      drawTight(`<g transform="scale(${zoom})">${body}</g>`, 2 * room, 2 * room, 2, [-room, -room]),
      flat ? 0 : LINE * 2 * zoom,
    );
  return {picture, pivot: [room - x / 2, (y + picture.h) / 2 - room]};
};

export const bundle = (parts, animations, config, zoom = 1) => {
  const sprites = [],
    round = v => Math.round(v * 100) / 100;
  const skeleton = parts.map(({name, parent, x, y, angle = 0, order = 0, alpha = 1, body, flat}) => {
    const joint = {name, parent, x: round(x * zoom), y: round(y * zoom), angle};
    if (!body) return joint;
    const {picture, pivot} = render(body, zoom, flat);
    sprites.push({name, picture});
    return {...joint, sprite: name, pivot: pivot.map(round), order, ...(alpha !== 1 && {alpha})};
  });
  const names = new Set(parts.map(p => p.name));
  const known = Object.fromEntries(
    Object.entries(animations).map(([name, a]) => [
      name,
      {...a, tracks: Object.fromEntries(Object.entries(a.tracks).filter(([part]) => names.has(part)))},
    ]),
  );
  const atlas = pack(sprites);
  return zip({
    'puppet.json': JSON.stringify({parts: skeleton, animations: known, ...(config && {config})}),
    'atlas.png': atlas.png,
    'atlas.json': atlas.json,
  });
};

// A still picture of a figure: `middle` (units, y upwards) lands in the middle of w by h pixels.
export const still = (parts, w, h, zoom, middle, ground) => {
  const picture = ground ? draw(ground, w, h, 1) : blank(w, h),
    places = {'': [0, 0, 0]};
  for (const {name, parent, x, y, angle = 0} of parts) {
    const [px, py, pa] = places[parent],
      a = (pa * Math.PI) / 180;
    places[name] = [px + x * Math.cos(a) - y * Math.sin(a), py + x * Math.sin(a) + y * Math.cos(a), pa + angle];
  }
  const seen = parts
    .filter(p => p.body && p.alpha !== 0 && !(ground && p.name === 'shadow'))
    .sort((a, b) => a.order - b.order);
  for (const {name, body, flat} of seen) {
    const [x, y, a] = places[name];
    const layer = drawTight(
      at(w / 2 + (x - middle[0]) * zoom, h / 2 - (y - middle[1]) * zoom, body, zoom, -a),
      w,
      h,
      1,
      [0, 0],
    );
    over(picture, ...cut(layer, flat ? 0 : LINE * zoom));
  }
  return picture;
};

const EFFECTS = {1: 'fx_metal', 2: 'fx_fire', 3: 'fx_water', 4: 'fx_earth', 5: 'fx_wood'};
export const backdrop = (size, color) => {
  const [def, fill] = gradient(
    [
      [light(color, 0.55), 0],
      [color, 0.75],
      [dark(color, 0.25), 1],
    ],
    'radial',
  );
  const rays = Array.from({length: 8}, (_, i) =>
    path(
      `M${size / 2} ${size * 0.55} L${size / 2 - size * 0.11} ${-size * 0.6} ` +
        `L${size / 2 + size * 0.11} ${-size * 0.6}Z`,
      `fill="#fff" opacity=".1" transform="rotate(${i * 45 + 12} ${size / 2} ${size * 0.55})"`,
    ),
  ).join('');
  return def + rect(0, 0, size, size, 0, `fill="${fill}"`) + rays;
};
export const rounded = (picture, r) => {
  const mask = draw(rect(0, 0, picture.w, picture.h, r, 'fill="#fff"'), picture.w, picture.h, 1);
  for (let i = 0; i < picture.data.length; i++)
    picture.data[i] = Math.round((picture.data[i] * mask.data[i | 3]) / 255);
  return picture;
};

// Who speaks to the player before the first, second and third gate of a place.
const GUIDES = {24: 1, 56: 2, 35: 3};

export const hero = ({id, element, strikes}, look) => {
  const color = elementColor(element),
    parts = figure(look, color),
    zoom = look.size ?? 1;
  const far = ['cast', 'throw', 'shoot'].includes(look.fight),
    effects = {attack: 'fx_hit', skill: strikes.helps ? 'fx_heal' : EFFECTS[element]};
  const config = {
    ...(far && {Pos1: [0, 0], NeedMove1: false}),
    ...((far || strikes.helps) && {Pos2: [0, 0], NeedMove2: false}),
    effectTarget: strikes.all ? 'All' : 'One',
    EffectMyTeam: strikes.helps,
    MoveTime: 0.22,
    EffectList: Object.values(effects),
  };
  const soft = {1: '#8fa3bd', 2: '#e0804f', 3: '#5fb0d3', 4: '#d0a566', 5: '#79b873'}[element];
  const portrait = still(parts, 256, 256, look.kind ? 1.7 : 1.95, look.kind ? [0, 56] : [2, 107], backdrop(256, soft));
  const whole = still(parts, 520, 560, 2.65 * Math.min(zoom, 1.08), [8, 90]),
    small = halved(portrait);
  return {
    [`data/h/${id}`]: bundle(parts, motions(look.fight, effects, strikes), config, zoom),
    [`portraits/${id}.png`]: png(portrait),
    [`data/a/${id}/1.png`]: png(whole),
    [`data/a/${id}/3.png`]: png(small),
    [`data/a/${id}/4.png`]: png(halved(whole)),
    [`data/a/${id}/5.png`]: png(rounded(small, 64)),
    ...(GUIDES[id] && {[`data/m/s/${GUIDES[id]}.png`]: png(whole)}),
  };
};
