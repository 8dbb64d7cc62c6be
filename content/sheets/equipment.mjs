// What heroes wear: five places, each with a chain of forms that grow into one another, and a legend of its own.
// Also the gems and amulets that are set on equipment.
import {ITEM} from './kinds.mjs';

const PLACES = [
  {
    pos: 1,
    stat: 'hp',
    start: 90,
    star: 8,
    stuff: 15,
    forms: ['Khăn Trùm Vá', 'Mũ Rơm', 'Mũ Da Cá Nhám', 'Mũ Thuyền Phó', 'Mũ Hoa Tiêu', 'Mũ Thuyền Trưởng'],
    legend: 'Vương Miện San Hô',
  },
  {
    pos: 2,
    stat: 'attack',
    start: 22,
    star: 8,
    stuff: 16,
    forms: ['Dao Mổ Cá', 'Mã Tấu', 'Kiếm Cong', 'Kiếm Hải Quân', 'Kiếm Sóng Bạc', 'Đao Chém Bão'],
    legend: 'Đinh Ba Biển Sâu',
  },
  {
    pos: 3,
    stat: 'defense',
    start: 11,
    star: 8,
    stuff: 15,
    forms: ['Áo Vải Thô', 'Áo Chẽn', 'Áo Da Cá Nhám', 'Áo Khoác Thuyền Phó', 'Giáp Vảy Đồng', 'Giáp Thuyền Trưởng'],
    legend: 'Giáp Vảy Hải Long',
  },
  {
    pos: 4,
    stat: 'hp_regeneration',
    start: 16,
    star: 8,
    stuff: 17,
    forms: ['Dây Thừng', 'Đai Vải', 'Đai Da', 'Đai Khoá Đồng', 'Đai Ngọc Trai', 'Đai Thuyền Trưởng'],
    legend: 'Đai Triều Dâng',
  },
  {
    pos: 5,
    stat: 'attack_speed',
    start: 4,
    star: 5,
    stuff: 17,
    fixed: true,
    forms: ['Dép Cói', 'Guốc Gỗ', 'Ủng Lội Bùn', 'Ủng Đi Boong', 'Ủng Gió Mùa', 'Ủng Thuyền Trưởng'],
    legend: 'Ủng Lướt Sóng',
  },
];

// The forms of a chain, from grey to orange: the level of enhancement that the form before must have, and what the form
// is made of. What is `fixed` can't be enhanced: its forms need only their materials.
const FORMS = [
  {level: 1, times: 1},
  {level: 5, times: 1.7, stuff: 2},
  {level: 12, times: 2.7, stuff: 4, more: [[18, 1]]},
  {level: 20, times: 4.2, stuff: 7, more: [[18, 3]]},
  {
    level: 32,
    times: 6.4,
    stuff: 10,
    more: [
      [18, 4],
      [19, 4],
    ],
  },
  {
    level: 45,
    times: 9.5,
    stuff: 14,
    more: [
      [19, 8],
      [20, 4],
    ],
  },
];
// A legend can be refitted from this level of enhancement on.
const LEGEND = {level: 20, times: 13};

const enhanceSilver = level => 10 * Math.round(4 + 1.7 * level ** 1.35);

const need = (id, number) => ({id, number, type: ITEM});

// What a legend can carry, and how far a refit moves its range.
const HIDDEN = [
  ['hp', 200, 600],
  ['attack', 50, 150],
  ['defense', 30, 90],
  ['crit', 2, 6],
  ['crit_damage', 5, 15],
  ['accuracy', 2, 6],
  ['dodges', 1, 4],
  ['enduring', 2, 6],
];
const REFITS = 5;
const STARS = 5;

const legendTables = () => ({
  update_config: {
    max_update: REFITS,
    lists: Array.from({length: REFITS}, (_, i) => ({
      num_update: i + 1,
      require: [need(21, 4 + 3 * i), need(20, 4 + 3 * i)],
      attribute: HIDDEN.map(([type, low, high]) => ({
        type,
        value_min: String(Math.round(low * (1 + 0.4 * (i + 1)))),
        value_max: String(Math.round(high * (1 + 0.4 * (i + 1)))),
        step: 1,
      })),
    })),
  },
  update_star: {
    lists: Array.from({length: STARS}, (_, i) => ({
      num_star: i + 1,
      require: [need(21, 3 + 3 * i), need(19, 8 + 6 * i)],
    })),
  },
});

