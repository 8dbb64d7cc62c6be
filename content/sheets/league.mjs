// The league between two servers: its matches, bets and prizes. Only the practice server reads it.
import {FOOD, ITEM, SILVER, gift} from './kinds.mjs';

// A league comes round every hour (calendar.mjs), so its prizes are small.
export const MATCHES = 7,
  MATCH_SECONDS = 240;

const QUALIFYING_RANKS = 20,
  ARENA_GIFT = 55,
  MATERIALS = 48;
const tier = (value_1, value_2, ...gifts) => ({value_1, value_2, gifts});
const silver = number => gift(SILVER, 0, number),
  food = number => gift(FOOD, 0, number);

export const leagueTable = () => ({
  matches: MATCHES,
  block_round: MATCH_SECONDS,
  most_actions: 70, // each takes some three seconds, and a match has to end before the next begins
  qualifying_ranks: QUALIFYING_RANKS, // of the arena: a player who holds one of them fights
  titles: ['Cúp Hải Âu', 'Cúp Mỏ Neo', 'Cúp Sóng Bạc', 'Cúp La Bàn', 'Cúp Trăng Non', 'Cúp Gió Mùa'],
  desc: `Bảy trận, bắt đầu lúc {0}. Lọt vào ${QUALIFYING_RANKS} hạng đầu của đấu trường để được ra trận.`,
  beat_level: 5,
  beat_value: [10, 20, 50, 100],
  // The crew that would lose gets the first `form` (percent more attack) with which it wins, at that `chance`.
  good_days: [
    [15, 45],
    [40, 36],
    [100, 25],
    [400, 15],
  ].map(([form, chance]) => ({form, chance})),
  // The captains bet `crowd` on a match, shared by the true chances. The winners share the pool, of which the house
  // keeps a part: in the long run every way of betting loses that part.
  crowd: [2000, 6000],
  house_percent: 10,
  best_bettor: 400, // what the luckiest captain wins in a league; bettors are ranked by their winnings
  gift_for_beat: [
    tier(1, 1, gift(ITEM, MATERIALS, 1), silver(3000)),
    tier(2, 5, silver(2000)),
    tier(6, 50, silver(800)),
  ],
  gift_for_all: [{gifts: [silver(500), food(300)]}],
  // Fighters are ranked within their side, by the damage that they dealt.
  gift_for_win: [
    tier(1, 1, gift(ITEM, ARENA_GIFT, 1), silver(5000)),
    tier(2, 3, silver(4000), food(1500)),
    tier(4, MATCHES, silver(3000), food(1000)),
  ],
  gift_for_lose: [tier(1, 3, silver(2000), food(800)), tier(4, MATCHES, silver(1500))],
  letter: {
    title: 'Kết quả {0}',
    score: 'Giải đấu đã khép lại: máy chủ của bạn thắng {0} trận, thua {1} trận.',
    won: 'Bạn đoán đúng {0} trên {1} trận, nhận {2} vàng và đứng hạng {3} trong số những người đặt cược.',
    lost: 'Lần này bạn chưa đoán đúng trận nào. Chúc bạn may mắn ở giải sau!',
  },
});
