// The missions of the day, and the chests that their points open. Only the practice server reads it.
import {CARD} from './heroes.mjs';
import {ELITE, EXPERIENCE, FOOD, GOLD, HERO, ITEM, MARTIAL, SILVER, gift} from './kinds.mjs';

// `type` is a number of MissionType; `scene` says where the game takes the player. A mission is listed `from` a level
// on.
const mission = (type, title, num_turn, score, scene, from = 1) => ({
  type,
  title,
  num_turn,
  score,
  scene: JSON.stringify({t: 1, ...scene}),
  from,
});
const booth = page => ({name: 'KyNgoScene', type: page});

const MISSIONS = [
  mission(1, 'Ra khơi 5 lần', 5, 20, {name: 'StoryScene'}),
  mission(2, 'Chiêu mộ phổ thông 1 lần', 1, 10, {name: 'RecruitScene'}),
  mission(13, 'Thăng cấp thuyền viên 2 lần', 2, 15, {name: 'UpLevelCharacter', t: 3}),
  mission(15, 'Chào cả thế giới 1 lần', 1, 10, {name: 'ChatScene'}),
  mission(4, 'Cường hoá trang bị 3 lần', 3, 15, {name: 'Equipment'}),
  mission(6, 'Vượt hoặc quét 1 tầng tháp', 1, 10, {name: 'ActivityScene', lv: 12}),
  mission(9, 'Thắng 1 trận Đại Hải Chiến', 1, 10, {name: 'ActivityScene', lv: 14}),
  mission(25, 'Luyện hoá thuyền viên 1 lần', 1, 10, {name: 'LuyenHoaScene'}),
  mission(16, 'Mở rương 1 lần', 1, 5, booth(4), 3),
  mission(17, 'Đoán tàu thắng 1 lần', 1, 5, booth(2), 3),
  mission(11, 'Đổi hàng ở chợ đen 1 lần', 1, 5, booth(5), 3),
  mission(10, 'Gieo xúc xắc 2 lần', 2, 5, booth(7), 8),
  mission(5, 'Giao đấu ở đấu trường 2 lần', 2, 10, {name: 'PKScene', lv: 10}, 10),
  mission(28, 'Đánh trùm thế giới 1 lần', 1, 10, {name: 'BossTGScene'}, 10),
  mission(14, 'Chọn món ở nhà hàng 1 lần', 1, 5, booth(6), 13),
  mission(12, 'Cướp biển thành công 1 lần', 1, 10, {name: 'PirateScene', lv: 15}, 15),
  mission(18, 'Quyên góp cho bang 1 lần', 1, 5, {name: 'BangHoiHome'}, 21),
  mission(19, 'Đánh trùm bang 1 lần', 1, 5, {name: 'BangHoiHome'}, 21),
  mission(21, 'Trả giá trong bang 1 lần', 1, 5, {name: 'BangHoiHome'}, 21),
];

export const missionTable = () => ({
  missions: MISSIONS,
  chests: [
    [20, gift(SILVER, 0, 5000), gift(HERO, CARD, 1)],
    [50, gift(FOOD, 0, 5000), gift(ITEM, 46, 1), gift(ELITE, 0, 30)],
    [80, gift(GOLD, 0, 50), gift(ITEM, 1, 2), gift(MARTIAL, 0, 60)],
    [100, gift(ITEM, 13, 1), gift(EXPERIENCE, 0, 500)],
  ].map(([value_1, ...gifts], i) => ({id_gift: i + 1, value_1, gifts})),
});
