// The guilds that are there from the first day, and the rules of all guilds. Who is in which stands in others.mjs.
const ANY_LEVEL = 20,
  ANY_VIP = 1;

const FIRST = [
  {
    name: 'Vệt Sóng',
    level: 6,
    icon: 1,
    from: 35,
    notice: 'Bang của những tay lái cứng. Ngày nào cũng ra Cấm Địa, ai vắng ba hôm thì cọ boong!',
  },
  {
    name: 'Bến Bình Minh',
    level: 5,
    icon: 2,
    from: 30,
    vip: 2,
    notice: 'Dậy sớm, quyên góp sớm, trùm ngã sớm. Chào mừng thuyền trưởng mới!',
  },
  {
    name: 'Lưới Trời',
    level: 4,
    icon: 3,
    notice: 'Lưới trời lồng lộng, không con trùm nào lọt. Nhớ góp hòm chung mỗi ngày nhé.',
  },
  {name: 'Những Kẻ Say Sóng', level: 3, icon: 4, notice: 'Say sóng chứ không say đòn. Ai cũng vào được, miễn là vui.'},
  {name: 'Hải Đăng', level: 2, icon: 5, notice: 'Đèn luôn sáng cho thuyền mới. Cần gì cứ hỏi trong kênh bang.'},
  {name: 'Dừa Xiêm', level: 1, icon: 6, notice: 'Không cần mạnh, chỉ cần vui. Nhớ quyên góp mỗi ngày nhé!'},
];

export const GUILD_COUNT = FIRST.length;
const EMBLEM_COUNT = 24;

export const guildTables = () => ({
  first: FIRST.map(({name, level, icon, from = ANY_LEVEL, vip = ANY_VIP, notice}, i) => ({
    uguild_id: i + 1,
    name,
    level,
    exp: 700 * level,
    icon,
    announcement: notice,
    type_guild: 1,
    level_user_require: from,
    vip_user_require: vip,
  })),
  reputation_a_level: 30, // what a captain has earned before the first day
  conditions: {
    collection_icon: Array.from({length: EMBLEM_COUNT}, (_, i) => ({id: i + 1})),
    type_guild: [0, 1],
    user_level: [ANY_LEVEL, 25, 30, 35, 40, 50, 60],
    user_vip: [ANY_VIP, 2, 3, 4, 5],
  },
  founding_gold: 300,
  rename_card: 67,
  longest_name: 15,
  longest_notice: 200,
  most_applications: 4,
  most_invitations: 5,
  wait_hours: 24, // between leaving a guild and the next one
  ranks: ['thuyền trưởng', 'thuyền phó', 'đội trưởng', 'thuyền viên'],
  most_of_rank: [1, 2, 4],
  news: {
    founded: '{0} đã lập bang.',
    joined: '{0} vừa vào bang.',
    left: '{0} vừa rời khỏi bang.',
    rank: '{0} nay là {1} của bang.',
    level: 'Bang đã lên cấp {0}!',
  },
  words: {
    expelled: 'Bạn đã bị mời ra khỏi bang {0}.',
    name_taken: 'Tên bang đã có người dùng.',
    bad_name: 'Tên bang dài tối đa 15 ký tự, viết liền, chỉ gồm chữ và số.',
    long_notice: 'Thông báo dài quá.',
    ended: 'Bang này đã giải tán.',
    full: 'Bang này đã đủ người.',
    must_wait: 'Bạn vừa rời bang, hãy chờ đủ 24 giờ.',
  },
  invitation: {
    type_mail: 2,
    title: 'Lời mời vào bang {1}',
    message:
      'Chào thuyền trưởng!\n\nBang {1} còn một chỗ trên boong dành cho bạn. ' + 'Lên thuyền cùng bọn mình nhé?\n\n{0}',
  },
  // Of the captains (practice/GuildLife.cpp). Percents hold for each guild in each `guild_watch` of the calendar.
  habits: {
    answer_seconds: 5,
    first_applicants_seconds: [8, 25, 90],
    most_waiting: 3,
    greeting_guild: 5,
    leaves_percent: 12,
    joins_percent: 30,
    leaves_player_percent: 3,
    smallest_crew: 4,
    left_free: 9,
    remembered_days: 7,
    exp_a_member: 60, // that a guild without players gains each day
  },
});
