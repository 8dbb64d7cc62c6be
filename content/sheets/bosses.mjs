// Bosses of the world and of the guilds. Who they are stands in creatures.json.
import {readFileSync} from 'node:fs';
import {FOOD, GOLD, ITEM, SILVER, gift} from './kinds.mjs';
import {makeSkill} from './skills.mjs';

const known = new Map(
  JSON.parse(readFileSync(new URL('../creatures.json', import.meta.url))).bosses.map(boss => [boss.id, boss]),
);

// strength: a multiple of a hero of level 10. turns: which of its skills it uses in which turn, 0 for a plain blow.
const BOSSES = [
  {
    id: 501,
    group: 'world',
    hp: 40_000_000,
    strength: 6,
    skills: ['sweep', 'quake', 'burn'],
    turns: [0, 1, 0, 2, 3],
    drops: [
      [21, 1],
      [20, 5],
    ],
    desc: 'Mỗi lần nó thở, cả vịnh nổi sóng.',
  },
  {
    id: 502,
    group: 'world',
    hp: 60_000_000,
    strength: 7,
    skills: ['hush', 'poison', 'sweep'],
    turns: [0, 1, 2, 0, 3],
    drops: [
      [21, 2],
      [20, 5],
    ],
    desc: 'Mực của nó làm đêm xuống giữa ban ngày.',
  },
  {
    id: 511,
    group: 'normal',
    guild: 1,
    hp: 300_000,
    strength: 1.5,
    skills: ['stun', 'bulwark'],
    turns: [0, 1, 0, 2],
    drops: [
      [17, 5],
      [39, 2],
    ],
    desc: 'Cứng đầu như đá, mà đúng là đá thật.',
  },
  {
    id: 512,
    group: 'normal',
    guild: 3,
    hp: 700_000,
    strength: 2.5,
    skills: ['pierce', 'sweep'],
    turns: [0, 1, 2],
    drops: [
      [18, 5],
      [40, 1],
    ],
    desc: 'Ba con mắt, không con nào ngủ.',
  },
  {
    id: 513,
    group: 'normal',
    guild: 5,
    hp: 1_600_000,
    strength: 4,
    skills: ['weaken', 'poison'],
    turns: [0, 1, 0, 2],
    drops: [
      [19, 5],
      [40, 2],
    ],
    desc: 'Kéo mỏ neo đi tìm con tàu đã bỏ rơi mình.',
  },
  {
    id: 521,
    group: 'vip',
    guild: 2,
    hp: 400_000,
    strength: 3,
    skills: ['burn', 'sweep', 'stun'],
    turns: [1, 0, 2, 3],
    drops: [
      [20, 5],
      [14, 5],
    ],
    desc: 'Ngủ thành rạn, thức thành rồng.',
  },
  {
    id: 522,
    group: 'vip',
    guild: 6,
    hp: 1_000_000,
    strength: 5,
    skills: ['hush', 'quake', 'sweep'],
    turns: [1, 0, 2, 0, 3],
    drops: [
      [21, 1],
      [20, 8],
    ],
    desc: 'Con tàu không người lái, luôn đói.',
  },
];

// Everybody fights the world's boss, so its hide is thin enough for a newcomer's blows to count.
const attribute = ({hp, strength, group}) => ({
  hp,
  attack: Math.round(330 * strength),
  defense: group === 'world' ? 90 : Math.round(90 * strength),
  hp_regeneration: 100,
  attack_speed: 100,
  crit: 10,
  crit_damage: 150,
  enduring: 10,
  accuracy: 105,
  dodges: 0,
  armor_penetration: Math.round(20 * strength),
  armor: 5,
  haunting: 10,
  min_damage: 100,
  exp: 0,
});
const castsOf = boss => boss.skills.map((kit, i) => makeSkill(kit, 1, Math.min(i, 2)));

// As it stands on the other side in a battle: an element of "team_enemy".
const fighter = boss => ({
  boss_id: boss.id,
  name: known.get(boss.id).name,
  team_pos: 1,
  star: 1,
  level: 1,
  begin_mana_normal: 0,
  begin_mana_pk: 0,
  full_mana: 0,
  attribute: attribute(boss),
  hit: {normal: [100], using_skill: [50, 50]},
  boss_skills: castsOf(boss).map(cast => cast.effects),
  data_turn: boss.turns.map((skill, i) => ({
    turn: i + 1,
    use_skill: skill ? 1 : 0,
    skill_index: Math.max(skill, 1),
    continue: 0,
  })),
});