export function equipmentTable() {
  const chains = PLACES.map(place =>
    place.forms.map((name, form) => {
      const {level, times, stuff, more = []} = FORMS[form];
      return {
        equip_id: place.pos * 100 + form + 1,
        name,
        desc:
          form + 1 < place.forms.length
            ? (place.fixed ? 'Không cần cường hoá' : 'Cường hoá bằng bạc') + ', tiến hoá bằng nguyên liệu.'
            : 'Phẩm chất cao nhất của trang bị thường.',
        color: form,
        price: 60 * (form + 1) ** 2,
        pos: place.pos,
        value: Math.round(place.start * times),
        require_level: place.fixed ? 0 : level,
        silver_require: enhanceSilver(0),
        level: 0,
        total_silver_for_up_level: 0,
        type_of_equipment: 1,
        require_obj: stuff ? [need(place.stuff, stuff), ...more.map(([id, n]) => need(id, n))] : [],
      };
    }),
  );
  const legends = PLACES.map(place => [
    {
      equip_id: LEGENDS[place.pos - 1],
      name: place.legend,
      desc: 'Trang bị truyền thuyết, mang một chỉ số ẩn có thể tẩy luyện.',
      color: 6,
      price: 5000,
      pos: place.pos,
      value: Math.round(place.start * LEGEND.times),
      require_level: LEGEND.level,
      silver_require: enhanceSilver(0),
      level: 0,
      total_silver_for_up_level: 0,
      type_of_equipment: 2,
      require_obj: [need(21, 1), need(19, 2)],
      ...legendTables(),
    },
  ]);
  return [...chains, ...legends];
}

export const FIRST_FORMS = PLACES.map(({pos}) => pos * 100 + 1);
export const LEGENDS = PLACES.map(({pos}) => pos * 100 + 91);

export const equipmentOfServer = levels => ({
  enhance_silver: Array.from({length: levels + 1}, (_, level) => enhanceSilver(level)),
  legend_ranges: HIDDEN.map(([type, value_min, value_max]) => ({type, operator: 'number', value_min, value_max})),
  gems_for_next: 3,
});

export const starRules = () => ({
  EQUATION_EQUIP_INCR_STAR: PLACES.map(({pos, star}) => ({pos, value: star, operator: 'percent'})),
  EQUATION_EQUIP_INDEX_HIDDEN: {
    lists: [
      [1, 'hp', 300],
      [2, 'attack', 80],
      [3, 'crit', 5],
      [4, 'crit_damage', 12],
      [5, 'attack', 250],
    ].map(([num_star, type, value]) => ({num_star, require: [{type, value: String(value), operator: 'number'}]})),
  },
});

// Gems: seven kinds, six tiers. Three of one tier make one of the next, so a tier is worth about double.
const GEMS = [
  ['hp', 'Ngọc Huyết', 60],
  ['attack', 'Ngọc Lửa', 15],
  ['defense', 'Ngọc Mai Rùa', 8],
  ['hp_regeneration', 'Ngọc Rêu', 12],
  ['crit', 'Ngọc Mắt Mèo', 1],
  ['accuracy', 'Ngọc Chim Ưng', 1],
  ['dodges', 'Ngọc Gió', 0.5],
];
const TIERS = ['Vụn', 'Thô', 'Sáng', 'Trong', 'Quý', 'Hoàn Mỹ'];

export const gemTable = () =>
  GEMS.flatMap(([type, name, start], kind) =>
    TIERS.map((tier, i) => ({
      gems_id: (kind + 1) * 10 + i + 1,
      name: `${name} ${tier}`,
      desc:
        i + 1 < TIERS.length
          ? 'Khảm vào trang bị. Ba viên cùng loại ghép thành một viên cao hơn.'
          : 'Khảm vào trang bị. Đã đạt bậc cao nhất.',
      color: Math.min(i + 1, 5),
      price: 0,
      quantity: 0,
      type,
      pos: i + 1,
      value: [
        {
          type,
          value: start > 1 ? Math.round(start * 1.9 ** i) : Math.round(start * 1.9 ** i * 2) / 2,
          operator: 'number',
        },
      ],
    })),
  );

// Amulets: a stat on every item that carries one, and gifts for wearing two, four and five of a kind, which add up.
const AMULETS = [
  {id: 1, name: 'Phụ Linh Cá Chuồn', color: 1, slots: 1, power: 1, set: ['attack_speed', 5]},
  {id: 2, name: 'Phụ Linh Rùa Biển', color: 2, slots: 2, power: 1.6, set: ['defense', 5]},
  {id: 3, name: 'Phụ Linh Cá Kiếm', color: 3, slots: 2, power: 2.5, set: ['attack', 6]},
  {id: 4, name: 'Phụ Linh Bạch Tuộc', color: 3, slots: 3, power: 2.5, set: ['hp', 6]},
  {id: 5, name: 'Phụ Linh Cá Voi', color: 4, slots: 4, power: 4, set: ['hp', 9]},
  {id: 6, name: 'Phụ Linh Hải Long', color: 4, slots: 4, power: 4, set: ['attack', 9]},
];

export const amuletTable = () =>
  AMULETS.map(({id, name, color, slots, power, set: [type, gift]}) => ({
    amulets_id: id,
    name,
    desc: `Gắn lên trang bị, mở ${slots} ô khảm ngọc.`,
    color,
    price: 100 * color ** 2,
    quantity: 0,
    max_slot: slots,
    value: {
      silver: 1500 * color,
      hp: Math.round(80 * power),
      attack: Math.round(20 * power),
      defense: Math.round(10 * power),
      hp_regeneration: Math.round(15 * power),
      attack_speed: Math.round(3 * power),
      cell_open_2: [{type, value: gift, operator: 'percent'}],
      cell_open_4: [{type, value: gift, operator: 'percent'}],
      cell_open_5: [
        {type, value: gift, operator: 'percent'},
        {type: 'crit', value: color * 2, operator: 'number'},
      ],
    },
  }));
