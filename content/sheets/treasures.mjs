// Treasures that heroes wear, and the five that only feed others.
import {KEEPSAKES} from './heroes.mjs';

// id | name | description | colour | stats at level 0 and what a level adds
const WORN = [
  [1, 'Đồng Xu Lỗ Vuông', 'Đồng xu may mắn của người lái đò.', 1, [['attack', 20, 2]]],
  [2, 'Dây Neo Bện', 'Sợi dây đã giữ con thuyền qua mười trận bão.', 2, [['hp', 150, 14]]],
  [
    3,
    'Ngọc Trai Đầu Mùa',
    'Viên ngọc sáng nhất vịnh Trăng.',
    3,
    [
      ['hp', 240, 22],
      ['hp_regeneration', 30, 3],
    ],
  ],
  [4, 'Còi Ốc Tù Và', 'Thổi lên, cả đội tàu đều nghe.', 2, [['attack_speed', 8, 0.6]]],
  [
    5,
    'Lông Hải Âu Trắng',
    'Ai giữ nó sẽ luôn tìm được đường về.',
    5,
    [
      ['attack', 110, 11],
      ['accuracy', 5, 0.2],
    ],
  ],
  [
    6,
    'Đàn Nguyệt Khảm Xà Cừ',
    'Tiếng đàn xoa dịu mọi vết thương.',
    5,
    [
      ['hp_regeneration', 120, 12],
      ['hp', 300, 28],
    ],
  ],
  [
    7,
    'Tim Sắt',
    'Trái tim bằng thép của người gác cổng.',
    5,
    [
      ['defense', 70, 7],
      ['enduring', 5, 0.2],
    ],
  ],
  [
    8,
    'Mồi Lửa Không Tắt',
    'Cháy cả dưới nước.',
    4,
    [
      ['attack', 80, 8],
      ['crit', 3, 0.15],
    ],
  ],
  [
    9,
    'Ngai San Hô Đen',
    'Chúa tể Hắc Triều từng ngồi trên nó.',
    5,
    [
      ['attack', 120, 12],
      ['crit_damage', 8, 0.4],
    ],
  ],
  [
    10,
    'La Bàn Ba Kim',
    'Kim thứ ba chỉ về kho báu.',
    3,
    [
      ['accuracy', 4, 0.2],
      ['attack', 45, 4],
    ],
  ],
  [
    11,
    'Ống Nhòm Đồng',
    'Nhìn thấy kẻ địch trước khi chúng thấy ta.',
    3,
    [
      ['dodges', 3, 0.15],
      ['attack', 40, 4],
    ],
  ],
  [
    12,
    'Mỏ Neo Bỏ Túi',
    'Nhỏ mà nặng.',
    3,
    [
      ['defense', 35, 3.5],
      ['hp', 150, 12],
    ],
  ],
];

// Feed: no stats, much experience.
const FEED = [
  [119, 'Vỏ Sò Vụn', 1, 50],
  [120, 'Vỏ Sò Lành', 2, 150],
  [122, 'Vỏ Ốc Xà Cừ', 3, 500],
  [124, 'San Hô Hồng', 4, 1500],
  [125, 'San Hô Hoàng Kim', 5, 4000],
];

const FEEDS = {1: 30, 2: 80, 3: 250, 4: 700, 5: 1500};
export const PIECES = {1: 5, 2: 10, 3: 15, 4: 20, 5: 30};
const row = (acces_id, name, desc, color, add_exp, value) => ({
  acces_id,
  name,
  desc,
  color,
  level: 0,
  current_exp: 0,
  add_exp,
  additional_exp: 0,
  uchar_id: -1,
  char_pos: 0,
  require_pieces: PIECES[color],
  value,
});

export const treasureTable = () => [
  ...WORN.map(([id, name, desc, color, stats]) => {
    const bonds = KEEPSAKES.filter(([, treasure]) => treasure === id);
    return {
      ...row(
        id,
        name,
        desc,
        color,
        FEEDS[color],
        stats.map(([type, value, add]) => ({type, value, operator: 'number', add_value_per_level: add})),
      ),
      ...(bonds.length && {
        relationship: bonds.map(([hero, , bond, parameter]) => ({name: bond, team: [{id: hero, type: 1}], parameter})),
      }),
    };
  }),
  ...FEED.map(([id, name, color, exp]) =>
    row(id, name, `Dùng làm nguyên liệu, tăng ${exp} kinh nghiệm cho bảo vật.`, color, exp, []),
  ),
];