// As the lists of the guild show it.
const listed = boss => ({
  boss_id: boss.id,
  name: known.get(boss.id).name,
  desc: boss.desc,
  pos: boss.guild,
  type_team: boss.group === 'vip' ? 3 : 2,
  level_guild: boss.guild,
  min_damage: Math.round(40 * boss.strength),
  drop_items: boss.drops.map(([id]) => ({id, type: ITEM})),
  boss_skills: castsOf(boss).map(({text}) => ({desc: text})),
});

const tier = (from, to, ...gifts) => ({value_1: from, value_2: to, gifts});

export const bossTables = () => ({
  fighters: Object.fromEntries(BOSSES.map(boss => [boss.id, fighter(boss)])),
  guild: {
    collection_boss_normal: BOSSES.filter(boss => boss.group === 'normal').map(listed),
    collection_boss_vip: BOSSES.filter(boss => boss.group === 'vip').map(listed),
    vip_open_vipboss: 2,
    coin_open_vipboss: 100,
    turn_fight_in_day: 3,
    turn_fight_vip_in_day: 1,
    drops: Object.fromEntries(
      BOSSES.filter(boss => boss.guild).map(boss => [
        boss.id,
        boss.drops.map(([id, number]) => gift(ITEM, id, number)),
      ]),
    ),
    letter: ['Chiến lợi phẩm Cấm Địa', 'Cả bang đã hạ {0}. Đây là phần của bạn!'],
    // A fight brings `points`, and one more for so much damage.
    points: 10,
    damage_a_point: 2000,
    // Captains fight in so many hours from the day's start on, and come within so many seconds to a VIP boss that was
    // opened late. They leave `left_percent` of each boss to players who still have fights.
    captain_hours: 17,
    captain_answers_within: 300,
    captain_opens_percent: 50,
    left_percent: 35,
    captain_takes_percent: 15, // of a boss in one fight, at most: the strongest would leave nothing to the others
  },
  world: {
    bosses: BOSSES.filter(boss => boss.group === 'world').map(({id, desc}) => ({id, desc})),
    // As the game is told. The hours come from the calendar.
    rules: {
      level: 10,
      pending_time: 35,
      second_between_turn: 120,
      coin_continue_turn: 20,
      chat_room_id: 1,
      arr_promote: {
        max_promote: 5,
        coin_first_promote: 5,
        coin_one_promote: 5,
        type: 'attack',
        operator: 'percent',
        value: 10,
        step: 10,
      },
      // There is a boss every hour and an attack costs no hearts, so one boss pays about as much as a few gates.
      // Neither the first rank nor the last blow pays for an attack that was bought.
      lists: [
        tier(1, 1, gift(GOLD, 0, 10), gift(ITEM, 21, 1), gift(SILVER, 0, 8000)),
        tier(2, 3, gift(GOLD, 0, 8), gift(ITEM, 20, 2), gift(SILVER, 0, 6000)),
        tier(4, 10, gift(GOLD, 0, 5), gift(ITEM, 48, 1), gift(SILVER, 0, 4000)),
        tier(11, 20, gift(SILVER, 0, 2500), gift(FOOD, 0, 1500)),
        tier(21, 500, gift(SILVER, 0, 1000), gift(FOOD, 0, 1000)),
      ],
      gift_finish_boss: [gift(GOLD, 0, 10), gift(ITEM, 20, 2)],
      server_finish_boss: [gift(SILVER, 0, 500), gift(FOOD, 0, 500)],
    },
    // An attack ends after so many actions, of a crew and the boss together: one to four minutes to watch.
    most_actions: 30,
    // It brings `points`, and one more for so much damage.
    points: 10,
    damage_a_point: 3000,
    // Each captain fights again and again, after a rest of its own. The boss is given as many hit points as all of
    // them take off it by a minute that is drawn from `falls_at`; beyond its time, it gets away.
    captain_rest: [170, 640],
    falls_at: [41, 47],
    offers: [
      [30, 3, gift(ITEM, 48, 1)],
      [80, 2, gift(ITEM, 40, 1)],
      [90, 1, gift(ITEM, 22, 2)],
      [90, 2, gift(ITEM, 49, 1)],
      [90, 2, gift(ITEM, 50, 1)],
      [150, 2, gift(ITEM, 68, 1)],
      [300, 1, gift(ITEM, 21, 1)],
      [800, 1, gift(ITEM, 13, 1)],
      [4000, 1, gift(ITEM, 76, 1)],
    ].map(([boss_ticket, number_in_day, ...gifts], i) => ({id_gift: i + 1, boss_ticket, number_in_day, gifts})),
    letter: {
      title: 'Thưởng trùm thế giới',
      rank: 'Bạn đứng hạng {0} về sát thương.',
      felled: 'Trùm đã bị hạ, và bến cảng gửi thêm quà cảm ơn.',
      last_hit: 'Chính bạn đã ra đòn kết liễu: cả vịnh đang nhắc tên bạn!',
    },
  },
});
