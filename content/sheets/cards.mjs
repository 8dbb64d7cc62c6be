// The crew catalogue: which heroes and treasures it lists, and under which heading.
import {who} from './heroes.mjs';

const HEADINGS = [
  [5, 'Cam'],
  [4, 'Tím Đặc Biệt'],
  [3, 'Tím'],
  [2, 'Lam'],
  [1, 'Lục'],
];
const byColour = (list, marked) =>
  HEADINGS.map(([colour, title]) => ({
    title,
    lists: list.filter(card => card.colour === colour).map(({id}) => ({id, marked: marked(id) ? 1 : 0})),
  })).filter(section => section.lists.length);

// Marked: new in this season.
const NEW_HEROES = [14, 21, 33];
export const heroCards = () =>
  byColour(
    who.filter(hero => hero.gender !== 'none'),
    id => NEW_HEROES.includes(id),
  );
export const treasureCards = treasures =>
  byColour(
    treasures.map(t => ({id: t.acces_id, colour: t.color})),
    () => false,
  );
