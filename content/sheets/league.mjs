// The league between two servers: its matches, bets and prizes. Only the practice server reads it.
import { FOOD, ITEM, SILVER, gift } from './kinds.mjs'

// A league comes round every hour (calendar.mjs), so its prizes are small.
export const MATCHES = 7, MATCH_SECONDS = 240

const QUALIFYING_RANKS = 20, ARENA_GIFT = 55, MATERIALS = 48
const tier = (value_1, value_2, ...gifts) => ({ value_1, value_2, gifts })
const silver = (number) => gift(SILVER, 0, number), food = (number) => gift(FOOD, 0, number)

export const leagueTable = () => ({
  matches: MATCHES,
  block_round: MATCH_SECONDS,
  most_actions: 70, // each takes some three seconds, and a match has to end before the next begins
  qualifying_ranks: QUALIFYING_RANKS, // of the arena: a player who holds one of them fights
  titles: ['Cúp Hải Âu', 'Cúp Mỏ Neo', 'Cúp Sóng Bạc', 'Cúp La Bàn', 'Cúp Trăng Non', 'Cúp Gió Mùa'],
  desc: `Bảy trận, bắt đầu lúc {0}. Lọt vào ${QUALIFYING_RANKS} hạng đầu của đấu trường để được ra trận.`,
  beat_level: 5,
  beat_value: [10, 20, 50, 100],
  // The captains bet `crowd` on a match: half on each side, `trust` percent more for each percent of force that
  // it leads by, give or take their `mood`. The winners share the pool, of which the house keeps a part.
  odds: { crowd: [2000, 6000], trust: 5, mood: 10, most_percent: 85, house_percent: 10, least_percent: 105 },
  best_bettor: 400, // what the luckiest captain wins in a league; bettors are ranked by their winnings
  gift_for_beat: [tier(1, 1, gift(ITEM, MATERIALS, 1), silver(3000)), tier(2, 5, silver(2000)),
    tier(6, 50, silver(800))],
  gift_for_all: [{ gifts: [silver(500), food(300)] }],
  // Fighters are ranked within their side, by the damage that they dealt.
  gift_for_win: [tier(1, 1, gift(ITEM, ARENA_GIFT, 1), silver(5000)), tier(2, 3, silver(4000), food(1500)),
    tier(4, MATCHES, silver(3000), food(1000))],
  gift_for_lose: [tier(1, 3, silver(2000), food(800)), tier(4, MATCHES, silver(1500))],
  letters: {
    won: ['Thắng cược {0}',
      'Bạn đoán đúng {1} trên {2} trận và nhận {3} vàng. Bạn đứng hạng {4} trong số những người đặt cược.'],
    lost: ['Kết quả cược {0}', 'Lần này bạn chưa đoán đúng trận nào. Chúc bạn may mắn ở giải sau!'],
    prizes: ['Phần thưởng {0}', 'Giải đấu đã khép lại với tỉ số {1} : {2}. Cảm ơn bạn đã đến cùng máy chủ của mình!'],
  },
})
